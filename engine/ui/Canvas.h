#pragma once

#include "engine/core/Event.h"
#include "engine/ui/UiRect.h"

namespace engine {

class Graphic;

// Where a canvas is shown.
enum class CanvasSpace {
  Overlay,  // over everything, by the pixel: a place in the world is a place on the screen
  Camera,   // fills the view of its camera, at a distance; what else is in the scene may stand before or behind it
  World,    // like any other object
};

// The sheet that interface elements are drawn on. An outermost canvas sizes itself; one within another is an ordinary
// rectangle, which may have its own place in the drawing order.
class Canvas : public UiRect {
 public:
  Canvas();
  ~Canvas() override;

  CanvasSpace space() const;  // that of the outermost one
  void setSpace(CanvasSpace space);

  // How many pixels one unit of the canvas takes. With a reference size, everything grows and shrinks with the screen
  // as if it had that size: by its width (match 0), its height (1), or anything between.
  float scaleFactor() const;
  glm::vec2 reference() const { return reference_; }
  void setReference(glm::vec2 size);
  float match() const { return match_; }
  void setMatch(float match);

  // The later ones are on top. Within another canvas only what is set counts.
  int order() const;
  void setOrder(std::optional<int> order) { order_ = order; }
  bool hasOwnOrder() const { return !isNested() || order_; }
  bool isBehind(const Canvas& other) const;

  bool receivesHits = true;

  bool isNested() const { return outer() != nullptr; }
  const Canvas& outermost() const;

  glm::vec2 toScreen(glm::vec3 world) const;
  // Where the line through this screen point meets the plane in which an object lies.
  glm::vec3 worldPoint(glm::vec2 screenPoint, const Transform& plane) const;
  bool isOnScreenAt(const UiRect& rect, glm::vec2 screenPoint) const;

  // Takes the size and the place that the screen or the camera give it.
  void fit();
  static void fitAll();
  // The outermost ones that are active, in the order of the scene.
  static std::vector<Canvas*> all();

  void onCreated() override;
  void onEnabled() override;
  void onDisabled() override;
  static void describe(Type<Canvas>& type);

 private:
  Canvas* outer() const;
  void moveTo(glm::vec3 position, glm::quat rotation, float scale);

  CanvasSpace space_ = CanvasSpace::Overlay;
  glm::vec2 reference_{0};
  float match_ = 0;
  std::optional<int> order_;
};

}  // namespace engine
