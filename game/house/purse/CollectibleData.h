#pragma once

#include <memory>

#include "framework/Prelude.h"

namespace nibbets {

enum class CollectibleType : int { Currency = 0, Food = 1 };

// Describes one reward or food on the floor of the house. The object on the floor and the saved list share the record.
struct CollectibleData {
  CollectibleType type = CollectibleType::Currency;  // may hold other numbers from newer versions, which are saved again unchanged
  glm::vec3 position{0};
  std::string key;
  int amount = 0;
  bool showHintIfNotPickedUp = false;
  std::string id;  // name of the hiding place where the reward appeared; empty for all others
  bool expires = false;
  bool dropAnimated = false;

  bool Is(CollectibleType wanted) const { return type == wanted; }
};
using CollectibleRecord = std::shared_ptr<CollectibleData>;

}  // namespace nibbets
