#pragma once

#include "game/creatures/Adult.h"

namespace nibbets {

// A place that only ever holds adults.
struct GenericAdultSlot : Slot {
  Ref<Adult> activeAnimal;
  std::function<void(Ref<Adult>, bool success)> onComplete;
  bool IsEmpty() const override { return !activeAnimal; }
  static void describe(Type<GenericAdultSlot>& type) { type.base<Slot>(); }
};

}  // namespace nibbets
