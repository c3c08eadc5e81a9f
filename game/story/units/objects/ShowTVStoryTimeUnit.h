/*
 * Passes a single switch on to the shared `TVShow` and lets the story go on in the same step, with
 * no callback to wait for.
 */
#pragma once

#include "game/story/BaseUnit.h"
#include "game/story/TVShow.h"

namespace nibbets {

// Switches the television on or off.
class ShowTVStoryTimeUnit : public BaseUnit {
 public:
  void define() override {
    BaseUnit::define();
    Active = valueInput<bool>("Active", true);
  }

 private:
  const ControlOutput* Enter(Flow& flow) override {
    if (Active(flow))
      TVShow::Instance->Show();
    else
      TVShow::Instance->Hide();
    return OnComplete;
  }
  ValueInput<bool> Active;
};

}  // namespace nibbets
