#pragma once

#include <glm/glm.hpp>

namespace engine {

// A visible component that tweens and clips may colour or fade: a sprite, a picture in a window, a label.
class Tintable {
 public:
  virtual ~Tintable() = default;
  virtual glm::vec4 colour() const = 0;
  virtual void setColour(glm::vec4 colour) = 0;

  // By default the alpha of `colour`. Renderers override both and use the colour of their material, so that a fade
  // leaves the sprite's colour alone.
  virtual float opacity() const { return colour().a; }
  virtual void setOpacity(float opacity) { setColour(glm::vec4(glm::vec3(colour()), opacity)); }
};

}  // namespace engine
