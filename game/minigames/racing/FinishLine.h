#pragma once

#include "game/minigames/racing/Nibbet.h"

namespace nibbets::PetsRacing {

// A creature that touches the finish line has finished the race; one that fell into the water there must get out first.
class FinishLine : public Component {
 public:
  void onTriggerStay(const Contact& contact) override {
    if (const auto nibbet = contact.object ? contact.object->get<Nibbet>() : Ref<Nibbet>()) nibbet->FinishLevel();
  }
  static void describe(Type<FinishLine>&) {}
};

}  // namespace nibbets::PetsRacing
