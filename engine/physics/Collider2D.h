#pragma once

#include "engine/camera/ConfiningShape.h"
#include "engine/physics/Collider.h"

namespace engine {

// A collider in the plane of the picture: for taps, mini-games and the limits of the camera.
class Collider2D : public Collider, public ConfiningShape {
 public:
  glm::vec2 closestPoint(glm::vec2 point) const;  // the point itself when it is inside
  bool isTouching(const Collider2D& other) const;
  bool contains(glm::vec3 point) const override;
  Rect confines() const override;
  static void describe(Type<Collider2D>& type);

 protected:
  static constexpr float kFriction = 0.4f;
  Collider2D() : Collider(kFriction) {}
  PhysicsSpace& space() const override;
  // Corners in the object's own space; a circle has a single one, and a radius.
  struct Outline {
    std::vector<glm::vec2> points;
    float radius = 0;
  };

 private:
  friend class Space2D;
  virtual Outline outline() const = 0;
  Bounds extent() const override;
};

class BoxCollider2D : public Collider2D {
 public:
  // A box without a size takes that of the sprite beside it; this also works for templates.
  glm::vec2 size() const { return hasOwnSize() ? size_ : picture().size(); }
  void setSize(glm::vec2 size);
  glm::vec2 offset() const { return hasOwnSize() ? offset_ : offset_ + picture().center(); }
  void setOffset(glm::vec2 offset);
  void onCreated() override;
  static void describe(Type<BoxCollider2D>& type);

 private:
  Outline outline() const override;
  bool hasOwnSize() const { return measured_ || size_ != glm::vec2(0); }
  Rect picture() const;
  glm::vec2 writtenSize() const { return size_; }
  glm::vec2 writtenOffset() const { return offset_; }
  bool measured_ = false;
  glm::vec2 size_{0};
  glm::vec2 offset_{0};
};

class CircleCollider2D : public Collider2D {
 public:
  float radius() const { return radius_; }
  void setRadius(float radius);
  glm::vec2 offset() const { return offset_; }
  void setOffset(glm::vec2 offset);
  static void describe(Type<CircleCollider2D>& type);

 private:
  Outline outline() const override { return {{offset_}, radius_}; }
  float radius_ = 0.5f;
  glm::vec2 offset_{0};
};

// Any outline, also with many or inward corners.
class PolygonCollider2D : public Collider2D {
 public:
  const std::vector<glm::vec2>& path() const { return path_; }
  void setPath(std::vector<glm::vec2> path);
  void onCreated() override;  // takes the outline of the sprite beside it, when no path is set
  static void describe(Type<PolygonCollider2D>& type);

 private:
  Outline outline() const override { return {path_}; }
  std::vector<glm::vec2> path_;
};

}  // namespace engine
