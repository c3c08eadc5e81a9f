#pragma once

#include "engine/types/BoundEvent.h"
#include "framework/Prelude.h"

namespace nibbets {

// Raises an event that content can bind when its object is switched on or off.
class EventTrigger : public Component {
 public:
  BoundEvent<> EnabledEvent, DisabledEvent;
  void onEnabled() override { EnabledEvent(); }
  void onDisabled() override { DisabledEvent(); }
  static void describe(Type<EventTrigger>& type) {
    type.field("EnabledEvent", &EventTrigger::EnabledEvent).field("DisabledEvent", &EventTrigger::DisabledEvent);
  }
};

}  // namespace nibbets
