/*
 * Shows one creature's stage and activity and moves it to any stage on a click. A click changes
 * the saved stage first and then, if the house is open, the creature in it. Stage events recolour
 * the buttons, and body events of the creature in the house rewrite the text. The row therefore
 * has to drop its creature before a change and take up the new one afterwards.
 */
#include "tools/qa/cheats/PetsTestItem.h"

#include "framework/saving/SavedData.h"
#include "game/creatures/GrownAnimal.h"
#include "game/creatures/growing/AnimalManager.h"
#include "game/house/HouseController.h"
#include "game/house/things/ItemManager.h"
#include "game/progression/albums/StickerBookPopUp.h"
#include "game/progression/boxes/EggBox.h"

namespace nibbets {
namespace {

// The names follow the order of the enum, and the state must lie between 0 and 3.
const char* NameOf(GrownAnimal::ANIMAL_BEHAVIOUR_STATE state) {
  static constexpr const char* names[] = {"None", "AI", "Manual", "Tutorial"};
  return names[static_cast<int>(state)];
}

// Same rule as above, for states 0 to 9.
const char* NameOf(GrownAnimal::ANIMAL_BODY_STATE state) {
  static constexpr const char* names[] = {"None",    "Idle",     "Moving",   "Eating",    "Jumping",
                                          "Falling", "Sleeping", "Dragging", "Animating", "Communicating"};
  return names[static_cast<int>(state)];
}

}  // namespace

void PetsTestItem::describe(Type<PetsTestItem>& type) {
  type.base<CheatRow>()
      .field("lockedButton", &PetsTestItem::lockedButton)
      .field("eggButton", &PetsTestItem::eggButton)
      .field("babyButton", &PetsTestItem::babyButton)
      .field("kidButton", &PetsTestItem::kidButton)
      .field("adultButton", &PetsTestItem::adultButton);
}

// The order is that of the stages. Init counts along it and OnAnimalStateChanged indexes it, so
// the two break if it changes.
std::vector<Button*> PetsTestItem::Buttons() const {
  return {lockedButton.get(), eggButton.get(), babyButton.get(), kidButton.get(), adultButton.get()};
}

void PetsTestItem::Init(const std::string& key) {
  animalKey = key;
  ShowName(key);
  ShowPicture(Resources::load<Sprite>("creatures/" + key));
  for (int stage = AnimalManager::Locked; auto* button : Buttons()) {
    // The stage is captured by value, so each button keeps its own although the counter moves on.
    button->onClick.add(this, [this, stage] { ChangeAnimalStage(animalKey, static_cast<AnimalStage>(stage)); });
    ++stage;
  }
  AnimalManager::OnAnimalStateChanged.add(this, &PetsTestItem::OnAnimalStateChanged);
  const auto stage = AnimalManager::Instance->GetAnimalStage(key);
  // Called by hand once, because the event reports later changes only and the buttons need their
  // first colours.
  OnAnimalStateChanged(key, stage);
  UpdateState(stage, false);
}

void PetsTestItem::OnAnimalStateChanged(std::string key, AnimalStage stage) {
  // The event is shared by all creature rows.
  if (key != animalKey) return;
  const auto buttons = Buttons();
  for (auto* button : buttons) SetButtonColor(*button, kRed);
  // A stage outside Egg to Adult lights the Locked button, which also keeps the index within the
  // five buttons.
  SetButtonColor(*buttons[stage >= AnimalManager::Egg && stage <= AnimalManager::Adult ? stage : AnimalManager::Locked], kGreen);
}

// ---- What it is doing

void PetsTestItem::UpdateState(AnimalStage stage, bool spawnCreature) {
  if (!HouseController::Instance) return;
  if (spawnCreature) HouseController::Instance->SpawnAnimal(animalKey, stage, *HouseController::defaultAnimalSpawnPos);
  const auto object = HouseController::Instance->GetAnimalObject(animalKey);
  // Stays null when there is no object or it has no GrownAnimal part; the row then follows no body
  // states.
  animal = object ? object->get<GrownAnimal>() : Ref<GrownAnimal>();
  if (animal) animal->BodyStateChangeEvent.add(this, &PetsTestItem::OnBodyStateChanged);
}

void PetsTestItem::OnBodyStateChanged(BodyState, BodyState next) {
  if (!animal) return;
  const auto& thing = animal->interactingItem;
  // For a key "cat" the text could be "cat", then on a new line "AI Eating bowl"; without a thing
  // in use the last word is missing.
  text->setText(animalKey + "\n" + NameOf(animal->behaviourState) + " " + NameOf(next) + " " + (thing ? thing->object->name : ""));
}

void PetsTestItem::ForgetAnimal() {
  if (animal) animal->BodyStateChangeEvent.remove(this, &PetsTestItem::OnBodyStateChanged);
  animal = nullptr;
}

// Must run before the row is destroyed, as ClearLists does.
void PetsTestItem::ClearSubscriptions() {
  ForgetAnimal();
  AnimalManager::OnAnimalStateChanged.remove(this, &PetsTestItem::OnAnimalStateChanged);
  for (auto* button : Buttons())
    if (button) button->onClick.removeAdded();
}

// ---- Growing up and down

// Also works after the player has left the house: the saved stage then takes effect when the house is opened again.
void PetsTestItem::ChangeAnimalStage(const std::string& key, AnimalStage stage) {
  auto& animals = *AnimalManager::Instance;
  const auto before = animals.GetAnimalStage(key);
  if (before == stage) return;
  // The old creature may be replaced below, so the row stops listening to it first.
  ForgetAnimal();
  if (before == AnimalManager::Locked) {
    // Counted before the unlocking, so that the creature is not counted itself: with 3 unlocked,
    // it gets number 4.
    const int count = animals.GetUnlockedAnimalCount();
    animals.FakeUnlockAnimal(key, stage);
    animals.SetAnimalNumber(key, count + 1);
  }
  animals.SetAnimalStage(key, stage);
  // Otherwise the next start would count as the first one and hand out this creature's egg again.
  if (key == HouseController::FirstAnimalKey && stage > AnimalManager::Egg) SavedData::SetInt(HouseController::FIRST_TIME_PLAYING_STRING, 0);
  // From here on only the open house is changed; the stage has been set already.
  if (!HouseController::Instance) return;
  if (stage == AnimalManager::Locked) return RemoveFromHouse();
  if (const auto box = ItemManager::Instance->GetEggBox(key)) box->GoIfEmpty();
  if (stage == AnimalManager::Adult) CollectSticker();
  if (stage <= AnimalManager::Baby) RemoveFromHouse();  // in a full nursery, the new baby needs the place of the old creature
  UpdateState(stage, true);
}

// Both callers have made sure that the house exists.
void PetsTestItem::RemoveFromHouse() {
  if (HouseController::Instance->GetAnimalObject(animalKey)) HouseController::Instance->ChangeAnimalObject(animalKey, {}, true);
}

void PetsTestItem::CollectSticker() const {
  if (!ItemManager::Instance || !StickerBookPopUp::Instance) return;
  const auto sticker = ItemManager::Instance->GetStickerParameter(UnlockRequirement::Animal, animalKey);
  // Only an empty place in the album is filled, so repeated growing up does not collect the
  // sticker again.
  if (!sticker || sticker->state != StickerState::Empty) return;
  StickerBookPopUp::Instance->ChangeStickerState(sticker, StickerState::Collected);
  ShowNewButtons();
}

}  // namespace nibbets
