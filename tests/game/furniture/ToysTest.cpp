/*
 * Plays through what creatures and the player do with nursery and living things, and checks what
 * the creatures and the things show afterwards. A round puts a creature at a thing with `before()`
 * or `beside()`, starts one of the thing's methods with `use()`, lets time pass with `run()` or
 * `runUntil()`, and then reads body states, animator values and `reports`. These count good and
 * bad endings for each creature, so a test that plays a second round has to clear them first.
 * Positions are set shortly before `use()`, since creatures walk about while time passes.
 */
#include "engine/draw/Camera.h"
#include "game/creatures/Adult.h"
#include "game/creatures/GrownAnimal.h"
#include "game/creatures/Kid.h"
#include "game/progression/eggs/HatchingUI.h"
#include "tests/game/backbone/Ear.h"
#include "tests/game/furniture/FurnishedHouse.h"

using namespace nibbets;

// Things that two creatures use together, and things that the player can tap.
class ToysTest : public FurnishedHouse {
 protected:
  // Sends both halves of a click straight to the thing, so neither the camera nor anything lying
  // in front of it matters.
  template <class Thing>
  void tap(const Ref<Thing>& thing) {
    thing->OnClickStart({});
    thing->OnClickEnd({});
  }
  // Greater z lies further back in the room, so this place is half a unit deeper than the one from
  // `before()`.
  glm::vec3 beside(const Component& thing, float x) { return before(thing, x) + glm::vec3(0, 0, 0.5f); }
  // Lifts the creature and cancels the drag at once, which takes it off its thing without dropping
  // it on another one.
  void pickUp(const Ref<GrownAnimal>& animal) {
    animal->transform->setParent(Camera::main()->transform);  // as the touch controls do before they ask the creature
    animal->OnDragStart({});
    // The drag may only be cancelled once the creature hangs at the finger, and leaving a thing
    // can take a while.
    EXPECT_TRUE(runUntil([&] { return animal->bodyState() == Body::Dragging; }, 5));
    animal->OnDragCanceled({});
  }
};

// An adult moves the armchair or the stroller only while a kid sleeps in it, and leaves the kid asleep when it goes.
TEST_F(ToysTest, AKidIsRockedInTheArmchairAndPushedInTheStroller) {
  const auto bear = adult("bear"), owl = adult("owl");
  const auto dog = kid("dog"), mouse = kid("mouse");
  const auto chair = find<Armchair>();
  const auto stroller = find<Stroller>();
  const auto isRolling = [&] { return stroller->animator->getInt(Stroller::ANIMATION_LOOP_PARAM) > 0; };
  // No kid sleeps in it yet, so there is nobody to push.
  EXPECT_FALSE(stroller->CheckAvailability(bear, "ActivateSwing", false));
  dog->transform->setPosition(before(*chair));
  mouse->transform->setPosition(before(*stroller));
  use(chair, &Armchair::ActivateSleep, dog);
  use(stroller, &Stroller::ActivateSleep, mouse);
  ASSERT_TRUE(runUntil([&] { return dog->bodyState() == Body::Sleeping && mouse->bodyState() == Body::Sleeping; }, 5));
  // The adults are placed only now, because they could have wandered off during the wait for the
  // kids to fall asleep.
  bear->transform->setPosition(beside(*stroller, -2.7f));
  owl->transform->setPosition(beside(*chair, 2.3f));
  use(stroller, &Stroller::ActivateSwing, bear);
  use(chair, &Armchair::ActivateSwing, owl);
  EXPECT_TRUE(isRolling());
  tap(stroller);  // the stroller ignores the player while an adult pushes it
  // The sleeping mouse moves with the stroller, so its x shows how far the stroller has been
  // pushed.
  const float asleepAt = mouse->transform->position().x;
  float farthest = 0;
  ASSERT_TRUE(runUntil(
      [&] {
        // Keeps the greatest distance, because the final position alone would miss a stroller that
        // rolls out and back. If the mouse fell asleep at 2 and is seen at 2.3, 2.8 and 2.1, this
        // ends at 0.8, which is enough for the check below.
        farthest = std::max(farthest, mouse->transform->position().x - asleepAt);
        return reports[bear].good == 1;
      },
      9));
  EXPECT_GT(farthest, 0.5f);
  EXPECT_FALSE(isRolling());
  // The bear came to a regular end, while the owl is taken away in the middle of rocking. It must
  // get exactly one report, good or bad, and neither ending may wake a kid.
  pickUp(owl);
  EXPECT_EQ(reports[owl].all(), 1);
  EXPECT_EQ(mouse->bodyState(), Body::Sleeping);
  EXPECT_EQ(dog->bodyState(), Body::Sleeping);

  // With no adult at the stroller the same tap does work, and the rolling ends by itself.
  tap(stroller);
  EXPECT_TRUE(isRolling());
  EXPECT_TRUE(runUntil([&] { return !isRolling(); }, 3));
  // Still one: rolling that the player started must not report to the adult who pushed before.
  EXPECT_EQ(reports[bear].all(), 1);
}

// A tap moves the chair and the stroller while the kid still jumps in.
TEST_F(ToysTest, AKidLiesInItsSeatEvenIfThatHasMovedMeanwhile) {
  // The round without a tap gives the reference place, and the round with a tap must match it. A
  // failed ASSERT leaves just this lambda, so the second cradle is still tried.
  const auto expectInSeat = [this](const auto& cradle, const Ref<Kid>& sleeper) {
    SCOPED_TRACE(cradle->object->name);
    std::vector<glm::vec3> places;
    for (const bool isTapped : {false, true}) {
      sleeper->transform->setPosition(before(*cradle));
      use(cradle, &Cradle::ActivateSleep, sleeper);
      run(1);
      if (isTapped) tap(cradle);
      ASSERT_TRUE(runUntil([&] { return sleeper->bodyState() == Body::Sleeping; }, 5));
      // A local position is measured from the parent, so a seat that stands elsewhere in the room
      // does not count as a difference.
      places.push_back(sleeper->transform->localPosition());
      pickUp(sleeper);
      // Leaves the seat and the kid some time before the next round uses both again.
      run(3);
    }
    EXPECT_LT(glm::distance(places[0], places[1]), 0.01f);
  };
  expectInSeat(find<Armchair>(), kid("dog"));
  expectInSeat(find<Stroller>(), kid("mouse"));
}

TEST_F(ToysTest, TheArmchairCreaksOnceEachTimeItRocks) {
  const auto chair = find<Armchair>();
  const auto dog = kid("dog", before(*chair));
  use(chair, &Armchair::ActivateSleep, dog);
  ASSERT_TRUE(runUntil([&] { return dog->bodyState() == Body::Sleeping; }, 5));
  const auto owl = adult("owl", beside(*chair, 2.3f));  // comes now, or it would have walked away
  // From here on this number hides the helper `before()`, so places have to be worked out above.
  // The ear counts all starts so far, which is why the difference is checked: 3 before and 4 after
  // make one creak.
  const int before = Ear::startsOf("chair-creaks");
  use(chair, &Armchair::ActivateSwing, owl);
  EXPECT_EQ(owl->bodyState(), Body::Animating);  // else the player could not take the owl away from the chair
  run(1);
  EXPECT_EQ(Ear::startsOf("chair-creaks") - before, 1);
}

TEST_F(ToysTest, WhoeverIsCalledAwayFromDustingStandsStill) {
  const auto shelf = find<Bookshelf>();
  const auto bear = adult("bear", beside(*shelf, 1));
  use(shelf, &Bookshelf::ActivateDusting, bear);
  run(1.5);
  // Reads the track anew at each call. It can be empty, hence the check for null before the name
  // is read.
  const auto hops = [&] { return bear->skeletonAnimation->state()->current(Track01); };
  // Without this the last check would also pass for a bear that had never begun to hop.
  ASSERT_TRUE(hops() && hops()->animation->name == "interactions/rootHopUp01");
  bear->GetInterrupted(false, {});
  run(1.5);
  EXPECT_FALSE(hops() && hops()->animation->name == "interactions/rootHopUp01");
}

TEST_F(ToysTest, AGrownUpJoinsAKidOnThePlayMatForTheLastTurn) {
  const auto gym = find<BabyGym>();
  const auto bear = adult("bear", beside(*gym, 3));
  const auto dog = kid("dog", before(*gym));
  // An adult is refused as long as no kid plays here.
  EXPECT_FALSE(gym->CheckAvailability(bear, "ActivateAdultInteraction", false));
  use(gym, &BabyGym::ActivateKidInteraction, dog);
  // The obstacle is on while the mat is in use, so it tells when the kid has begun. Below it has
  // to be off again after both have left.
  ASSERT_TRUE(runUntil([&] { return gym->interactionZoneObstacle->isEnabled(); }, 5));
  // One second short of six turns. If a turn took 4 seconds, this would be 23 seconds.
  run(6 * BabyGym::TURN_TIME - 1);
  EXPECT_EQ(reports[dog].all(), 0);  // a kid alone plays at least so long
  ASSERT_TRUE(gym->CheckAvailability(bear, "ActivateAdultInteraction", false));

  // When the player takes the kid off the mat, the adult stops, too.
  use(gym, &BabyGym::ActivateAdultInteraction, bear);
  pickUp(dog);
  run(2);
  EXPECT_EQ(reports[dog].all(), 1);
  EXPECT_EQ(reports[bear].all(), 1);
  EXPECT_FALSE(gym->interactionZoneObstacle->isEnabled());

  // The checks below expect counts of 1, and both creatures already have a report from the first
  // round.
  reports.clear();
  dog->transform->setPosition(before(*gym));
  use(gym, &BabyGym::ActivateKidInteraction, dog);
  ASSERT_TRUE(runUntil([&] { return dog->bodyState() == Body::Animating; }, 5));
  bear->transform->setPosition(beside(*gym, 3));  // the bear may have walked away meanwhile
  use(gym, &BabyGym::ActivateAdultInteraction, bear);
  // Alone the kid would play for about six turns, so a report within three shows that the adult's
  // arrival brings the end nearer.
  ASSERT_TRUE(awaitReport(dog, 3 * BabyGym::TURN_TIME));
  EXPECT_EQ(reports[dog].good, 1);
  EXPECT_EQ(reports[bear].good, 1);
}

TEST_F(ToysTest, WhenOneKidIsTakenOffTheAirplaneTheOtherGetsOffByItself) {
  const auto plane = find<ToyAirplane>();
  const auto dog = kid("dog", before(*plane)), mouse = kid("mouse", before(*plane, 1));
  use(plane, &ToyAirplane::ActivateAirplane, dog);
  use(plane, &ToyAirplane::ActivateAirplane, mouse);
  ASSERT_TRUE(runUntil([&] { return plane->animator->getBool("AirplaneActive"); }, 5));
  run(2);
  // The mouse is really up in the air, so its height near the floor below proves that it got off.
  EXPECT_GT(heightAboveFloor(mouse), 1.5f);
  pickUp(dog);
  // Being taken away counts as a bad ending for the dog. For the mouse just the fact that it
  // reports matters.
  EXPECT_EQ(reports[dog].bad, 1);
  ASSERT_TRUE(awaitReport(mouse, 3));
  EXPECT_LT(heightAboveFloor(mouse), 0.05f);
  // Gives the animator a moment to follow after the last kid has left.
  run(0.1);
  EXPECT_FALSE(plane->animator->getBool("AirplaneActive"));
}

TEST_F(ToysTest, TheAirplaneWaitsForWhoeverGetsOn) {
  const auto plane = find<ToyAirplane>();
  const auto dog = kid("dog", before(*plane)), mouse = kid("mouse", before(*plane, 1));
  const auto sits = [](const Ref<Kid>& kid) { return isPartOfThing(*kid); };
  use(plane, &ToyAirplane::ActivateAirplane, dog);
  // The delay keeps the mouse on its way while the dog already sits.
  run(0.7);
  use(plane, &ToyAirplane::ActivateAirplane, mouse);
  ASSERT_TRUE(runUntil([&] { return sits(dog); }, 5));
  ASSERT_TRUE(runUntil(
      [&] {
        // Checked at each step of the wait, so even a short start before the mouse sits is
        // noticed.
        EXPECT_FALSE(plane->animator->getBool("AirplaneActive"));
        return sits(mouse);
      },
      5));
  EXPECT_TRUE(runUntil([&] { return plane->animator->getBool("AirplaneActive"); }, 0.1));
}

TEST_F(ToysTest, TheBallsStayInTheirPitWhoeverBouncesThere) {
  const auto pit = find<Ballpit>();
  // Something else has hatched, which must not fill the pit.
  HatchingUI::OnHatchingComplete("dog");
  EXPECT_TRUE(pit->balls.empty());
  // Told twice, the pit must still fill once: with a `ballCount` of 30 there may be 30 balls, not
  // 60.
  for (int i = 0; i < 2; ++i) HatchingUI::OnHatchingComplete(pit->itemTag);
  ASSERT_EQ(static_cast<int>(pit->balls.size()), pit->ballCount);
  // The balls come to rest first, so that later movement is the bear's doing.
  run(5);
  const auto places = [&] {
    std::vector<glm::vec3> all;
    // Measured from the pit, so the limits below hold wherever it stands.
    for (auto& ball : pit->balls) all.push_back(ball->transform->position() - pit->transform->position());
    return all;
  };
  const auto expectInside = [&] {
    for (auto& place : places()) EXPECT_TRUE(std::abs(place.x) < 1.9f && place.y > 0 && place.y < 2) << place.x << " " << place.y;
  };
  expectInside();
  pit->animalCollider->AttachTo(find<Lamp>()->transform);  // lent, it comes back to its place among the balls
  pit->animalCollider->Detach();
  // The underscore keeps the helper `before()` usable in the next line.
  const auto before_ = places();
  const auto bear = adult("bear", before(*pit));
  use(pit, &Ballpit::ActivateBallpit, bear);
  ASSERT_TRUE(awaitReport(bear, 20));
  run(3);
  expectInside();
  const auto after_ = places();
  int moved = 0;
  // Adds 1 for each ball that lies more than 0.1 away from its old place. This compares by index,
  // so it relies on the pit keeping the order of its balls.
  for (std::size_t i = 0; i < after_.size(); ++i) moved += glm::distance(before_[i], after_[i]) > 0.1f;
  EXPECT_GT(moved, 5);
}

// The lamp is on for a new player. It stays off once the player has switched it off, until a creature switches it on again.
TEST_F(ToysTest, TheLampRemembersWhoSwitchedItLast) {
  const auto lamp = find<Lamp>();
  // The default of -1 tells a missing record from a lamp that was saved as off, which is 0.
  const auto saved = [] { return SavedData::GetInt("Item_Turned_On_nursery", -1); };
  EXPECT_TRUE(lamp->IsOn());
  tap(lamp);
  EXPECT_FALSE(lamp->IsOn());
  EXPECT_EQ(saved(), 0);
  const auto bear = adult("bear", beside(*lamp, 1.7f));
  // Shortly after the player's tap creatures must leave the lamp alone, and after the pause below
  // they may use it again.
  EXPECT_FALSE(lamp->CheckAvailability(bear, "FlipLampSwitch", true));
  run(5.1);
  EXPECT_TRUE(lamp->CheckAvailability(bear, "FlipLampSwitch", true));
  use(lamp, &Lamp::FlipLampSwitch, bear);
  // Once the bear has begun, it may not be called away before the lamp is switched.
  EXPECT_FALSE(lamp->CanInterrupt(bear, true));
  ASSERT_TRUE(awaitReport(bear, 5));
  EXPECT_TRUE(lamp->IsOn());
  EXPECT_EQ(saved(), 1);
}

// A damaged entry counts as missing, and the other entries are still read.
TEST_F(ToysTest, DamagedRecordsCostOneBlossomAndNoLight) {
  const auto plant = find<NurseryPlant>();
  // Entries are split at semicolons, and -1 is expected where an entry is unusable. In "1;noise;0"
  // the middle one is lost while the third still gives 0. In "99;-7;0;1;1" the first two are no
  // valid variants, and the surplus entries at the end must do no harm.
  const struct {
    const char* saved;
    std::vector<int> blooming;
  } cases[] = {{"", {-1, -1, -1}}, {"1", {1, -1, -1}}, {"1;noise;0", {1, -1, 0}}, {"99;-7;0;1;1", {-1, -1, 0}}, {"\x01;;|", {-1, -1, -1}}};
  for (auto& [saved, blooming] : cases) {
    SCOPED_TRACE(saved);
    // Otherwise a value left over from the case before could pass for one that was read.
    for (auto& blossom : plant->blossoms) blossom.variant = NurseryPlant::NONE;
    SavedData::SetString(NurseryPlant::SAVEDATA_KEY, saved);
    // Called again by hand, so that the plant reads the new record without a new scene.
    plant->onStarted();
    for (std::size_t i = 0; i < blooming.size(); ++i) EXPECT_EQ(plant->blossoms[i].variant, blooming[i]) << i;
  }
  const auto lamp = find<Lamp>();
  // Text where a number belongs, a number with a letter behind it, and one too large for 32 bits.
  for (const char* saved : {"", "noise", "1e", "99999999999"}) {
    SCOPED_TRACE(saved);
    SavedData::SetString("Item_Turned_On_nursery", saved);
    lamp->onStarted();
    EXPECT_TRUE(lamp->IsOn());
  }
}
