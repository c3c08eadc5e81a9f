#pragma once

#include <vector>

#include "engine/ui/Canvas.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/RectMask.h"

namespace engine {

// What a canvas shows by itself, without those inside it that have an order of their own. One over the screen also
// shows what cameras show elsewhere: particles, skeletons, texts.
class CanvasContent {
 public:
  explicit CanvasContent(const Canvas& canvas);

  void paint(DrawList& list) const;
  void addHits(glm::vec2 screenPoint, std::vector<Ref<SceneObject>>& hits) const;  // the topmost first

 private:
  struct Element {
    Graphic* graphic;  // or, where no camera sees it, a renderer
    Renderer* renderer;
    bool receivesHits;
    int mask;  // the innermost one around it; -1: none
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

// The interface as a whole.
class Interface {
 public:
  // Whatever receives hits under a point of the screen, the topmost first; on request only what is below one canvas.
  static std::vector<Ref<SceneObject>> elementsUnder(glm::vec2 screenPoint, const Canvas* below = nullptr);
  static void paintOverlays(DrawList& list);
  static void install();
};

}  // namespace engine
