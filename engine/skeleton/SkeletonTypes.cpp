/*
 * Registers the skeleton types under their text names and hooks Skeletal::advanceAll to the
 * Skeletons phase.
 */
#include "engine/skeleton/SkeletonTypes.h"

#include "engine/core/Engine.h"
#include "engine/data/Resources.h"
#include "engine/skeleton/BoneFollower.h"
#include "engine/skeleton/SkeletonGraphic.h"
#include "engine/skeleton/SkeletonRenderer.h"

namespace engine {

void installSkeletons() {
  Types::add<SkeletonRenderer>("SkeletonRenderer");
  Types::add<SkeletonGraphic>("SkeletonGraphic");
  Types::add<BoneFollower>("BoneFollower");
  Types::add<UtilityBone>("UtilityBone");
  // The texts stand apart from the enumerators, so renaming an enumerator in code leaves its text
  // as it was.
  Types::enumeration<UtilityBone::Mode>("UtilityBone.Mode", {{"Follow", UtilityBone::Mode::Follow}, {"Override", UtilityBone::Mode::Override}});
  Engine::on(Phase::Skeletons, Skeletal::advanceAll);
}

}  // namespace engine
