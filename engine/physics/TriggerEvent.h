#pragma once

#include "engine/physics/Contact.h"
#include "engine/types/BoundEvent.h"

namespace engine {

// Invokes what a scene has bound to `onEntered` when an object enters the trigger beside it: the edge of a level, a
// pit, a place where everything falls upwards.
class TriggerEvent : public Component {
 public:
  std::string tag;  // only objects with this tag count; blank: all objects
  BoundEvent<> onEntered;

  void onTriggerEnter(const Contact& contact) override {
    const auto* entered = contact.body ? contact.body->object : contact.object.get();
    if (entered && (tag.empty() || entered->tag == tag)) onEntered();
  }
  static void describe(Type<TriggerEvent>& type) { type.field("tag", &TriggerEvent::tag).field("onEntered", &TriggerEvent::onEntered); }
};

}  // namespace engine
