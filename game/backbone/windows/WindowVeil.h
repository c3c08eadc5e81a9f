#pragma once

#include "engine/ui/Image.h"
#include "framework/Prelude.h"

namespace nibbets {

// Darkens the screen behind a window, the more the window has grown, so that nothing behind it distracts the player.
class WindowVeil : public Component {
 public:
  glm::vec4 colour{0.15f, 0.1f, 0.3f, 0.55f};

  void onCreated() override;
  void onLate() override { Darken(); }
  void onEnabled() override;
  void onDisabled() override;
  void onDestroyed() override;
  static void describe(Type<WindowVeil>& type) { type.field("colour", &WindowVeil::colour); }

 private:
  void Darken();
  void LieBehindWindow();

  Ref<Image> sheet;
};

}  // namespace nibbets
