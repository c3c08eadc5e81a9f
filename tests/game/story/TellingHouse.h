#pragma once

#include "engine/flow/FlowMachine.h"
#include "tests/game/creatures/CreatureHouse.h"

namespace nibbets {

// The real house, in which stories of a few nodes are told.
class TellingHouse : public CreatureHouse {
 protected:
  Ref<FlowMachine> tell(const std::string& nodes, std::vector<FlowVariable> variables = {}) {
    const auto story = SceneObject::create("story");
    story->setActive(false);
    const auto machine = story->add<FlowMachine>();
    machine->inlineGraph = Json::parse(nodes, true);
    machine->variables = std::move(variables);
    story->setActive(true);
    frame();
    return machine;
  }

  // Runs a single unit with these inputs, followed by a node that notes its end.
  Ref<FlowMachine> tellOne(const std::string& unit, const std::string& in, std::vector<FlowVariable> variables = {}) {
    return tell(R"({"start": {"unit": "Start", "out": {"Out": "it"}}, "it": {"unit": ")" + unit + R"(", "in": {)" + in +
                    R"(}, "out": {"OnComplete": "end"}}, "end": {"unit": "Set Variable", "name": "ended", "in": {"Value": true}}})",
                std::move(variables));
  }
  static bool hasEnded(const Ref<FlowMachine>& story) { return !story->variable("ended")->value.isNone(); }
  // The seconds from now until the story continues, or -1 when it does not.
  double secondsTillEnd(const Ref<FlowMachine>& story, double limit = 10) {
    const double start = Time::game();
    return runUntil([&] { return hasEnded(story); }, limit) ? Time::game() - start : -1;
  }
};

}  // namespace nibbets
