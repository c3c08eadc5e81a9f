/*
 * Places a mesh's corners in the world and hands them to the draw list anew at each draw.
 * Materials that `PaintedSurface::suits` accepts go through the picture kept in `painted_`; with
 * others the triangles are added directly. `bounds` uses the same transform, so it matches what is
 * drawn.
 */
#include "engine/draw/MeshRenderer.h"

#include "engine/data/Resources.h"

namespace engine {

void MeshRenderer::Corner::describe(Type<Corner>& type) { type.field("at", &Corner::position).field("uv", &Corner::uv); }

void MeshRenderer::describe(Type<MeshRenderer>& type) {
  type.base<Renderer>()
      .field("corners", &MeshRenderer::corners)
      .field("triangles", &MeshRenderer::triangles)
      .property("colour", &MeshRenderer::colour, &MeshRenderer::setColour);
}

Bounds MeshRenderer::bounds() const {
  // Without corners the bounds shrink to the object's position, as `corners[0]` below needs at
  // least one.
  if (corners.empty()) return {transform->position(), transform->position()};
  const auto first = transform->toWorld(corners[0].position);
  Bounds bounds{first, first};
  for (auto& corner : corners) bounds.include(transform->toWorld(corner.position));
  return bounds;
}

void MeshRenderer::draw(DrawList& list) {
  std::vector<Vertex> vertices;
  // All corners share this tint. `PaintedSurface::show` relies on that when it takes the first
  // corner's colour for the whole picture.
  const auto tint = glm::clamp(colour_ * materialColour(), 0.0f, 1.0f);
  for (auto& corner : corners) vertices.push_back({glm::vec2(transform->toWorld(corner.position)), corner.uv, corner.uv, tint});
  std::vector<std::uint16_t> indices;
  for (int index : triangles)
    if (index >= 0 && index < static_cast<int>(corners.size())) indices.push_back(static_cast<std::uint16_t>(index));
  const auto material = sharedMaterial();
  if (material && PaintedSurface::suits(*material)) return painted_.show(list, sortKey(), vertices, indices, *material);
  const auto texture = material ? material->texture() : nullptr;
  list.add(sortKey(), vertices, indices, texture.get(), drawnMaterial());
}

}  // namespace engine
