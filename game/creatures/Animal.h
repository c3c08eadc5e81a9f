#pragma once

#include <map>

#include "engine/skeleton/SkeletonRenderer.h"
#include "game/backbone/skeletons/SpineTracks.h"
#include "game/backbone/sounds/SoundItem.h"
#include "game/creatures/behaviour/AIAction.h"
#include "game/creatures/bodies/AnimationTrack.h"
#include "game/creatures/bodies/EyeController.h"
#include "game/creatures/bodies/SkinController.h"
#include "game/creatures/growing/AnimalData.h"
#include "game/creatures/talking/DialogController.h"

namespace nibbets {

// A creature of the house at any age. It has one key and one skeleton, and offers stories, things and windows what they need
// to make it move, look, talk and dress.
class Animal : public Component {
 public:
  using Callback = std::function<void()>;
  using Progress = std::function<void(float)>;

  std::string animalKey;  // its row in `AnimalManagerData`
  AnimalData::AnimalType animalType = AnimalData::Animal;
  std::unique_ptr<SkinController> skinController;
  Ref<EyeController> eyeController;
  std::unique_ptr<SpineAnimationsController> spineAnimationsController;
  Ref<DialogController> dialogController;
  Ref<SkeletonRenderer> skeletonAnimation;
  int needUpdateInterval = 1;  // seconds
  int changeValue = 5;         // by which a need falls in each interval
  std::vector<SoundItem> pickUpSounds;
  Callback storyTimeEndCallback;
  Ref<SceneObject> shadowTemplate;
  Ref<SceneObject> spawnedShadow;

  // Must be called once, right after the creature was instantiated.
  virtual void Init(const std::string& key);
  virtual std::string GetAnimalKey() = 0;
  virtual bool IsAdult() const { return false; }
  virtual bool IsKid() const { return false; }
  // Ends what the creature is doing, at once or as soon as it looks right, and then calls back.
  virtual void GetInterrupted(bool instant, Callback callback) = 0;

  // Each track plays one animation at a time. A new one replaces the old one, whose callbacks are then never called.
  // `onComplete` comes after the first pass, also for an animation that loops.
  virtual void PlayAnimation(const std::string& name, bool loop, AnimationTrack track, Callback onComplete = {}, Progress onProgress = {});
  // Loops until the caller stops the animation through the returned controller.
  virtual std::shared_ptr<ISpineAnimationsController> PlayAnimationUntil(const std::string& name, AnimationTrack track);
  virtual void PlayAnimationFor(const std::string& name, int time, AnimationTrack track, Callback onComplete = {});
  virtual void PlayLoopAnimation(const std::string& name, int loopCount, AnimationTrack track, Callback onComplete = {});

  virtual void GetReadyForStoryTime(Ref<AIAction> emptyAction, Callback onComplete);
  virtual void EndStoryTime();
  virtual void AddOnStoryTimeEndCallback(Callback callback) { storyTimeEndCallback = std::move(callback); }

  void SwapSkin(const std::string& skin) { skinController->SwapActiveSkin(skin); }
  void ActivateAttachment(const AttachmentData& data) { skinController->ActivateSlotSkin(data); }
  void DeactivateAttachment(const AttachmentData& data) { skinController->DeactivateSlotSkin(data); }
  void DeactivateAllAttachments() { skinController->DeactivateAllSlotSkins(); }

  void PlayDialog(const DialogItem& item, Direction direction, float duration, Callback onComplete = {});
  bool IsBubbleShowing() const { return dialogController && dialogController->IsBubbleShowing; }
  void ShowBubble(const EmoticonItem& emoticon, float time, Callback onComplete = {});
  void HideBubble(bool instant, Callback callback = {});

  void StartFollowWithEyes(Ref<Transform> target);
  void StopFollowWithEyes();
  void LookAtWithEyes(glm::vec3 point, bool enable);

  void PlaySound(const std::string& key);  // at the creature's position
  void ActivateShadow(bool state);
  // Draws a new `changeValue`, which fits the active time of the creature's stage.
  void CalculateChangeValue();

  static void describe(Type<Animal>& type);

 protected:
  static constexpr int kBites = 4;  // in which babies and kids eat a meal

  void StopAnimationRoutine(AnimationTrack track);
  void StopAnimationRoutines();

 private:
  void SpawnShadow();
  void Run(AnimationTrack track, Routine routine);
  Routine ForSeconds(std::string name, int time, AnimationTrack track, Callback onComplete);
  Routine Follow(Ref<Transform> target);

  RoutineHandle eyeFollowCoroutine;
  std::map<AnimationTrack, RoutineHandle> animationCoroutines;
};

}  // namespace nibbets
