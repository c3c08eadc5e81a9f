/*
 * Keeps each object's local place and works out its world place only when someone reads it. A
 * setter stores the local value and calls `changed`, which marks the transform and everything
 * below it unsettled and notes them in the lists that watch them. The next read passes through
 * `settle`, which updates the parents first and caches the result. A place keeper can step in on
 * both ways, supplying the local position before a read and learning of it after a write.
 */
#include "engine/scene/Transform.h"

#include <glm/gtc/matrix_transform.hpp>

#include "engine/core/Log.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/World.h"

namespace engine {
namespace {

constexpr float kNoScale = 1e-9f;

glm::vec3 divided(glm::vec3 v, glm::vec3 by) {
  for (int i = 0; i < 3; ++i) v[i] = std::abs(by[i]) < kNoScale ? 0.0f : v[i] / by[i];
  return v;
}

glm::vec3 inDegrees(glm::quat rotation) {
  auto degrees = glm::degrees(glm::eulerAngles(rotation));
  for (int i = 0; i < 3; ++i) {
    degrees[i] = std::fmod(degrees[i], 360.0f);
    if (degrees[i] < 0) degrees[i] += 360;
    // A tiny negative angle plus 360 rounds to exactly 360, which would break the range [0, 360).
    // An ordinary one such as -90 has become 270 above.
    if (degrees[i] >= 360) degrees[i] = 0;
  }
  return degrees;
}

}  // namespace

std::vector<Transform*> MovedList::take() {
  // The list is swapped out first, because settling may ask a place keeper, and whatever that
  // moves must go into the new list and not into the one being walked.
  auto moved = std::exchange(moved_, {});
  for (auto* transform : moved) transform->worldMatrix();
  return moved;
}

void Transform::describe(Type<Transform>& type) {
  // These are the local values, under the names that `SceneReader::build` passes on. The cast
  // picks one of the two overloads of `setLocalScale`.
  type.property("position", &Transform::localPosition, &Transform::setLocalPosition)
      .property("rotation", &Transform::localEuler, &Transform::setLocalEuler)
      .property("scale", &Transform::localScale, static_cast<void (Transform::*)(glm::vec3)>(&Transform::setLocalScale));
}

void Transform::markMoved() {
  settled_ = false;
  ++version_;
  for (auto* list : watchers_) list->moved_.push_back(this);
}

// Marks this transform and all below it as unsettled. Below an unsettled transform all are unsettled already, so
// further changes cost nothing.
void Transform::changed() {
  if (!settled_) return;
  markMoved();
  for (auto* child : children_) child->changed();
}

glm::mat4 Transform::localMatrix() const {
  auto matrix = glm::mat4_cast(localRotation_);
  // Scaling the columns applies the scale before the rotation, along the object's own axes.
  for (int i = 0; i < 3; ++i) matrix[i] *= localScale_[i];
  matrix[3] = glm::vec4(localPosition_, 1);
  return matrix;
}

void Transform::settle() const {
  if (settled_) return;
  if (parent_) parent_->settle();
  // Asked before `localMatrix` reads the position. The keeper may answer with `keepLocalPosition`,
  // whose `changed` returns at once here since `settled_` is still false.
  if (keeper_) keeper_->beforePlaceIsRead();
  world_ = parent_ ? parent_->world_ * localMatrix() : localMatrix();
  worldRotation_ = parent_ ? parent_->worldRotation_ * localRotation_ : localRotation_;
  worldPosition_ = glm::vec3(world_[3]);
  settled_ = true;
}

const glm::mat4& Transform::worldMatrix() const {
  settle();
  return world_;
}

glm::vec3 Transform::position() const {
  settle();
  return worldPosition_;
}

void Transform::setPosition(glm::vec3 position) {
  localPosition_ = parent_ ? parent_->toLocal(position) : position;
  if (keeper_) keeper_->afterPlaceIsWritten(localPosition_);
  changed();
  // Settled now, since a later `settle` would overwrite the exact value stored below.
  settle();
  worldPosition_ = position;  // the exact value, so that `position()` returns what was set, without a rounding error
  world_[3] = glm::vec4(position, 1);
}

glm::quat Transform::rotation() const {
  settle();
  return worldRotation_;
}

void Transform::setRotation(glm::quat rotation) { setLocalRotation(parent_ ? glm::inverse(parent_->rotation()) * rotation : rotation); }

glm::vec3 Transform::euler() const { return inDegrees(rotation()); }
void Transform::setEuler(glm::vec3 degrees) { setRotation(glm::quat(glm::radians(degrees))); }

// Multiplies axis by axis and ignores rotation: a parent scaled (2, 1, 1) doubles the child's x
// even when the child is turned by 90 degrees.
glm::vec3 Transform::worldScale() const { return parent_ ? parent_->worldScale() * localScale_ : localScale_; }

glm::vec3 Transform::localPosition() const {
  if (keeper_) keeper_->beforePlaceIsRead();
  return localPosition_;
}

void Transform::setLocalPosition(glm::vec3 position) {
  localPosition_ = position;
  if (keeper_) keeper_->afterPlaceIsWritten(position);
  changed();
}

void Transform::keepLocalPosition(glm::vec3 position) {
  // A keeper that arrives at the same place again causes no new version and no entry in the moved
  // lists.
  if (localPosition_ == position) return;
  localPosition_ = position;
  changed();
}

void Transform::setLocalRotation(glm::quat rotation) {
  // Normalizing keeps rounding errors from piling up over many calls of `turn`.
  localRotation_ = glm::normalize(rotation);
  changed();
}

glm::vec3 Transform::localEuler() const { return inDegrees(localRotation_); }
void Transform::setLocalEuler(glm::vec3 degrees) { setLocalRotation(glm::quat(glm::radians(degrees))); }

void Transform::setLocalScale(glm::vec3 scale) {
  localScale_ = scale;
  changed();
}

glm::vec3 Transform::toWorld(glm::vec3 local) const { return glm::vec3(worldMatrix() * glm::vec4(local, 1)); }

glm::vec3 Transform::toLocal(glm::vec3 world) const {
  // Goes down parent by parent instead of inverting the world matrix, which a scale of 0 would
  // make impossible. With a parent at x = 1 scaled by 2, world x = 5 becomes (5 - 1) / 2 = 2 in
  // the parent.
  const auto inParent = parent_ ? parent_->toLocal(world) : world;
  return divided(glm::inverse(localRotation_) * (inParent - localPosition()), localScale_);
}

glm::vec3 Transform::forward() const { return rotation() * glm::vec3(0, 0, 1); }
glm::vec3 Transform::right() const { return rotation() * glm::vec3(1, 0, 0); }
glm::vec3 Transform::up() const { return rotation() * glm::vec3(0, 1, 0); }

void Transform::setRight(glm::vec3 direction) {
  if (glm::length(direction) < kNoScale) return;
  direction = glm::normalize(direction);
  if (std::abs(direction.z) < 1e-6f) {
    setRotation(glm::angleAxis(std::atan2(direction.y, direction.x), glm::vec3(0, 0, 1)));
  } else {
    const auto flat = glm::angleAxis(std::atan2(direction.y, direction.x), glm::vec3(0, 0, 1));
    // The tilt about y acts first and gives x the right z, then `flat` turns it to the heading.
    // For (0.6, 0, 0.8) the tilt is about -53 degrees and `flat` is no turn.
    setRotation(flat * glm::angleAxis(-std::asin(glm::clamp(direction.z, -1.0f, 1.0f)), glm::vec3(0, 1, 0)));
  }
}

// The offset is rotated but not scaled.
void Transform::move(glm::vec3 inOwnSpace) { setPosition(position() + rotation() * inOwnSpace); }
void Transform::turn(float degrees) { setLocalRotation(localRotation_ * glm::angleAxis(glm::radians(degrees), glm::vec3(0, 0, 1))); }

std::vector<Transform*>& Transform::siblings() const { return parent_ ? parent_->children_ : World::current().roots_; }

void Transform::setParent(Ref<Transform> newParent, bool keepWorld) {
  auto* parent = newParent.get();
  // An id without an object means a destroyed parent, while an empty reference asks for the root.
  if (!isAlive() || (newParent.id() && !parent)) {
    Log::error("A destroyed object can neither get a parent nor become one: " + object->path());
    return;
  }
  if (parent && parent->isBelow(this)) {
    Log::error("An object cannot come below itself: " + object->path());
    return;
  }
  if (parent == parent_) return;
  // Activity and world place depend on the parents, so they are read before the link changes.
  const bool wasActive = object->isActiveInHierarchy();
  const auto worldPosition = position();
  const auto worldRotation = rotation();
  const auto scale = worldScale();
  // Has to come before `parent_` changes, because `siblings` picks the list by it.
  std::erase(siblings(), this);
  if (parent_) parent_->childrenChanged();
  parent_ = parent;
  siblings().push_back(this);
  if (parent_) parent_->childrenChanged();
  changed();
  if (keepWorld) {
    // Needs no `changed` of its own, as the transform is still unsettled from the call above. The
    // position comes last so that its exact value stays cached.
    localScale_ = parent ? divided(scale, parent->worldScale()) : scale;
    setRotation(worldRotation);
    setPosition(worldPosition);
  }
  const bool isActive = object->isActiveInHierarchy();
  if (isActive && !wasActive) World::current().goLive(*object);
  if (!isActive && wasActive) World::current().stopLiving(*object);
}

Transform* Transform::root() { return parent_ ? parent_->root() : this; }

Transform* Transform::child(int index) const { return index >= 0 && index < childCount() ? children_[index] : nullptr; }

int Transform::siblingIndex() const {
  const auto& all = siblings();
  return static_cast<int>(std::find(all.begin(), all.end(), this) - all.begin());
}

void Transform::setSiblingIndex(int index) {
  if (index < 0 || !isAlive()) return;
  auto& all = siblings();
  std::erase(all, this);
  // The index counts without this transform and is capped: among three siblings, 5 becomes 2, the
  // end. `moveToBack` relies on this.
  all.insert(all.begin() + std::min<std::size_t>(index, all.size()), this);
  if (parent_) parent_->childrenChanged();
}

void Transform::moveToBack() { setSiblingIndex(static_cast<int>(siblings().size())); }

bool Transform::isBelow(const Transform* other) const {
  for (const auto* place = this; place; place = place->parent_)
    if (place == other) return true;
  return false;
}

Ref<Transform> Transform::find(const std::string& path) const {
  const auto slash = path.find('/');
  const auto first = path.substr(0, slash);
  for (auto* child : children_) {
    if (child->object->name != first) continue;
    if (slash == std::string::npos) return child;
    // If the rest of the path fails here, the next child of the same name is tried.
    if (auto found = child->find(path.substr(slash + 1))) return found;
  }
  return {};
}

void Transform::watch(MovedList& list) {
  watchers_.push_back(&list);
  list.moved_.push_back(this);
}

void Transform::unwatch(MovedList& list) {
  std::erase(watchers_, &list);
  // Also drops a move already noted, so the next `take` does not return this transform.
  list.forget(this);
}

}  // namespace engine
