/*
 * Turns the state of a racing creature into body animations, eye and face poses, and step sounds.
 * Callers set speeds, an emotion or a point to look at, and `onFrame` hands these to the
 * controllers while updates are enabled. Hops, paddling, swimming and the podium dance go to one
 * body track, where a new animation takes over from the last. `playingJumpAnim` is less a sign of
 * a jump than a request to restart the walk, which `UpdateWalking` answers.
 */
#include "game/minigames/racing/NibbetAnimations.h"

#include "engine/skeleton/SkeletonRenderer.h"
#include "game/backbone/sounds/SoundManager.h"
#include "game/minigames/racing/FinishPodium.h"
#include "game/minigames/racing/GameManager.h"
#include "game/minigames/racing/Nibbet.h"
#include "game/minigames/racing/StartLine.h"

namespace nibbets::PetsRacing {
namespace {

constexpr int kBodyTrack = 0;
constexpr float kJumpSpeed = 10;

}  // namespace

void NibbetAnimations::onCreated() {
  // A controller that is already set stays; only an empty reference is looked up on the creature's
  // own object.
  const auto own = [this]<class T>(Ref<T>& part) {
    if (!part) part = object->get<T>();
  };
  own(walkController), own(emotionController), own(jumpingController), own(lookingController);
  nibbet = object->get<Nibbet>();
  emotionController->Init();
  walkController->Init([this] { OnStepCallback(); }, {}, false);
  jumpingController->Init();
  controller = std::make_shared<SpineAnimationsController>(Ref<Skeletal>(object->get<SkeletonRenderer>()));
}

void NibbetAnimations::onFrame() {
  if (!enableUpdate) return;
  if (emotionOverride) emotionController->UpdateEmotions(currentEmotion);
  if (lookingOverride) lookingController->LookAt(lookPosition);
  const auto& game = *GameManager::Instance;
  // Face and eyes are updated above this line, so they stay alive before the start, in the air and
  // in the water, while the walk cannot disturb the hop or swim animation.
  if (!game.gameStarted || nibbet->IsJumping() || nibbet->IsInWater()) return;
  // Paddling lasts as long as the booster; the first frame after it ends falls through and brings
  // the walk back.
  if (playingPaddleAnim && game.boosterController->IsBoosterActive(Boosters::Paddle)) return;
  if (playingPaddleAnim) StopPaddleAnimation();
  UpdateWalking();
}

// ---- Movements

void NibbetAnimations::Play(const engine::AnimationReference& movement) {
  // A reference without a skeleton is skipped, and the body keeps its current animation.
  if (movement.skeleton) controller->SetAnimation(movement.skeleton->animation(movement.animation), kBodyTrack, true);
}

void NibbetAnimations::JumpTo(glm::vec3 position, JumpLandingType type, bool localSpace, std::function<void(bool)> onEnd,
                              std::function<void()> onGroundHit) {
  playingJumpAnim = true;
  jumpingController->JumpToDynamic(position, kJumpSpeed, type, localSpace, std::move(onEnd), std::move(onGroundHit));
  SoundManager::Play(&jumpSound);
}

void NibbetAnimations::PlayJumpAnimation(JumpDirection direction) {
  // Needs exactly two entries. With any other number the hop has no animation of its own, but the
  // walk is still restarted afterwards.
  if (jumpingAnimationRef.size() == 2) Play(jumpingAnimationRef[direction == JumpDirection::UP ? 0 : 1]);
  playingJumpAnim = true;
}

void NibbetAnimations::PlayPaddleAnimation() {
  // `Nibbet::Move` calls this in every frame of paddling, so only the first call may start the
  // animation.
  if (std::exchange(playingPaddleAnim, true)) return;
  Play(paddleAnimationRef);
}

void NibbetAnimations::StopPaddleAnimation() {
  playingPaddleAnim = false;
  playingJumpAnim = true;  // makes `UpdateWalking` restart the walking animation
  SetWalkSpeed(0, 0);
  UpdateWalking();
}

void NibbetAnimations::PlayWinAnimation(int index) {
  if (WiningAnimationRef.empty()) return;
  // Places beyond the list share the last animation: with three entries, index 5 plays entry 2.
  Play(WiningAnimationRef[static_cast<std::size_t>(std::clamp(index, 0, static_cast<int>(WiningAnimationRef.size()) - 1))]);
}

void NibbetAnimations::ResetAnims() {
  controller->ResetTrack(kBodyTrack);
  emotionController->End(true, {});
  playingJumpAnim = true;
}

void NibbetAnimations::SetWalkSpeed(float target, float current) {
  targetSpeed = target;
  currentSpeed = current;
}

// The walking animation has to be restarted after another animation was played on the body.
void NibbetAnimations::UpdateWalking() {
  // The exchange clears the request, so the walk is ended once and not in every frame.
  if (std::exchange(playingJumpAnim, false)) walkController->End(true, {});
  walkController->UpdateMovementAnimation(targetSpeed, currentSpeed);
}

// ---- Face

void NibbetAnimations::SetEmotion(Emotion emotion) {
  currentEmotion = emotion;
  emotionOverride = emotion != Emotion::Empty;
  if (!emotionOverride) emotionController->End(true, {});
}

void NibbetAnimations::LookAt(glm::vec3 point) {
  lookPosition = point;
  // Zero is the signal to let go, so the exact origin cannot be looked at.
  lookingOverride = point != glm::vec3(0);
  if (!lookingOverride) lookingController->End(true, {});
}

// The sound of a step depends on the ground: a raft, the start bridge or the landing stage.
void NibbetAnimations::OnStepCallback() {
  // Later checks win. `currentPlatform` stays set after the creature has left its raft, so the
  // podium and the start bridge must override it.
  auto* sounds = nibbet->currentPlatform ? &nibbet->currentPlatform->runningSounds : nullptr;
  if (nibbet->startLine) sounds = &nibbet->startLine->runningSounds;
  if (nibbet->finishPodium) sounds = &nibbet->finishPodium->runningSounds;
  if (sounds) SoundManager::PlayRandom(transform->position(), *sounds);
}

void NibbetAnimations::describe(Type<NibbetAnimations>& type) {
  using Self = NibbetAnimations;
  type.field("walkController", &Self::walkController).field("emotionController", &Self::emotionController);
  type.field("jumpingController", &Self::jumpingController).field("lookingController", &Self::lookingController);
  type.field("jumpSound", &Self::jumpSound).field("jumpingAnimationRef", &Self::jumpingAnimationRef);
  type.field("WiningAnimationRef", &Self::WiningAnimationRef).field("stoppedAnimationRef", &Self::stoppedAnimationRef);
  type.field("paddleAnimationRef", &Self::paddleAnimationRef).field("swimAnimationRef", &Self::swimAnimationRef);
}

}  // namespace nibbets::PetsRacing
