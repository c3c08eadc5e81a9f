#pragma once

#include "engine/draw/Bounds.h"
#include "engine/draw/DrawList.h"
#include "engine/motion/Tintable.h"
#include "engine/scene/SceneObject.h"

namespace engine {

// The base of all components that are seen in the world: their place in the painting order, their material, and
// whether a camera sees them.
class Renderer : public Component, public Tintable {
 public:
  int sortingOrder = 0;
  std::string sortingLayer() const { return SortKey::layerName(layer_); }
  void setSortingLayer(const std::string& name) { layer_ = SortKey::layerNumber(name); }
  SortKey sortKey() const { return {layer_, sortingOrder, transform->position().z}; }

  // The asset itself: a change shows on every object that uses it.
  std::shared_ptr<Material> sharedMaterial() const { return material_; }
  void setSharedMaterial(std::shared_ptr<Material> material);
  // This renderer's own material, copied from the shared one at first use.
  Material& material();
  void setMaterial(std::shared_ptr<Material> material);

  // World bounds; always up to date, even while the renderer is disabled.
  virtual Bounds bounds() const = 0;
  // True when an enabled camera sees the renderer in this frame.
  bool isVisible() const { return visible_; }

  virtual void draw(DrawList& list) = 0;

  float opacity() const override;
  void setOpacity(float opacity) override;

  void onDisabled() override;
  static void describe(Type<Renderer>& type);

 protected:
  // The factor for the picture's own colour.
  glm::vec4 materialColour() const { return material_ ? material_->colour() : glm::vec4(1); }
  const Material* drawnMaterial() const { return material_ && material_->shader != "plain" ? material_.get() : nullptr; }

 private:
  friend class Rendering;
  int layer_ = 0;
  std::shared_ptr<Material> material_;
  bool isOwn_ = false;
  bool visible_ = false;
};

}  // namespace engine
