/*
 * Tells short story graphs about a seat and checks what their locks do to it. The fixture
 * registers the seat under the tag "stage", and tell hands the seat's scene object to the graph as
 * "thing". It also keeps the machine that ran the graph, so a test can read what the story found
 * and then ask the seat's use who may have it.
 */
#include "game/creatures/Adult.h"
#include "tests/game/creatures/Seat.h"
#include "tests/game/story/TellingHouse.h"

using namespace nibbets;

// Story units that lock things, so that other creatures do not use them during the story.
class LockingUnitsTest : public TellingHouse {
 protected:
  LockingUnitsTest() : seat(Seat::put({0, 0, 0}, 50)) {
    seat->itemTag = "stage";
    ItemManager::Instance->activeItemDict["stage"] = seat;
  }
  void tell(const std::string& graph) { told = TellingHouse::tell(graph, {{"thing", seat->object}}); }
  Ref<Seat> seat;
  Ref<FlowMachine> told;
};

TEST_F(LockingUnitsTest, AThingIsFoundLockedAndGivenBack) {
  // No item has the tag "nowhere". The later units are reached only if a lock that finds nothing
  // completes all the same.
  tell(R"({"start": {"unit": "Start", "out": {"Out": "none"}},
    "none": {"unit": "Lock House Item", "in": {"Item Tag": "nowhere"}, "out": {"OnComplete": "lock"}},
    "lock": {"unit": "Lock House Item", "in": {"Item Tag": "stage"}, "out": {"OnComplete": "find"}},
    "find": {"unit": "Get House Item By Tag", "in": {"Item Tag": "stage"}, "out": {"OnComplete": "keep"}},
    "keep": {"unit": "Set Variable", "name": "found", "in": {"Value": "find.ItemBase"}}})");
  EXPECT_TRUE(seat->use()->manualDisable);
  EXPECT_EQ(told->variable("found")->value.as<Ref<ItemBase>>(), Ref<ItemBase>(seat));
  // The unlock comes from a second graph, so the lock has to outlast the story that set it.
  tell(R"({"start": {"unit": "Start", "out": {"Out": "free"}}, "free": {"unit": "Unlock House Item", "in": {"Item Tag": "stage"}}})");
  EXPECT_FALSE(seat->use()->manualDisable);
}

// A thing whose box has not been opened yet can be locked, and the story continues.
TEST_F(LockingUnitsTest, AThingThatWasNeverThereIsLockedToo) {
  const auto inBox = SceneObject::create("in its box");
  inBox->setActive(false);
  inBox->add<Seat>()->offer(50);
  seat = inBox->get<Seat>();
  ItemManager::Instance->activeItemDict["stage"] = seat;
  tell(R"({"start": {"unit": "Start", "out": {"Out": "lock"}},
    "lock": {"unit": "Lock House Item", "in": {"Item Tag": "stage"}, "out": {"OnComplete": "keep"}},
    "keep": {"unit": "Set Variable", "name": "found", "in": {"Value": "$thing"}}})");
  // The variable is set by the unit after the lock, so a value here shows that the story got past
  // it.
  EXPECT_TRUE(told->variable("found")->value.as<Ref<SceneObject>>());
  inBox->setActive(true);
  const auto bear = adult("bear");
  // Nobody sits there and intents are not checked, so Seat itself would accept the bear. The
  // refusal comes from the lock taken while the box was inactive.
  EXPECT_FALSE(seat->use()->CheckAvailability(bear, false));
  ObjectOfInterest::UnlockAllOf(*inBox);
  EXPECT_TRUE(seat->use()->CheckAvailability(bear, false));
}

TEST_F(LockingUnitsTest, WhoeverSitsThereIsAskedToLeave) {
  const auto bear = adult("bear", {0, 0, -1});
  bear->animalAI->SelectAction(seat->use());
  // The lock must find the bear on the seat, not on its way there, or there is nobody to send off.
  ASSERT_TRUE(runUntil([&] { return static_cast<bool>(seat->sitting); }, 10));
  const char* lock =
      R"({"start": {"unit": "Start", "out": {"Out": "lock"}}, "lock": {"unit": "Lock Object Of Interest", "in": {"Object": "$thing"}}})";
  tell(lock);
  EXPECT_FALSE(seat->sitting);
  // The seat is empty again, so the bear is refused because of the lock and not because the place
  // is taken.
  EXPECT_FALSE(seat->use()->CheckAvailability(bear, false));
  tell(R"({"start": {"unit": "Start", "out": {"Out": "free"}}, "free": {"unit": "Unlock Object Of Interest", "in": {"Object": "$thing"}}})");
  EXPECT_FALSE(seat->use()->manualDisable);
}
