#pragma once

#include "engine/physics/Collider.h"
#include "engine/physics/PairTable.h"

namespace engine {

// Two colliders that touch in this step, seen from the first of them.
struct Meeting {
  Ref<Collider> first, second;  // the one whose object was made first comes first
  glm::vec3 relativeVelocity{0};
  std::vector<ContactPoint> points;
};

// Tells both parties when colliders begin to touch, go on touching and part. All is told after the step, so that those
// who hear of it may destroy, move or switch off whatever they like.
class PairNotices {
 public:
  void update(std::vector<Meeting> meetings);
  // It was switched off: whatever it touches after that, it touches anew.
  void partFromAll(const Collider& collider);
  bool touched(const Collider& a, const Collider& b) const;  // as of the last update
  void deliver();
  // For tests: which of the two hears of it first decides some games.
  static void tellSecondFirst(bool reversed);

 private:
  using Key = PairTable<int>::Key;
  enum class Kind { Enter, Stay, Exit };
  struct Known {
    Ref<Collider> first, second;
    bool trigger = false;
    bool told = false;    // of its beginning
    bool parted = false;  // and must begin anew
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
