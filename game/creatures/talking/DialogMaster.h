/*
 * Hands each creature its item of the present stage, waits for the length of that stage and goes
 * on to the next. The pace comes from this wait and not from the creatures, which therefore get no
 * callback.
 */
#pragma once

#include <stdexcept>

#include "game/creatures/talking/Dialog.h"
#include "game/creatures/talking/DialogController.h"

namespace nibbets {

// Lets several creatures talk to each other, one stage of a dialog after the other.
class DialogMaster : public Component {
 public:
  Dialog dialog;

  void PlayDialog(Dialog played, std::vector<Ref<DialogController>> nibbets) {
    // Only the first stage is compared: two items there need exactly two creatures, and an empty
    // dialog needs none.
    const std::size_t wanted = played.stages.empty() ? 0 : played.stages.front().items.size();
    if (nibbets.size() != wanted) throw std::invalid_argument("Wrong amount of nibbets for dialog");
    start(Play(std::move(played), std::move(nibbets)));
  }
  static void describe(Type<DialogMaster>& type) { type.field("dialog", &DialogMaster::dialog); }

 private:
  // Both are taken by value, as the routine still uses them after `PlayDialog` has returned.
  Routine Play(Dialog played, std::vector<Ref<DialogController>> nibbets) {
    for (auto& stage : played.stages) {
      for (std::size_t i = 0; i < std::min(nibbets.size(), stage.items.size()); ++i) {
        const auto direction = Random::range(0, 2) == 0 ? Direction::Right : Direction::Left;
        if (nibbets[i]) nibbets[i]->ParticipateInDialog(stage.items[i], direction, stage.duration, {});  // it may have left
      }
      co_await seconds(stage.duration);
    }
  }
};

}  // namespace nibbets
