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

// A creature of the house, whatever its age: one key, one skeleton, and the ways in which all others make it play, look,
// talk and dress.
class Animal : public Component {
 public:
  using Callback = std::function<void()>;
  using Progress = std::function<void(float)>;

  std::string animalKey;  // which of the creatures it is
  AnimalData::AnimalType animalType = AnimalData::Animal;
  std::unique_ptr<SkinController> skinController;
  Ref<EyeController> eyeController;
  std::unique_ptr<SpineAnimationsController> spineAnimationsController;
  Ref<DialogController> dialogController;
  Ref<SkeletonRenderer> skeletonAnimation;
  int needUpdateInterval = 1;  // seconds
  int changeValue = 5;         // what it loses of a need in that time
  std::vector<SoundItem> pickUpSounds;
  Callback storyTimeEndCallback;
  Ref<SceneObject> shadowTemplate;
  Ref<SceneObject> spawnedShadow;

  // Once, right after it was made.
  virtual void Init(const std::string& key);
  virtual std::string GetAnimalKey() = 0;
  virtual bool IsAdult() const { return false; }
  virtual bool IsKid() const { return false; }
  // Ends what it is doing, then tells.
  virtual void GetInterrupted(bool instant, Callback callback) = 0;

  // A track plays for one caller at a time: a new one takes it over, and the callbacks of the old one never come. One
  // pass, although a looping animation goes on to be seen:
  virtual void PlayAnimation(const std::string& name, bool loop, AnimationTrack track, Callback onComplete = {}, Progress onProgress = {});
  // Until the caller stops it, through what this returns:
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

  void PlaySound(const std::string& key);  // from where it is
  void ActivateShadow(bool state);
  // How fast its needs fall from here on.
  void CalculateChangeValue();

  static void describe(Type<Animal>& type);

 protected:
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
