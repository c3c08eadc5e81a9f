#pragma once

#include "game/backbone/skeletons/SpineTracks.h"
#include "game/backbone/sounds/SoundItem.h"
#include "game/creatures/bodies/EmotionController.h"
#include "game/creatures/bodies/EyeController.h"
#include "game/creatures/bodies/JumpingController.h"
#include "game/creatures/bodies/WalkController.h"

namespace nibbets::PetsRacing {

class Nibbet;
enum class JumpDirection { UP = 0, DOWN = 1, NONE = 2 };

// Plays all animations of a creature in the race: walking, hopping, paddling, swimming, its face and the dance on the podium.
class NibbetAnimations : public Component {
 public:
  Ref<WalkController> walkController;
  Ref<EmotionController> emotionController;
  Ref<JumpingController> jumpingController;
  Ref<EyeController> lookingController;
  SoundItem jumpSound;
  std::vector<engine::AnimationReference> jumpingAnimationRef;  // first for hops up, then for hops down
  std::vector<engine::AnimationReference> WiningAnimationRef;   // for each place on the podium
  engine::AnimationReference stoppedAnimationRef, paddleAnimationRef, swimAnimationRef;

  // Jumps in a high arc. `onGroundHit` is called when the creature touches the ground, `onEnd` when it stands again.
  void JumpTo(glm::vec3 position, JumpLandingType type, bool localSpace, std::function<void(bool)> onEnd, std::function<void()> onGroundHit);
  void EndJump() { jumpingController->End(true, {}); }

  void PlayIdle() { Play(stoppedAnimationRef); }
  void PlayJumpAnimation(JumpDirection direction);
  void PlayPaddleAnimation();
  void StopPaddleAnimation();
  void PlaySwimAnimation() { Play(swimAnimationRef); }
  void PlayWinAnimation(int index);
  void ResetAnims();

  void SetEmotion(Emotion emotion);
  void LookAt(glm::vec3 point);  // with (0, 0, 0) the eyes follow the animations again
  void SetWalkSpeed(float target, float current);
  void UpdateWalking();
  void EnableUpdate(bool enable) { enableUpdate = enable; }  // switch it off where other classes animate the creature

  void onCreated() override;
  void onFrame() override;
  static void describe(Type<NibbetAnimations>& type);

 private:
  void Play(const engine::AnimationReference& movement);
  void OnStepCallback();

  Ref<Nibbet> nibbet;
  std::shared_ptr<ISpineAnimationsController> controller;
  Emotion currentEmotion = Emotion::Empty;
  glm::vec3 lookPosition{0};
  float currentSpeed = 0, targetSpeed = 0;
  bool playingJumpAnim = false, playingPaddleAnim = false;
  bool enableUpdate = true, emotionOverride = false, lookingOverride = false;
};

}  // namespace nibbets::PetsRacing
