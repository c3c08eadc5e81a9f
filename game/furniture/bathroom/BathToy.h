#pragma once

#include "engine/draw/SpriteRenderer.h"
#include "engine/motion/Tween.h"
#include "engine/physics/Collider2D.h"
#include "framework/Prelude.h"

namespace nibbets {

class Bath;

// Something on a shelf that hops into the bath, and back when the bath is over. It cannot be touched on its way.
class BathToy : public Component {
 public:
  glm::vec3 defaultBathLocalPosition{0};  // its place in the bath
  Ref<Collider2D> collider;

  void SetBathReference(Ref<Bath> given) { bath = given; }
  void onCreated() override;
  static void describe(Type<BathToy>& type);

 protected:
  using Callback = std::function<void()>;
  void GoToBath(Callback arrived);
  void GoHome(Callback arrived);
  void StopTravelling();

  Ref<Bath> bath;

 private:
  void Travel(Ref<Transform> parent, glm::vec3 place, Callback arrived);

  Ref<Transform> originalParent;  // the shelf
  glm::vec3 defaultOriginalLocalPosition{0};
  Ref<Renderer> spriteRenderer;
  Tween tweenDescr;
};

}  // namespace nibbets
