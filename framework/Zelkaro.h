#pragma once

#include "framework/Prelude.h"

namespace nibbets {

// The start-up code of the game: creates the services that everything else relies on, in the right order, and drives
// them each frame. It lives from the first scene to the end.
class Zelkaro : public Component {
 public:
  static constexpr const char* AD_OVERLAY_NAME = "AdOverlay";
  static inline Single<Zelkaro> instance;

  // Shows the picture behind advertisements; it is visible only while an advertisement is showing.
  static void SetOverlay(bool show);

  void onCreated() override;
  void onFrame() override;
  void onPaused(bool paused) override;
  void onQuit() override;
  static void describe(Type<Zelkaro>& type);

 private:
  static void Init();
  static inline Static<Ref<SceneObject>> adOverlay;
};

}  // namespace nibbets
