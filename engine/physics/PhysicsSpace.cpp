#include "engine/physics/PhysicsSpace.h"

#include <algorithm>
#include <set>
#include <utility>

namespace engine {
namespace {
constexpr float kSkin = 0.02f;  // things that rest on each other keep about this distance
}

void PhysicsSpace::add(Collider& collider) {
  if (places_.contains(&collider)) return;
  places_[&collider] = entries_.size();
  entries_.push_back({&collider, {}});
  bounds_.emplace_back();
  setBounds(places_[&collider], {});
  byTransform_.emplace(collider.transform, &collider);
  collider.transform->watch(moved_);
  changed_.push_back(&collider);
}

void PhysicsSpace::remove(Collider& collider) {
  const auto place = places_.find(&collider);
  if (place == places_.end()) return;
  entries_.erase(entries_.begin() + static_cast<std::ptrdiff_t>(place->second));
  bounds_.erase(bounds_.begin() + static_cast<std::ptrdiff_t>(place->second));
  extents_.resize(place->second / Extents::kMost);
  for (auto i = extents_.size() * Extents::kMost; i < entries_.size(); ++i) setBounds(i, bounds_[i]);
  for (auto i = place->second; i < entries_.size(); ++i) places_[entries_[i].collider] = i;
  places_.erase(place);
  std::erase(changed_, &collider);

  const auto [first, last] = byTransform_.equal_range(collider.transform);
  byTransform_.erase(std::find_if(first, last, [&](auto& entry) { return entry.second == &collider; }));
  if (!byTransform_.contains(collider.transform)) {
    collider.transform->unwatch(moved_);
    moved_.forget(collider.transform);
  }
  isGone(collider);
}

void PhysicsSpace::shapeChanged(Collider& collider) {
  if (places_.contains(&collider) && std::find(changed_.begin(), changed_.end(), &collider) == changed_.end()) changed_.push_back(&collider);
}

void PhysicsSpace::bodyChanged(PhysicsBody& body) {
  for (auto& collider : body.object->getAllInChildren<Collider>(Inactive::Include))
    if (collider) shapeChanged(*collider);
}

void PhysicsSpace::update(Collider& collider, bool onlyMoved) {
  const auto place = places_[&collider];
  const auto body = std::exchange(entries_[place].body, collider.body());
  onlyMoved && body == entries_[place].body ? hasMoved(collider) : shapeIsNew(collider);
  setBounds(place, collider.bounds());
}

void PhysicsSpace::setBounds(std::size_t place, const Bounds& bounds) {
  bounds_[place] = bounds;
  const auto block = place / Extents::kMost, lane = place % Extents::kMost;
  if (extents_.size() <= block) extents_.resize(block + 1);
  extents_[block].lower[lane] = bounds.lower.x;
  extents_[block].upper[lane] = bounds.upper.x;
}

void PhysicsSpace::refresh() {
  for (auto* transform : moved_.take()) {
    const auto [first, last] = byTransform_.equal_range(transform);
    for (auto entry = first; entry != last; ++entry) update(*entry->second, true);
  }
  for (auto* collider : std::exchange(changed_, {})) update(*collider, false);
}

void PhysicsSpace::step(float seconds) {
  refresh();
  simulate(seconds);
  refresh();
  auto meetings = findMeetings();
  addMetWithinStep(meetings);
  notices_.update(meetings);
}

std::vector<Meeting> PhysicsSpace::findMeetings() {
  std::vector<Meeting> meetings;
  for (std::size_t i = 0; i < entries_.size(); ++i) {
    const auto& mover = entries_[i];
    if (!mover.body || !isThere(mover)) continue;
    const Bounds area{bounds_[i].lower - kSkin, bounds_[i].upper + kSkin};
    eachNear(area, [&](std::size_t k) {
      const auto& other = entries_[k];
      if (k == i || !isThere(other) || (other.body && (k < i || other.body == mover.body))) return;
      auto *first = mover.collider, *second = other.collider;
      if (first->object->id() > second->object->id()) std::swap(first, second);
      Meeting meeting{first, second};
      if (!isIgnored(*first, *second) && meet(*first, *second, meeting)) meetings.push_back(std::move(meeting));
    });
  }
  return meetings;
}

}  // namespace engine
