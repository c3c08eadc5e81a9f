#pragma once

#include "engine/physics/Collider.h"

namespace engine {

// A collider with depth: for the objects and the tilted floor of the house.
class Collider3D : public Collider {
 public:
  static void describe(Type<Collider3D>& type);

 protected:
  static constexpr float kFriction = 0.6f;
  Collider3D() : Collider(kFriction) {}
  PhysicsSpace& space() const override;
};

class BoxCollider3D : public Collider3D {
 public:
  glm::vec3 center() const { return center_; }
  void setCenter(glm::vec3 center);
  glm::vec3 size() const { return size_; }
  void setSize(glm::vec3 size);
  bool contains(glm::vec3 point) const override;
  static void describe(Type<BoxCollider3D>& type);

 private:
  Bounds extent() const override;
  glm::vec3 center_{0};
  glm::vec3 size_{1};
};

class SphereCollider3D : public Collider3D {
 public:
  glm::vec3 center() const { return center_; }
  void setCenter(glm::vec3 center);
  float radius() const { return radius_; }
  void setRadius(float radius);
  float worldRadius() const;
  bool contains(glm::vec3 point) const override;
  static void describe(Type<SphereCollider3D>& type);

 private:
  Bounds extent() const override;
  glm::vec3 center_{0};
  float radius_ = 0.5f;
};

// The surface of the mesh renderer on the same object.
class MeshCollider3D : public Collider3D {
 public:
  void rebuild() { shapeChanged(); }         // for code that changes the mesh; after the renderer's own `rebuilt` this happens by itself
  std::vector<glm::vec3> triangles() const;  // three corners each, in the object's own space
  bool contains(glm::vec3) const override { return false; }
  void onCreated() override;
  static void describe(Type<MeshCollider3D>& type);

 private:
  Bounds extent() const override;
};

}  // namespace engine
