#pragma once

#include <vector>

#include "engine/ui/Canvas.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/RectMask.h"

namespace engine {

// One thing that a canvas shows, with the masks above it.
struct InterfaceElement {
  Graphic* graphic;
  bool receivesHits;  // also by its canvases
  std::vector<const UiRect*> masks;
};

// What is drawn together, at one place in the drawing order: a canvas without those inside it that have an order of
// their own.
struct InterfaceLayer {
  Canvas* canvas;
  std::vector<InterfaceElement> elements;  // the later ones are on top
};

// The whole interface as it is now.
class Interface {
 public:
  // In drawing order.
  static std::vector<InterfaceLayer> layers();
  // Whatever receives hits under a point of the screen, the topmost first; on request only what is below one canvas.
  static std::vector<Ref<SceneObject>> elementsUnder(glm::vec2 screenPoint, const Canvas* below = nullptr);
};

}  // namespace engine
