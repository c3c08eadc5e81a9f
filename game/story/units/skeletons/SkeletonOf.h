#pragma once

#include "engine/skeleton/SkeletonGraphic.h"
#include "game/backbone/skeletons/SpineTracks.h"

namespace nibbets {

// Creates a controller for the skeleton of an object that is no creature, in the world or in a window. Returns none if the object
// has no skeleton.
inline std::shared_ptr<ISpineAnimationsController> SkeletonOf(const Ref<SceneObject>& object) {
  const auto skeleton = object ? object->get<Skeletal>() : Ref<Skeletal>();
  if (!skeleton) return nullptr;
  if (skeleton.as<SkeletonGraphic>()) return std::make_shared<SpineUIAnimationsController>(skeleton);
  return std::make_shared<SpineAnimationsController>(skeleton);
}

}  // namespace nibbets
