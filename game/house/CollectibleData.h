#pragma once

#include "framework/Prelude.h"

namespace nibbets {

enum class CollectibleType { Currency = 0, Food = 1 };

// Remembers one thing that lies on the floor of the house.
struct CollectibleData {
  CollectibleType type = CollectibleType::Currency;
  glm::vec3 position{0};
  std::string key;  // of the currency or the food
  int amount = 0;
  bool showHintIfNotPickedUp = false;
  std::string id;  // of the spot where it was hidden
  bool expires = false;
  bool dropAnimated = false;
};

}  // namespace nibbets
