#pragma once

#include "engine/draw/SpriteRenderer.h"
#include "framework/Prelude.h"

namespace nibbets {

// The television of the house. Switched on, it shows its pictures one after the other, each melting into the next.
class TVShow : public Component {
 public:
  static inline Single<TVShow> Instance;

  float framesPerSecond = 2;  // `fadeTime` is added to each frame
  float fadeTime = 0.3f;
  std::vector<std::shared_ptr<Sprite>> frames;
  Ref<SpriteRenderer> rend;      // the screen
  Ref<SpriteRenderer> fadeRend;  // lies over the screen and fades in the next picture

  void Show();
  void Hide();
  bool IsShowing() const { return showing.isRunning(); }

  void onCreated() override;
  static void describe(Type<TVShow>& type);

 private:
  void EnableScreen(bool enable);
  Routine ShowFrames();
  RoutineHandle showing;
};

}  // namespace nibbets
