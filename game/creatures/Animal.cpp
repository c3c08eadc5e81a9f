/*
 * Gives creatures of all ages a common body: skeleton, skin, shadow, speech bubbles, eyes and
 * sounds. `Init` builds the controllers that the animation and skin methods use, so it has to come
 * before them. Timed animations run as routines through `Run`, one for each track, which lets a
 * new animation silence the callbacks of the old one. The eyes follow a target in a routine of
 * their own, apart from the tracks.
 */
#include "game/creatures/Animal.h"

#include <algorithm>
#include <cmath>

#include "game/backbone/skeletons/SpinePlays.h"
#include "game/backbone/sounds/SoundManager.h"
#include "game/creative/HatController.h"
#include "game/creatures/bodies/ShadowController.h"
#include "game/creatures/growing/AnimalManager.h"

namespace nibbets {

void Animal::describe(Type<Animal>& type) {
  type.field("animalKey", &Animal::animalKey).field("animalType", &Animal::animalType).field("eyeController", &Animal::eyeController);
  type.field("needUpdateInterval", &Animal::needUpdateInterval).field("pickUpSounds", &Animal::pickUpSounds);
  type.field("shadowTemplate", &Animal::shadowTemplate);
}

// `AnimalManager` and a `SkeletonRenderer` on the same object must exist before this call. The
// skin is chosen ahead of `initialise`, which builds the skeleton with it.
void Animal::Init(const std::string& key) {
  animalKey = key;
  animalType = AnimalManager::Instance->GetAnimalType(key);
  skeletonAnimation = object->get<SkeletonRenderer>();
  skeletonAnimation->initialSkin = AnimalManager::Instance->GetFullSkinName(key);
  skeletonAnimation->initialise(true);
  // Both controllers refer to the skeleton's pose, which `initialise` has just replaced.
  skinController = std::make_unique<SkinController>(Ref<Skeletal>(skeletonAnimation));
  spineAnimationsController = std::make_unique<SpineAnimationsController>(Ref<Skeletal>(skeletonAnimation));
  dialogController = object->get<DialogController>();
  if (dialogController) dialogController->Init();
  if (const auto hat = object->get<HatController>()) hat->animalKey = key;
  SpawnShadow();
}

void Animal::SpawnShadow() {
  if (!shadowTemplate) return;
  spawnedShadow = instantiate(shadowTemplate);
  if (const auto shadow = spawnedShadow->get<ShadowController>()) shadow->Init(Ref<Transform>(transform), object->name);
}

// ---- Animations

void Animal::StopAnimationRoutine(AnimationTrack track) { animationCoroutines[track].stop(); }

void Animal::StopAnimationRoutines() {
  for (auto& [track, routine] : animationCoroutines) routine.stop();
}

void Animal::Run(AnimationTrack track, Routine routine) {
  StopAnimationRoutine(track);
  animationCoroutines[track] = start(std::move(routine));
}

void Animal::PlayAnimation(const std::string& name, bool loop, AnimationTrack track, Callback onComplete, Progress onProgress) {
  Run(track, PlayOnce(*spineAnimationsController, name, track, loop, std::move(onComplete), std::move(onProgress)));
}

void Animal::PlayAnimationFor(const std::string& name, int time, AnimationTrack track, Callback onComplete) {
  Run(track, ForSeconds(name, time, track, std::move(onComplete)));
}

void Animal::PlayLoopAnimation(const std::string& name, int loopCount, AnimationTrack track, Callback onComplete) {
  Run(track, PlayRepeatedly(*spineAnimationsController, name, track, loopCount, std::move(onComplete)));
}

// Uses a new controller, which the caller keeps, instead of `Run`; `StopAnimationRoutines`
// therefore does not end this loop.
std::shared_ptr<ISpineAnimationsController> Animal::PlayAnimationUntil(const std::string& name, AnimationTrack track) {
  auto controller = std::make_shared<SpineAnimationsController>(Ref<Skeletal>(skeletonAnimation));
  controller->SetAnimation(name, track, true);
  return controller;
}

// Takes the name by value, because the routine outlives the call that started it. The loop is not
// stopped when the time is up: it plays on until the track gets something else, for instance from
// `onComplete`.
Routine Animal::ForSeconds(std::string name, int time, AnimationTrack track, Callback onComplete) {
  spineAnimationsController->SetAnimation(name, track, true);
  co_await seconds(time);
  if (onComplete) onComplete();
}

// ---- Talking and looking

void Animal::PlayDialog(const DialogItem& item, Direction direction, float duration, Callback onComplete) {
  if (dialogController) dialogController->ParticipateInDialog(item, direction, duration, std::move(onComplete));
}

void Animal::ShowBubble(const EmoticonItem& emoticon, float time, Callback onComplete) {
  if (dialogController) dialogController->ShowBubble(emoticon, time, std::move(onComplete), 0);
}

// Without a dialog controller the callback comes at once, so a caller that waits for the bubble to
// go can continue. `ShowBubble` drops its callback in that case.
void Animal::HideBubble(bool instant, Callback callback) {
  if (dialogController) return dialogController->End(instant, std::move(callback));
  if (callback) callback();
}

void Animal::StartFollowWithEyes(Ref<Transform> target) {
  eyeFollowCoroutine.stop();
  eyeFollowCoroutine = start(Follow(target));
}

// Looks again in each frame, so that the eyes keep up with a moving target. Once the target is
// gone, the eyes are released.
Routine Animal::Follow(Ref<Transform> target) {
  co_await nextFrame();
  while (target) {
    LookAtWithEyes(target->position(), true);
    co_await nextFrame();
  }
  StopFollowWithEyes();
}

void Animal::StopFollowWithEyes() {
  eyeFollowCoroutine.stop();
  LookAtWithEyes({}, false);
}

void Animal::LookAtWithEyes(glm::vec3 point, bool enable) {
  if (!eyeController) return;
  if (enable)
    eyeController->LookAt(point);
  else
    eyeController->End(true, {});
}

// ---- Stories

void Animal::GetReadyForStoryTime(Ref<AIAction>, Callback onComplete) {
  if (onComplete) onComplete();
}

// Does not call `storyTimeEndCallback`; an override has to do that, as the one in `Baby` does.
void Animal::EndStoryTime() {
  ActivateShadow(true);
  StopFollowWithEyes();
  spineAnimationsController->ResetTrack(TrackFace);
  DeactivateAllAttachments();
}

// An empty key is silent. The sound goes to the first "SFX" group of the main mixer, or to no
// group if there is none.
void Animal::PlaySound(const std::string& key) {
  if (key.empty() || !SoundManager::Instance) return;
  SoundItem sound;
  sound.name = key;
  const auto mixer = SoundManager::Instance->GetMainMixer();
  const auto groups = mixer ? mixer->findGroups("SFX") : std::vector<Ref<AudioGroup>>();
  SoundManager::Play(Ref<Transform>(transform), &sound, false, groups.empty() ? Ref<AudioGroup>() : groups.front());
}

void Animal::ActivateShadow(bool state) {
  if (spawnedShadow) spawnedShadow->setActive(state);
}

void Animal::CalculateChangeValue() {
  // Chosen so that a full need runs out in about the creature's active time, a fifth more or less.
  const int ticks = std::max(AnimalManager::Instance->animalParameters.GetActiveTime(animalKey) / std::max(needUpdateInterval, 1), 1);
  // An active time of 60 with an interval of 3 gives 20 ticks; a factor of 0.9 then makes 4.5 for
  // each, rounded up to 5. Rounding up also keeps the value at 1 or more, so that a long active
  // time cannot stop the needs from falling.
  changeValue = static_cast<int>(std::ceil(Random::range(0.8f, 1.2f) * 100 / static_cast<float>(ticks)));
}

}  // namespace nibbets
