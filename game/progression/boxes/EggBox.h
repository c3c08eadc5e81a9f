#pragma once

#include "game/progression/boxes/HatchableBox.h"

namespace nibbets {

// The box of an egg whose creature the player does not have yet.
class EggBox : public HatchableBox {
 public:
  std::string animalID;  // the creature's key

  std::string GetAnimalKey() const { return animalID; }
  void SetUnlocked();
  void GoIfEmpty();  // removes the box if the player already has its creature
  void OpenHatching() override;
  void OpenPurchasePopUp() override;

  void onCreated() override;
  void onStarted() override { GoIfEmpty(); }
  static void describe(Type<EggBox>& type) { type.base<HatchableBox>().field("animalID", &EggBox::animalID); }
};

}  // namespace nibbets
