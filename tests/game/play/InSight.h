#pragma once

#include <glm/glm.hpp>

#include "engine/input/Screen.h"
#include "framework/Prelude.h"

namespace nibbets {

// What a child can see and touch now, and where it is on the screen.
class InSight {
 public:
  using Things = std::vector<Ref<SceneObject>>;

  template <class Kind, class Condition>
  static Things all(Condition condition) {
    Things found;
    for (auto& part : findAll<Kind>())
      if (condition(*part) && isOnScreen(placeOf(*part->object))) found.emplace_back(part->object);
    return found;
  }
  template <class Kind>
  static Things all() {
    return all<Kind>([](auto&) { return true; });
  }

  static Things creatures();   // that can be carried
  static Things eaters();      // of any age
  static Things food();        // on the floor, in the fridge and in the milk machine
  static Things signs();       // where a carried creature can be let go
  static Things glittering();  // stars, gifts, eggs, boxes, story stars, and creatures that are ready to grow
  static Things tappable();
  static Things buttons();

  static glm::vec2 placeOf(const SceneObject& thing);
  static bool isOnScreen(glm::vec2 place) { return place.x > 0 && place.y > 0 && place.x < Screen::width() && place.y < Screen::height(); }
};

}  // namespace nibbets
