/*
 * Creates and removes what a story puts on the stage, and starts the animations of its skeletons.
 * Spawned objects go into `createdObjects`, from which `ClearStage` destroys them, along with the
 * instruction card. `SetStage` just empties the lists and destroys nothing, so `ClearStage` has to
 * run before it if the last story's objects are to go.
 */
#include "game/story/StoryStage.h"

#include "framework/Lists.h"
#include "game/backbone/skeletons/SpinePlays.h"
#include "game/story/StoryTimeInstructionShower.h"

namespace nibbets {

void StoryStage::SetStage() {
  createdObjects.clear();
  storyTimeSounds.clear();
  skinControllers.clear();
}

void StoryStage::ClearStage() {
  // Movements stop first, so that none of them runs on with objects that are about to be
  // destroyed.
  StopMoving();
  if (activeInstructionShower) destroy(Ref<SceneObject>(activeInstructionShower->object));
  for (auto& created : std::exchange(createdObjects, {})) destroy(created);
  for (auto& sound : std::exchange(storyTimeSounds, {}))
    if (sound) sound->Stop();
}

// ---- Skeletons

namespace {

// Keeps the controller alive until its animation has been played.
Routine Hold(std::shared_ptr<ISpineAnimationsController>, Routine play) { co_await std::move(play); }

}  // namespace

void StoryStage::PlayAnimationOnAnimationController(std::shared_ptr<ISpineAnimationsController> controller, const std::string& animation, int track,
                                                    Action onComplete, Progress onProgress) {
  start(Hold(controller, PlayOnce(*controller, animation, track, false, std::move(onComplete), std::move(onProgress))));
}

void StoryStage::PlayLoopAnimationOnAnimationController(std::shared_ptr<ISpineAnimationsController> controller, const std::string& animation,
                                                        int track, int loopCount, Action onComplete) {
  start(Hold(controller, PlayRepeatedly(*controller, animation, track, loopCount, std::move(onComplete))));
}

SkinController& StoryStage::SkinOf(const Ref<Skeletal>& skeleton) {
  // Made on first use and then kept, so that later skin changes to the same skeleton go through
  // the same controller.
  auto& skin = skinControllers[skeleton.id()];
  if (!skin) skin = std::make_unique<SkinController>(skeleton);
  return *skin;
}

// ---- Objects

Ref<SceneObject> StoryStage::SpawnObject(Ref<SceneObject> original, glm::vec3 position, glm::vec3 rotation, glm::vec3 scale) {
  const glm::quat turned(glm::radians(rotation));
  const auto spawned = original ? instantiate(original, position, turned) : SceneObject::create("NewSpawnedObject");
  if (!original) {
    spawned->transform->setPosition(position);
    spawned->transform->setRotation(turned);
  }
  // A scale of 1 leaves the original's own scale as it is instead of resetting it.
  if (scale != glm::vec3(1)) spawned->transform->setLocalScale(scale);
  createdObjects.push_back(spawned);
  return spawned;
}

void StoryStage::DespawnObject(Ref<SceneObject> object) {
  // Taken off the list first, or `ClearStage` would destroy it a second time.
  std::erase(createdObjects, object);
  destroy(object);
}

void StoryStage::AddSpawnedObjectToCreateObjectsList(Ref<SceneObject> spawned) { AddOnce(createdObjects, spawned); }

void StoryStage::RemoveFollower(Ref<SceneObject> follower) {
  const Ref<Transform> bone = follower->transform->parent();
  if (!bone) return;
  // Moved up one level before the bone goes, so that the object is not destroyed along with its
  // parent.
  follower->transform->setParent(bone->parent());
  destroy(Ref<SceneObject>(bone->object));
}

void StoryStage::ShowInstructions(float time, std::shared_ptr<Sprite> image, Action callback) {
  const auto card = instructionsPrefab ? instantiate(instructionsPrefab) : Ref<SceneObject>();
  activeInstructionShower = card ? card->get<StoryTimeInstructionShower>() : Ref<StoryTimeInstructionShower>();
  if (activeInstructionShower) return activeInstructionShower->Init(time, std::move(image), std::move(callback));
  // Reached when the prefab is not set or lacks the component. The callback still runs, so that
  // whoever waits for the instructions can go on.
  Log::error("StoryTimeManager - there is no card for instructions");
  if (callback) callback();
}

}  // namespace nibbets
