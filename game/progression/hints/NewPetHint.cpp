#include "game/progression/hints/NewPetHint.h"

#include <algorithm>

#include "engine/motion/TweenMaker.h"
#include "game/furniture/beds/NurseryBed.h"
#include "game/house/HouseController.h"
#include "game/house/purse/CurrencyManager.h"

namespace nibbets {

void NewPetHint::onCreated() {
  transform->setLocalScale(0);
  AnimalManager::OnAnimalManagerLoad.add(this, &NewPetHint::OnAnimalManagerLoad);
  AnimalManager::OnAnimalStateChanged.add(this, &NewPetHint::OnAnimalStateChanged);
  CurrencyManager::OnCurrencyUpdated.add(this, &NewPetHint::OnCurrencyUpdated);
}

void NewPetHint::OnCurrencyUpdated(const std::string& key, int) {
  if (key == EggCurrency) TryShowHint(true, true);
}

void NewPetHint::TryShowHint(bool show, bool ignoreTutorialCheck) {
  const bool shows = show && IsPetAvailableToPurchase(ignoreTutorialCheck);
  if (shows && hintShown) return;
  hintShown = shows;
  object->setActive(shows);
  Tweens::cancelAll(object);
  transform->setLocalScale(0);
  if (shows) tween(object).scaleTo(1, 0.5f).ease(Ease::OutBack);
}

// True if the player can pay for the egg of a new creature, and there is a bed for it. Always false without `ignoreTutorialCheck`,
// which is set when the player has got more currency: a creature that is new or has grown must not bring the badge back.
bool NewPetHint::IsPetAvailableToPurchase(bool ignoreTutorialCheck) {
  if (!ignoreTutorialCheck || !AnimalManager::Instance || !CurrencyManager::Instance) return false;
  const auto& house = HouseController::Instance;
  if (house && house->nurseryBed && house->nurseryBed->GetAvailableBedSlotIndex() < 0) return false;
  const auto locked = AnimalManager::Instance->GetAllAnimalsOfStage(AnimalManager::Locked);
  return std::any_of(locked.begin(), locked.end(), [](auto& key) {
    const auto creature = AnimalManager::Instance->Data()->GetValue(key);
    return CurrencyManager::Instance->GetCurrencyAmount(creature.currency.name) >= creature.amount;
  });
}

}  // namespace nibbets
