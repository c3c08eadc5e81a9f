#pragma once

#include <utility>

#include "game/house/places/ItemBase.h"

namespace nibbets {

// The time that one creature spends in one place of a thing. Wrap the callbacks of jumps, naps and movements in `WhileOn`:
// once the stay is over they do nothing, because another creature may be in the place by then.
class Stay {
 public:
  Stay(Ref<ItemBase> item, Slot& slot) : item(item), slot(&slot), number(slot.stay) {}

  // True also when the creature or the thing was destroyed.
  bool IsOver() const { return !item || slot->stay != number || !slot->activeAnimal; }
  Slot& Place() const { return *slot; }
  nibbets::Animal& Animal() const;  // for movements, sounds and looks; most things need no more
  GrownAnimal& Grown() const;       // for what only grown creatures can do
  bool IsCarried() const;           // still in the player's hand

  // `co_await stay.Landing();` waits for the end of a jump, because a creature cannot jump out while it still jumps in.
  Routine Landing() const;

  template <class Call>
  auto WhileOn(Call call) const {
    return [stay = *this, call = std::move(call)](const auto&... values) {
      if (!stay.IsOver()) call(values...);
    };
  }

 private:
  Ref<ItemBase> item;  // owns `slot`
  Slot* slot;
  int number;
};

}  // namespace nibbets
