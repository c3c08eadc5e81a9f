#pragma once

#include "framework/Prelude.h"

namespace nibbets {

// Lets a creature hold things in its paws.
class HoldObjectController : public Component {
 public:
  std::string animalKey;  // whose paws they are
};

}  // namespace nibbets
