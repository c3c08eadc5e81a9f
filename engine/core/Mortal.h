#pragma once

#include <cstdint>

namespace engine {

// Tells references whether their target still lives. Slots are never given back to the system, so that a reference may
// ask at any time; a reused slot carries a new number.
struct LifeSlot {
  std::uint64_t id = 0;
  LifeSlot* nextFree = nullptr;
};

// The base of all that can be destroyed while others still refer to it: scene objects, components, data assets.
class Mortal {
 public:
  Mortal();
  virtual ~Mortal();
  Mortal(const Mortal&) = delete;
  Mortal& operator=(const Mortal&) = delete;

  // Unique in the process, and kept after death.
  std::uint64_t id() const { return id_; }
  bool isAlive() const { return slot_->id == id_; }
  const LifeSlot* lifeSlot() const { return slot_; }

 protected:
  // From this call on every reference to the object reads as none, although its memory is freed later.
  void die();

 private:
  LifeSlot* slot_;
  std::uint64_t id_;
};

}  // namespace engine
