#pragma once

#include "engine/draw/DrawList.h"
#include "engine/motion/Tintable.h"
#include "engine/ui/UiMesh.h"
#include "engine/ui/UiRect.h"

namespace engine {

// An interface element that can be seen. It fills its object's rectangle, and is hit where that rectangle is. On its
// own it shows nothing and only takes hits; derived classes say what it looks like by `build`.
class Graphic : public Component, public Tintable {
 public:
  bool receivesHits = true;

  // Kept as it is set, and clamped only when drawn.
  glm::vec4 colour() const override { return colour_; }
  void setColour(glm::vec4 colour) override { colour_ = colour; }
  // What a widget multiplies the colour by to show its state.
  glm::vec4 tint() const { return tint_; }
  void setTint(glm::vec4 tint) { tint_ = tint; }
  std::shared_ptr<Material> material() const { return material_; }
  void setMaterial(std::shared_ptr<Material> material) { material_ = std::move(material); }

  UiRect& rect() const { return *UiRect::of(object); }
  Ref<Canvas> canvas() const { return rect().canvas(); }

  // Has `build` called again before it is next seen; a new size does so by itself.
  void redraw() { outdated_ = true; }
  const UiMesh& mesh();

  // For canvases.
  virtual void paint(DrawList& list, SortKey key);

  void onCreated() override;
  static void describe(Type<Graphic>& type);

 protected:
  // Adds what it looks like within its rectangle, in the object's own space.
  virtual void build(UiMesh&, const Rect&) {}
  virtual const Texture* texture() const { return nullptr; }
  // As it is drawn.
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
