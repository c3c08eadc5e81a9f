#pragma once

#include "engine/motion/Tintable.h"
#include "engine/ui/UiRect.h"

namespace engine {

// An interface element that can be seen. It fills its object's rectangle, and is hit where that rectangle is.
class Graphic : public Component, public Tintable {
 public:
  bool receivesHits = true;

  // Kept as it is set, and clamped only when drawn.
  glm::vec4 colour() const override { return colour_; }
  void setColour(glm::vec4 colour) override;
  // What a widget multiplies the colour by to show its state.
  glm::vec4 tint() const { return tint_; }
  void setTint(glm::vec4 tint);

  UiRect& rect() const { return *UiRect::of(object); }
  Ref<Canvas> canvas() const { return rect().canvas(); }

  void onCreated() override;
  static void describe(Type<Graphic>& type);

 private:
  glm::vec4 colour_{1};
  glm::vec4 tint_{1};
};

}  // namespace engine
