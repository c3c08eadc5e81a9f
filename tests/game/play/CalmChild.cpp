/*
 * Carries out single actions of a child in the house and notes a complaint where the house answers
 * wrongly. Swipes, taps on things and taps on stars first scroll to a closed thing that lies free,
 * and give up quietly if none is found. The action goes through the hand, some time passes, and
 * then the name of whatever is open is compared with what the action should bring. The caller has
 * to see to it that nothing is open beforehand, except for a swipe in a window, which needs one.
 */
#include "tests/game/play/CalmChild.h"

#include "engine/core/Random.h"
#include "engine/draw/Camera.h"
#include "engine/scene/Scenes.h"
#include "game/backbone/SceneTransitionManager.h"
#include "game/backbone/camera/CameraController.h"
#include "game/backbone/touches/IDraggable.h"
#include "game/backbone/touches/TouchControls.h"
#include "game/backbone/windows/CanvasReferences.h"
#include "game/backbone/windows/UIManager.h"
#include "game/creative/frames/DrawingSlot.h"
#include "game/creatures/GrownAnimal.h"
#include "game/house/HouseAreas.h"
#include "game/house/HouseController.h"
#include "game/house/rooms/DoorLoadMinigame.h"
#include "game/house/things/ItemManager.h"
#include "game/house/windows/HouseUI.h"
#include "game/progression/boxes/HatchableBox.h"
#include "game/progression/hints/StorytimeHint.h"
#include "game/story/StoryTimeManager.h"
#include "services/ads_analytics/AdServices.h"

namespace nibbets {
namespace {

float view() { return Camera::main()->transform->position().x; }

// Between which places the player can scroll.
std::pair<float, float> limits() {
  // The camera stands in the middle of the picture, so it stops half a picture before each wall. A
  // house from -20 to 30 and a half of 8 give -12 to 22. The house has to be wider than the
  // picture, or the limits would change places.
  const auto house = HouseAreas::Instance->totalAreaConfinerController->Bounds();
  const float half = CameraExtentions::Extents(Camera::main()).x;
  return {house.lower.x + half, house.upper.x - half};
}

// What the player has opened in the house, or nothing.
std::string opened() {
  // The first match wins, so an advertisement is reported even if a window lies under it. Every
  // scene other than the house counts as a game, also one for drawing. An empty text means that
  // nothing is open.
  if (AdServices::IsShowing()) return "an advertisement";
  if (SceneTransitionManager::Instance->IsTransitionActive() || Scenes::active() != "House") return "a game";
  if (StoryTimeManager::IsPlayingOrStarting()) return "a story";
  if (ItemManager::Instance->isOpeningItem) return "a box";
  const auto window = UIManager::Instance->GetActiveWindow();
  return window ? window->object->name : "";
}

template <class Kind, class Condition>
InSight::Things all(Condition condition) {
  InSight::Things things;
  for (auto& part : findAll<Kind>())
    if (condition(*part)) things.push_back(part->object);
  return things;
}

// Boxes, stars of stories, doors of games or picture frames, all over the house.
InSight::Things closedThings() {
  // The kind is drawn first and the thing later, so that a kind with many things does not crowd
  // out one with few. Any number but 0, 1 and 2 gives the picture frames.
  switch (Random::range(0, 4)) {
    case 0: return all<HatchableBox>([](auto& box) { return box.isActive(); });
    case 1: return all<StorytimeHint>([](auto& star) { return star.IsShown; });
    case 2: return all<DoorLoadMinigame>([](auto& door) { return door.minigameUnlocked; });
    default: return all<DrawingSlot>([](auto& frame) { return !frame.GetData()->isLocked && frame.GetData()->canBeInteractedByUser; });
  }
}

// Whether a finger there would touch neither a button nor something that it could lift.
bool isFree(glm::vec2 place) {
  // Things that can be lifted are kept at a fifth of the window's height from the finger: 160
  // pixels if it is 800 high.
  const float kAround = 0.2f * Screen::size().y;
  if (!InSight::isOnScreen(place) || !CanvasReferences::Instance->eventSystem->elementsUnder(place).empty()) return false;
  const auto liftable = InSight::all<Component>([](auto& part) { return dynamic_cast<IDraggable*>(&part) != nullptr; });
  return std::ranges::none_of(liftable, [&](auto& thing) { return glm::distance(InSight::placeOf(*thing), place) < kAround; });
}

}  // namespace

// Scrolls the house to a thing that is closed and that nobody hides.
Ref<SceneObject> CalmChild::findClosedThing() {
  constexpr int kTries = 10;
  for (int tries = 0; tries < kTries; ++tries) {
    const auto things = closedThings();
    // An empty kind costs one try, and the next try draws a kind again.
    if (things.empty()) continue;
    const auto thing = Random::choice(things);
    const auto [left, right] = limits();
    const auto place = Camera::main()->transform->position();
    // A thing near a wall cannot be brought to the middle. The camera then stops at the limit, and
    // the thing shows nearer to the edge.
    CameraController::Instance->InstantMoveCamera({glm::clamp(thing->transform->position().x, left, right), place.y, place.z});
    hand.rest(0.3f);
    // The thing may have vanished during the rest, so the reference is tested before its place is
    // asked for.
    if (thing && isFree(InSight::placeOf(*thing))) return thing;
  }
  return {};
}

void CalmChild::swipe() {
  const auto thing = findClosedThing();
  if (!thing) return;
  const auto name = thing->name;
  const auto [left, right] = limits();
  // The finger moves against the camera: in the left half of the house it goes left, so that the
  // view moves right, where there is more room. With limits of -12 and 22 the middle is 5, and a
  // view at 0 gives a way to the left.
  const float before = view(), way = Screen::size().x * Random::range(0.2f, 0.4f) * (before < (left + right) / 2 ? -1 : 1);
  const auto from = InSight::placeOf(*thing), to = glm::clamp(from + glm::vec2(way, 0), glm::vec2(0), Screen::size());
  if (std::abs(to.x - from.x) < 0.1f * Screen::size().x) return;  // at the edge of the picture
  // The expected way is worked out from the shortened end of the swipe, in units of the house and
  // not in pixels.
  const float wanted = Camera::main()->screenToWorld({from, 0}).x - Camera::main()->screenToWorld({to, 0}).x;
  hand.make({"swipes over " + name, Gesture::at(from), Gesture::at(to), Random::chance(0.5f) ? 0.05f : Random::range(0.1f, 0.4f)});
  hand.rest(1);
  hand.lift();
  hand.rest(0.5f);
  // If something has opened, the way of the camera says nothing about the swipe any more, so the
  // comparison is left out.
  if (!opened().empty()) return complaints.push_back("A swipe over " + name + " opens " + opened() + ".");
  const float followed = view() - before;
  // A tenth of the way is allowed either way: for 5 units, anything between 4.5 and 5.5 passes.
  expect(std::abs(followed - wanted) < 0.1f * std::abs(wanted),
         "The house follows a swipe of " + std::to_string(wanted) + " units by " + std::to_string(followed) + ".");
}

void CalmChild::tapThing() {
  const auto thing = findClosedThing();
  if (!thing) return;
  // The name is copied, since the thing may be gone when a complaint needs it.
  const auto name = thing->name;
  const bool leadsToGame = thing->get<DoorLoadMinigame>() || thing->get<DrawingSlot>();  // without a drawing that fits, the child paints one
  const int advertisements = AdServices::shown->total;
  bool isReached = false, isInFront = false;  // another thing may lie there, or fall there between two taps
  auto& began = TouchControls::Instance->TouchBeganEvent;
  const auto listener = began.add([&](auto& touch) {
    // A touch that meets nothing sets neither flag. One that meets something else makes the whole
    // attempt void, because what opens then need not come from the thing.
    const bool isThing = thing && touch->clickObject == thing->get<IClickable>();
    isReached |= isThing;
    isInFront |= touch->clickObject && !isThing;
  });
  hand.make({"taps " + name, Gesture::at(InSight::placeOf(*thing)), {}, Gesture::anyPress()});
  // The listener holds references to local variables and must be gone before the method returns.
  began.remove(listener);
  if (!isReached || isInFront) return;
  hand.rest(1.5f);
  expect(!opened().empty(), name + " does not open, or not for long.");
  expect(leadsToGame || opened() != "a game", name + " opens a game.");
  expect(AdServices::shown->total == advertisements, name + " starts an advertisement.");
}

void CalmChild::tapStar() {
  const auto thing = findClosedThing();
  if (!thing) return;
  const auto name = thing->name;
  const auto place = InSight::placeOf(*thing);
  const auto star = HouseController::Instance->SpawnCollectableReward(Camera::main()->screenToWorld({place, 0}), "star", 1, false, glm::vec3(0),
                                                                      false, "", false, false);
  hand.make({"taps a star before " + name, Gesture::at(place), {}, Gesture::anyPress()});
  hand.rest(1);
  // The reference is empty once the star has been collected and its object is gone.
  expect(!star, "A star before " + name + " is not picked up.");
  expect(opened().empty(), "A tap on a star before " + name + " opens " + opened() + ".");
}

void CalmChild::tapButton() {
  const auto& ui = *HouseUI::Instance;
  const Ref<SceneObject> buttons[] = {ui.eggsButton, ui.minigamesButton, ui.settingsButton, ui.shopButton, ui.decorateButton};
  const auto button = Random::choice(buttons);
  hand.make({"taps " + button->name, Gesture::at(InSight::placeOf(*button)), {}});
  hand.rest(1);
  expect(!opened().empty(), button->name + " does not answer.");
}

// A swipe may close a bubble, which is as large as what it shows.
void CalmChild::swipeInWindow() {
  const auto window = opened();
  const auto buttons = InSight::buttons();
  if (window.empty() || buttons.empty()) return;
  const auto from = Random::choice(buttons), to = Random::choice(buttons);
  if (from == to) return;
  const auto name = from->name;
  hand.make({"swipes over " + name, Gesture::at(InSight::placeOf(*from)), Gesture::at(InSight::placeOf(*to)), Random::range(0.05f, 0.4f)});
  hand.rest(1);
  // The swipe may leave the window open or close it; only something different in its place is
  // wrong.
  expect(opened() == window || opened().empty(), "A swipe over " + name + " in " + window + " opens " + opened() + ".");
}

void CalmChild::tapCreature() {
  const auto creatures = InSight::creatures();
  if (creatures.empty()) return;
  const auto creature = Random::choice(creatures)->get<GrownAnimal>();
  hand.make({"taps " + creature->object->name, Gesture::at(InSight::placeOf(*creature->object)), {}});
  using Body = GrownAnimal::ANIMAL_BODY_STATE;
  if (!creature) return;  // it has grown up
  // Falling counts as well as being dragged, for a creature that was lifted and has already been
  // let go.
  expect(creature->bodyState() != Body::Dragging && creature->bodyState() != Body::Falling, "A tap lifts " + creature->object->name + ".");
}

}  // namespace nibbets
