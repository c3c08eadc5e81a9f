#pragma once

#include "engine/core/Routine.h"
#include "engine/scene/SceneObject.h"
#include "engine/skeleton/AnimationState.h"

namespace engine {

// What a skeleton in the world and one in a window have in common. `initialise(true)` makes a new pose and a new
// animation state; handlers of the old state are not called any more.
class Skeletal {
 public:
  virtual ~Skeletal() { leaveFrames(); }

  std::shared_ptr<SkeletonData> data;
  std::string initialSkin;
  std::string startingAnimation;
  bool startsLooping = true;

  // Creates the skeleton. Without `overwrite` an existing one is kept.
  void initialise(bool overwrite = false);
  std::shared_ptr<Skeleton> skeleton() const { return skeleton_; }  // null before `data` is set
  Ref<AnimationState> state() const { return Ref<AnimationState>(state_.get()); }

  void advance(float seconds);  // plays on at once, in addition to the advance of each frame
  void applyTracks();
  // Call this before drawing: when the game has put the skeleton into its set-up pose after this frame's advance, the
  // animations are applied again, so that the set-up pose never flashes up.
  void repairPose() {
    if (skeleton_ && skeleton_->isUnposed()) applyTracks();
  }
  // Call this after bones were changed by hand.
  void updateWorld();
  void setSkeletonScale(glm::vec2 scale);

  // The position of a bone in the world; that of the object itself when there is no such bone.
  glm::vec3 bonePosition(const std::string& bone) const;
  glm::vec3 bonePosition(int bone) const;

  virtual Component& component() = 0;
  virtual float unitsPerBoneUnit() const { return 1; }

  // Once a frame: advances all active skeletons, then moves what follows their bones.
  static void advanceAll();

 protected:
  // Active components take part in `advanceAll`.
  void joinFrames();
  void leaveFrames();

 private:
  std::shared_ptr<Skeleton> skeleton_;
  std::shared_ptr<AnimationState> state_;
};

}  // namespace engine
