#pragma once

#include "game/progression/eggs/AnimalTimer.h"

namespace nibbets {

// The bubble beside a machine that shows how long its present round still takes. It works like the bubble at eggs.
class MachineTimer : public AnimalTimer {
 public:
  static void describe(Type<MachineTimer>& type) { type.base<AnimalTimer>(); }
};

}  // namespace nibbets
