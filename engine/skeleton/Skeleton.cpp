/*
 * Holds the present pose of one skeleton and draws it. The pose is written as local values of
 * bones and as attachments of slots; `updateWorld` turns the local values into maps in the
 * skeleton's own space, and `corners`, on which bounds and drawing rest, reads just these maps. So
 * `updateWorld` has to run between a change of bones and anything that measures or draws. Slots
 * keep the name of their picture beside the picture itself, so that another skin can look the same
 * names up again.
 */
#include "engine/skeleton/Skeleton.h"

#include <numeric>

namespace engine {
namespace {

// Position, rotation and scale of a bone or picture as one map of the plane: two axes and an origin.
glm::mat3x2 placed(glm::vec2 position, float degrees, glm::vec2 scale) {
  // At 90 degrees and scale (2, 1) the x axis becomes (0, 2) and the y axis (-1, 0): each axis is
  // scaled along itself first and then turned.
  const float angle = glm::radians(degrees), c = std::cos(angle), s = std::sin(angle);
  return {c * scale.x, s * scale.x, -s * scale.y, c * scale.y, position.x, position.y};
}

glm::vec2 apply(const glm::mat3x2& map, glm::vec2 p) { return map[0] * p.x + map[1] * p.y + map[2]; }

// The map that applies `inner` first and `outer` after it. The axes are directions, so they are
// turned without the outer origin; the inner origin is a point and goes through the whole outer
// map.
glm::mat3x2 joined(const glm::mat3x2& outer, const glm::mat3x2& inner) {
  const auto turned = [&](glm::vec2 v) { return outer[0] * v.x + outer[1] * v.y; };
  return {turned(inner[0]), turned(inner[1]), apply(outer, inner[2])};
}

// How a watching bone moves towards the watched one: a quarter of a short way, and never more than `reach`.
glm::vec2 towards(glm::vec2 way, float reach) {
  const float distance = glm::length(way);
  // With a reach of 1, a way of length 4 gives 4 / (4 + 4) = 0.5, and one of length 96 gives 96 /
  // 100 = 0.96. The test of both values keeps 0 / 0 out.
  return distance > 0 && reach > 0 ? way * (reach / (distance + 4 * reach)) : glm::vec2(0);
}

}  // namespace

// `data` is declared before `bones` and `slots`, so it is already set when they take their sizes
// from it; `given` has been moved from by then.
Skeleton::Skeleton(std::shared_ptr<const SkeletonData> given) : data(std::move(given)), bones(data->bones.size()), slots(data->slots.size()) {
  setToSetUpPose();
  updateWorld();
}

void Skeleton::setToSetUpPose() {
  setBonesToSetUpPose();
  setSlotsToSetUpPose();
}

void Skeleton::setBonesToSetUpPose() {
  // Marks the pose so that `Skeletal::repairPose` applies the animations again before drawing. The
  // world maps stay old until `updateWorld` runs.
  unposed_ = true;
  for (std::size_t i = 0; i < bones.size(); ++i) {
    const auto& setUp = data->bones[i];
    bones[i].position = setUp.position;
    bones[i].rotation = setUp.rotation;
    bones[i].scale = setUp.scale;
  }
}

void Skeleton::setSlotsToSetUpPose() {
  unposed_ = true;
  order.resize(slots.size());
  // Slot i is drawn at place i again, whatever an animation has made of the order.
  std::iota(order.begin(), order.end(), 0);
  for (std::size_t i = 0; i < slots.size(); ++i) {
    slots[i].colour = data->slots[i].colour;
    setAttachment(static_cast<int>(i), data->slots[i].attachment);
  }
}

void Skeleton::updateWorld() {
  const glm::mat3x2 whole{scale.x, 0, 0, scale.y, 0, 0};
  // One pass is enough because parents and watched bones stand before the bones that need them, so
  // their maps are already those of this pose.
  for (std::size_t i = 0; i < bones.size(); ++i) {
    auto& bone = bones[i];
    const auto& setUp = data->bones[i];
    const auto& above = setUp.parent < 0 ? whole : bones[setUp.parent].world;
    bone.world = joined(above, placed(bone.position, bone.rotation, bone.scale));
    // The reach is given in the parent's units, and the length of the parent's x axis brings it
    // into the skeleton's space. Only the origin moves; the bone's turn and scale stay.
    if (setUp.watched >= 0) bone.world[2] += towards(bones[setUp.watched].world[2] - bone.world[2], setUp.watchReach * glm::length(above[0]));
  }
}

void Skeleton::setSkin(const std::string& name) {
  if (auto skin = data->skin(name))
    setSkin(skin);
  else
    data->tellUnknown("skin", name);
}

void Skeleton::setSkin(std::shared_ptr<Skin> skin) {
  skin_ = std::move(skin);
  refreshAttachments();
}

void Skeleton::refreshAttachments() {
  for (std::size_t i = 0; i < slots.size(); ++i) slots[i].attachment = find(static_cast<int>(i), slots[i].attachmentName);
}

std::shared_ptr<const Attachment> Skeleton::find(int slot, const std::string& name) const {
  if (name.empty()) return nullptr;
  // The worn skin comes first; where it gives no picture for the name, the default skin is asked.
  if (skin_)
    if (auto worn = skin_->get(slot, name)) return worn;
  return data->defaultSkin() ? data->defaultSkin()->get(slot, name) : nullptr;
}

void Skeleton::setAttachment(const std::string& slot, const std::string& name) {
  const int index = data->slot(slot);
  if (index < 0)
    data->tellUnknown("slot", slot);
  else
    setAttachment(index, name);
}

void Skeleton::setAttachment(int slot, const std::string& name) {
  // Leaves early when the name is unchanged and its picture is there. A name whose picture was not
  // found is looked up again, since the skin may hold it by now.
  if (slots[slot].attachmentName == name && (slots[slot].attachment || name.empty())) return;
  slots[slot].attachmentName = name;
  slots[slot].attachment = find(slot, name);
}

glm::vec2 Skeleton::bonePosition(int bone) const { return bones[bone].world[2]; }

// Goes around the picture from its lower corner: (x, y), right, upper, left. `draw` pairs these
// corners with `inPicture` by index, so both orders have to stay alike. The slot must have a
// sprite, which callers make sure of with `isSeen`.
std::array<glm::vec2, 4> Skeleton::corners(const Slot& slot, int bone) const {
  const auto& attachment = *slot.attachment;
  const auto place = joined(bones[bone].world, placed(attachment.position, attachment.rotation, attachment.scale));
  const auto rect = attachment.sprite->bounds();
  return {apply(place, rect.lower()), apply(place, {rect.x + rect.width, rect.y}), apply(place, rect.upper()),
          apply(place, {rect.x, rect.y + rect.height})};
}

int Skeleton::pictureCount() const {
  return static_cast<int>(std::count_if(slots.begin(), slots.end(), [](auto& slot) { return slot.isSeen(); }));
}

Rect Skeleton::bounds() const {
  glm::vec2 lower(0), upper(0);
  // The first corner replaces the zeros, so that the origin does not stretch the bounds. Without a
  // visible picture the result is the empty rectangle at the origin.
  bool any = false;
  for (std::size_t i = 0; i < slots.size(); ++i) {
    if (!slots[i].isSeen()) continue;
    for (auto corner : corners(slots[i], data->slots[i].bone)) {
      lower = any ? glm::min(lower, corner) : corner;
      upper = any ? glm::max(upper, corner) : corner;
      any = true;
    }
  }
  return Rect::between(lower, upper);
}

void Skeleton::draw(DrawList& list, SortKey key, const glm::mat4& place, glm::vec4 tint, const Material* material) const {
  static constexpr glm::vec2 inPicture[] = {{0, 0}, {1, 0}, {1, 1}, {0, 1}};
  for (int index : order) {
    const auto& slot = slots[index];
    if (!slot.isSeen()) continue;
    const auto colour = glm::clamp(slot.colour * slot.attachment->colour * tint, 0.0f, 1.0f);
    // A visible slot can still vanish here, through the colour of its attachment or the tint.
    if (colour.a <= 0) continue;
    const auto& sprite = *slot.attachment->sprite;
    const auto at = corners(slot, data->slots[index].bone);
    std::array<Vertex, 4> vertices;
    for (int i = 0; i < 4; ++i) vertices[i] = {glm::vec2(place * glm::vec4(at[i], 0, 1)), sprite.uv().at(inPicture[i]), inPicture[i], colour};
    // An attachment's own material goes before the one that the caller hands in.
    list.addQuad(key, vertices, sprite.texture.get(), slot.attachment->material ? slot.attachment->material.get() : material);
  }
}

}  // namespace engine
