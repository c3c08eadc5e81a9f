#pragma once

#include "game/minigames/racing/Nibbet.h"

namespace nibbets::PetsRacing {

// Whoever touches it has arrived.
class FinishLine : public Component {
 public:
  void onTriggerEnter(const Contact& contact) override {
    if (const auto nibbet = contact.object ? contact.object->get<Nibbet>() : Ref<Nibbet>()) nibbet->FinishLevel();
  }
  static void describe(Type<FinishLine>&) {}
};

}  // namespace nibbets::PetsRacing
