#pragma once

#include "engine/draw/TextRenderer.h"
#include "game/backbone/SoundObject.h"
#include "game/furniture/QPMMachine.h"

namespace nibbets {

// A machine that makes one food after the other, as long as an adult runs in its wheel. A display counts down to the next.
class FoodMaker : public QPMMachine {
 public:
  Ref<SceneObject> textTransform;  // the countdown
  Ref<TextRenderer> timerTextMin, timerTextSec;
  SoundItem wheelActive, wheelStopping;

  void Interrupt(Ref<GrownAnimal> animal, bool instant, Callback callback) override;

  void onCreated() override;
  void onFrame() override;
  static void describe(Type<FoodMaker>& type);

 protected:
  // How its skeleton shows that somebody runs: "track 5 machine active" and "track 5 machine off", "track 6 Nibbet power 3".
  struct Wheel {
    int track;
    std::string name;
    int powerTrack;
  };
  explicit FoodMaker(Wheel wheel) : wheel(std::move(wheel)) {}

  Ref<AnimationState> Movements() const { return skeletonAnimation->state(); }
  Stay Runner() { return {this, QPMSlot}; }
  void StartWheel(GrownAnimal& runner);
  void StopQPMAnimation();

  // ---- Until the next food is due
  int CalculateTimeForNextItem() const;  // seconds
  void StartPeriod();
  void SetTimer(int length) const;  // goes on while the game is closed
  void StopTimer() const;
  void CountDown(int length);
  virtual void OnSecond() {}
  virtual void EndPeriod() = 0;

  void Leave(const Stay& stay) override;
  void End(const Stay& stay, bool success) override;

 private:
  std::string Shown(int track, const std::string& movement) const { return "track " + std::to_string(track) + " " + movement; }
  Routine TimerFor(int length);
  Routine InterruptOnceLanded(Stay stay, Callback callback);
  void MissRunner();

  const Wheel wheel;
  Ref<SoundObject> wheelActiveSO;
  RoutineHandle countdown;
};

}  // namespace nibbets
