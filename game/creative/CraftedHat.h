#pragma once

#include "game/creative/CraftedItemBase.h"

namespace nibbets {

// A hat that the player has decorated.
class CraftedHat : public CraftedItemBase {
 public:
  static constexpr const char* DELETED = "MOVING";
  static constexpr const char* OWNER_SAVED_DATA_STRING = "Hat_";  // and the creature's key: the hat that it wears

  CraftedHat() : CraftedItemBase(ItemType::Hat) {}

  std::string animalKey;   // who wears it
  glm::vec3 hatOffset{0};  // where it sits on the head

  bool IsFree(TemplateType) const override { return animalKey.find_first_not_of(" \t\r\n") == std::string::npos; }
  void MarkDeleted() override { animalKey = DELETED; }
};

}  // namespace nibbets
