#pragma once

#include "engine/physics/Collider.h"
#include "engine/physics/PairTable.h"

namespace engine {

// Two colliders that touch in this step, seen from the first of them.
struct Meeting {
  Ref<Collider> first, second;  // `first` is the one whose object was created first
  glm::vec3 relativeVelocity{0};
  std::vector<ContactPoint> points;
};

// Tells the components of both parties when colliders begin to touch, go on touching and part. All this happens after
// the physics step, so that those components may destroy, move or disable any object.
class PairNotices {
 public:
  void update(std::vector<Meeting> meetings);
  // For a collider that was disabled: its contacts end, and begin anew if it touches the same colliders later.
  void partFromAll(const Collider& collider);
  bool touched(const Collider& a, const Collider& b) const;  // as of the last update
  void deliver();
  // For tests: some games depend on which of the two parties is told first.
  static void tellSecondFirst(bool reversed);

 private:
  using Key = PairTable<int>::Key;
  enum class Kind { Enter, Stay, Exit };
  struct Known {
    Ref<Collider> first, second;
    bool trigger = false;
    bool told = false;    // the beginning of the contact was delivered
    bool parted = false;  // the next meeting counts as a new contact
    std::uint64_t seen = 0;
  };
  struct Notice {
    Kind kind;
    bool trigger;
    Meeting meeting;
  };

  static Key keyOf(const Ref<Collider>& a, const Ref<Collider>& b) { return std::minmax(a.id(), b.id()); }
  void queue(Kind kind, const Known& pair, Meeting meeting);
  void tellBoth(Notice& notice);

  PairTable<Known> known_;
  std::vector<Notice> queue_;
  std::uint64_t update_ = 0;
};

}  // namespace engine
