/*
 * Ties objects to bones in both directions, once a frame. Enabled components stand in one of two
 * rosters, which the two `placeAll` methods visit after the skeletons have advanced: utility bones
 * first, so that a follower already sees a bone that an override has moved. Both ways begin with
 * `BoneSearch`, which turns the bone's name into an index; an index below 0 leaves the object and
 * the bone as they are.
 */
#include "engine/skeleton/BoneFollower.h"

#include "engine/core/Static.h"
#include "engine/skeleton/Roster.h"

namespace engine {

static Static<Roster<BoneFollower>> followers;
static Static<Roster<UtilityBone>> utilityBones;

void BoneFollower::onEnabled() { followers->join(this); }
void BoneFollower::onDisabled() { followers->leave(this); }
void BoneFollower::placeAll() {
  followers->each([](BoneFollower& follower) { guarded([&] { follower.follow(); }, [&] { return follower.describePlace("bone follower"); }); });
}

void UtilityBone::onEnabled() { utilityBones->join(this); }
void UtilityBone::onDisabled() { utilityBones->leave(this); }
void UtilityBone::placeAll() {
  utilityBones->each([](UtilityBone& bone) {
    const auto place = [&] {
      if (bone.mode == Mode::Override)
        bone.overrideBone();
      else
        bone.follow();
    };
    guarded(place, [&] { return bone.describePlace("utility bone"); });
  });
}

void BoneFollower::describe(Type<BoneFollower>& type) {
  type.field("skeleton", &BoneFollower::skeleton)
      .field("bone", &BoneFollower::bone)
      .field("followsRotation", &BoneFollower::followsRotation)
      .field("followsZ", &BoneFollower::followsZ)
      .field("followsScale", &BoneFollower::followsScale);
}

// Looks the name up anew at each call, so that another skeleton or name takes effect at once. The
// last failed pair of data and name is stored before `tellUnknown`, which can throw, so that the
// same miss is told once even then. An empty name is not told at all.
int BoneSearch::find(const Skeletal* skeletal, const std::string& name) {
  if (!skeletal || !skeletal->data || !skeletal->skeleton()) return -1;
  const int index = skeletal->data->bone(name);
  if (index >= 0 || name.empty()) return index;
  const std::pair<const SkeletonData*, std::string> missing(skeletal->data.get(), name);
  if (missed_ == missing) return index;
  missed_ = missing;
  skeletal->data->tellUnknown("bone", name);
  return index;
}

static glm::mat3x2 boneWorld(const Skeletal& skeletal, int bone) { return skeletal.skeleton()->bones[bone].world; }

static void placeOn(Transform& place, Skeletal& skeletal, int bone, bool withRotation, bool withZ, bool withScale) {
  auto position = skeletal.bonePosition(bone);
  if (!withZ) position.z = place.position().z;
  place.setPosition(position);
  const auto world = boneWorld(skeletal, bone);
  if (withRotation) {
    // The bone's turn is the angle of its x axis: an axis of (0, 2) gives atan2(2, 0), which is 90
    // degrees. The rotation of the skeleton's object comes on top, since `world` does not contain
    // it.
    const float degrees = glm::degrees(std::atan2(world[0].y, world[0].x));
    place.setRotation(skeletal.component().transform->rotation() * glm::angleAxis(glm::radians(degrees), glm::vec3(0, 0, 1)));
  }
  // Lengths have no sign, so a mirrored bone gives a positive scale too.
  if (withScale) place.setLocalScale({glm::length(world[0]), glm::length(world[1]), 1});
}

void BoneFollower::follow() {
  if (const int index = search_.find(skeleton.get(), bone); index >= 0)
    placeOn(*transform, *skeleton, index, followsRotation, followsZ, followsScale);
}

void UtilityBone::describe(Type<UtilityBone>& type) {
  type.field("skeleton", &UtilityBone::skeleton).field("bone", &UtilityBone::bone).field("mode", &UtilityBone::mode);
}

Skeletal* UtilityBone::target() const { return skeleton ? skeleton.get() : object->getInParents<Skeletal>().get(); }

void UtilityBone::follow() {
  auto* skeletal = target();
  if (const int index = search_.find(skeletal, bone); index >= 0) placeOn(*transform, *skeletal, index, true, true, false);
}

void UtilityBone::overrideBone() {
  auto* skeletal = target();
  const int index = search_.find(skeletal, bone);
  if (index < 0) return;
  auto& skeleton = *skeletal->skeleton();
  // Brings the object's place into the skeleton's own space, in which the `world` maps are
  // written.
  const auto wanted = glm::vec2(skeletal->component().transform->toLocal(transform->position())) / skeletal->unitsPerBoneUnit();
  const int parent = skeletal->data->bones[index].parent;
  const auto& above = parent < 0 ? glm::mat3x2{skeleton.scale.x, 0, 0, skeleton.scale.y, 0, 0} : skeleton.bones[parent].world;
  // Solves parent map * position = wanted for the position. With parent axes (2, 0) and (0, 2),
  // origin (1, 0) and wanted (5, 4), `away` is (4, 4) and the area 4, which gives the position (2,
  // 2).
  const float area = above[0].x * above[1].y - above[0].y * above[1].x;
  // A parent whose axes have collapsed or are parallel has no inverse; the bone then keeps its
  // position.
  if (std::abs(area) < 1e-9f) return;
  const auto away = wanted - above[2];
  skeleton.bones[index].position = {(away.x * above[1].y - away.y * above[1].x) / area, (away.y * above[0].x - away.x * above[0].y) / area};
  // Carries the new position on to the bone's children, and to the followers that are placed after
  // this.
  skeletal->updateWorld();
}

}  // namespace engine
