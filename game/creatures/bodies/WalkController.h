#pragma once

#include <limits>

#include "game/backbone/sounds/SoundObject.h"
#include "game/creatures/bodies/BaseAnimationController.h"

namespace nibbets {

// Shows how a creature moves along: it stands, walks or runs to either side, brakes, turns round and dashes off. Speeds
// are positive to the right and negative to the left.
class WalkController : public BaseAnimationController, public IEndable {
 public:
  std::vector<WeightedAsset> stayRefs;
  std::vector<WeightedAsset> walkRightRefs, walkLeftRefs, runRightRefs, runLeftRefs;
  std::vector<WeightedAsset> stopRightRefs, stopLeftRefs, startRightRefs, startLeftRefs, turnRightRefs, turnLeftRefs;
  float thresholdForStopping = 0;  // kept for content that has it
  float minTimeScale = 0.4f;       // the slowest pace of the legs
  Ref<SceneObject> smokeTemplate;
  std::vector<SoundItem> footStepSounds;
  bool playFootStepSounds = true;
  float stopSpeed = 1;   // a fast creature brakes visibly if its speed is to change by more than this
  float startSpeed = 1;  // a creature dashes off if its speed is to change by more than this
  float runSpeed = 2;    // a creature runs from half of this speed on

  void Init() override;
  void Init(Callback onStep, Callback onSlide, bool isBird);
  // Has to be called once a frame while the creature moves, with the speed that it wants and the one that it has.
  void UpdateMovementAnimation(float targetVelocity, float curVelocity);
  void End(bool instant, Callback callback) override;

  static void describe(Type<WalkController>& type);

 private:
  static constexpr int kNone = std::numeric_limits<int>::min();
  struct Extra {
    bool stops, turns, starts;
    bool any() const { return stops || turns || starts; }
  };
  Extra Due(float target, float current) const;
  int MovementIndex(float speed) const;
  WeightedAnimList& Movement(int index);
  float Rate(float speed) const;
  void PlayExtra(Extra due, float target, float current);
  void Hear(const std::string& event);
  void Step();

  WeightedAnimList stays, walkRights, walkLefts, runRights, runLefts;
  WeightedAnimList stopRights, stopLefts, startRights, startLefts, turnRights, turnLefts;
  Ref<TrackEntry> trackEntry;
  bool isBird = false;
  int previousIndex = kNone;
  bool isPlayingExtraAnimations = false;
  Callback onStep, onSlide;
  Ref<SoundObject> stepSound;
  Ref<SceneObject> activeParticles;
};

}  // namespace nibbets
