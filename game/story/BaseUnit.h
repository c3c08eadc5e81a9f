#pragma once

#include "engine/flow/FlowMachine.h"

namespace nibbets {

using namespace engine;

// One thing that a story does, as a node of its graph. It is entered, does its work, and the story goes on: at once, when
// `Enter` returns `OnComplete`, or in a flow of its own when the work reports its end to `OnActionComplete`.
class BaseUnit : public FlowUnit {
 public:
  void define() override {
    controlInput("In", [this](Flow& flow) {
      graphReference = flow.graph();
      return flow.owner() ? Enter(flow) : nullptr;  // nobody is there any more to do it for
    });
    OnComplete = controlOutput("OnComplete");
  }
  void OnActionComplete() { FlowMachine::run(graphReference, OnComplete); }

 protected:
  virtual const ControlOutput* Enter(Flow& flow) = 0;

  // For whoever does the work. It may report long after the story has ended.
  std::function<void()> WhenComplete() {
    return [self = Ref<BaseUnit>(this)] {
      if (self) self->OnActionComplete();
    };
  }

  const ControlOutput* OnComplete = nullptr;
  Ref<FlowMachine> graphReference;  // of the latest entry
};

}  // namespace nibbets
