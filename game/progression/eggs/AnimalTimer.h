#pragma once

#include "engine/data/Curve.h"
#include "engine/draw/ParticleSystem.h"
#include "engine/draw/TextRenderer.h"
#include "game/backbone/Timer.h"

namespace nibbets {

// The bubble at an egg that shows how long the egg still needs. It grows when shown and shrinks when hidden, from its present size.
class AnimalTimer : public Component {
 public:
  enum class BubblePosition { Left = 0, Middle = 1, Right = 2, Down = 3 };
  using TimerPointer = std::shared_ptr<Timer>;

  Ref<SceneObject> mask;  // the bar; its x scale shows how much of the time is over
  Ref<TextRenderer> text;
  float timeToAnimate = 0.4f;
  Curve curve = Curve::smooth(0, 0, 1, 1);
  glm::vec3 finalScale{1};
  std::vector<glm::vec3> bubblePositions;  // one for each `BubblePosition`
  Ref<ParticleSystem> EggSkipParticle;

  // Continues the saved timer with this key, if there is one.
  TimerPointer StartTimer(const std::string& key, Timer::TimeSpan span, bool& wasCompleted);
  // Adds `span` to the timer; a negative one shortens it. The bubble plays an animation before it shows the new time.
  void SkipTimer(const std::string& key, Timer::TimeSpan span, bool& wasCompleted);
  TimerPointer GetTimer() const { return timer; }
  void Show();
  void Hide();
  void SetBubblePosition(BubblePosition position);
  bool isShowing() const { return isShowing_; }
  bool animating() const { return animating_; }

  // "04:05", from an hour on "06:00:00". A negative time reads as zero.
  static std::string TimeText(std::int64_t seconds);
  // How full the bar of a timer is, from 0 to 1: it fills up while the time runs out.
  static float FillOf(const Timer& timer, std::int64_t secondsLeft);

  void onCreated() override;
  void onFrame() override;
  static void describe(Type<AnimalTimer>& type);

 private:
  void UpdateText();
  void FinishSkip();
  void ApplyScale();

  TimerPointer timer;
  BubblePosition bubblePosition = BubblePosition::Middle;
  float scale = 0;  // 0 hidden, 1 shown
  bool isShowing_ = false;
  bool animating_ = false;  // the animation of a skip is playing
};

}  // namespace nibbets
