#pragma once

#include "game/minigames/racing/Nibbet.h"

namespace nibbets::PetsRacing {

// Whoever touches it has arrived; whoever fell in there, once it is out of the water.
class FinishLine : public Component {
 public:
  void onTriggerStay(const Contact& contact) override {
    if (const auto nibbet = contact.object ? contact.object->get<Nibbet>() : Ref<Nibbet>()) nibbet->FinishLevel();
  }
  static void describe(Type<FinishLine>&) {}
};

}  // namespace nibbets::PetsRacing
