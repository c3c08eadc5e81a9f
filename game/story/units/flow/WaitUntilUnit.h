#pragma once

#include "game/story/BaseUnit.h"

namespace nibbets {

// Goes on once both `First` and `Second` have been entered, in any order.
class WaitUntilUnit : public FlowUnit {
 public:
  void define() override {
    controlInput("First", [this](Flow&) { return Pass(first); });
    controlInput("Second", [this](Flow&) { return Pass(second); });
    Out = controlOutput("Out");
  }

 private:
  const ControlOutput* Pass(bool& passed) {
    passed = true;
    if (!first || !second) return nullptr;
    first = second = false;
    return Out;
  }

  const ControlOutput* Out = nullptr;
  bool first = false, second = false;
};

}  // namespace nibbets
