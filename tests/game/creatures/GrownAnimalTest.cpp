/*
 * Puts a single adult bear through changes of needs, body states, interruptions and pick-ups, and
 * checks what it reports through events and callbacks. The fixture builds a fresh bear for each
 * test and sets its behaviour to None, so the tests start from the same point. The tests give an
 * order, let time pass with run or frame, and then read the state or the notes gathered by the
 * callbacks. Where order matters, the callbacks write notes, and takeNotes hands these over and
 * starts a new list.
 */
#include "game/creatures/Adult.h"
#include "game/house/places/HouseFloor.h"
#include "game/house/purse/CollectibleReward.h"
#include "tests/game/creatures/CreatureHouse.h"
#include "tests/game/creatures/Seat.h"

using namespace nibbets;
using Behaviour = GrownAnimal::ANIMAL_BEHAVIOUR_STATE;

// What a walking creature can do, and how it is stopped.
class GrownAnimalTest : public CreatureHouse {
 protected:
  GrownAnimalTest() : bear(adult("bear", {0, 0, -1})) { bear->behaviourState = Behaviour::None; }
  Ref<Adult> bear;
};

TEST_F(GrownAnimalTest, LosesWhatItNeeds) {
  bear->changeValue = 4;
  const auto after = [&](Body state) {
    for (auto need : {ENERGY, FUN, SOCIAL, HUNGER}) bear->SetNeedValue(need, 50);
    bear->ChangeBodyState(state);
    bear->SubtractStandardNeedAmount();
    return std::vector<int>{bear->GetNeedValue(ENERGY), bear->GetNeedValue(FUN), bear->GetNeedValue(SOCIAL), bear->GetNeedValue(HUNGER)};
  };
  // With a changeValue of 4, energy and hunger go from 50 to 46, while fun and social lose twice
  // as much and end at 42.
  EXPECT_EQ(after(Body::Idle), (std::vector<int>{46, 42, 42, 46}));
  // Sleep spares the energy only; the other three needs fall as they do when idle.
  EXPECT_EQ(after(Body::Sleeping), (std::vector<int>{50, 42, 42, 46}));
  // The extra 0.05 makes sure that the third update falls within the run. Hunger then goes from 46
  // to 34.
  run(3 * bear->needUpdateInterval + 0.05);
  EXPECT_EQ(bear->GetNeedValue(HUNGER), 46 - 3 * 4);
}

TEST_F(GrownAnimalTest, TellsWhatItsBodyIsAboutToDo) {
  // The event has to come before the change: while it is handled, bodyState() must still return
  // the old state, or the note gets a suffix that fails the comparison below.
  bear->BodyStateChangeEvent.add([&](const Body& from, const Body& to) {
    note(std::to_string(static_cast<int>(from)) + ">" + std::to_string(static_cast<int>(to)) + (bear->bodyState() == from ? "" : " too late"));
  });
  bear->FallEndEvent.add([&] { note("landed"); });
  bear->ChangeBodyState(Body::Falling);
  // Asking for the state it already has must report nothing, so 0>5 appears once.
  bear->ChangeBodyState(Body::Falling);
  bear->ChangeBodyState(Body::None);
  // The end of the fall is announced before the change of state that ends it.
  EXPECT_EQ(takeNotes(), (std::vector<std::string>{"0>5", "landed", "5>0"}));
  bear->FallToFloor();
  run(1);
  // A fall that runs its course ends in state 1, not in 0 as the one broken off by hand above.
  EXPECT_EQ(takeNotes(), (std::vector<std::string>{"0>5", "landed", "5>1"}));
  bear->GetInterrupted(true, {});
  bear->ChangeBodyState(Body::None);
  takeNotes();
  // Movements of the face do not change the state of the body.
  bear->PlayAnimation("emotions/facePositive01", false, TrackFace);
  EXPECT_EQ(bear->bodyState(), Body::None);
  // The same kind of call on the body track does change the state.
  bear->PlayAnimation("idle/bodyFrontIdle01", false, TrackBody);
  EXPECT_EQ(bear->bodyState(), Body::Animating);
}

TEST_F(GrownAnimalTest, NeverLeavesTheFloor) {
  const auto stands = [&](glm::vec3 place) {
    // The place is set directly and corrected during the next frame, so what is read back is the
    // corrected one.
    bear->transform->setPosition(place);
    frame();
    return bear->transform->position();
  };
  // Depth is held between -7.75 and 4.9: 5.2 comes back as 4.9, and -8 as -7.75.
  EXPECT_FLOAT_EQ(stands({0, 5, 5.2f}).z, 4.9f);
  EXPECT_FLOAT_EQ(stands({0, 5, -8}).z, -7.75f);
  // Height only has a lower bound, the floor at that depth. A bear at -9 is lifted to it, while
  // one at 2 stays in the air.
  EXPECT_FLOAT_EQ(stands({0, -9, -2}).y, HouseFloor::GetFloorYFromZStatic(-2));
  EXPECT_FLOAT_EQ(stands({0, 2, -2}).y, 2);
}

// Whatever a creature is doing, it stops at once when it must, reports that once, and ends the interrupted task once.
TEST_F(GrownAnimalTest, CanAlwaysBeStopped) {
  int ended = 0;
  const auto end = [&](bool) { ++ended; };
  // Four tasks that take longer than the half unit of time they are given below. Their end
  // callbacks all raise the same counter.
  const std::pair<const char*, std::function<void()>> deeds[] = {{"walk",
                                                                  [&] {
                                                                    bear->WalkTo({4, 0, 0}, end, true, true, -1);
                                                                  }},
                                                                 {"jump",
                                                                  [&] {
                                                                    bear->Jump({4, 2, 0}, -1, -1, false, JumpLandingType::Instant, end, {}, "", "");
                                                                  }},
                                                                 {"bounce", [&] { bear->Bounce(5, 1, 1, end, 0, {}, {}); }},
                                                                 {"sleep", [&] { bear->Sleep(50, [&](bool, float) { ++ended; }); }}};
  for (auto& [name, deed] : deeds)
    for (const bool instant : {true, false}) {
      ended = 0;
      int stopped = 0;
      deed();
      run(0.5);
      EXPECT_EQ(ended, 0) << name;
      bear->GetInterrupted(instant, [&] { ++stopped; });
      // An instant interruption has to report before GetInterrupted returns. A gentle one may
      // first bring its movement to an end and has the following run for it.
      EXPECT_TRUE(stopped == 1 || !instant) << name;
      run(8);
      EXPECT_EQ(stopped, 1) << name;
      // The interrupted task calls its own callback too, so whoever ordered it is not left
      // waiting.
      EXPECT_EQ(ended, 1) << name;
      bear->GetInterrupted(true, [&] { ++stopped; });  // also when the creature is doing nothing
      EXPECT_EQ(stopped, 2) << name;
      EXPECT_EQ(ended, 1) << name;
      // The next deed starts from the same body state, whatever this one left behind.
      bear->ChangeBodyState(Body::None);
    }
}

TEST_F(GrownAnimalTest, MayBePickedUpWhenItIsNotBusy) {
  // The flags are the answers expected from IsInterruptible(false) and IsInterruptible(true) under
  // AI. Jumping, sleeping and falling give way to the finger alone, eating and dragging to
  // neither.
  const std::tuple<Body, bool, bool> cases[] = {{Body::None, true, true},     {Body::Moving, true, true},    {Body::Animating, true, true},
                                                {Body::Jumping, false, true}, {Body::Sleeping, false, true}, {Body::Falling, false, true},
                                                {Body::Eating, false, false}, {Body::Dragging, false, false}};
  for (auto [state, byOthers, byFinger] : cases) {
    bear->ChangeBodyState(state);
    // Has to be set again on each pass, since the pass before ended with Tutorial.
    bear->behaviourState = Behaviour::AI;
    EXPECT_EQ(bear->IsInterruptible(false), byOthers) << static_cast<int>(state);
    EXPECT_EQ(bear->IsInterruptible(true), byFinger) << static_cast<int>(state);
    bear->behaviourState = Behaviour::Manual;
    EXPECT_FALSE(bear->IsInterruptible(true));
    bear->behaviourState = Behaviour::Tutorial;
    // The tutorial lets the finger in even while eating or dragging, where AI refused it.
    EXPECT_TRUE(bear->IsInterruptible(true));
  }
}

TEST_F(GrownAnimalTest, TakesAStarOutOfItsPaw) {
  for (const bool interrupted : {false, true}) {
    int dropped = 0;
    const auto star = bear->DropCurrency(
        "star", 1, {0, 2, 0}, [&] { ++dropped; }, false);
    ASSERT_TRUE(star);
    // As long as the star is held it hangs below the bear in the scene, and the bear counts as
    // busy.
    EXPECT_TRUE(star->transform->isBelow(bear->transform));
    EXPECT_FALSE(bear->IsInterruptible(true));
    if (interrupted) bear->GetReadyForStoryTime({}, {});
    // Getting ready for a story makes the bear let go almost at once. Without it, the star is
    // given the time to leave the paw by itself.
    run(interrupted ? 0.05 : 4);
    EXPECT_EQ(dropped, 1);
    EXPECT_FALSE(star->transform->isBelow(bear->transform));
    EXPECT_EQ(bear->behaviourState, interrupted ? Behaviour::Manual : Behaviour::AI);
    // Time for a second report, which must not come.
    run(4);
    EXPECT_EQ(dropped, 1);
  }
}

TEST_F(GrownAnimalTest, FoamFadesUnlessThereIsMore) {
  auto& foam = *bear->foamController;
  foam.SetFoamTime(5);
  foam.SetFoamAnimation(bear->skeletonAnimation->skeleton()->data->animation("idle/bodyFrontIdle01"));
  const float most = bear->skeletonAnimation->skeleton()->data->animation("idle/bodyFrontIdle01")->length;
  foam.AddFoamTime(100);
  // The foam time cannot exceed the length of the animation, however much is added.
  EXPECT_FLOAT_EQ(foam.GetFoamTime(), most);
  // The frame right after an addition takes nothing away; the next one of 0.1 takes 0.02.
  frame(0.1);
  EXPECT_FLOAT_EQ(foam.GetFoamTime(), most);
  frame(0.1);
  EXPECT_NEAR(foam.GetFoamTime(), most - 0.02f, 0.001f);
  foam.AddFoamTime(-100);
  EXPECT_FLOAT_EQ(foam.GetFoamTime(), 0);
}
