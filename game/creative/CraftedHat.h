#pragma once

#include "game/creative/CraftedItemBase.h"

namespace nibbets {

// A hat that the player has decorated.
class CraftedHat : public CraftedItemBase {
 public:
  static constexpr const char* DELETED = "MOVING";
  static constexpr const char* OWNER_SAVED_DATA_STRING = "Hat_";  // before a creature's key: the number of the hat that it wears

  CraftedHat() : CraftedItemBase(ItemType::Hat) {}

  std::string animalKey;   // the creature that wears the hat
  glm::vec3 hatOffset{0};  // from the head to the middle of the hat

  bool IsFree(TemplateType) const override { return animalKey.find_first_not_of(" \t\r\n") == std::string::npos; }
  void MarkDeleted() override { animalKey = DELETED; }
};

}  // namespace nibbets
