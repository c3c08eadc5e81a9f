#pragma once

#include <vector>

#include "engine/ui/Canvas.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/RectMask.h"

namespace engine {

// The content of one canvas, without the canvases inside it that have an order of their own. An overlay also draws
// the renderers below it, such as particles, skeletons and texts, which cameras draw elsewhere.
class CanvasContent {
 public:
  explicit CanvasContent(const Canvas& canvas);

  void paint(DrawList& list) const;
  void addHits(glm::vec2 screenPoint, std::vector<Ref<SceneObject>>& hits) const;  // the topmost first

 private:
  struct Element {
    Graphic* graphic;  // an element has either a graphic or, on overlays, a renderer
    Renderer* renderer;
    bool receivesHits;
    int mask;  // index of the innermost mask around the element; -1: none
  };
  struct Mask {
    const UiRect* rect;
    int outer;
  };
  void visit(const SceneObject& object, bool receivesHits, int mask);
  void orderRenderers();
  int maskFrom(const SceneObject& object, int outer);
  std::optional<Rect> clipOf(int mask) const;
  bool isInside(int mask, glm::vec2 screenPoint) const;

  const Canvas& canvas_;
  std::vector<Element> elements_;  // the later ones are on top
  std::vector<Mask> masks_;
};

// Draws the interface and finds its elements, across all canvases.
class Interface {
 public:
  // All elements that receive hits under a point of the screen, the topmost first; with `below`, only those inside
  // that canvas.
  static std::vector<Ref<SceneObject>> elementsUnder(glm::vec2 screenPoint, const Canvas* below = nullptr);
  static void paintOverlays(DrawList& list);
  static void install();
};

}  // namespace engine
