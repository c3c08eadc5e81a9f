#pragma once

#include <array>
#include <optional>

#include "engine/motion/Anchored.h"
#include "engine/scene/SceneObject.h"
#include "engine/types/Rect.h"
#include "engine/ui/Anchors.h"

namespace engine {

class Canvas;

// The rectangle of an interface element: where it is attached to its parent and how large it is. The rectangle
// determines its object's place, and moving the object moves the rectangle. All values that are read here are up to
// date, since reading runs the layout first.
class UiRect : public Component, public Anchored, private PlaceKeeper {
 public:
  UiRect();
  ~UiRect() override;

  // Returns the rectangle of this object, and adds one if there is none yet.
  static Ref<UiRect> of(SceneObject* object);

  Anchors anchors() const { return anchors_; }
  void setAnchors(Anchors anchors);
  void setAnchors(glm::vec2 lower, glm::vec2 upper) { setAnchors(Anchors{lower, upper}); }

  // The point of the rectangle, in shares of its size, that lies at the object's position and that it turns and
  // scales about.
  glm::vec2 pivot() const { return pivot_; }
  void setPivot(glm::vec2 pivot);

  // From the anchors to the pivot.
  glm::vec2 anchoredPosition() const override;
  void setAnchoredPosition(glm::vec2 position) override;
  // By how much the rectangle is larger than the space between its anchors; its size, when the anchors are one point.
  glm::vec2 sizeDelta() const;
  void setSizeDelta(glm::vec2 size);
  // From the lower anchor to the lower left corner, and from the upper anchor to the upper right one.
  glm::vec2 lowerOffset() const;
  void setLowerOffset(glm::vec2 offset);
  glm::vec2 upperOffset() const;
  void setUpperOffset(glm::vec2 offset);

  glm::vec2 size() const;
  float width() const { return size().x; }
  float height() const { return size().y; }
  // Sets the whole size, whatever the anchors are.
  void setSize(glm::vec2 size);
  void setWidth(float width) { setSize({width, size().y}); }
  void setHeight(float height) { setSize({size().x, height}); }

  Rect rect() const;  // in the object's own space, where the pivot is at 0, 0
  // Lower left, upper left, upper right, lower right.
  std::array<glm::vec3, 4> worldCorners() const;

  // The nearest canvas from this object upwards; null outside of any canvas.
  Ref<Canvas> canvas() const;
  // Screen points are pixels from the lower left corner.
  bool contains(glm::vec2 screenPoint) const;
  glm::vec3 worldPoint(glm::vec2 screenPoint) const;  // on this rectangle's plane
  glm::vec2 localPoint(glm::vec2 screenPoint) const;
  glm::vec2 screenPoint(glm::vec2 localPoint) const;

  // For layout rules: `corner` is the rectangle's upper left corner, measured from that of its parent.
  void placeFromTopLeft(glm::vec2 corner, glm::vec2 size);

  void onCreated() override;
  static void describe(Type<UiRect>& type);

 protected:
  UiRect* parentRect() const;

 private:
  void sizeChanged();
  void tellLayout() const;
  glm::vec2 hangingPoint() const;
  glm::vec4 margins() const;
  void setMargins(glm::vec4 margins);

  void beforePlaceIsRead() override;
  void afterPlaceIsWritten(glm::vec3 local) override;
  void afterChildrenChanged() override;

  Anchors anchors_;
  glm::vec2 pivot_{0.5f};
  glm::vec2 position_{0};
  std::optional<glm::vec2> sizeDelta_;  // when not set: 0 on axes that are stretched, else 100
  float depth_ = 0;
};

}  // namespace engine
