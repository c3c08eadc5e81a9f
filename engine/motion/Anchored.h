#pragma once

#include <glm/glm.hpp>

namespace engine {

// An object whose place is measured from its anchors, as the rectangles of the user interface are.
class Anchored {
 public:
  virtual ~Anchored() = default;
  virtual glm::vec2 anchoredPosition() const = 0;
  virtual void setAnchoredPosition(glm::vec2 position) = 0;
};

}  // namespace engine
