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

// A renderer that fades, and its opacity before.
struct RendererColorOpacity {
  Ref<Renderer> renderer;
  float opacity;
};

// Moves objects, creates them and plays their animations for the nodes of a story's graph. When the story ends, its movements
// stop, and its objects and sounds are removed.
class StoryStage : public Component {
 public:
  using Action = std::function<void()>;
  using Progress = std::function<void(float)>;

  Ref<SceneObject> instructionsPrefab;
  std::vector<Ref<SoundObject>> storyTimeSounds;  // sounds that end with the story at the latest

  // ---- Movements. The curve maps the share of the time to the share of the way. If the object is destroyed on its way,
  // `onActionComplete` is never called.
  void ChangePosition(Ref<Transform> place, glm::vec3 startPos, glm::vec3 targetPos, const Curve& curve, float time, Action onActionComplete = {},
                      Progress onProgress = {});
  // Changes each angle from its start to its target value, even if there is a shorter way: from 0 to 720 makes two turns.
  void ChangeRotation(Ref<Transform> place, glm::vec3 startRot, glm::vec3 targetRot, const Curve& curve, float time, Action onActionComplete = {},
                      Progress onProgress = {});
  void ChangeScale(Ref<Transform> place, glm::vec3 startScale, glm::vec3 targetScale, const Curve& curve, float time, Action onActionComplete = {},
                   Progress onProgress = {});
  // Changes position, angles and scale at the same time, from their present values.
  void AnimateTransform(Ref<Transform> place, glm::vec3 position, glm::vec3 rotation, glm::vec3 scale, const Curve& posCurve, const Curve& rotCurve,
                        const Curve& scaleCurve, float time, Action onActionComplete = {}, Progress onProgress = {});
  // Lets the object hop to `targetPos`, at most `height` above the straight way.
  void ParabolaMove(Ref<Transform> place, glm::vec3 targetPos, float height, float time, Action onActionComplete = {}, Progress onProgress = {});
  // Fades all renderers of the object and its children. This curve takes seconds, not a share of the time.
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

  // ---- Objects. Without `original`, `SpawnObject` creates an empty object.
  Ref<SceneObject> SpawnObject(Ref<SceneObject> original, glm::vec3 position, glm::vec3 rotation, glm::vec3 scale);
  void DespawnObject(Ref<SceneObject> object);
  void AddSpawnedObjectToCreateObjectsList(Ref<SceneObject> spawned);
  // Takes the object off its bone, and destroys the `BoneFollower` that held it there.
  void RemoveFollower(Ref<SceneObject> follower);
  void ShowInstructions(float time, std::shared_ptr<Sprite> image, Action callback);

  static void describe(Type<StoryStage>& type) { type.field("instructionsPrefab", &StoryStage::instructionsPrefab); }

 protected:
  void SetStage();  // forgets what belonged to the last story
  void StopMoving();
  void ClearStage();

 private:
  using Move = std::function<void(Transform& place, float share)>;

  void Run(Routine movement);
  Routine Tween(Ref<Transform> place, float time, Move move, Action onActionComplete, Progress onProgress);
  Routine Fade(Ref<SceneObject> object, float opacity, Curve curve, float time, Action onActionComplete, Progress onProgress);
  SkinController& SkinOf(const Ref<Skeletal>& skeleton);

  std::vector<RoutineHandle> changePosCoroutines;  // all movements and fades
  std::vector<Ref<SceneObject>> createdObjects;
  std::map<std::uint64_t, std::unique_ptr<SkinController>> skinControllers;  // by the identity of the skeleton's component
  Ref<StoryTimeInstructionShower> activeInstructionShower;
};

}  // namespace nibbets
