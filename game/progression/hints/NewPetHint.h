#pragma once

#include "game/creatures/growing/AnimalManager.h"

namespace nibbets {

// A badge at the button of the collection: the player can pay for the egg of a new creature, and there is a bed for it.
class NewPetHint : public Component {
 public:
  static constexpr const char* EggCurrency = "egg";
  static bool IsPetAvailableToPurchase(bool ignoreTutorialCheck);

  void TryShowHint(bool show, bool ignoreTutorialCheck);
  bool IsHintShowing() const { return hintShown; }

  void onCreated() override;

 private:
  void OnAnimalManagerLoad() { TryShowHint(true, false); }
  void OnAnimalStateChanged(const std::string&, AnimalManager::AnimalStage) { TryShowHint(true, false); }
  void OnCurrencyUpdated(const std::string& key, int);

  bool hintShown = false;
};

}  // namespace nibbets
