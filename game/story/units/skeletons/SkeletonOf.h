#pragma once

#include "engine/skeleton/SkeletonGraphic.h"
#include "game/backbone/skeletons/SpineTracks.h"

namespace nibbets {

// Leads the skeleton of an object that is no creature, be it in the world or in a window. None when it has none.
inline std::shared_ptr<ISpineAnimationsController> SkeletonOf(const Ref<SceneObject>& object) {
  const auto skeleton = object ? object->get<Skeletal>() : Ref<Skeletal>();
  if (!skeleton) return nullptr;
  if (skeleton.as<SkeletonGraphic>()) return std::make_shared<SpineUIAnimationsController>(skeleton);
  return std::make_shared<SpineAnimationsController>(skeleton);
}

}  // namespace nibbets
