#pragma once

#include <algorithm>
#include <array>
#include <limits>
#include <unordered_map>

#include "engine/physics/PairNotices.h"
#include "engine/scene/Transform.h"

namespace engine {

// The common part of flat and solid physics: the list of all colliders and their bounds, which follows all that code
// moves, and the notices about contacts. The transforms of the game's objects lead; a step only writes back what it
// moved.
class PhysicsSpace {
 public:
  virtual ~PhysicsSpace() = default;

  void add(Collider& collider);
  void remove(Collider& collider);
  void shapeChanged(Collider& collider);
  // To call when a body was added, removed or became another kind of body.
  void bodyChanged(PhysicsBody& body);

  // Visits all living colliders on these layers whose bounds overlap the area, in the order in which they were added.
  template <class Visit>
  void visit(const Bounds& area, unsigned mask, Visit visitor) {
    refresh();
    eachNear(area, [&](std::size_t i) {
      if (isThere(entries_[i]) && (1u << entries_[i].collider->object->layer & mask)) visitor(*entries_[i].collider);
    });
  }

  void step(float seconds);
  void deliver() { notices_.deliver(); }

 protected:
  // Takes over what code has moved or changed since the last call.
  void refresh();

  virtual void shapeIsNew(Collider& collider) = 0;  // builds the collider's shape for its present place
  virtual void hasMoved(Collider& collider) { shapeIsNew(collider); }
  virtual void isGone(Collider& collider) = 0;
  virtual void simulate(float seconds) = 0;
  // Where the derived space keeps its shape of a collider. The shape stays at this address as long as the collider is
  // known, so that comparing many colliders needs no look-up for each.
  virtual const void* knownShape(const Collider&) const { return nullptr; }
  // The box within which a collider can be found and touched.
  virtual Bounds reachOf(const Collider& collider) const { return collider.bounds(); }
  struct Entry {
    Collider* collider;
    Ref<PhysicsBody> body;
    const void* shape = nullptr;  // the result of `knownShape`
    glm::vec3 movement() const { return body ? body->movement() : glm::vec3(0); }
  };
  // Whether two colliders touch now; fills in how.
  virtual bool meet(const Entry& a, const Entry& b, Meeting& meeting) = 0;
  // Adds colliders that met within the step, even if they have bounced off since.
  virtual void addMetWithinStep(std::vector<Meeting>&) {}
  virtual bool isIgnored(const Collider&, const Collider&) const { return false; }

  const PairNotices& notices() const { return notices_; }

 private:
  static bool isThere(const Entry& entry) { return entry.collider->isAlive() && (!entry.body || entry.body->isSimulated()); }
  // Without branches, which is quicker: nearly all answers are no, and each of the six comparisons may be the reason.
  static bool overlap(const Bounds& a, const Bounds& b) {
    return (a.lower.x <= b.upper.x) & (b.lower.x <= a.upper.x) & (a.lower.y <= b.upper.y) & (b.lower.y <= a.upper.y) & (a.lower.z <= b.upper.z) &
           (b.lower.z <= a.upper.z);
  }
  // The range along x of 16 neighbouring entries, close together in memory, so that the processor compares all of
  // them at once. Most queries need to look no further.
  struct Extents {
    static constexpr std::size_t kMost = 16;
    std::array<float, kMost> lower, upper;

    Extents() {
      lower.fill(std::numeric_limits<float>::infinity());
      upper.fill(-std::numeric_limits<float>::infinity());
    }
    bool reach(float from, float to) const {
      int found = 0;
      for (std::size_t i = 0; i < kMost; ++i) found |= (lower[i] <= to) & (from <= upper[i]);
      return found;
    }
  };
  template <class Visit>
  void eachNear(const Bounds& area, Visit visitor) const {
    for (std::size_t block = 0; block < extents_.size(); ++block) {
      if (!extents_[block].reach(area.lower.x, area.upper.x)) continue;
      const auto first = block * Extents::kMost;
      for (auto i = first; i < std::min(first + Extents::kMost, entries_.size()); ++i)
        if (overlap(bounds_[i], area)) visitor(i);
    }
  }
  void setBounds(std::size_t place, const Bounds& bounds);
  void update(Collider& collider, bool onlyMoved);
  using Pair = std::pair<std::size_t, std::size_t>;
  void sortFromLeft();
  const std::vector<Pair>& neighbours();
  std::vector<Meeting> findMeetings();

  std::vector<Entry> entries_;
  std::vector<Bounds> bounds_;  // of `entries_`, apart from them to be quick to run through
  std::vector<Extents> extents_;
  std::vector<std::size_t> fromLeft_;   // indices into `entries_`, sorted by the left edge of the bounds
  std::vector<Bounds> boundsFromLeft_;  // bounds in the order of `fromLeft_`
  std::vector<Pair> neighbours_;
  std::unordered_map<const Collider*, std::size_t> places_;
  std::unordered_multimap<const Transform*, Collider*> byTransform_;
  std::vector<Collider*> changed_;
  MovedList moved_;
  PairNotices notices_;
};

}  // namespace engine
