/*
 * Leads a skeleton and its animation state through the frames. `initialise` makes the two
 * together, `advance` plays the tracks and then works out the world maps of the bones, and
 * `advanceAll` does so for the components that have joined the roster. Changes of the pose reach
 * `bonePosition` only through `updateWorld`.
 */
#include "engine/skeleton/Skeletal.h"

#include "engine/core/Log.h"
#include "engine/core/Time.h"
#include "engine/skeleton/BoneFollower.h"
#include "engine/skeleton/Roster.h"

namespace engine {

static Static<Roster<Skeletal>> running;

void Skeletal::joinFrames() { running->join(this); }
void Skeletal::leaveFrames() { running->leave(this); }

void Skeletal::initialise(bool overwrite) {
  if (!data || (skeleton_ && !overwrite)) return;
  skeleton_ = std::make_shared<Skeleton>(data);
  state_ = std::make_shared<AnimationState>(skeleton_);
  // The skin is put on before the first animation is set, so that pictures which the animation
  // shows are looked up in it.
  if (!initialSkin.empty()) skeleton_->setSkin(initialSkin);
  if (!startingAnimation.empty()) state_->set(0, startingAnimation, startsLooping);
}

void Skeletal::advance(float seconds) {
  const auto state = state_;  // keeps the state, since a handler may create the skeleton anew
  if (!state) return;
  state->advance(seconds);
  // Animations write positions, turns and scales relative to the parent; the world maps follow
  // from them here. After a handler has made a new skeleton, it is the new one that is brought up
  // to date.
  if (skeleton_) updateWorld();
}

void Skeletal::applyTracks() {
  if (!state_) return;
  state_->apply();
  updateWorld();
}

void Skeletal::updateWorld() {
  if (skeleton_) skeleton_->updateWorld();
}

void Skeletal::setSkeletonScale(glm::vec2 scale) {
  if (!skeleton_) return;
  skeleton_->scale = scale;
  updateWorld();
}

glm::vec3 Skeletal::bonePosition(int bone) const {
  auto& place = *const_cast<Skeletal*>(this)->component().transform;
  if (!skeleton_ || bone < 0 || bone >= static_cast<int>(skeleton_->bones.size())) return place.position();
  // From the skeleton's space to that of the object by the unit factor, then to the world by the
  // object's transform.
  return place.toWorld({skeleton_->bonePosition(bone) * unitsPerBoneUnit(), 0});
}

glm::vec3 Skeletal::bonePosition(const std::string& name) const {
  const int bone = data ? data->bone(name) : -1;
  if (data && bone < 0) data->tellUnknown("bone", name);
  return bonePosition(bone);
}

void Skeletal::advanceAll() {
  running->each(
      [](Skeletal& skeletal) { guarded([&] { skeletal.advance(Time::delta()); }, [&] { return skeletal.component().describePlace("skeleton"); }); });
  // These read the world maps that the advance above has just worked out, so they must come after
  // it.
  UtilityBone::placeAll();
  BoneFollower::placeAll();
}

}  // namespace engine
