/*
 * Plays random days in a crowded house and checks at the end that no creature is stuck, no place
 * stays taken and no callback was forgotten. Each of the 150 rounds calls disturb, lets some time
 * pass and notes who has arrived; the checks follow once all fingers are lifted. The fingers that
 * are down and the promised callbacks are shared by all of these steps. The day's number seeds the
 * choices, so adding, removing or reordering draws from chance turns a known day into another one.
 */
#include <cmath>
#include <cstdlib>
#include <deque>
#include <random>
#include <set>

#include "engine/draw/Camera.h"
#include "engine/flow/FlowMachine.h"
#include "engine/input/Input.h"
#include "engine/input/Screen.h"
#include "game/backbone/touches/TouchControls.h"
#include "game/creatures/Baby.h"
#include "game/creatures/GrownAnimal.h"
#include "game/creatures/Kid.h"
#include "game/creatures/behaviour/ObjectOfInterest.h"
#include "game/furniture/beds/Bed.h"
#include "game/furniture/beds/NurseryBed.h"
#include "game/furniture/food/Food.h"
#include "game/house/HouseAreas.h"
#include "game/house/HouseCollectables.h"
#include "game/house/places/HouseFloor.h"
#include "game/house/rooms/DoorLoadMinigame.h"
#include "game/minigames/MinigamePopUpUI.h"
#include "game/story/StoryTimeManager.h"
#include "tests/game/creatures/CreatureHouse.h"

using namespace nibbets;
using Behaviour = GrownAnimal::ANIMAL_BEHAVIOUR_STATE;

// A full house and a child that touches everything at the worst moment. Twelve creatures of all ages, some of which grow up in
// between, live with beds, bottles and the milk machine, and on every other day with all rooms and things. Each day has its own
// random seed. NIBBETS_DAYS says how many days are played instead of the few of every test run, and NIBBETS_FIRST_DAY with which
// one they begin.
class HouseDayTest : public CreatureHouse, public testing::WithParamInterface<int> {
 protected:
  static constexpr const char* PLAYS[] = {"1TheMoonLamp", "2SmellOfPancakes", "3MuddyPaws", "4ThePicnic", "5RainyDay", "6FirstSnow"};

  HouseDayTest() : chance(static_cast<unsigned>(GetParam())) {
    // The game draws from its own generator, which needs the seed too if a day is to be repeated.
    Random::seed(static_cast<std::uint64_t>(GetParam()));
    for (const char* tag : {GlobalConstants::MILK_MACHINE_TAG, "livingroom_bed"}) ItemManager::Instance->GetItem(tag)->object->setActive(true);
    if (isGrownHouse) openWholeHouse();
    for (auto& door : findAll<DoorLoadMinigame>(Inactive::Include))
      door->object->get<BoxCollider3D>()->setEnabled(false);  // closed doors keep the day in the house
    // The call to at(0) throws when there is no such view, instead of going on without it.
    findAll<MinigamePopUpUI>(Inactive::Include).at(0)->minigamesContent->object->setActive(false);
    for (const char* key : {"mouse", "rabbit"}) SavedData::SetInt(std::string("Growth_Cycle_") + key, 9);  // nearly grown up
    // Two eggs, two babies, two kids and six adults make the twelve that are counted again at the
    // end.
    for (const char* key : {"cat", "dog"}) layInNursery(key, Stage::Egg);
    for (const char* key : {"mouse", "hamster"}) layInNursery(key, Stage::Baby);
    for (const char* key : {"rabbit", "rabbit 2"}) kid(key, somewhere(-8, 24));
    for (const char* key : {"bear", "owl", "parrot"}) {
      adult(key, somewhere());
      house().animalList.erase(key);  // makes the house accept a second creature of the same kind
      adult(key, somewhere());
    }
    // The first creatures need the fewest rounds, so they grow up within the day.
    for (auto& row : creatures().data->animalDict) creatures().SetAnimalNumber(row.Key, 2);
    // Comes after the rooms have been opened, so that they are taken into account.
    HouseAreas::Instance->RecalculateActiveArea();
  }
  static void openWholeHouse() {
    for (auto& room : HouseAreas::Instance->rooms) HouseAreas::Instance->SetRoomActive(room->GetRoomKey());
    for (auto& item : findAll<ItemBase>(Inactive::Include)) item->object->setActive(true);
  }
  void layInNursery(const char* key, Stage stage) {
    // The nursery is only told the key, so the stage has to be known beforehand.
    creatures().FakeUnlockAnimal(key, stage);
    house().nurseryBed->AddToSlotSpawnDebug(key, false);
  }

  // ---- Chance
  int number(int below) { return static_cast<int>(chance() % static_cast<unsigned>(below)); }
  // In steps of a thousandth from 0 to 0.999, so 1 is never reached.
  float share() { return static_cast<float>(number(1000)) / 1000; }
  template <class List>
  auto any(const List& list) {
    // The list must not be empty, or number would divide by zero.
    return list[static_cast<std::size_t>(number(static_cast<int>(list.size())))];
  }
  glm::vec3 somewhere() { return isGrownHouse ? somewhere(-55, 55) : somewhere(-8, 24); }
  glm::vec3 somewhere(float left, float right) {
    // Between -6 and just under 2, well within the floor. The height follows from the depth, so
    // the place is on the ground: a share of 0.5 gives depth -2 and the floor's height there.
    const float depth = -6 + 8 * share();
    return {left + (right - left) * share(), HouseFloor::GetFloorYFromZStatic(depth), depth};
  }
  glm::vec2 anywhere() { return glm::vec2(Screen::width(), Screen::height()) * glm::vec2(share(), share()); }
  // Between nothing and almost longest, in coarse steps of a thirtieth to keep long days short.
  void live(float longest) { run(share() * longest, 1.0 / 30); }

  // ---- Creatures
  static std::vector<Ref<GrownAnimal>> walkers() { return findAll<GrownAnimal>(); }
  // The middle of what is drawn, as a screen point, which a finger is more likely to hit than the
  // creature's origin.
  static glm::vec2 belly(const Ref<Animal>& animal) { return Camera::main()->worldToScreen(animal->skeletonAnimation->bounds().center()); }
  // Tells whether a touch would come at a bad moment: while the creature is busy, led by hand or
  // about to grow.
  static bool isDelicate(const Ref<Animal>& animal) {
    if (const auto baby = animal.as<Baby>()) return baby->state != BabyAnimal::State::Idle || baby->readyToGrowUp();
    const auto walker = animal.as<GrownAnimal>();
    if (!walker) return true;  // eggs must not be disturbed either
    if (const auto kid = animal.as<Kid>(); kid && kid->readyToGrowUp()) return true;
    // For a walker, anything but standing or moving freely counts as busy.
    return walker->interactingItem || walker->behaviourState == Behaviour::Manual ||
           (walker->bodyState() != Body::Idle && walker->bodyState() != Body::Moving);
  }
  static std::string stateOf(const Ref<Animal>& animal) {
    const auto walker = animal.as<GrownAnimal>();
    if (!walker) return animal->object->name;
    return animal->object->name + " body " + std::to_string(static_cast<int>(walker->bodyState())) + " behaviour " +
           std::to_string(static_cast<int>(walker->behaviourState)) + " in " +
           (walker->interactingItem ? walker->interactingItem->object->name : "nothing");
  }
  // In three of four cases a creature that must not be disturbed.
  Ref<Animal> victim() {
    std::vector<Ref<Animal>> delicate;
    const auto all = findAll<Animal>();
    for (auto& animal : all)
      if (isDelicate(animal)) delicate.push_back(animal);
    // The fourth case draws from all creatures, so it may still hit a delicate one. With none
    // delicate, number is not called at all.
    return delicate.empty() || !number(4) ? any(all) : any(delicate);
  }

  // ---- Promises
  // A callback that has to be called exactly once. It may stay silent when the creature grows up first, when the thing has
  // gone, or when the thing had no room on arrival: then the creature is sent away without a report.
  struct Promise {
    // Holds the creature's state from the moment of the promise, since by the time it fails the
    // creature may be doing something else.
    std::string what;
    Ref<Animal> creature;
    Ref<ObjectOfInterest> thing;
    // False at first for a promise that involves a thing, and set once the creature has been seen
    // using it.
    bool isBinding = true;
    int kept = 0;
  };
  // Records what is owed and returns the callback that pays it, whatever arguments it is called
  // with. A second call fails on the spot; a missing one is found by expectKeptPromises.
  auto promise(const std::string& what, const Ref<Animal>& animal, const Ref<ObjectOfInterest>& thing = {}) {
    promises.push_back({what + " of " + stateOf(animal), animal, thing, !thing});
    return [&made = promises.back()](auto...) { EXPECT_EQ(++made.kept, 1) << made.what; };
  }
  void seeWhoHasArrived() {
    // Only giveOrder makes promises with a thing, and it does so for walkers, so the cast holds. A
    // promise that has become binding stays so, even after the creature has left the thing.
    for (auto& made : promises)
      if (made.creature && made.thing && made.creature.as<GrownAnimal>()->interactingItem == made.thing->interestObject) made.isBinding = true;
  }

  // ---- What happens
  void disturb() {
    const auto finger = number(3);
    // The number of cases is the weight: of 14, four press a creature, one presses anywhere, two
    // move, two lift, and the other five things have one each.
    switch (number(14)) {
      case 0:
      case 1:
      case 2:
      case 3: return press(finger, belly(victim()));
      case 4: return press(finger, anywhere());
      case 5:
      case 6: return move(finger, anywhere());
      case 7:
      case 8: return lift(finger);
      case 9: return changeMind(any(walkers()));
      case 10: return giveOrder(any(walkers()));
      case 11: return interrupt(any(walkers()));
      case 12: return feedBaby();
      case 13: return tellStory();
    }
  }
  void press(int finger, glm::vec2 point) {
    // A finger that is already down cannot go down again, so it is lifted instead.
    if (!down.insert(finger).second) return lift(finger);
    Input::fingerDown(finger, point);
    // 0 makes a tap, 1 and 2 a drag, and with 3 the finger stays down until a later round lifts
    // it.
    const int next = number(4);
    if (next == 0) lift(finger, point);
    if (next == 1) move(finger, anywhere());
    if (next == 2) move(finger, belly(any(findAll<Animal>())));
  }
  void move(int finger, glm::vec2 to) {
    if (!down.contains(finger)) return;
    // Takes 1 to 20 steps and closes in on the target: with i at 19 the finger is 171 and 95 away,
    // with i at 0 it is exactly there. The frame after each step lets the game see the movement.
    for (int i = number(20); i >= 0; --i) {
      Input::fingerMove(finger, to + glm::vec2(i * 9, i * 5));
      frame(1.0 / 30);
    }
  }
  void lift(int finger) { lift(finger, anywhere()); }
  void lift(int finger, glm::vec2 point) {
    if (!down.erase(finger)) return;
    // One touch in four is cancelled instead of lifted, as the system may do, and creatures have
    // to cope with both.
    if (number(4))
      Input::fingerUp(finger, point);
    else
      Input::fingerCancel(finger);
  }
  // Makes one of the four needs either desperate or fully met, which changes what the creature
  // wants next.
  void changeMind(const Ref<GrownAnimal>& animal) { animal->SetNeedValue(static_cast<ANIMAL_NEEDS>(number(4)), number(2) * 100); }
  void interrupt(const Ref<GrownAnimal>& animal) {
    const bool instant = number(2);
    // Creatures led by a story or the tutorial, and those that others may not interrupt, are left
    // alone; the promise would not hold for them.
    if (animal->behaviourState != Behaviour::AI || !animal->IsInterruptible(false)) return;
    animal->GetInterrupted(instant, promise(instant ? "instant interruption" : "interruption", animal));
  }
  // Frees the creature at once, then sends it for a walk in one of three cases or else to
  // something it can use.
  void giveOrder(const Ref<GrownAnimal>& animal) {
    if (animal->behaviourState != Behaviour::AI || !animal->IsInterruptible(false)) return;
    animal->GetInterrupted(true, promise("interruption before an order", animal));
    if (!number(3)) return animal->WalkTo(somewhere(), promise("walk", animal), true, true, -1);
    // Half of the orders to kids bring a new bottle, as there may be none left in the house.
    const auto use = animal.as<Kid>() && number(2) ? putBottle()->object->get<ObjectOfInterest>() : somethingFor(animal);
    // Without anything to use the creature just stays free; the interruption must still be
    // reported.
    if (!use) return;
    const auto told = promise(use->InteractionName(), animal, use);
    // The action has to be the current one and its intent declared before it is invoked, because
    // the callback may come early and finishes the current sequence.
    animal->animalAI->SetCurrentAction(use);
    use->DeclareIntent(animal);
    // The promise is kept first, since the creature may be gone by then and can no longer be asked
    // to finish.
    use->InvokeAction(animal, [animal, told](bool success) {
      told();
      if (animal) animal->animalAI->FinishActionSequence(success);
    });
  }
  // Empty when nothing in the house is available to this creature.
  Ref<ObjectOfInterest> somethingFor(const Ref<GrownAnimal>& animal) {
    auto uses = findAll<ObjectOfInterest>();
    std::erase_if(uses, [&](auto& use) {
      return !use->CheckAvailability(animal, true) || use->interestObject->object->name == "Bath";
    });  // only the player can put a creature into the bath
    return uses.empty() ? Ref<ObjectOfInterest>() : any(uses);
  }
  Ref<Food> putBottle() {
    const auto food = instantiate(HouseCollectables::Instance->foodTemplate)->get<Food>();
    food->Init(
        std::make_shared<CollectibleData>(CollectibleData{CollectibleType::Food, somewhere(), Food::MILK_FOOD_KEY, 1, false, "", false, false}));
    // The bottle is made here by hand, so it also has to be entered in the list of food that the
    // house keeps.
    HouseCollectables::Instance->foodItems.push_back(food);
    return food;
  }
  // Feeds the first baby that can eat and no other. One that is ready to grow is passed over.
  void feedBaby() {
    for (auto& baby : findAll<Baby>())
      if (!baby->readyToGrowUp() && (baby->state == BabyAnimal::State::Idle || baby->state == BabyAnimal::State::AskingForFood))
        return baby->StartEating({});
  }
  // Plays one of the game's stories, and skips it at a random moment.
  void tellPlay() {
    const auto& stories = StoryTimeManager::Instance;
    stories->InitTestStoryTime(PLAYS[number(isGrownHouse ? 6 : 2)]);  // each story opens one more room; a small house only has the first two
    // A failure leaves tellPlay only, and the day goes on.
    ASSERT_TRUE(runUntil([&] { return stories->isStoryTimePlaying; }, 10));
    for (int i = number(40); i > 0; --i) {
      press(number(3), anywhere());
      live(1);
    }
    // The story may have ended by itself during the presses, and then there is nothing left to
    // skip.
    if (stories->isStoryTimePlaying) stories->activeFlowMachine->triggerCustomEvent("SkipStoryTime");
    EXPECT_TRUE(runUntil([&] { return !stories->isStoryTimePlaying; }, 5));
  }
  // Goes on in one of three cases. Half of these play a real story, the other half only call the
  // creatures together as a story would, which needs no script.
  void tellStory() {
    if (number(3) || HatchingUI::IsOpen()) return;  // the hatching view hides the stars of all stories
    if (number(2)) return tellPlay();
    const auto actors = findAll<Animal>();
    // Touches are off and the flag is on for as long as the creatures are held, as in a real
    // story. Both are undone before the creatures are let go.
    TouchControls::Instance->EnableTouches(false);
    StoryTimeManager::Instance->isStoryTimePlaying = true;
    // Keeps numbers instead of references, so that a creature that has gone can still be looked
    // up.
    std::set<std::uint64_t> ready;
    std::size_t awaited = 0;
    for (auto& actor : actors) {
      // One in six is left out and goes on living beside the story. Eggs are neither babies nor
      // walkers and are always left out.
      if (number(6) == 0 || !(actor.as<Baby>() || actor.as<GrownAnimal>())) continue;
      ++awaited;
      const auto told = promise("story", actor);
      actor->GetReadyForStoryTime({}, [&ready, told, id = actor.id()] {
        told();
        ready.insert(id);
      });
    }
    EXPECT_TRUE(runUntil([&] { return ready.size() == awaited; }, 10));
    // Half of them are left in an endless animation, out of which EndStoryTime has to bring them.
    for (auto& actor : actors)
      if (actor && ready.contains(actor.id()) && number(2)) actor->PlayAnimation("idle/bodyFrontIdle01", true, TrackBody);
    live(3);
    StoryTimeManager::Instance->isStoryTimePlaying = false;
    TouchControls::Instance->EnableTouches(true);
    // Only those that were called are let go, so the two calls stay in pairs.
    for (auto& actor : actors)
      if (actor && ready.contains(actor.id())) actor->EndStoryTime();
  }

  // ---- The end of the day
  void expectToBePickedUp(const Ref<GrownAnimal>& animal) {
    SCOPED_TRACE(stateOf(animal));
    // Whatever it is still busy with has to end within this time.
    EXPECT_TRUE(runUntil([&] { return animal->IsInterruptible(true); }, 60));
    if (const auto kid = animal.as<Kid>(); kid && kid->readyToGrowUp()) return;  // a touch would make the kid grow up
    animal->OnDragStart(glm::vec3(belly(animal), 0));
    // The creature may first have to get out of what it was doing, so dragging need not begin at
    // once.
    EXPECT_TRUE(runUntil([&] { return animal->bodyState() == Body::Dragging; }, 20)) << stateOf(animal);
    animal->OnDragCanceled({});
    EXPECT_TRUE(runUntil([&] { return animal->bodyState() == Body::Idle; }, 5)) << stateOf(animal);
    const auto place = animal->transform->position();
    EXPECT_NEAR(place.y, HouseFloor::GetFloorYFromZStatic(place.z), 0.05f);
    // It must not hang on a bed, another thing or the hand any more.
    EXPECT_EQ(animal->transform->parent(), nullptr);
  }
  // No creature does the same thing for ever, except babies: they ask for milk until they get it, and for a tap when they are
  // ready to grow.
  void expectToLive() {
    const auto all = findAll<Animal>();
    std::map<Ref<Animal>, std::set<int>> deeds;
    const auto lives = [&](const Ref<Animal>& animal) {
      // Makes an empty entry on the first visit, so eggs have one too.
      auto& done = deeds[animal];
      if (const auto walker = animal.as<GrownAnimal>()) done.insert(static_cast<int>(walker->bodyState()));
      const auto baby = animal.as<Baby>();
      if (baby) done.insert(static_cast<int>(baby->state));
      // A baby that asks for milk would wait for ever, so it is fed here to let it move on.
      if (baby && baby->state == BabyAnimal::State::AskingForFood) baby->StartEating({});
      // Two different states are enough. Eggs and babies that are ready to grow pass without them.
      return done.size() > 1 || !(baby || animal.as<GrownAnimal>()) || (baby && baby->readyToGrowUp());
    };
    // Counts instead of using all_of, which would stop at the first creature that fails and leave
    // the others unobserved in that round.
    const auto allLive = [&] { return std::ranges::count_if(all, lives) == static_cast<std::ptrdiff_t>(all.size()); };
    // At most 400 times 0.3, which makes 120, but it ends as soon as all have passed.
    for (int i = 0; i < 400 && !allLive(); ++i) run(0.3, 1.0 / 30);
    // The message is built only on failure. Eggs have an empty set but cannot fail, so begin()
    // always finds something.
    for (auto& animal : all) EXPECT_TRUE(lives(animal)) << animal->object->name << " only did " << *deeds[animal].begin();
  }
  void expectKeptPromises() {
    // Lets off creatures that are gone and orders that never reached their thing. An empty
    // reference without an id means that there was no thing from the start; one with an id means
    // that the thing has gone since, and then nothing is owed.
    for (auto& made : promises)
      if (made.creature && made.isBinding && (made.thing || !made.thing.id())) {
        EXPECT_EQ(made.kept, 1) << made.what;
      }
  }
  // No bed or nursery place is kept for a creature that is not there.
  void expectFreePlaces() {
    // Calling all walkers to a story makes them leave their places, so whatever is still taken
    // afterwards was forgotten. They are let go again at the end.
    for (auto& animal : walkers()) animal->GetReadyForStoryTime({}, {});
    const auto bed = findAll<Bed>().front();
    const auto nursery = house().nurseryBed;
    // Works for both kinds of places, as they use the same names. Babies in the nursery are held
    // in a field of their own and may stay.
    const auto expectFree = [](auto& slots, const char* name) {
      for (auto& slot : slots) {
        EXPECT_FALSE(slot.activeAnimal) << name << " " << slot.ID << " holds " << slot.activeAnimal->object->name;
        // A place can also be kept for a creature on its way, and that has to be given back when
        // the creature turns elsewhere.
        EXPECT_FALSE(slot.intendedAnimal) << name << " " << slot.ID << " is kept for " << slot.intendedAnimal->object->name;
      }
    };
    expectFree(bed->sleepSlots, "sleeping place");
    expectFree(bed->jumpSlots, "jumping place");
    expectFree(nursery->bedSlots, "nursery place");
    expectFree(nursery->watchSlots, "watching place");
    for (auto& animal : walkers()) animal->EndStoryTime();
  }

  // Odd days have the whole house, even ones the small one, so the usual days 0 and 1 play both.
  const bool isGrownHouse = GetParam() % 2;
  std::mt19937 chance;
  std::set<int> down;
  // A deque, because push_back leaves references to its elements valid and each callback holds
  // one. Nothing may be erased from it while callbacks are about.
  std::deque<Promise> promises;
};

TEST_P(HouseDayTest, EverybodyIsWellAtTheEnd) {
  for (int i = 0; i < 150; ++i) {
    disturb();
    live(1);
    seeWhoHasArrived();
  }
  while (!down.empty()) lift(*down.begin());
  // An open hatching view would be in the way of the checks, so it is tapped until it closes.
  EXPECT_TRUE(knockUntil([] { return !HatchingUI::IsOpen(); }));
  // Growing replaces a creature, so there must be neither more nor fewer than at the start.
  EXPECT_EQ(findAll<Animal>().size(), 12u);
  for (auto& animal : walkers()) expectToBePickedUp(animal);
  expectToLive();
  expectFreePlaces();
  // Comes after the checks that let time pass, which gives late callbacks their chance.
  expectKeptPromises();
  EXPECT_TRUE(house().draggedAnimals.empty());
}

namespace {
// Text that is not a number counts as 0, as atoi has it.
int setting(const char* name, int usual) { return std::getenv(name) ? std::atoi(std::getenv(name)) : usual; }
const int firstDay = setting("NIBBETS_FIRST_DAY", 0);
}  // namespace

// The end is not included: a first day of 10 and 3 days play 10, 11 and 12.
INSTANTIATE_TEST_SUITE_P(Days, HouseDayTest, testing::Range(firstDay, firstDay + setting("NIBBETS_DAYS", 2)));
