#pragma once

#include "game/story/BaseUnit.h"

namespace nibbets {

// Something that a story begins and ends at different moments: `Start` begins it, `Stop` ends it, and then the story goes on.
// The end may come first; then there is nothing to begin any more, and `Start` goes on at once.
class BaseDoUntilUnit : public FlowUnit {
 public:
  void define() override {
    controlInput("Start", [this](Flow& flow) { return StartInputEnter(flow); });
    controlInput("Stop", [this](Flow& flow) { return StopInputEnter(flow); });
    OnComplete = controlOutput("OnComplete");
  }

 protected:
  virtual void Begin(Flow& flow) = 0;
  // Returns `OnComplete`, or none when the end takes its time and reports to `WhenComplete`.
  virtual const ControlOutput* End() { return OnComplete; }

  std::function<void()> WhenComplete() {
    return [self = Ref<BaseDoUntilUnit>(this)] {
      if (self) FlowMachine::run(self->graphReference, self->OnComplete);
    };
  }

  const ControlOutput* OnComplete = nullptr;

 private:
  const ControlOutput* StartInputEnter(Flow& flow) {
    if (stopEntered) return OnComplete;
    if (!flow.owner()) return nullptr;
    graphReference = flow.graph();
    startEntered = true;
    Begin(flow);
    return nullptr;
  }
  const ControlOutput* StopInputEnter(Flow&) {
    if (startEntered) return End();
    stopEntered = true;
    return nullptr;
  }

  Ref<FlowMachine> graphReference;
  bool startEntered = false;
  bool stopEntered = false;
};

}  // namespace nibbets
