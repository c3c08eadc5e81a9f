#pragma once

#include "engine/draw/TextRenderer.h"
#include "game/furniture/machines/QPMMachine.h"
#include "game/furniture/machines/Wheel.h"

namespace nibbets {

// A machine that works as long as an adult runs in its wheel. A display counts down to what comes out of it next.
class WheelMachine : public QPMMachine, public Wheel {
 public:
  Ref<SceneObject> textTransform;  // the countdown
  Ref<TextRenderer> timerTextMin, timerTextSec;

  void Interrupt(Ref<GrownAnimal> animal, bool instant, Callback callback) override;

  void onCreated() override;
  static void describe(Type<WheelMachine>& type);

 protected:
  explicit WheelMachine(Look look) : Wheel(std::move(look)) {}

  Ref<AnimationState> Movements() const { return skeletonAnimation->state(); }
  Stay Runner() { return {this, QPMSlot}; }
  void StartWheel(GrownAnimal& runner);
  virtual void StopQPMAnimation();

  // ---- A period: the time until the machine has made the next thing
  virtual int CalculateTimeForNextItem() const;  // seconds
  void StartPeriod();
  void ContinuePeriod();            // goes on with the period from before the game was closed, if there is one
  void SetTimer(int length) const;  // this timer also runs while the game is closed
  void StopTimer() const;
  void CountDown(int length);
  void HideCountdown();
  virtual void OnSecond() {}
  virtual void EndPeriod() = 0;

  void Leave(const Stay& stay) override;
  void End(const Stay& stay, bool success) override;
  void StopWork() override;

 private:
  void ShowTime(int left);
  Routine TimerFor(int length);
  Routine FollowTimer(std::shared_ptr<Timer> timer);
  Routine InterruptOnceLanded(Stay stay, Callback callback);

  RoutineHandle countdown;
};

}  // namespace nibbets
