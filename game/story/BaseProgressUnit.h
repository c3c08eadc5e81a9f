#pragma once

#include "game/story/BaseUnit.h"

namespace nibbets {

// Something that takes its time, and lets the story begin the next thing before it is over: `OnProgressReached` fires once
// for each entry, as soon as the share that the graph asks for is done.
class BaseProgressUnit : public BaseUnit {
 public:
  void define() override {
    BaseUnit::define();
    OnProgressReached = controlOutput("OnProgressReached");
    ProgressRequired = valueInput<float>("ProgressRequired", 1);
  }
  void OnProgress(float progress) {
    if (hasCalled || progress < progressRequired || !FlowMachine::isConnected(OnProgressReached)) return;
    hasCalled = true;
    FlowMachine::run(graphReference, OnProgressReached);
  }

 protected:
  // Begins the work, which reports to `WhenProgressing` and ends with `WhenComplete`.
  virtual void Begin(Flow& flow) = 0;

  std::function<void(float)> WhenProgressing() {
    return [self = Ref<BaseProgressUnit>(this)](float progress) {
      if (self) self->OnProgress(progress);
    };
  }

 private:
  const ControlOutput* Enter(Flow& flow) override {
    hasCalled = false;
    progressRequired = ProgressRequired(flow);
    Begin(flow);
    return nullptr;
  }

  const ControlOutput* OnProgressReached = nullptr;
  ValueInput<float> ProgressRequired;
  float progressRequired = 1;
  bool hasCalled = false;
};

}  // namespace nibbets
