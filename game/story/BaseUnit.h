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
      return flow.owner() ? Enter(flow) : nullptr;  // without an owner the graph has ended
    });
    OnComplete = controlOutput("OnComplete");
  }
  void OnActionComplete() { FlowMachine::run(graphReference, OnComplete); }

 protected:
  virtual const ControlOutput* Enter(Flow& flow) = 0;

  // The callback for the work that `Enter` begins. It may safely be called after the story has ended.
  std::function<void()> WhenComplete() {
    return [self = Ref<BaseUnit>(this)] {
      if (self) self->OnActionComplete();
    };
  }

  const ControlOutput* OnComplete = nullptr;
  Ref<FlowMachine> graphReference;  // the graph from which the unit was last entered
};

}  // namespace nibbets
