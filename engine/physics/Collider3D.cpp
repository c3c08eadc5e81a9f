/*
 * Supplies the shapes with depth for the current Space3D. Box and sphere keep a center and a size
 * in the object's own space and go through the transform at each question, so a moved object needs
 * no update here. A mesh collider stores no shape: it reads the corners from the renderer beside
 * it each time and reports a change when that renderer is rebuilt.
 */
#include "engine/physics/Collider3D.h"

#include "engine/draw/MeshRenderer.h"
#include "engine/physics/Space3D.h"
#include "engine/types/Type.h"

namespace engine {

PhysicsSpace& Collider3D::space() const { return Space3D::current(); }
void Collider3D::describe(Type<Collider3D>& type) { type.base<Collider>(); }

// ---- Box

void BoxCollider3D::setCenter(glm::vec3 center) {
  center_ = center;
  shapeChanged();
}

void BoxCollider3D::setSize(glm::vec3 size) {
  size_ = size;
  shapeChanged();
}

Bounds BoxCollider3D::extent() const {
  const auto middle = transform->toWorld(center_);
  Bounds bounds{middle, middle};
  for (int corner = 0; corner < 8; ++corner) {
    // Each bit of the number picks a side on one axis: 5 is binary 101, so x and z are at +0.5 and
    // y at -0.5. All eight corners are needed, since a turned box may reach furthest with any of
    // them.
    const glm::vec3 side(corner & 1 ? 0.5f : -0.5f, corner & 2 ? 0.5f : -0.5f, corner & 4 ? 0.5f : -0.5f);
    bounds.include(transform->toWorld(center_ + size_ * side));
  }
  return bounds;
}

bool BoxCollider3D::contains(glm::vec3 point) const {
  const auto scale = transform->worldScale();
  // A scale of 0 flattens the box, and a world point then has no single place in the object's own
  // space.
  if (scale.x == 0 || scale.y == 0 || scale.z == 0) return false;
  // The test is done in the object's space, where the box is not turned; points on its surface
  // count as inside.
  return glm::all(glm::lessThanEqual(glm::abs(transform->toLocal(point) - center_), size_ / 2.0f));
}

void BoxCollider3D::describe(Type<BoxCollider3D>& type) {
  type.base<Collider3D>();
  type.property("center", &BoxCollider3D::center, &BoxCollider3D::setCenter).property("size", &BoxCollider3D::size, &BoxCollider3D::setSize);
}

// ---- Sphere

void SphereCollider3D::setCenter(glm::vec3 center) {
  center_ = center;
  shapeChanged();
}

void SphereCollider3D::setRadius(float radius) {
  radius_ = radius;
  shapeChanged();
}

float SphereCollider3D::worldRadius() const {
  const auto scale = glm::abs(transform->worldScale());
  // A sphere stays round under an uneven scale and takes the largest side: a radius of 0.5 at (1,
  // 2, -3) becomes 1.5.
  return radius_ * std::max({scale.x, scale.y, scale.z});
}

Bounds SphereCollider3D::extent() const {
  const auto middle = transform->toWorld(center_);
  return {middle - worldRadius(), middle + worldRadius()};
}

bool SphereCollider3D::contains(glm::vec3 point) const { return glm::distance(point, transform->toWorld(center_)) <= worldRadius(); }

void SphereCollider3D::describe(Type<SphereCollider3D>& type) {
  type.base<Collider3D>();
  type.property("center", &SphereCollider3D::center, &SphereCollider3D::setCenter)
      .property("radius", &SphereCollider3D::radius, &SphereCollider3D::setRadius);
}

// ---- Mesh

void MeshCollider3D::onCreated() {
  // Looks for the renderer only at creation; for one that is added later, rebuild() has to be
  // called by hand.
  if (const auto mesh = object->get<MeshRenderer>()) mesh->rebuilt.add(this, &MeshCollider3D::rebuild);
}

std::vector<glm::vec3> MeshCollider3D::triangles() const {
  std::vector<glm::vec3> corners;
  const auto mesh = object->get<MeshRenderer>();
  if (!mesh) return corners;
  for (int index : mesh->triangles)
    if (index >= 0 && index < static_cast<int>(mesh->corners.size())) corners.push_back(mesh->corners[index].position);
  // Keeps the count a multiple of three, as the header promises: 8 corners become 6.
  corners.resize(corners.size() / 3 * 3);
  return corners;
}

Bounds MeshCollider3D::extent() const {
  const auto corners = triangles();
  // Starts from a real corner, because the object's position may lie outside the mesh and would
  // widen the bounds.
  const auto first = corners.empty() ? transform->position() : transform->toWorld(corners.front());
  Bounds bounds{first, first};
  for (auto& corner : corners) bounds.include(transform->toWorld(corner));
  return bounds;
}

void MeshCollider3D::describe(Type<MeshCollider3D>& type) { type.base<Collider3D>(); }

}  // namespace engine
