#pragma once

#include "engine/physics/Collider2D.h"
#include "framework/Prelude.h"

namespace nibbets::PetsRacing {

// A piece of the shore or the water. Once a piece is behind the view it moves ahead of the others, so that a few pieces are
// enough for the whole course.
class BackgroundGeneration : public Component {
 public:
  void SetRepeat(int count) { timesRepeat = count; }  // pieces side by side

  void onCreated() override { width = object->get<BoxCollider2D>()->size().x; }
  void onLate() override;
  static void describe(Type<BackgroundGeneration>&) {}

 private:
  float width = 0;
  int timesRepeat = 2;
};

}  // namespace nibbets::PetsRacing
