#pragma once

#include <cstdint>

namespace engine {

// Where references look up whether something still lives. Slots are never given back to the system, so that a
// reference may ask at any time; a reused slot carries a new number.
struct LifeSlot {
  std::uint64_t id = 0;
  LifeSlot* nextFree = nullptr;
};

// Whatever can be destroyed while others still refer to it: scene objects, components, data assets.
class Mortal {
 public:
  Mortal();
  virtual ~Mortal();
  Mortal(const Mortal&) = delete;
  Mortal& operator=(const Mortal&) = delete;

  // Never used twice in the process, and kept after death.
  std::uint64_t id() const { return id_; }
  bool isAlive() const { return slot_->id == id_; }
  const LifeSlot* lifeSlot() const { return slot_; }

 protected:
  // From here on every reference reads as none, although the memory lives on for a while.
  void die();

 private:
  LifeSlot* slot_;
  std::uint64_t id_;
};

}  // namespace engine
