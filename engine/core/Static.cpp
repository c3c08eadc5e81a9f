/*
 * Chains each Resettable in front of the earlier ones, so resetAll runs newest first.
 */
#include "engine/core/Static.h"

namespace engine {
namespace {
constinit Resettable* first = nullptr;
}

Resettable::Resettable() : next_(first) { first = this; }

void Resettable::resetAll() {
  for (auto* value = first; value; value = value->next_) value->reset();
}

}  // namespace engine
