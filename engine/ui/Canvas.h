#pragma once

#include "engine/draw/Camera.h"
#include "engine/draw/Rendering.h"
#include "engine/draw/RichText.h"
#include "engine/ui/UiRect.h"

namespace engine {

// Where a canvas is shown.
enum class CanvasSpace {
  Overlay,  // over everything, by the pixel: a place in the world is a place on the screen
  Camera,   // fills the view of a camera, at a distance; other things of the scene may stand before or behind it
  World,    // like any other object
};

// The sheet that interface elements are drawn on. An outermost canvas sizes itself; one within another is an ordinary
// rectangle, which may have its own place in the drawing order.
class Canvas : public UiRect, public ShownByCameras {
 public:
  bool receivesHits = true;

  Canvas();

  CanvasSpace space() const { return outermost().space_; }
  void setSpace(CanvasSpace space);
  // For all but overlays; without one it is the main camera.
  Ref<Camera> camera() const;
  void setCamera(Ref<Camera> camera);
  float distance() const { return distance_; }  // from the camera
  void setDistance(float distance);

  // How many pixels one unit of the canvas takes. With a reference size, everything grows and shrinks with the screen
  // as if it had that size: by its width (match 0), its height (1), or anything between. Without a match, a sheet of
  // that size can always be seen whole.
  float scaleFactor() const;
  glm::vec2 reference() const { return reference_; }
  void setReference(glm::vec2 size);
  float match() const;
  void setMatch(float match);

  // Within another canvas only what is set counts.
  std::string sortingLayer() const { return SortKey::layerName(sortKey().layer); }
  void setSortingLayer(const std::string& name) { layer_ = SortKey::layerNumber(name); }
  int sortingOrder() const { return sortKey().order; }
  void setSortingOrder(int order) { order_ = order; }
  bool hasOwnOrder() const { return order_ || layer_ || !outer(); }
  SortKey sortKey() const;

  glm::vec2 toScreen(glm::vec3 world) const;
  PixelGrid pixelGrid() const;
  // Where the line through this screen point meets the plane in which an object lies.
  glm::vec3 worldPoint(glm::vec2 screenPoint, const Transform& plane) const;
  // Whatever receives hits on this canvas, the topmost first.
  std::vector<Ref<SceneObject>> elementsUnder(glm::vec2 screenPoint) const;
  bool isOnScreenAt(const UiRect& rect, glm::vec2 screenPoint) const;

  const Canvas& outermost() const;
  // Those that are active and have their own order; in that order, the later ones on top.
  static std::vector<Canvas*> inOrder();
  // Fits all canvases to the screen and the cameras as they are now. It is done once a frame, and when the screen
  // changes; only code that moves a camera and reads places before that needs it.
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
