#include "engine/core/Mortal.h"

#include <deque>

namespace engine {
namespace {

struct Pool {
  std::deque<LifeSlot> slots;
  LifeSlot* free = nullptr;
  std::uint64_t lastId = 0;
};

Pool& pool() {
  static Pool* const pool = new Pool;  // never destroyed: static objects may hold references until the process ends
  return *pool;
}

}  // namespace

Mortal::Mortal() {
  auto& p = pool();
  if (p.free) {
    slot_ = p.free;
    p.free = slot_->nextFree;
  } else {
    slot_ = &p.slots.emplace_back();
  }
  id_ = slot_->id = ++p.lastId;
}

Mortal::~Mortal() {
  slot_->id = 0;
  slot_->nextFree = pool().free;
  pool().free = slot_;
}

void Mortal::die() {
  if (isAlive()) slot_->id = 0;
}

}  // namespace engine
