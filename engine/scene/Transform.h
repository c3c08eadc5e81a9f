#pragma once

#include <glm/glm.hpp>
#include <glm/gtc/quaternion.hpp>
#include <vector>

#include "engine/scene/Component.h"

namespace engine {

template <class T>
class Type;

// Collects the transforms that moved since the last `take`, so that a physics world need not look at every body.
class MovedList {
 public:
  // Settles every moved transform, so that its next move is noted again.
  std::vector<Transform*> take();
  void forget(Transform* transform) { std::erase(moved_, transform); }

 private:
  friend class Transform;
  std::vector<Transform*> moved_;
};

// Works out an object's place in another way than by `setLocalPosition`, as a rectangle in a canvas does.
class PlaceKeeper {
 public:
  virtual ~PlaceKeeper() = default;
  virtual void beforePlaceIsRead() = 0;
  virtual void afterPlaceIsWritten(glm::vec3 local) = 0;
  // Called when a child was added, removed, moved among the others, or switched on or off.
  virtual void afterChildrenChanged() = 0;
};

// Where an object is, and whose child it is. x runs right, y up, and what is nearer to the viewer has a smaller z.
// Angles are degrees, counter-clockwise positive.
class Transform : public Component {
 public:
  glm::vec3 position() const;
  void setPosition(glm::vec3 position);
  glm::quat rotation() const;
  void setRotation(glm::quat rotation);
  glm::vec3 euler() const;  // each in [0, 360)
  void setEuler(glm::vec3 degrees);
  glm::vec3 worldScale() const;

  glm::vec3 localPosition() const;
  void setLocalPosition(glm::vec3 position);
  glm::quat localRotation() const { return localRotation_; }
  void setLocalRotation(glm::quat rotation);
  glm::vec3 localEuler() const;
  void setLocalEuler(glm::vec3 degrees);
  glm::vec3 localScale() const { return localScale_; }
  void setLocalScale(glm::vec3 scale);
  void setLocalScale(float scale) { setLocalScale(glm::vec3(scale)); }

  // Convert between this object's own space and the world's. An axis with a scale of 0 gives 0.
  glm::vec3 toWorld(glm::vec3 local) const;
  glm::vec3 toLocal(glm::vec3 world) const;
  const glm::mat4& worldMatrix() const;

  glm::vec3 forward() const;
  glm::vec3 right() const;
  glm::vec3 up() const;
  void setRight(glm::vec3 direction);
  void move(glm::vec3 inOwnSpace);
  void turn(float degrees);  // about the local z axis

  Transform* parent() const { return parent_; }
  // With `keepWorld` the object stays where it is seen; without, it keeps its local place. No parent: the scene's root.
  void setParent(Ref<Transform> parent, bool keepWorld = true);
  Transform* root();
  int childCount() const { return static_cast<int>(children_.size()); }
  Transform* child(int index) const;  // null outside the range
  const std::vector<Transform*>& children() const { return children_; }
  int siblingIndex() const;
  void setSiblingIndex(int index);  // -1 changes nothing
  void moveToFront() { setSiblingIndex(0); }
  void moveToBack();
  bool isBelow(const Transform* other) const;  // also true for `other` itself
  // Finds a child by a path such as "Body/Arm/Hand", also through inactive children.
  Ref<Transform> find(const std::string& path) const;

  void watch(MovedList& list);  // the list contains this transform at once
  void unwatch(MovedList& list);
  void setPlaceKeeper(PlaceKeeper* keeper) { keeper_ = keeper; }
  // For the place keeper: `keepLocalPosition` writes the local place without calling the keeper back, `placeIsOutdated`
  // makes the transform ask the keeper again.
  void keepLocalPosition(glm::vec3 position);
  void placeIsOutdated() { changed(); }
  // Grows whenever the place in the world may have changed.
  std::uint32_t version() const { return version_; }

  static void describe(Type<Transform>& type);

 private:
  friend class World;
  friend class SceneObject;

  std::vector<Transform*>& siblings() const;
  void changed();
  void childrenChanged() const {
    if (keeper_) keeper_->afterChildrenChanged();
  }
  void markMoved();
  void settle() const;
  glm::mat4 localMatrix() const;

  Transform* parent_ = nullptr;
  std::vector<Transform*> children_;
  glm::vec3 localPosition_{0};
  glm::quat localRotation_{1, 0, 0, 0};
  glm::vec3 localScale_{1};
  std::vector<MovedList*> watchers_;
  PlaceKeeper* keeper_ = nullptr;

  mutable bool settled_ = false;
  mutable std::uint32_t version_ = 0;
  mutable glm::mat4 world_{1};
  mutable glm::quat worldRotation_{1, 0, 0, 0};
  mutable glm::vec3 worldPosition_{0};
};

}  // namespace engine
