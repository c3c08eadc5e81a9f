#include "engine/ui/Graphic.h"

namespace engine {

void Graphic::describe(Type<Graphic>& type) {
  type.property("colour", &Graphic::colour, &Graphic::setColour).field("receivesHits", &Graphic::receivesHits);
}

void Graphic::onCreated() { UiRect::of(object); }

void Graphic::setColour(glm::vec4 colour) { colour_ = colour; }
void Graphic::setTint(glm::vec4 tint) { tint_ = tint; }

}  // namespace engine
