#pragma once

#include "engine/draw/Sprite.h"
#include "engine/physics/Collider2D.h"
#include "framework/Prelude.h"

namespace nibbets {

// A picture to be coloured: white paper, and the parts that lie on it.
class Picture : public Component {
 public:
  std::shared_ptr<Sprite> pictureFrame;  // shown where the player chooses a picture
  Ref<SceneObject> pictureCanvas;        // the paper; the scale of its first child is the picture's size in units
  glm::vec2 CanvasSize{1024, 768};       // in pixels
  bool disableBackground = false;
  Ref<PolygonCollider2D> drawAreaCollider;

  bool IsPictureLocked() const { return isPictureLocked; }
  void LockPicture(bool lock) { isPictureLocked = lock; }
  Ref<PolygonCollider2D> GetDrawAreaCollider() const { return drawAreaCollider; }
  void SetDrawAreaCollider(Ref<PolygonCollider2D> area) { drawAreaCollider = area; }
  glm::vec2 Size() const;  // in units

  void onCreated() override;
  static void describe(Type<Picture>& type);

 private:
  bool isPictureLocked = false;
};

}  // namespace nibbets
