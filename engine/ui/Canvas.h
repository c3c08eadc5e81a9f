#pragma once

#include "engine/draw/Camera.h"
#include "engine/draw/Rendering.h"
#include "engine/draw/RichText.h"
#include "engine/ui/UiRect.h"

namespace engine {

// Where a canvas is shown.
enum class CanvasSpace {
  Overlay,  // over everything; a world unit of the canvas is a pixel of the screen
  Camera,   // fills the view of a camera, at a distance; other objects of the scene may lie before or behind it
  World,    // like any other object
};

// The area that interface elements are drawn on. An outermost canvas sizes itself; a canvas within another one is an
// ordinary rectangle, which may have its own place in the drawing order.
class Canvas : public UiRect, public ShownByCameras {
 public:
  bool receivesHits = true;

  Canvas();

  CanvasSpace space() const { return outermost().space_; }
  void setSpace(CanvasSpace space);
  // The camera that the canvas is shown by, unless it is an overlay; the main camera when none is set.
  Ref<Camera> camera() const;
  void setCamera(Ref<Camera> camera);
  float distance() const { return distance_; }  // from the camera
  void setDistance(float distance);

  // Pixels per unit of the canvas. With a reference size, all elements grow and shrink with the screen as if it had
  // that size: by its width (match 0), its height (1), or anything between. Without a match, the whole reference area
  // always fits on the screen.
  float scaleFactor() const;
  glm::vec2 reference() const { return reference_; }
  void setReference(glm::vec2 size);
  float match() const;
  void setMatch(float match);

  // A canvas within another one inherits its layer and order unless they are set.
  std::string sortingLayer() const { return SortKey::layerName(sortKey().layer); }
  void setSortingLayer(const std::string& name) { layer_ = SortKey::layerNumber(name); }
  int sortingOrder() const { return sortKey().order; }
  void setSortingOrder(int order) { order_ = order; }
  bool hasOwnOrder() const { return order_ || layer_ || !outer(); }
  SortKey sortKey() const;

  glm::vec2 toScreen(glm::vec3 world) const;
  PixelGrid pixelGrid() const;
  // Where the line through a screen point meets the plane in which an object lies.
  glm::vec3 worldPoint(glm::vec2 screenPoint, const Transform& plane) const;
  // All elements of this canvas that receive hits at a point, the topmost first.
  std::vector<Ref<SceneObject>> elementsUnder(glm::vec2 screenPoint) const;
  bool isOnScreenAt(const UiRect& rect, glm::vec2 screenPoint) const;

  const Canvas& outermost() const;
  // All active canvases that have their own order, the topmost last.
  static std::vector<Canvas*> inOrder();
  // Fits all canvases to the screen and the cameras. This happens once a frame and when the screen changes; only code
  // that moves a camera and reads positions on a canvas before that has to call it.
  static void updateAll();

  void show(DrawList& list, const Camera& camera) override;
  bool liesOverScreen() const override { return space() == CanvasSpace::Overlay; }
  void onCreated() override;
  void onEnabled() override;
  void onDisabled() override;
  static void describe(Type<Canvas>& type);

 private:
  Canvas* outer() const;
  const Camera* eye() const;
  glm::vec2 viewSize() const;
  void fit();
  void moveTo(glm::vec3 position, glm::quat rotation, float scale);
  bool isBehind(const Canvas& other) const;

  CanvasSpace space_ = CanvasSpace::Overlay;
  Ref<Camera> camera_;
  float distance_ = 5;
  glm::vec2 reference_{0};
  std::optional<float> match_;
  std::optional<std::string> ownLayer() const { return layer_ ? std::optional(SortKey::layerName(*layer_)) : std::nullopt; }
  void setOwnLayer(std::optional<std::string> name) { layer_ = name ? std::optional(SortKey::layerNumber(*name)) : std::nullopt; }
  std::optional<int> layer_;
  std::optional<int> order_;
};

}  // namespace engine
