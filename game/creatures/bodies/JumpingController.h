#pragma once

#include "engine/data/Curve.h"
#include "game/creatures/bodies/BaseAnimationController.h"

namespace nibbets {

// How a jump ends: on the spot, sliding on for a bit, either of the two, or without any movement.
enum class JumpLandingType { Any = 0, Instant = 1, Slide = 2, None = 3 };

// Lets a creature jump somewhere in a high arc, or bounce where it stands.
class JumpingController : public BaseAnimationController, public IEndable, public ITrackable {
 public:
  using Ending = std::function<void(bool)>;
  static constexpr float JUMP_TIME_CONSTANT = 5;  // units a second
  static constexpr float MIN_JUMP_TIME = 0.8f;
  static constexpr float MIN_HEIGTH = 0.2f;
  static constexpr float MAX_HEIGHT = 1.5f;

  std::vector<WeightedAsset> jumpStartLeftRefs, jumpStartRightRefs;
  std::vector<WeightedAsset> jumpFlyLeftRefs, jumpFlyRightRefs;
  std::vector<WeightedAsset> jumpEndStrictLeftRefs, jumpEndStrictRightRefs;
  std::vector<WeightedAsset> jumpEndLeftRefs, jumpEndRightRefs;  // with an event "slideStart"
  std::vector<WeightedAsset> bounceRefs;
  float defaultTime = 0.8f;
  float defaultHeight = 1;
  float slideDistancePerSecond = 0.6f;
  Curve slideCurve = Curve::linear(0, 0, 1, 1);
  Ref<SceneObject> smokeTemplate;
  bool isJumping = false;  // also while bouncing

  void Init() override;
  // Time and height follow from the distance.
  void JumpToDynamic(glm::vec3 end, float speed, JumpLandingType type, bool jumpInLocalSpace, Ending onJumpEnd = {}, Callback onGroundHit = {},
                     bool instantStart = false);
  // `time` is spent in the air and `height` is above the straight way; -1 means the default. A jump that is going on is
  // dropped without calling its callbacks.
  void JumpTo(glm::vec3 end, float time, float height, JumpLandingType type, bool jumpInLocalSpace, Ending onJumpEnd = {}, Callback onGroundHit = {});
  // The same without a run-up.
  void JumpToInstant(glm::vec3 end, float time, float height, JumpLandingType type, bool jumpInLocalSpace, Ending onJumpEnd = {},
                     Callback onGroundHit = {});
  void Bounce(int amountOfBounces, float speed, float height, Ending onEnd = {}, float delay = 0, Callback onBounceStart = {},
              Callback onBounceEnd = {});
  // Without `instant` the jump goes on to its end; `onJumpEnd` is then called with false.
  void End(bool instant, Callback callback) override;
  float GetProgress() override { return progress; }  // 0 to 1 in the air, 1 on the ground, -1 when over

  static void describe(Type<JumpingController>& type);

 private:
  struct Arc {
    glm::vec3 end;
    float time, height;
    JumpLandingType landing;
    bool isLocal;
    bool isInstant;
  };
  void Begin(Arc arc, Ending onJumpEnd, Callback onGroundHit);
  void Keep(RoutineHandle routine);
  Routine Jump(Arc arc);
  Routine Slide(Arc arc, Direction direction);
  Routine Bouncing(int amount, float height, float delay, Callback onBounceStart, Callback onBounceEnd);
  Routine UpAndDown(float duration, float height);
  void Finish();
  glm::vec3 Place(bool isLocal) const { return isLocal ? transform->localPosition() : transform->position(); }
  void Put(glm::vec3 place, bool isLocal) {
    if (isLocal)
      transform->setLocalPosition(place);
    else
      transform->setPosition(place);
  }

  WeightedAnimList jumpStartLefts, jumpStartRights, jumpFlyLefts, jumpFlyRights;
  WeightedAnimList jumpEndStrictLefts, jumpEndStrictRights, jumpEndLefts, jumpEndRights, bounces;
  RoutineHandle currentJump, upAndDown;
  Ending onJumpEnd;
  Callback onGroundHit, endCallback;
  float progress = 0;
  bool startSlide = false;
};

}  // namespace nibbets
