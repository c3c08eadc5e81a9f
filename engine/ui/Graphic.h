#pragma once

#include "engine/draw/DrawList.h"
#include "engine/motion/Tintable.h"
#include "engine/ui/UiMesh.h"
#include "engine/ui/UiRect.h"

namespace engine {

// A visible interface element. It fills its object's rectangle and receives hits there. A plain `Graphic` is
// invisible and only takes hits; derived classes build their look in `build`.
class Graphic : public Component, public Tintable {
 public:
  bool receivesHits = true;
  bool round = false;  // receives hits in the ellipse that fills its rectangle, not in the corners

  // Any values are kept as they are set, and clamped only for drawing.
  glm::vec4 colour() const override { return colour_; }
  void setColour(glm::vec4 colour) override { colour_ = colour; }
  // Widgets multiply the colour by this tint to show their state.
  glm::vec4 tint() const { return tint_; }
  void setTint(glm::vec4 tint) { tint_ = tint; }
  std::shared_ptr<Material> material() const { return material_; }
  void setMaterial(std::shared_ptr<Material> material) { material_ = std::move(material); }

  UiRect& rect() const { return *UiRect::of(object); }
  Ref<Canvas> canvas() const { return rect().canvas(); }

  // Has `build` called again before the next drawing; needed for all changes except those of the size.
  void redraw() { outdated_ = true; }
  const UiMesh& mesh();

  // Whether the graphic has this point of the screen, which lies in its rectangle.
  bool coversWithinRect(glm::vec2 screenPoint) const;

  // Called by the canvas.
  virtual void paint(DrawList& list, SortKey key);

  void onCreated() override;
  static void describe(Type<Graphic>& type);

 protected:
  // Adds the triangles of the graphic within its rectangle, in the object's own space.
  virtual void build(UiMesh&, const Rect&) {}
  virtual const Texture* texture() const { return nullptr; }
  // The colour with the widget's tint.
  glm::vec4 shownColour() const { return glm::clamp(colour_ * tint_, 0.0f, 1.0f); }

 private:
  glm::vec4 colour_{1};
  glm::vec4 tint_{1};
  std::shared_ptr<Material> material_;
  UiMesh mesh_;
  Rect builtFor_;
  bool outdated_ = true;
};

}  // namespace engine
