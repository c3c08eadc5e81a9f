#pragma once

#include <utility>

#include "game/house/places/ItemBase.h"

namespace nibbets {

// The time that one creature spends in one place of a thing. Whatever reports back later, such as a jump or a nap, does it
// through `WhileOn`: once the stay is over nobody listens, for somebody else may be in the place by then.
class Stay {
 public:
  Stay(Ref<ItemBase> item, Slot& slot) : item(item), slot(&slot), number(slot.stay) {}

  // Also when the creature has gone from the house.
  bool IsOver() const { return !item || slot->stay != number || !slot->activeAnimal; }
  Slot& Place() const { return *slot; }
  nibbets::Animal& Animal() const;  // for movements, sounds and looks; most things need no more
  GrownAnimal& Grown() const;       // for whatever only grown creatures do
  bool IsCarried() const;           // still in the player's hand

  // Nobody turns round in the air: `co_await stay.Landing();`
  Routine Landing() const;

  template <class Call>
  auto WhileOn(Call call) const {
    return [stay = *this, call = std::move(call)](const auto&... values) {
      if (!stay.IsOver()) call(values...);
    };
  }

 private:
  Ref<ItemBase> item;  // the place lives in it
  Slot* slot;
  int number;
};

}  // namespace nibbets
