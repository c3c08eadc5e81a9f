/*
 * Keeps the list of colliders with their bounds up to date and finds out after each step which of
 * them touch. Changes are collected in two lists, moved transforms and changed colliders, and
 * `refresh` works them off before bounds are used. A step refreshes, lets the derived space
 * simulate, refreshes again and then sweeps the bounds from left to right for pairs to test.
 * Entries, bounds and extents share the same index, which `places_` maps from the collider, so
 * they must change together.
 */
#include "engine/physics/PhysicsSpace.h"

#include <algorithm>
#include <numeric>
#include <utility>

namespace engine {
namespace {
constexpr float kSkin = 0.02f;  // colliders that rest on each other keep about this distance
}

// The collider gets empty bounds and no shape at first. Being in `changed_`, it receives both at
// the next refresh. Adding it twice has no effect.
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
  // Cuts off the block of the removed place and all later ones, then fills them anew, since each
  // later entry moves down by one. For place 20 that is block 1, so filling starts again at index
  // 16. Fresh blocks have empty ranges, which leaves unused lanes without matches.
  extents_.resize(place->second / Extents::kMost);
  for (auto i = extents_.size() * Extents::kMost; i < entries_.size(); ++i) setBounds(i, bounds_[i]);
  for (auto i = place->second; i < entries_.size(); ++i) places_[entries_[i].collider] = i;
  places_.erase(place);
  notices_.partFromAll(collider);
  std::erase(changed_, &collider);

  // Several colliders can share one transform, so the right entry is searched among them, and the
  // transform is watched until its last collider has gone.
  const auto [first, last] = byTransform_.equal_range(collider.transform);
  byTransform_.erase(std::find_if(first, last, [&](auto& entry) { return entry.second == &collider; }));
  if (!byTransform_.contains(collider.transform)) {
    collider.transform->unwatch(moved_);
    moved_.forget(collider.transform);
  }
  isGone(collider);
}

// Unknown colliders are ignored, and one already waiting is not entered twice.
void PhysicsSpace::shapeChanged(Collider& collider) {
  if (places_.contains(&collider) && std::find(changed_.begin(), changed_.end(), &collider) == changed_.end()) changed_.push_back(&collider);
}

void PhysicsSpace::bodyChanged(PhysicsBody& body) {
  // Inactive colliders are included, so that they too learn of their new body.
  for (auto& collider : body.object->getAllInChildren<Collider>(Inactive::Include))
    if (collider) shapeChanged(*collider);
}

// A move takes the cheap way only while the collider still belongs to the same body. If it now has
// another, the derived space must take it over as new.
void PhysicsSpace::update(Collider& collider, bool onlyMoved) {
  const auto place = places_[&collider];
  const auto bodyBefore = std::exchange(entries_[place].body, collider.body());
  if (onlyMoved && bodyBefore == entries_[place].body)
    hasMoved(collider);
  else
    shapeIsNew(collider);
  // Asked after the derived space has seen the collider, because before that it may hold no shape
  // for it. The address is then kept for good.
  if (!entries_[place].shape) entries_[place].shape = knownShape(collider);
  setBounds(place, reachOf(collider));
}

// Writes the bounds twice: whole, and as a range along x in its block. Place 20 is lane 4 of block
// 1.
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
  // The list is emptied before the loop, so a collider reported during an update waits for the
  // next refresh and does not disturb this one.
  for (auto* collider : std::exchange(changed_, {})) update(*collider, false);
}

// The first refresh shows the simulation what code has changed, the second takes over the places
// that the simulation wrote back. Without it the meetings would be sought at the old places.
void PhysicsSpace::step(float seconds) {
  refresh();
  simulate(seconds);
  refresh();
  auto meetings = findMeetings();
  addMetWithinStep(meetings);
  notices_.update(std::move(meetings));
}

void PhysicsSpace::sortFromLeft() {
  const auto isBefore = [this](std::size_t a, std::size_t b) { return bounds_[a].lower.x < bounds_[b].lower.x; };
  // With an unchanged count the old order still holds each index once, even if one collider was
  // replaced by another, so the insertion sort can repair it.
  if (fromLeft_.size() != entries_.size()) {
    fromLeft_.resize(entries_.size());
    std::iota(fromLeft_.begin(), fromLeft_.end(), std::size_t{0});
    std::sort(fromLeft_.begin(), fromLeft_.end(), isBefore);
  }
  // An insertion sort: little has changed since the last step, so each collider finds its place close by.
  for (std::size_t i = 1; i < fromLeft_.size(); ++i)
    for (auto k = i; k > 0 && isBefore(fromLeft_[k], fromLeft_[k - 1]); --k) std::swap(fromLeft_[k], fromLeft_[k - 1]);
  boundsFromLeft_.clear();
  for (const auto place : fromLeft_) boundsFromLeft_.push_back(bounds_[place]);
}

// Pairs of colliders whose boxes overlap and of which at least one has a body. A collider with a body comes first in its
// pair; pairs are sorted by their places in `entries_`.
const std::vector<PhysicsSpace::Pair>& PhysicsSpace::neighbours() {
  sortFromLeft();
  auto& pairs = neighbours_;
  pairs.clear();
  for (std::size_t i = 0; i < fromLeft_.size(); ++i) {
    const auto a = fromLeft_[i];
    // Widening one of the two boxes is enough to find pairs with a gap of up to 0.02. The inner
    // loop may stop at the first box that begins beyond the right edge, as later ones begin no
    // further left.
    const Bounds area{boundsFromLeft_[i].lower - kSkin, boundsFromLeft_[i].upper + kSkin};
    const bool moves = static_cast<bool>(entries_[a].body);
    for (auto k = i + 1; k < fromLeft_.size() && boundsFromLeft_[k].lower.x <= area.upper.x; ++k) {
      if (!overlap(area, boundsFromLeft_[k])) continue;
      const auto b = fromLeft_[k];
      const bool otherMoves = static_cast<bool>(entries_[b].body);
      if (moves && otherMoves)
        pairs.push_back(std::minmax(a, b));
      else if (moves || otherMoves)
        pairs.push_back(moves ? Pair(a, b) : Pair(b, a));
    }
  }
  // Makes the order of pairs independent of where the colliders happen to lie.
  std::sort(pairs.begin(), pairs.end());
  return pairs;
}

std::vector<Meeting> PhysicsSpace::findMeetings() {
  const auto& pairs = neighbours();
  std::vector<Meeting> meetings;
  meetings.reserve(pairs.size());
  for (auto [mover, other] : pairs) {
    const auto *first = &entries_[mover], *second = &entries_[other];
    // Colliders of the same body do not meet each other. Pairs without a body were already left
    // out.
    if (first->body == second->body || !isThere(*first) || !isThere(*second)) continue;
    // Ordering by object id gives a pair the same first and second in each step, whichever of them
    // has the body.
    if (first->collider->object->id() > second->collider->object->id()) std::swap(first, second);
    Meeting meeting{first->collider, second->collider};
    if (!isIgnored(*first->collider, *second->collider) && meet(*first, *second, meeting)) meetings.push_back(std::move(meeting));
  }
  return meetings;
}

}  // namespace engine
