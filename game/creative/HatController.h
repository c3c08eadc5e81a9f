#pragma once

#include "framework/Prelude.h"

namespace nibbets {

// The hat on a creature's head.
class HatController : public Component {
 public:
  std::string animalKey;  // who wears it
};

}  // namespace nibbets
