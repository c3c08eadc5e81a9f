#pragma once

#include "engine/types/Rect.h"

namespace engine {

// Something that can hold the view within its limits, such as the collider around the open rooms of the house.
class ConfiningShape {
 public:
  virtual ~ConfiningShape() = default;
  virtual Rect confines() const = 0;  // in world coordinates
};

}  // namespace engine
