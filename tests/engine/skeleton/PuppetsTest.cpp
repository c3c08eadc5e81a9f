/*
 * Checks the shipped skeleton data by loading it and, in some tests, playing it. Resources gives
 * the SkeletonData, a Skeleton holds one pose of it, and an AnimationState writes each moment of a
 * movement into that pose. World positions and bounds are read after updateWorld, which has to
 * follow advance. The last test takes its skeleton from the documentation's text instead of a file
 * of its own.
 */
#include "engine/data/Content.h"
#include "engine/data/Resources.h"
#include "engine/platform/ProjectFolder.h"
#include "engine/skeleton/AnimationState.h"
#include "engine/testkit/GameTest.h"

using namespace engine;

// The skeletons that the game comes with. Reading them must log no error, which the fixture sees to.
class PuppetsTest : public GameTest {
 protected:
  // The test framework builds a new fixture for each test, so the folder is set before a test body
  // loads anything.
  PuppetsTest() { Content::setFolder(projectFolder() + "/content"); }
};

TEST_F(PuppetsTest, HaveTheMovementsThatTheGameAsksForByName) {
  const struct {
    const char* skeleton;
    std::vector<std::string> animations;
  } cases[] = {
      {"creature",
       {"idle/bodyFrontIdle01",         "idle/bodyFrontIdle02",          "idle/bodyFrontIdle03",      "idle/bodyFrontLoveQA",
        "idle/bodyLeftIdle04",          "idle/bodyRightIdle05",          "needs/bodyFrontHungry01",   "needs/bodyFrontHungry02",
        "food/bodyFrontEatStart01",     "food/bodyFrontEat01",           "food/bodyFrontEatEnd01",    "sleep/bodyFrontSleepStart01",
        "sleep/bodyFrontSleep01",       "sleep/bodyFrontSleep02",        "sleep/bodyFrontSleepEnd01", "sleep/bodyRightSleepStart01",
        "sleep/bodyRightSleepEnd01",    "reactions/bodyFrontHatching01", "reactions/bodyFrontWin05",  "jump/bodyRightPickUp01",
        "jump/bodyLeftPickUp01",        "movement/bodyRightRun01",       "movement/bodyLeftRun01",    "emotions/faceEmpty01",
        "emotions/facePositive01",      "emotions/facePositiveTalk02",   "emotions/faceSing01",       "interactions/bodyLeftItemTakeout02",
        "interactions/bodyRightPoke01", "interactions/bodyLeftPoke01",   "storytime/bodyLeftShowUp01"}},
      {"egg", {"eggIdle01", "eggIdle02", "eggIdle03", "eggHatchFadeOut", "eggHatchFadeIn"}},
      {"box", {"square/box square idle 01", "tall/box tall click 05", "wide/box wide idle 05"}},
      {"egg-box", {"box idle 01", "box click 04"}},
      {"sticker-box", {"box idle 04", "box click 01"}},
  };
  for (auto& c : cases) {
    const auto data = Resources::load<SkeletonData>(c.skeleton);
    // Stops the test when loading fails, because the next line reads through the pointer.
    ASSERT_TRUE(data) << c.skeleton;
    for (auto& name : c.animations) EXPECT_TRUE(data->animations.contains(name)) << name;
  }
}

TEST_F(PuppetsTest, StandOnTheFloorWhateverTheyDo) {
  const auto data = Resources::load<SkeletonData>("creature");
  for (auto& [name, animation] : data->animations) {
    // Movements of other groups are passed over, so "jump/bodyRightPickUp01" may leave the floor.
    if (!name.starts_with("idle/") && !name.starts_with("movement/") && !name.starts_with("sleep/") && !name.starts_with("food/")) continue;
    // A new skeleton for each movement keeps the pose of the previous one from leaking into the
    // measurement.
    const auto skeleton = std::make_shared<Skeleton>(data);
    skeleton->setSkin("animals/cat");
    AnimationState state(skeleton);
    state.set(0, name, false);
    for (int i = 0; i <= 20; ++i) {
      // The first round advances by 0 to apply the opening pose. Twenty equal steps then reach the
      // end: a movement of 2 seconds is looked at every 0.1 seconds. It is not looped, so the last
      // step does not begin it anew.
      state.advance(i ? animation->length / 20 : 0);
      skeleton->updateWorld();
      EXPECT_NEAR(skeleton->bounds().y, 0, name.find("Run") == std::string::npos ? 0.05f : 0.1f) << name << " at " << i;
    }
  }
}

TEST_F(PuppetsTest, BirdsFlapWhereOthersSwingTheirArms) {
  const auto data = Resources::load<SkeletonData>("creature");
  for (const char* name :
       {"movement/bodyRightRun01", "movement/bodyLeftRun01", "jump/bodyRightJumpFly01", "jump/bodyLeftPickUp01", "jump/bodyFrontBounce01"}) {
    const auto owl = std::make_shared<Skeleton>(data);
    owl->setSkin("birds/owl");
    AnimationState state(owl);
    // Looped, so that a movement shorter than the measured second goes on beating.
    state.set(0, name, true);
    int turns = 0;
    float before = 0, way = 0;
    for (int i = 0; i < 60; ++i) {
      state.advance(1.0f / 60);
      owl->updateWorld();
      EXPECT_TRUE(owl->slots[data->slot("openWingLeft")].isSeen() && !owl->slots[data->slot("wingLeft")].isSeen()) << name;
      // Measured from the root of the wing, so that the rise and fall of the whole body does not
      // count as flapping.
      const float height = owl->bonePosition(data->bone("wingTipLeft")).y - owl->bonePosition(data->bone("wingLeft")).y;
      // A turn is a change of direction: the new difference and the last one have opposite signs.
      // Heights of 1, 3 and 2 give +2 and then -1, whose product is below zero. The first
      // difference exists at i = 1, so comparing starts at i = 2.
      if (i > 1 && (height - before) * way < 0) ++turns;
      if (i) way = height - before;
      before = height;
    }
    // Sixty frames make one second, and a full beat has two turns, so five turns are at least two
    // beats.
    EXPECT_GE(turns, 5) << name;  // the wings beat up and down several times a second
  }
}

// The game continues after a jump only when the landing movement has sent its event.
TEST_F(PuppetsTest, TellWhenTheyLandSlideAndStep) {
  const auto data = Resources::load<SkeletonData>("creature");
  const std::pair<const char*, const char*> cases[] = {{"jump/body*JumpEnd01", "groundHit"},    {"jump/body*JumpSlide01", "groundHit"},
                                                       {"jump/body*JumpSlide01", "slideStart"}, {"movement/body*Walk01", "step"},
                                                       {"movement/body*Run01", "step"},         {"movement/body*Run01", "birdstep"}};
  for (auto [pattern, event] : cases)
    for (std::string side : {"Left", "Right"}) {
      // Puts the side in place of the star: "jump/body*JumpEnd01" becomes
      // "jump/bodyLeftJumpEnd01".
      const auto name = std::string(pattern).replace(std::string(pattern).find('*'), 1, side);
      const auto& events = data->animation(name)->events;
      EXPECT_TRUE(std::any_of(events.begin(), events.end(), [&](auto& e) { return e.name == event; })) << name << " " << event;
    }
}

TEST_F(PuppetsTest, TheExampleForAuthorsWorks) {
  const auto text = Content::readText(projectFolder() + "/content/README.md");
  // If the example no longer begins like this, find gives npos and substr below throws, which
  // fails the test.
  const auto start = text.find("{\n  \"resolution\"");
  // Has to be announced before loading, since the example comes without its picture and an
  // unannounced error fails the test.
  expectError("there is no picture");
  Content::put("skeletons/example.skeleton", text.substr(start, text.find("```", start) - start));
  const auto data = Resources::load<SkeletonData>("example");
  const auto skeleton = std::make_shared<Skeleton>(data);
  AnimationState state(skeleton);
  state.set(0, "doze", false);
  state.advance(2);
  // Read without updateWorld: a bone's own rotation is already set by advance.
  EXPECT_EQ(skeleton->bones[data->bone("head")].rotation, 12);
  EXPECT_EQ(skeleton->slots[data->slot("eyes")].attachmentName, "closed");
  state.set(0, "nod back", false);
  state.advance(0.25f);
  // The new movement alone decides the angle; nothing of the earlier 12 degrees is mixed in.
  EXPECT_EQ(skeleton->bones[data->bone("head")].rotation, -10);
}
