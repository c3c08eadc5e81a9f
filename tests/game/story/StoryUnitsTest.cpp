/*
 * Plays small flow graphs and checks what their units do to creatures, things and the camera. Each
 * test hands its graph and variables to tell, lets time pass with run, and asks has whether the
 * nodes "half" and "done" were reached. A creature that takes part is first made ready for a story
 * with an empty action, so that its own plans do not move it during the check.
 */
#include "engine/flow/FlowMachine.h"
#include "engine/input/Screen.h"
#include "game/backbone/camera/CameraController.h"
#include "game/creatures/Adult.h"
#include "game/creatures/Baby.h"
#include "game/creatures/GrownAnimal.h"
#include "game/creatures/behaviour/EmptyAction.h"
#include "game/house/places/HouseFloor.h"
#include "tests/game/creatures/CreatureHouse.h"

using namespace nibbets;

// What stories can tell creatures, things and the camera to do.
class StoryUnitsTest : public CreatureHouse {
 protected:
  // Plays a graph. Its nodes "half" and "done" note that the story has reached them.
  void tell(std::vector<FlowVariable> variables, const std::string& nodes) {
    // The object stays inactive until the graph and its variables are in place, because the
    // machine starts when it is switched on. The nodes are put in front of ", "done"", so they
    // must not be empty or end with a comma. One frame passes before tell returns, so units that
    // finish at once have already done so.
    const auto story = SceneObject::create("story");
    story->setActive(false);
    told = story->add<FlowMachine>();
    told->inlineGraph = Json::parse("{" + nodes + R"(, "done": {"unit": "Set Variable", "name": "done", "in": {"Value": true}},
      "half": {"unit": "Set Variable", "name": "half", "in": {"Value": true}}})",
                                    true);
    for (auto& variable : variables) told->variables.push_back(variable);
    story->setActive(true);
    frame();
  }
  // A variable without a value means that its node has not run. Only the machine of the latest
  // tell is asked, so each graph starts with a clean slate.
  bool has(const char* event) const { return !told->variable(event)->value.isNone(); }
  Ref<FlowMachine> told;
};

TEST_F(StoryUnitsTest, CreaturesGetToTheirPlaces) {
  // The ways are taken one after another, each from where the last one ended. The seconds are the
  // most a unit may take, and the teleport with 0 gets just the 0.1 that is added below.
  const struct {
    const char* unit;
    glm::vec3 target;
    double seconds;
  } ways[] = {{"Move Action", {3, 0, -4}, 10}, {"Jump Action", {5, -0.72794f, -2}, 5}, {"Teleport Action", {-3, 7, -5}, 0}};
  const auto bear = adult("bear", {0, -1, -3});
  bear->GetReadyForStoryTime(SceneObject::create("stay")->add<EmptyAction>(), {});
  for (auto& [unit, target, seconds] : ways) {
    SCOPED_TRACE(unit);
    tell({{"who", Argument(Ref<Animal>(bear))}, {"where", Argument(target)}},
         std::string(R"("start": {"unit": "Start", "out": {"Out": "go"}}, "go": {"unit": ")") + unit +
             R"(", "in": {"Animal": "$who", "Target": "$where"}, "out": {"OnComplete": "done"}})");
    ASSERT_TRUE(runUntil([&] { return has("done"); }, seconds + 0.1));
    run(0.2);
    const auto place = bear->transform->position();
    EXPECT_NEAR(place.x, target.x, 0.3f);
    EXPECT_NEAR(place.z, target.z, 0.3f);
    // The height is compared with the floor at that depth and not with the target. The teleport
    // aims at a height of 7, and the bear must still stand on the floor.
    EXPECT_NEAR(place.y, HouseFloor::GetFloorYFromZStatic(place.z), 0.1f);
  }
}

// A creature that is out of sight does not walk, but is moved there at once.
TEST_F(StoryUnitsTest, WhoeverIsOutOfSightIsThereAtOnce) {
  const auto bear = adult("bear", {30, -1, -3});
  bear->GetReadyForStoryTime(SceneObject::create("stay")->add<EmptyAction>(), {});
  run(0.2);
  tell({{"who", Argument(Ref<Animal>(bear))}}, R"("start": {"unit": "Start", "out": {"Out": "go"}},
    "go": {"unit": "Move Or Teleport Action", "in": {"Animal": "$who", "Target": [2, 0, -4]}, "out": {"OnComplete": "done"}})");
  // No time is run after tell, so the bear must have arrived within its single frame. A walk of 28
  // units could not.
  EXPECT_TRUE(has("done"));
  EXPECT_NEAR(bear->transform->position().x, 2, 0.1f);
}

TEST_F(StoryUnitsTest, BabiesAreCarriedButDoNotJump) {
  const auto cat = baby("cat");
  // Has to come before tell, since the jump fails while the graph is starting.
  expectError("Animal must be GrownAnimal (Adult or Kid) in order to be able to jump!");
  tell({{"who", Argument(Ref<Animal>(cat))}}, R"("start": {"unit": "Start", "out": {"Out": ["lay", "jump"]}},
    "lay": {"unit": "Teleport Action", "in": {"Animal": "$who", "Target": [4, 9, 0]}, "out": {"OnComplete": "half"}},
    "jump": {"unit": "Jump Action", "in": {"Animal": "$who", "Target": [0, 0, 0]}, "out": {"OnComplete": "done"}})");
  run(2);
  // The teleport reaches "half", while the refused jump does not report that it is complete.
  EXPECT_TRUE(has("half") && !has("done"));
  EXPECT_NEAR(cat->transform->position().x, 4, 0.01f);
  // The target was at a height of 9, but the baby is laid down at 0.18.
  EXPECT_NEAR(cat->transform->position().y, 0.18f, 0.01f);
}

// The order to stop may also come before the order to follow.
TEST_F(StoryUnitsTest, EyesFollowUntilTheyAreToldToStop) {
  const auto bear = adult("bear", {0, -1, -3});
  const std::string follow =
      R"("follow": {"unit": "Follow With Eyes Action", "in": {"Animal": "$who", "Object to Follow": "$who"}, "out": {"OnComplete": "done"}},)";
  // The outputs run in the order of the list. Stop comes first and is remembered, so the later
  // Start completes at once instead of following without end.
  tell({{"who", Argument(Ref<SceneObject>(bear->object))}},
       follow + R"("start": {"unit": "Start", "out": {"Out": ["follow.Stop", "half", "follow.Start"]}})");
  EXPECT_TRUE(has("half") && has("done"));
  tell({{"who", Argument(Ref<SceneObject>(bear->object))}}, follow + R"("start": {"unit": "Start", "out": {"Out": ["follow.Start", "wait"]}},
    "wait": {"unit": "Delay Action", "in": {"Time": 0.5}, "out": {"OnComplete": "follow.Stop"}})");
  // The delay of half a second has not passed after one frame, so the eyes are still following.
  EXPECT_FALSE(has("done"));
  run(0.6);
  EXPECT_TRUE(has("done"));
}

TEST_F(StoryUnitsTest, TwoMomentsAreAwaitedAgainAndAgain) {
  const std::string both = R"("both": {"unit": "Wait Until Both Passed", "out": {"Out": "done"}}, )";
  // The same moment twice does not count as both.
  tell({}, both + R"("start": {"unit": "Start", "out": {"Out": ["both.First", "both.First"]}})");
  EXPECT_FALSE(has("done"));
  // Second and the first First complete one round and set "done". The other First already belongs
  // to the next round, which then lacks just a Second, and the event "again" delivers it.
  tell({}, both + R"("start": {"unit": "Start", "out": {"Out": ["both.Second", "both.First", "both.First"]}},
    "again": {"unit": "Custom Event", "name": "again", "out": {"Out": "both.Second"}})");
  EXPECT_TRUE(has("done"));
  // Is cleared so that the check below sees the second round and not the first.
  told->variable("done")->value = {};
  told->triggerCustomEvent("again");
  EXPECT_TRUE(has("done"));
}

TEST_F(StoryUnitsTest, ThingsTurnGrowAndHop) {
  const auto ball = SceneObject::create("ball");
  ball->transform->setPosition({1, 0, 0});
  tell({{"ball", Argument(ball)}}, R"("start": {"unit": "Start", "out": {"Out": ["turn", "grow", "hop"]}},
    "turn": {"unit": "Change Rotation Action", "in": {"Object": "$ball", "Target Rotation": [0, 0, 90]}},
    "grow": {"unit": "Change Scale Action", "in": {"Object": "$ball", "Start Scale": [1, 1, 1], "Target Scale": [3, 3, 1]}},
    "hop": {"unit": "Parabola Action", "in": {"Object": "$ball", "Target Position": [3, 0, 0], "Height": 2, "ProgressRequired": 0.5},
            "out": {"OnProgressReached": "half", "OnComplete": "done"}})");
  // The graph gives no times, and the checks fit units that take one second. At 0.45 the hop is
  // still short of the 0.5 that "half" asks for.
  run(0.45);
  EXPECT_FALSE(has("half"));
  run(0.05);
  EXPECT_TRUE(has("half") && !has("done"));
  // Halfway from x 1 to x 3 the ball is at x 2 and at the top of its curve, at the full height of
  // 2. The scale is halfway from 1 to 3 as well.
  EXPECT_NEAR(ball->transform->position().y, 2, 0.05f);
  EXPECT_NEAR(ball->transform->position().x, 2, 0.1f);
  EXPECT_NEAR(ball->transform->localScale().x, 2, 0.1f);
  run(0.6);
  EXPECT_TRUE(has("done"));
  EXPECT_EQ(ball->transform->position(), glm::vec3(3, 0, 0));
  EXPECT_NEAR(ball->transform->euler().z, 90, 0.01f);

  tell({{"ball", Argument(ball)}}, R"("start": {"unit": "Start", "out": {"Out": "back"}},
    "back": {"unit": "Transform Animation Action", "in": {"Object": "$ball", "Target Scale": [1, 1, 1], "Time": 0}, "out": {"OnComplete": "done"}})");
  run(0.1);
  EXPECT_TRUE(has("done"));
  // The graph names no target position, and the ball goes to the origin instead of staying at x 3.
  // A story that wants a thing to stay has to give its position too.
  EXPECT_EQ(ball->transform->position(), glm::vec3(0));
  EXPECT_EQ(ball->transform->localScale(), glm::vec3(1));
}

TEST_F(StoryUnitsTest, TheCameraComesCloserAndIsGivenBack) {
  const auto view = [] { return Camera::main()->transform->position().x; };
  tell({}, R"("start": {"unit": "Start", "out": {"Out": "closer"}},
    "closer": {"unit": "Camera Anchored Zoom Action", "in": {"Zoom Amount": 0, "Duration": 0.5, "Anchor Position": [6, 1, 0], "Anchor Offset": [1, 0, 0]}, "out": {"OnComplete": "half"}},
    "later": {"unit": "Delay Action"})");
  run(3);
  EXPECT_TRUE(has("half"));
  // The anchor at 6 and the offset of 1 add up to 7.
  EXPECT_NEAR(view(), 7, 0.3f);
  // A zoom amount of 0 means as close as the camera may go. The test with the turned window uses
  // 0.5 and gets the middle between both limits.
  EXPECT_NEAR(Camera::main()->size, CameraController::Instance->maxZoomIn, 0.01f);

  tell({}, R"("start": {"unit": "Start", "out": {"Out": "edge"}},
    "edge": {"unit": "Get Right Pos Action", "out": {"OnComplete": "keep"}},
    "keep": {"unit": "Set Variable", "name": "edge", "in": {"Value": "edge.Position"}, "out": {"Out": "give back"}},
    "give back": {"unit": "Give Back Cam Control Action", "out": {"OnComplete": "done"}})");
  // Is checked before more time runs, because the camera is already being given back and its view
  // would move away from the stored edge.
  EXPECT_GT(told->variable("edge")->value.as<glm::vec3>()->x, view() + Camera::main()->size);
  run(2);
  EXPECT_TRUE(has("done"));
  EXPECT_TRUE(findObject("Standard view"));
  EXPECT_NEAR(Camera::main()->size, CameraController::Instance->maxZoomOut, 0.01f);
}

// Sizes that fit the upright window would show half of the house in the wide one.
TEST_F(StoryUnitsTest, TheCameraKeepsItsViewWhenTheWindowIsTurned) {
  // Is a reference, so the limits read at the end of each round are those of the turned window.
  const auto& camera = *CameraController::Instance;
  // The zoom takes 2 seconds, so 0.5 falls into it and 3 comes after its end.
  for (const double moment : {0.5, 3.0}) {  // the window is turned during the zoom, and after it
    SCOPED_TRACE(moment);
    Screen::setSize(390, 844);
    run(0.1);
    tell({}, R"("start": {"unit": "Start", "out": {"Out": "closer"}},
      "closer": {"unit": "Camera Anchored Zoom Action", "in": {"Zoom Amount": 0.5, "Duration": 2, "Anchor Position": [6, 1, 0]}})");
    run(moment);
    Screen::setSize(1280, 720);
    run(3);
    EXPECT_NEAR(camera.maxZoomOut, 5, 0.01f);
    // The middle is taken from the limits of the wide window. A size kept from the upright one
    // would miss it.
    EXPECT_NEAR(Camera::main()->size, (camera.maxZoomIn + camera.maxZoomOut) / 2, 0.01f);
  }
}

// The house follows two creatures in the same way while the player carries them.
TEST_F(StoryUnitsTest, TheCameraFollowsAGroup) {
  const auto left = SceneObject::create("left"), right = SceneObject::create("right");
  left->transform->setPosition({14, 0, 0});
  right->transform->setPosition({20, 0, 0});
  const auto view = [] { return Camera::main()->transform->position().x; };
  // Makes sure that the camera starts far from the group, so that the check below cannot pass
  // without any movement.
  ASSERT_LT(view(), 5);
  tell({{"left", Argument(left)}, {"right", Argument(right)}}, R"("start": {"unit": "Start", "out": {"Out": "follow"}},
    "follow": {"unit": "Camera Follow Group Action", "in": {"Target Group": ["$left", "$right"]}})");
  run(3);
  // The middle of 14 and 20 is 17, and the view may be anywhere between the two.
  EXPECT_NEAR(view(), 17, 3);

  auto& camera = *CameraController::Instance;
  camera.SwapToStandardCam(true);
  left->transform->setPosition({0, 0, 0});
  right->transform->setPosition({2, 0, 0});
  camera.SwapToGroupCam({left->transform, right->transform}, true);
  run(3);
  // The new middle is 1. A view below 8 shows that the camera has left the old group at 17 and is
  // on its way or there.
  EXPECT_LT(view(), 8);
}

// A face that a creature was making would keep its eyes open when the story puts the creature to sleep.
TEST_F(StoryUnitsTest, NobodyBringsAFaceIntoAPlay) {
  const auto bear = adult("bear", {2, 0, -4});
  bear->PlayAnimation("emotions/facePositive01", true, TrackFace);
  run(0.1);
  bear->GetReadyForStoryTime(SceneObject::create("stay")->add<EmptyAction>(), {});
  // Leaves the old face some time to fade out before the track is looked at.
  run(0.5);
  const auto face = bear->skeletonAnimation->state()->current(TrackFace);
  // An empty track is fine, and so is another animation. Only a name that begins like the face
  // from above fails.
  EXPECT_TRUE(!face || !face->animation->name.starts_with("emotions/face")) << face->animation->name;
}
