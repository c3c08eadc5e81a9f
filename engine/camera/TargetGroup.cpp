/*
 * Finds the rectangle that encloses the group's members, each taken as a square reaching `radius`
 * to every side of its node's x and y.
 */
#include "engine/camera/TargetGroup.h"

#include <algorithm>

#include "engine/scene/Transform.h"
#include "engine/types/Type.h"

namespace engine {

void TargetGroup::Member::describe(Type<Member>& type) {
  type.field("node", &Member::node).field("weight", &Member::weight).field("radius", &Member::radius);
}

void TargetGroup::describe(Type<TargetGroup>& type) { type.field("members", &TargetGroup::members); }

void TargetGroup::remove(const Ref<Transform>& node) {
  // Only the first entry goes: a node that was added twice stays in the group once.
  const auto found = std::find_if(members.begin(), members.end(), [&](const Member& member) { return member.node == node; });
  if (found != members.end()) members.erase(found);
}

std::optional<Rect> TargetGroup::extent() const {
  std::optional<Rect> extent;
  for (auto& member : members) {
    if (!member.node) continue;
    const glm::vec2 place(member.node->position());
    const auto lower = place - member.radius, upper = place + member.radius;
    // The first living member starts the rectangle, so the origin is not drawn in.
    extent = extent ? Rect::between(glm::min(extent->lower(), lower), glm::max(extent->upper(), upper)) : Rect::between(lower, upper);
  }
  return extent;
}

}  // namespace engine
