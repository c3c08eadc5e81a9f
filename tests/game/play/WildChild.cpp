/*
 * Plays the house at random, as a child with two fingers would, and lets things happen meanwhile:
 * stories, links, a phone call, another window size. In play(), the hand asks choose() for each
 * finger that is up and steps the game by a frame, then the caller's watch looks at it, and then
 * happen() may strike. A wish returns a gesture or nothing, and the hand carries it out over later
 * frames. Each play() first draws a favourite wish and a favourite event, which choose() and
 * happen() rely on.
 */
#include "tests/game/play/WildChild.h"

#include "engine/core/Random.h"
#include "engine/input/Input.h"
#include "engine/platform/DeepLinks.h"
#include "engine/scene/Scenes.h"
#include "engine/testkit/Hand.h"
#include "game/backbone/SceneTransitionManager.h"
#include "game/backbone/camera/CameraController.h"
#include "game/backbone/touches/TouchControls.h"
#include "game/creatures/GrownAnimal.h"
#include "game/house/HouseAreas.h"
#include "game/house/HouseCreatures.h"
#include "game/house/purse/CurrencyManager.h"
#include "game/minigames/MinigameManager.h"
#include "game/progression/eggs/HatchingUI.h"
#include "game/story/StoryTimeManager.h"

namespace nibbets {
namespace {

constexpr float kEagerness = 0.15f;  // of a finger that is up, in each frame
constexpr float kEventsInSecond = 0.25f;

// False while the player cannot touch the house.
bool isInFreeHouse() {
  // The checks run from left to right, so TouchControls is asked only once the house is the active
  // scene and HouseAreas exists.
  return Scenes::active() == "House" && HouseAreas::Instance && !SceneTransitionManager::Instance->IsTransitionActive() &&
         !StoryTimeManager::IsPlayingOrStarting() && TouchControls::Instance->touchesEnabled() && !HatchingUI::IsOpen();
}

}  // namespace

// The hand keeps a function that holds `this`, so the object must stay where it is: the hand of a
// copy would ask the old one.
WildChild::WildChild(SteppedGame& game, const Tablet& tablet, Diary& diary)
    : game(game), diary(diary), hand(game, tablet, diary, 2, [this](int) { return choose(); }) {}

void WildChild::play(float seconds, const std::function<void()>& watch) {
  favouriteWish = Random::choice(wishes);
  favouriteEvent = Random::choice(events);
  lookElsewhere();
  while (seconds > 0) {
    const float passed = hand.play();
    watch();
    // The chance grows with the length of the frame, so slow and fast tablets both get an event
    // about every four seconds: 0.25 / 60 in a frame of 1/60 second.
    if (Random::chance(kEventsInSecond * passed)) happen();
    seconds -= passed;
  }
}

// ---- What a finger does next

const std::vector<WildChild::Wish> WildChild::wishes{&WildChild::carry,     &WildChild::feed,   &WildChild::tapGlittering, &WildChild::tapThing,
                                                     &WildChild::tapButton, &WildChild::scroll, &WildChild::pull,          &WildChild::poke};

std::optional<Gesture> WildChild::choose() {
  if (!Random::chance(kEagerness)) return {};
  // The favourite comes up in half of the cases and again as one of the eight, so about 56 of 100
  // times.
  const auto wish = Random::chance(0.5f) ? favouriteWish : Random::choice(wishes);
  return (this->*wish)();
}

// Follows the thing as long as it exists.
Gesture::Place WildChild::follow(const Ref<SceneObject>& thing) {
  // Starts from the place at the time of the call, so the thing must exist then. Afterwards it may
  // vanish, and the finger goes on to its last place.
  return [thing, last = InSight::placeOf(*thing)]() mutable {
    if (thing) last = InSight::placeOf(*thing);
    return last;
  };
}

std::optional<Gesture> WildChild::tap(const char* kind, const InSight::Things& things) const {
  if (things.empty()) return {};
  const auto thing = Random::choice(things);
  return Gesture{std::string("taps ") + kind + ": " + thing->name, follow(thing), {}, Gesture::anyPress()};
}

// The signs appear only when the creature has been lifted. Until then, the finger moves up.
Gesture::Place WildChild::toAnySign() {
  return [sign = Ref<SceneObject>(), last = Screen::size() * glm::vec2(Random::range(0.1f, 0.9f), Random::range(0.4f, 0.8f))]() mutable {
    // Picks one sign and stays with it. When it vanishes, another is picked, or the finger keeps
    // to the last place.
    if (!sign)
      if (const auto signs = InSight::signs(); !signs.empty()) sign = Random::choice(signs);
    if (sign) last = InSight::placeOf(*sign);
    return last;
  };
}

std::optional<Gesture> WildChild::carry() const {
  const auto creatures = InSight::creatures();
  if (creatures.empty()) return {};
  const auto creature = Random::choice(creatures);
  const bool toSign = Random::chance(0.75f);
  const auto to = toSign ? toAnySign() : anywhere();
  // PlayWatcher judges only drops from a finger that was still, and such a rest gives it some.
  const float rest = Random::chance(0.5f) ? 0 : Random::range(0.0f, 2.0f);
  return Gesture{"carries " + creature->name + (toSign ? " to a sign" : ""), follow(creature), to, Random::range(0.1f, 1.0f), rest};
}

std::optional<Gesture> WildChild::feed() const {
  const auto food = InSight::food(), eaters = InSight::eaters();
  if (food.empty() || eaters.empty()) return {};
  const auto meal = Random::choice(food), eater = Random::choice(eaters);
  return Gesture{"gives " + meal->name + " to " + eater->name, follow(meal), follow(eater), Random::range(0.2f, 0.8f)};
}

std::optional<Gesture> WildChild::scroll() const {
  const auto from = Screen::size() * glm::vec2(Random::range(0.1f, 0.9f), 0.75f);
  const auto to = Screen::size() * glm::vec2(Random::range(0.1f, 0.9f), 0.75f);
  return Gesture{"scrolls", Gesture::at(from), Gesture::at(to), Random::range(0.03f, 0.5f)};
}

// Patterns, stickers and blocks come out of their lists that way.
std::optional<Gesture> WildChild::pull() const {
  const auto things = Random::chance(0.5f) ? InSight::buttons() : InSight::tappable();
  if (things.empty()) return {};
  const auto thing = Random::choice(things);
  return Gesture{"pulls at " + thing->name, follow(thing), anywhere(), Random::range(0.03f, 0.8f)};
}

std::optional<Gesture> WildChild::poke() const { return Gesture{"pokes", anywhere(), {}, Random::range(0.02f, 0.7f)}; }

Gesture::Place WildChild::anywhere() { return Gesture::at(Screen::size() * glm::vec2(Random::range(0.0f, 1.0f), Random::range(0.0f, 1.0f))); }

// ---- What happens meanwhile

const std::vector<WildChild::Event> WildChild::events{&WildChild::lookElsewhere, &WildChild::beginStory, &WildChild::answerPhone,
                                                      &WildChild::followLink,    &WildChild::goIntoGame, &WildChild::turnWindow};

void WildChild::happen() {
  // What is left falls through to the events, of which lookElsewhere(), beginStory() and
  // goIntoGame() do nothing outside the free house.
  if (StoryTimeManager::IsPlaying() && Random::chance(0.4f)) return pressInStory();
  if (Scenes::active() != "House" && Random::chance(0.6f)) return leaveGame();
  const auto event = Random::chance(0.5f) ? favouriteEvent : Random::choice(events);
  (this->*event)();
}

// Mostly there is a creature where the child looks.
void WildChild::lookElsewhere() {
  if (!isInFreeHouse() || HouseCreatures::Instance->isNibbetBeingDragged) return;
  const auto creatures = findAll<GrownAnimal>();
  const auto things = findAll<ItemBase>();
  const auto where = Random::chance(0.7f) ? Random::choice(creatures)->object : Random::choice(things)->object;
  diary.note("looks at " + where->name);
  const auto view = Camera::main()->transform->position();
  CameraController::Instance->InstantMoveCamera({where->transform->position().x, view.y, view.z});
}

// The star of a story that opens a room would hide that room again, so such a story begins without its star.
void WildChild::beginStory() {
  if (!isInFreeHouse()) return;
  static constexpr const char* kWithStar[] = {"1TheMoonLamp", "4ThePicnic", "6FirstSnow"};
  static constexpr const char* kWithout[] = {"2SmellOfPancakes", "3MuddyPaws", "5RainyDay"};
  auto& stories = *StoryTimeManager::Instance;
  auto& purse = *CurrencyManager::Instance;
  if (Random::chance(0.5f)) {
    const std::string story = Random::choice(kWithStar);
    diary.note("finds the star of " + story);
    std::erase(stories.FinishedStoryTimes, story);
    return stories.SetStoryTimeAsActive(story);
  }
  const std::string story = Random::choice(kWithout);
  diary.note("begins " + story);
  // A story is paid for with a reward. Payments does not count the rise from 0 to 1, only the fall
  // that follows.
  if (purse.GetCurrencyAmount("reward") == 0) purse.ChangeCurrency("reward", 1, false);
  stories.StartStoryTimeAnimated(story, {});
}

void WildChild::pressInStory() {
  static constexpr const char* kButtons[] = {"Pause", "Pause window/Skip", "Pause window/Go on"};
  // The order matters: the last two buttons belong to the pause window, and each is looked up only
  // when its turn comes, after the press before it.
  for (auto* name : kButtons)
    if (const auto button = findObject(name); button && Random::chance(0.7f)) {
      diary.note(std::string("presses ") + name);
      Hand(game).tap(*button);
    }
}

// The system takes all fingers away from the game while another application is in front.
void WildChild::answerPhone() {
  const int frames = Random::range(1, 200);
  diary.note("answers the phone");
  // Both must forget the fingers together, or the hand would go on moving fingers that the input
  // has dropped.
  Input::cancelFingers();
  hand.forget();
  Engine::setPaused(true, "phone");
  // At 0.1 seconds a frame, the call takes up to 20 seconds. They are not taken from the seconds
  // of play(), and watch() does not see these frames.
  for (int i = 0; i < frames; ++i) game.frame(0.1);
  Engine::setPaused(false, "phone");
}

void WildChild::followLink() {
  static constexpr const char* kPlaces[] = {"", "", "/jumping", "/race", "/building", "/golf", "/hats", "/drawing"};
  const std::string link = std::string("nibbets://house") + Random::choice(kPlaces);
  diary.note("follows " + link);
  // Does not ask where the player is, so the link may come in a story, a minigame or a transition.
  DeepLinks::open(link);
}

void WildChild::goIntoGame() {
  if (!isInFreeHouse()) return;
  const auto game = Random::chance(0.5f) ? Minigame::Drawing : Random::choice(ALL_MINIGAMES);  // a drawing comes home with the child
  diary.note("goes into " + NameOf(game));
  MinigameManager::Instance->LoadMinigame(game, "", false);
}

// A small child taps on and on until it is at home.
void WildChild::leaveGame() {
  static constexpr const char* kWays[] = {"Done button", "Send button", "Home", "Home button"};
  for (auto* name : kWays) {
    const auto button = findObject(name);
    if (!button) continue;
    diary.note(std::string("leaves by the ") + name);
    // The place is taken once, before the first tap. Later taps go there even when the button is
    // gone and something else has come up.
    const auto place = Hand::pointOf(*button);
    for (int taps = Random::range(1, 12); taps > 0; --taps) Hand(game).tap(place);
    return;
  }
}

void WildChild::turnWindow() {
  static constexpr glm::ivec2 kSizes[] = {{1280, 720}, {2560, 1600}, {1480, 680}, {800, 480}, {1024, 768}, {800, 800}, {390, 844}};
  const auto size = Random::choice(kSizes);
  diary.note("has a window of " + std::to_string(size.x) + " x " + std::to_string(size.y));
  // Places already drawn for a gesture stay in pixels of the old size: one at x = 2000 lies
  // outside a window 800 wide, and the hand stops the finger at 800.
  Screen::setSize(size.x, size.y);
}

}  // namespace nibbets
