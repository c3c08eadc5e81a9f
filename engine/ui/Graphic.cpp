/*
 * Caches the triangles that `build` makes in the object's own space and, at each `paint`, turns
 * them into coloured world vertices for the draw list. Colour, tint and material are applied while
 * painting, so changing them needs no rebuild.
 */
#include "engine/ui/Graphic.h"

#include "engine/data/Resources.h"

namespace engine {

void Graphic::describe(Type<Graphic>& type) {
  type.property("colour", &Graphic::colour, &Graphic::setColour)
      .property("material", &Graphic::material, &Graphic::setMaterial)
      .field("receivesHits", &Graphic::receivesHits)
      .field("round", &Graphic::round);
}

void Graphic::onCreated() { UiRect::of(object); }

const UiMesh& Graphic::mesh() {
  const auto area = rect().rect();
  if (!outdated_ && area == builtFor_) return mesh_;
  outdated_ = false;
  builtFor_ = area;
  mesh_.clear();
  // An empty rectangle leaves the mesh empty, and `paint` then draws nothing.
  if (area.width > 0 && area.height > 0) build(mesh_, area);
  return mesh_;
}

bool Graphic::coversWithinRect(glm::vec2 screenPoint) const {
  if (!round) return true;
  const auto area = rect().rect();
  // Scaled so that the ellipse becomes the unit circle: in a 200 × 100 area, 80 right and 40 up of
  // the middle gives (0.8, 0.8), length 1.13, which is outside.
  const auto fromMiddle = (rect().localPoint(screenPoint) - area.center()) / (area.size() / 2.0f);
  return glm::length(fromMiddle) <= 1;
}

void Graphic::paint(DrawList& list, SortKey key) {
  const auto& mesh = this->mesh();
  const auto colour = glm::clamp(shownColour() * (material_ ? material_->colour() : glm::vec4(1)), 0.0f, 1.0f);
  if (mesh.triangles.empty() || colour.a <= 0) return;
  static std::vector<Vertex> vertices;  // static, so that each call reuses the memory
  vertices.clear();
  const auto& world = transform->worldMatrix();
  // A mesh with triangles was built for an area above zero, so the division by its size holds.
  for (auto& vertex : mesh.vertices)
    vertices.push_back({glm::vec2(world * glm::vec4(vertex.place, 0, 1)), vertex.picture, (vertex.place - builtFor_.lower()) / builtFor_.size(),
                        vertex.colour * colour});
  list.add(key, vertices, mesh.triangles, texture(), material_.get());
}

}  // namespace engine
