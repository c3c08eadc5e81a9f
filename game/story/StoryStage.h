#pragma once

#include <map>

#include "engine/data/Curve.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Sprite.h"
#include "game/backbone/skeletons/SpineTracks.h"
#include "game/backbone/sounds/SoundObject.h"
#include "game/creatures/bodies/SkinController.h"

namespace nibbets {

class StoryTimeInstructionShower;

// Something that fades, and how much of it could be seen before.
struct RendererColorOpacity {
  Ref<Renderer> renderer;
  float opacity;
};

// What a story moves, makes and plays in the house, for the nodes of its graph. Whatever is still under way or still there
// when the story ends goes with it.
class StoryStage : public Component {
 public:
  using Action = std::function<void()>;
  using Progress = std::function<void(float)>;

  Ref<SceneObject> instructionsPrefab;
  std::vector<Ref<SoundObject>> storyTimeSounds;  // those that the story started

  // ---- Movements. The curve says how much of the way is done at which share of the time. Whoever moves an object that goes
  // away never hears of it again.
  void ChangePosition(Ref<Transform> place, glm::vec3 startPos, glm::vec3 targetPos, const Curve& curve, float time, Action onActionComplete = {},
                      Progress onProgress = {});
  // Each angle goes its own way, be it the long one.
  void ChangeRotation(Ref<Transform> place, glm::vec3 startRot, glm::vec3 targetRot, const Curve& curve, float time, Action onActionComplete = {},
                      Progress onProgress = {});
  void ChangeScale(Ref<Transform> place, glm::vec3 startScale, glm::vec3 targetScale, const Curve& curve, float time, Action onActionComplete = {},
                   Progress onProgress = {});
  // All three, from wherever it is.
  void AnimateTransform(Ref<Transform> place, glm::vec3 position, glm::vec3 rotation, glm::vec3 scale, const Curve& posCurve, const Curve& rotCurve,
                        const Curve& scaleCurve, float time, Action onActionComplete = {}, Progress onProgress = {});
  // A hop, `height` above the straight way.
  void ParabolaMove(Ref<Transform> place, glm::vec3 targetPos, float height, float time, Action onActionComplete = {}, Progress onProgress = {});
  // Everything that can be seen of the object. This curve goes by seconds.
  void AnimateOpacity(Ref<SceneObject> object, float opacity, const Curve& curve, float time, Action onActionComplete = {}, Progress onProgress = {});
  RoutineHandle DelayedInvoke(float seconds, Action action) { return after(seconds, std::move(action)); }

  // ---- Skeletons that are no creatures
  void PlayAnimationOnAnimationController(std::shared_ptr<ISpineAnimationsController> controller, const std::string& animation, int track,
                                          Action onComplete = {}, Progress onProgress = {});
  void PlayLoopAnimationOnAnimationController(std::shared_ptr<ISpineAnimationsController> controller, const std::string& animation, int track,
                                              int loopCount, Action onComplete = {});
  void ActivateAttachment(Ref<Skeletal> skeleton, const AttachmentData& data) { SkinOf(skeleton).ActivateSlotSkin(data); }
  void DeactivateAttachment(Ref<Skeletal> skeleton, const AttachmentData& data) { SkinOf(skeleton).DeactivateSlotSkin(data); }
  void SwapSkin(Ref<Skeletal> skeleton, const std::string& skin) { SkinOf(skeleton).SwapActiveSkin(skin); }

  // ---- Objects. Without a template an empty one.
  Ref<SceneObject> SpawnObject(Ref<SceneObject> original, glm::vec3 position, glm::vec3 rotation, glm::vec3 scale);
  void DespawnObject(Ref<SceneObject> object);
  void AddSpawnedObjectToCreateObjectsList(Ref<SceneObject> spawned);
  // Takes it off the bone that it hangs on, and that bone's follower away.
  void RemoveFollower(Ref<SceneObject> follower);
  void ShowInstructions(float time, std::shared_ptr<Sprite> image, Action callback);

  static void describe(Type<StoryStage>& type) { type.field("instructionsPrefab", &StoryStage::instructionsPrefab); }

 protected:
  void SetStage();  // for the next story
  void StopMoving();
  void ClearStage();

 private:
  using Move = std::function<void(Transform& place, float share)>;

  void Run(Routine movement);
  Routine Tween(Ref<Transform> place, float time, Move move, Action onActionComplete, Progress onProgress);
  Routine Fade(Ref<SceneObject> object, float opacity, Curve curve, float time, Action onActionComplete, Progress onProgress);
  SkinController& SkinOf(const Ref<Skeletal>& skeleton);

  std::vector<RoutineHandle> changePosCoroutines;  // all that move, turn, grow and fade
  std::vector<Ref<SceneObject>> createdObjects;
  std::map<std::uint64_t, std::unique_ptr<SkinController>> skinControllers;  // by the identity of the skeleton's component
  Ref<StoryTimeInstructionShower> activeInstructionShower;
};

}  // namespace nibbets
