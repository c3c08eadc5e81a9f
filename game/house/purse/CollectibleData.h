#pragma once

#include <memory>

#include "framework/Prelude.h"

namespace nibbets {

enum class CollectibleType : int { Currency = 0, Food = 1 };

// What lies on the floor of the house. The thing itself and the saved list share one record.
struct CollectibleData {
  CollectibleType type = CollectibleType::Currency;  // other numbers are kept as they were saved
  glm::vec3 position{0};
  std::string key;
  int amount = 0;
  bool showHintIfNotPickedUp = false;
  std::string id;  // the hiding place it came from, else empty
  bool expires = false;
  bool dropAnimated = false;

  bool Is(CollectibleType wanted) const { return type == wanted; }
};
using CollectibleRecord = std::shared_ptr<CollectibleData>;

}  // namespace nibbets
