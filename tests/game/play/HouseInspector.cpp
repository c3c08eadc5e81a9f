/*
 * Compares what the parts of the house say about each other and collects each contradiction as a
 * fault. look() makes a fresh inspector, lets it go through touches, leftovers, stories,
 * creatures, places, machines, drawings and hats, and returns its list. The checks go through
 * expect(), which notes a fault and goes on, so one look can report many. Nothing is put right
 * here. What may differ between two looks at the same fault belongs in the details, because faults
 * are compared by their first text alone.
 */
#include "tests/game/play/HouseInspector.h"

#include <cmath>
#include <set>

#include "engine/files/Files.h"
#include "engine/input/Input.h"
#include "engine/scene/Scenes.h"
#include "game/backbone/touches/TouchControls.h"
#include "game/backbone/windows/CanvasReferences.h"
#include "game/backbone/windows/UIManager.h"
#include "game/creative/CraftedItemsManager.h"
#include "game/creative/HouseHatsController.h"
#include "game/creative/decorating/DecorationController.h"
#include "game/creative/frames/HouseDrawingsController.h"
#include "game/creatures/GrownAnimal.h"
#include "game/creatures/behaviour/ObjectOfInterest.h"
#include "game/creatures/growing/AnimalManager.h"
#include "game/furniture/SlotItem.h"
#include "game/furniture/food/BabyFoodMachine.h"
#include "game/furniture/machines/QPMMachine.h"
#include "game/furniture/machines/QPMManager.h"
#include "game/house/HouseController.h"
#include "game/house/things/ItemManager.h"
#include "game/house/windows/HouseUI.h"
#include "game/minigames/MinigameManager.h"
#include "game/progression/hints/ActionHint.h"
#include "game/progression/hints/HintManager.h"
#include "game/progression/hints/SlotHint.h"
#include "game/story/StoryTimeManager.h"

namespace nibbets {
namespace {

using Body = GrownAnimal::ANIMAL_BODY_STATE;

// Makes two members of SlotItem reachable from outside. The pointers taken through this struct are
// still pointers to members of SlotItem, so they work on every SlotItem, and no ToPlaces is ever
// created.
struct ToPlaces : SlotItem {
  using SlotItem::PlaceOf;
  using SlotItem::PlacesFor;
};

// The value of the state is the index, so the names must keep the order of the enum, and a new
// state needs a name here.
const char* nameOf(Body state) {
  static constexpr const char* names[] = {"none",    "idle",     "moving",   "eating",    "jumping",
                                          "falling", "sleeping", "dragging", "animating", "communicating"};
  return names[static_cast<int>(state)];
}

// What the animal is doing, and where.
std::string describe(const GrownAnimal& animal) {
  // Gives for example "(sleeping, at Bed, x 3)" for a creature at x 3.7, since the cast cuts off
  // the fraction.
  const auto place = animal.transform->position();
  const auto& thing = animal.interactingItem;
  return std::string("(") + nameOf(animal.bodyState()) + (thing ? ", at " + thing->object->name : "") + ", x " +
         std::to_string(static_cast<int>(place.x)) + ")";
}

// Kids that ask for milk stand before the machine, and take no place of it.
bool isAskingForMilk(const GrownAnimal& animal) { return animal.IsKid() && animal.interactingItem.as<BabyFoodMachine>(); }

}  // namespace

HouseInspector::Faults HouseInspector::look() {
  // The checks below use the objects of the house without asking whether they exist, so another
  // scene ends the look with this single fault.
  if (Scenes::active() != "House" || !HouseUI::Instance) return {{"The house has been left.", "The scene is " + Scenes::active() + "."}};
  HouseInspector inspector;
  inspector.lookAtTouches();
  inspector.lookForLeftovers();
  inspector.lookAtStories();
  inspector.lookAtCreatures();
  inspector.lookAtPlaces();
  inspector.lookAtMachines();
  inspector.lookAtDrawings();
  inspector.lookAtHats();
  return inspector.faults;
}

void HouseInspector::lookAtTouches() {
  const auto& touches = *TouchControls::Instance;
  const auto& canvas = *CanvasReferences::Instance;
  expect(touches.touchesEnabled(), "Touches are off.");
  expect(*TouchControls::canMoveCamera, "The house cannot be scrolled.");
  expect(touches.activeTouches.empty(), "A finger is still known that has been lifted.");
  expect(canvas.graphicRaycaster->receivesHits, "The canvas takes no taps.");
  expect(canvas.eventSystem && canvas.eventSystem->isEnabled(), "The buttons take no taps.");
  expect(Input::isMultiTouch(), "Only one finger counts.");
  expect(Time::scale() == 1, "Time does not run as usual.");
  const auto& ui = *HouseUI::Instance;
  // A button also counts as missing when something above it in the hierarchy is switched off.
  for (auto& button : {ui.eggsButton, ui.minigamesButton, ui.settingsButton, ui.shopButton, ui.decorateButton})
    expect(button->isActiveInHierarchy(), "The " + button->name + " is missing.");
}

void HouseInspector::lookForLeftovers() {
  const auto& house = *HouseController::Instance;
  expect(house.draggedAnimals.empty() && !house.isNibbetBeingDragged && !house.isAdultBeingDragged && !house.isKidBeingDragged,
         "A creature counts as carried.");
  // The text is built for each hint, even if all is well, so a hint without an item needs its own
  // word.
  for (auto& hint : house.slotHints)
    expect(!hint->IsHintActive(), "A sign is left over on " + (hint->item ? hint->item->object->path() : "nothing") + ".");
  // A hand that is not shown may be without a target.
  for (auto& hand : findAll<ActionHint>()) expect(!hand->IsShown || hand->HasTarget(), "A hand points at nothing.");
  const auto window = UIManager::Instance->GetActiveWindow();
  expect(!window, "A window counts as open.", window ? window->object->name : "");
  expect(!ItemManager::Instance->isOpeningItem, "Something counts as being opened.");
  expect(!HouseHatsController::Instance->IsItemBeingDragged(), "A hat counts as carried.");
  const auto& decorating = *DecorationController::Instance;
  expect(!decorating.draggable->object->isActiveInHierarchy(), "A pattern is left in the air.");
  expect(findAll<DecoratableButton>().empty(), "A surface is still offered for decorating.");
  const auto& games = *MinigameManager::Instance;
  expect(games.GetMinigameInstructions().empty(), "Instructions for a game are left over: " + games.GetMinigameInstructions());
}

void HouseInspector::lookAtStories() {
  const auto& canvas = *CanvasReferences::Instance;
  expect(!StoryTimeManager::IsPlayingOrStarting(), "A story counts as playing.");
  // The bars may stay in the scene as long as they are fully transparent.
  expect(canvas.letterboxTop->colour().a <= 0 && canvas.letterboxBot->colour().a <= 0, "The bars of a story are left over.");
  expect(HintManager::Instance->CanShowHints(), "The hints of the house are hidden.");
}

// ---- Creatures

void HouseInspector::lookAtCreatures() {
  std::map<std::string, int> count;
  // Counts creatures of all ages by their key, so that one that has been left behind in an earlier
  // stage shows up as a second one.
  for (auto& animal : findAll<Animal>()) ++count[animal->animalKey];
  for (auto& row : AnimalManager::Instance->data->animalDict) {
    // The comparison becomes 0 for a locked creature and 1 for any other. A key that was not
    // counted reads as 0, so a lost creature gives 0 against 1, and a doubled one 2 against 1.
    const int wanted = AnimalManager::Instance->GetAnimalStage(row.Key) != AnimalManager::Locked;
    expect(count[row.Key] == wanted, "The " + row.Key + " is in the house " + std::to_string(count[row.Key]) + " times.");
  }
  for (auto& animal : findAll<GrownAnimal>()) lookAtBody(*animal);
}

void HouseInspector::lookAtBody(const GrownAnimal& animal) {
  constexpr float kStep = 0.06f;
  const auto& who = animal.object->name;
  const auto details = describe(animal);
  const auto body = animal.bodyState();
  expect(animal.behaviourState == GrownAnimal::ANIMAL_BEHAVIOUR_STATE::AI, who + " has no will of its own.", details);
  expect(body != Body::Dragging, who + " hangs in the air as if it were carried.", details);
  // A creature at a thing may lie, sit or hang there, so the rules for standing do not apply to
  // it. lookAtPlaces() checks whether it belongs there.
  if (animal.interactingItem) return;
  expect(body != Body::Sleeping && body != Body::Jumping, who + " needs a thing for that.", details);
  // In the other states, such as falling or animating, a creature may rightly be off the floor or
  // turned.
  if (body != Body::Idle && body != Body::Moving && body != Body::None) return;
  const auto place = animal.transform->position();
  // The height of the floor depends on the depth z. With a floor at 1.00, a creature at 1.05
  // passes and one at 1.07 does not.
  expect(std::abs(place.y - HouseFloor::GetFloorYFromZStatic(place.z)) < kStep, who + " does not stand on the floor.", details);
  expect(!animal.transform->parent(), who + " is still a part of something.", details);
  // The w of a rotation is the cosine of half its angle, and w and -w at the ends both mean
  // upright, hence the inner abs. The limit of 0.001 allows about 5 degrees.
  expect(std::abs(std::abs(animal.transform->rotation().w) - 1) < 0.001f, who + " does not stand upright.", details);
  expect(animal.skinController->activeAttachments.empty(), who + " still holds something.", details);
  // A creature that has no shadow object passes; only one that is switched off is a fault.
  expect(!animal.spawnedShadow || animal.spawnedShadow->isActiveInHierarchy(), who + " has no shadow.", details);
}

void HouseInspector::lookAtPlaces() {
  std::set<const Slot*> seen;
  // Uses that are switched off are included, since their places can still be held by somebody.
  for (auto& use : findAll<ObjectOfInterest>(Inactive::Include)) {
    const auto thing = use->interestObject.as<SlotItem>();
    if (!thing) continue;
    for (const auto* place : ((*thing).*&ToPlaces::PlacesFor)(use->InteractionName())) {
      // Several uses of a thing may share a place, which is then checked only once.
      if (!seen.insert(place).second) continue;
      const auto name = "A place of " + thing->object->name;
      const auto& sitter = place->activeAnimal;
      // The place and its creature must name each other. If the creature has gone on to another
      // thing, the place would stay taken.
      expect(!sitter || sitter->interactingItem == Ref<ItemBase>(thing), name + " is taken by somebody elsewhere.", sitter ? describe(*sitter) : "");
      const auto& guest = place->intendedAnimal;
      // A reservation holds only while the guest's current action leads to this same thing.
      // Without an action, or with one of another kind, `action` is empty and the reservation is a
      // fault.
      const auto action = guest ? guest->animalAI->currentAction().as<ObjectOfInterest>() : Ref<ObjectOfInterest>();
      expect(!guest || (action && action->interestObject == Ref<ItemBase>(thing)), name + " is reserved for somebody who does not come.",
             guest ? describe(*guest) : "");
    }
  }
  // Now the other way round: the loop above starts from the places and cannot notice a creature
  // that is at a thing without having one.
  for (auto& animal : findAll<GrownAnimal>())
    if (const auto thing = animal->interactingItem.as<SlotItem>(); thing && !isAskingForMilk(*animal))
      expect(((*thing).*&ToPlaces::PlaceOf)(animal), animal->object->name + " has no place there.", describe(*animal));
}

void HouseInspector::lookAtMachines() {
  for (auto& [animal, machine] : QPMManager::Instance->recordedInteractions) {
    // Each step may come out empty: the creature is not there, is not a grown one, or is at
    // something other than a machine. All of these end in an empty `thing` and so in the same
    // fault.
    const auto object = HouseCreatures::Instance->GetAnimalObject(animal);
    const auto runner = object ? object->get<GrownAnimal>() : Ref<GrownAnimal>();
    const auto thing = runner ? runner->interactingItem.as<QPMMachine>() : Ref<QPMMachine>();
    expect(thing && thing->MachineKey() == machine, "The " + animal + " is saved as running in " + machine + ", but does not.",
           runner ? describe(*runner) : "");
  }
}

// ---- What the player has made

void HouseInspector::lookAtDrawings() {
  auto& items = *CraftedItemsManager::Instance;
  // Filled from the frames first, and then used below to test the drawings that claim to hang.
  std::set<int> hung;
  for (auto& row : HouseDrawingsController::Instance->drawingSlots) {
    const auto& frame = *row.slot;
    if (frame.IsEmpty()) continue;
    const int id = frame.GetData()->craftedItemID;
    const auto drawing = items.GetCraftedItemDrawing(id);
    const auto name = "The drawing in frame " + std::to_string(frame.GetSlotID());
    expect(static_cast<bool>(drawing), name + " is lost.");
    // A lost drawing is reported once, by the line above, and is not asked for its spot.
    expect(!drawing || drawing->houseSpot == frame.GetSlotID(), name + " believes to hang elsewhere.");
    expect(hung.insert(id).second, name + " hangs twice.");
  }
  // This looks from the items to the frames. A drawing with spot 2 that no frame holds is a fault,
  // while a negative spot means that it hangs nowhere. Items of other kinds give an empty
  // `drawing` and need only their file.
  for (auto& item : items.craftedItems) {
    const auto name = std::string("The ") + CraftedItemBase::NameOf(item->type) + " " + std::to_string(item->itemID);
    expect(Files::exists(item->texturePath), name + " has no file.");
    const auto drawing = std::dynamic_pointer_cast<CraftedDrawing>(item);
    expect(!drawing || drawing->houseSpot < 0 || hung.contains(item->itemID), name + " hangs in no frame, but believes so.");
  }
}

void HouseInspector::lookAtHats() {
  std::set<int> worn;
  for (auto& head : findAll<HatController>()) {
    const auto name = "The hat of " + head->animalKey;
    // Where nothing is saved, the default is the same value that stands for a bare head below, so
    // both cases agree.
    const int saved = SavedData::ReadInt(HatController::HatString + head->animalKey, HatController::NO_HAT);
    const auto& hat = head->hatItem;
    expect(saved == (hat ? hat->itemID : HatController::NO_HAT), name + " is not the one that is saved.");
    // Asks for the hat's own switch, so a creature that is hidden as a whole does not count as a
    // fault.
    expect(static_cast<bool>(hat) == head->hatGO->isActiveItself(), name + " is not shown as it should be.");
    if (!hat) continue;
    // insert() tells whether the number is new, so the second head with the same hat is the one
    // reported.
    expect(worn.insert(hat->itemID).second, name + " is worn twice.");
    expect(hat->animalKey == head->animalKey, name + " belongs to " + hat->animalKey + ".");
  }
}

}  // namespace nibbets
