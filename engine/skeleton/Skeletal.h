#pragma once

#include "engine/core/Routine.h"
#include "engine/scene/SceneObject.h"
#include "engine/skeleton/AnimationState.h"

namespace engine {

// What a skeleton in the world and one in a window have in common. Making it anew makes a new pose and a new animation
// state; whoever listened to the old one listens to nothing.
class Skeletal {
 public:
  virtual ~Skeletal() { leaveFrames(); }

  std::shared_ptr<SkeletonData> data;
  std::string initialSkin;
  std::string startingAnimation;
  bool startsLooping = true;

  // Without `overwrite` only when it has none yet.
  void initialise(bool overwrite = false);
  std::shared_ptr<Skeleton> skeleton() const { return skeleton_; }  // none before a file is set
  Ref<AnimationState> state() const { return Ref<AnimationState>(state_.get()); }

  void advance(float seconds);  // at once, beside the frame's own advance
  void applyTracks();
  // Whoever put it into its set-up pose after this frame's advance would see that pose flash up: for whatever draws it.
  void repairPose() {
    if (skeleton_ && skeleton_->isUnposed()) applyTracks();
  }
  // After poses were changed by hand.
  void updateWorld();
  void setSkeletonScale(glm::vec2 scale);

  // By name, through the object; its own place when there is no such bone.
  glm::vec3 bonePosition(const std::string& bone) const;
  glm::vec3 bonePosition(int bone) const;

  virtual Component& component() = 0;
  virtual float unitsPerBoneUnit() const { return 1; }

  // Once a frame, for all that are active: first all skeletons, then whatever follows their bones.
  static void advanceAll();

 protected:
  // While it is active.
  void joinFrames();
  void leaveFrames();

 private:
  std::shared_ptr<Skeleton> skeleton_;
  std::shared_ptr<AnimationState> state_;
};

}  // namespace engine
