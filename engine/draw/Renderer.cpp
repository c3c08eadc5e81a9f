#include "engine/draw/Renderer.h"

#include "engine/data/Resources.h"
#include "engine/draw/Rendering.h"

namespace engine {

void Renderer::describe(Type<Renderer>& type) {
  type.property("sortingLayer", &Renderer::sortingLayer, &Renderer::setSortingLayer)
      .field("sortingOrder", &Renderer::sortingOrder)
      .property("material", &Renderer::sharedMaterial, &Renderer::setSharedMaterial);
}

void Renderer::setSharedMaterial(std::shared_ptr<Material> material) {
  material_ = std::move(material);
  isOwn_ = false;
}

void Renderer::setMaterial(std::shared_ptr<Material> material) {
  material_ = std::move(material);
  isOwn_ = material_ != nullptr;
}

Material& Renderer::material() {
  if (!isOwn_) setMaterial(material_ ? material_->copy() : std::make_shared<Material>());
  return *material_;
}

float Renderer::opacity() const { return materialColour().a; }

void Renderer::setOpacity(float opacity) {
  auto& own = material();
  own.setColour(glm::vec4(glm::vec3(own.colour()), glm::clamp(opacity, 0.0f, 1.0f)));
}

// No notice when the renderer is being destroyed: components would otherwise create new objects, such as hints, in a
// scene that is ending.
void Renderer::onDisabled() {
  const bool wasVisible = std::exchange(visible_, false);
  if (wasVisible && isAlive()) Rendering::tellVisibility(*this, false);
}

}  // namespace engine
