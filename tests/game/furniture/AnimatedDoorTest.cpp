/*
 * Hangs single doors and checks how a value between 0 (shut) and 1 (open) becomes a visible
 * picture, an edge position and a callback. The door passes its value through a curve, and the
 * curve's result decides which side is seen. Each call of `AnimateDoor` starts from the current
 * value and replaces the call before it. A duration of 0 sets the value within the call, so many
 * checks need no frame.
 */
#include "engine/draw/SpriteRenderer.h"
#include "engine/testkit/GameTest.h"
#include "game/furniture/machines/AnimatedDoorHorizontal.h"
#include "game/furniture/machines/AnimatedDoorVertical.h"
#include "game/story/StoryTimeManager.h"

using namespace nibbets;

// An `AnimatedDoor` and its edge, without a house around them.
class AnimatedDoorTest : public GameTest {
 protected:
  // The object stays inactive until `setUp` has filled in the fields, so whatever the door does on
  // activation finds its curve, pictures and start value.
  template <class Door, class SetUp>
  Ref<Door> hang(SetUp setUp) {
    const auto object = SceneObject::create("Door");
    object->setActive(false);
    const auto door = object->add<Door>();
    door->closedDoor = picture("Front", *object);
    door->openedDoor = picture("Back", *object);
    setUp(*door);
    object->setActive(true);
    return door;
  }
  static Ref<SpriteRenderer> picture(const std::string& name, SceneObject& parent) {
    const auto made = SceneObject::create(name, parent.transform)->add<SpriteRenderer>();
    made->setSharedMaterial(Material::make("plain"));
    return made;
  }
  static bool isShown(const Ref<Renderer>& picture) { return picture->object->isActiveInHierarchy(); }
};

TEST_F(AnimatedDoorTest, ADoorSwingsFromWhereItIsAndTellsItsEndOnce) {
  // The curve gives 1 - 2 * value: 1 shows the front, 0 is edge-on and -1 shows the back.
  const auto door = hang<AnimatedDoorHorizontal>([](auto& made) { made.animX = Curve::linear(0, 1, 1, -1); });
  EXPECT_TRUE(isShown(door->closedDoor));
  door->AnimateDoor(7, 1, [this] { note("replaced"); });
  run(0.5);
  // The target 7 is cut to 1, or the door would be at 3.5 after half of its second.
  EXPECT_NEAR(door->currentValue, 0.5f, 0.05f);
  door->AnimateDoor(1, 0.2f, [this] { note("open"); });
  run(0.1);
  // The second swing covers the way from 0.5 to 1 in 0.2 seconds, so half of that time leads to
  // 0.75. The callback of the first swing is dropped.
  EXPECT_NEAR(door->currentValue, 0.75f, 0.1f);
  run(1);
  EXPECT_EQ(takeNotes(), std::vector<std::string>{"open"});
  EXPECT_EQ(door->currentValue, 1);
  EXPECT_FALSE(isShown(door->closedDoor));
  EXPECT_TRUE(isShown(door->openedDoor));

  door->AnimateDoor(0.5f, 0, {});
  EXPECT_EQ(door->currentValue, 0.5f);
  EXPECT_TRUE(isShown(door->openedDoor));  // half open, the door is seen from its edge
  door->AnimateDoor(0, 0, [this] { note("shut"); });
  EXPECT_TRUE(notes.empty());  // the callback waits for the next frame, even when the door needs no time
  run(0.05);
  EXPECT_EQ(notes, std::vector<std::string>{"shut"});
}

TEST_F(AnimatedDoorTest, TheEdgeFollowsTheDoorAtItsOwnDepth) {
  const auto door = hang<AnimatedDoorHorizontal>([](auto& made) {
    made.animX = Curve::linear(0, 1, 1, -1);
    made.xOffset = 1;
    made.meshSize = 2;
    made.openedDoor->transform->setLocalPosition({2, 0, 0});
    made.doorEdge = picture("Edge", *made.object);
    made.doorEdge->transform->setPosition({-1, 0, 3});
  });
  const auto edgeAt = [&](float value) {
    door->AnimateDoor(value, 0, {});
    return door->doorEdge->transform->position();
  };
  // The expected places fit xOffset - meshSize * curve: at 0.25 the curve gives 0.5, and 1 - 2 *
  // 0.5 is 0. The depth stays 3, as the edge was placed.
  EXPECT_NEAR(edgeAt(0).x, -1, 1e-4f);
  EXPECT_NEAR(edgeAt(0.25f).x, 0, 1e-4f);
  EXPECT_NEAR(edgeAt(0.5f).x, 1, 1e-4f);  // the door shows only its edge, at the hinge
  EXPECT_NEAR(edgeAt(1).x, 3, 1e-4f);
  EXPECT_EQ(edgeAt(0.3f).z, 3);
}

TEST_F(AnimatedDoorTest, StoriesLeaveDoorsInWallsAsTheyWere) {
  const auto door = hang<AnimatedDoorHorizontal>([](auto& made) {
    made.animX = Curve::linear(0, 1, 1, -1);
    made.startValue = 0.25f;
  });
  const auto hatch = hang<AnimatedDoorVertical>([](auto& made) { made.animY = Curve::linear(0, -1, 1, 1); });
  door->AnimateDoor(1, 0, {});
  hatch->AnimateDoor(1, 0, {});
  EXPECT_TRUE(isShown(hatch->openedDoor));
  // The end of a story sends the horizontal door back to its start value and leaves the vertical
  // one where it is.
  StoryTimeManager::OnStoryTimeFinished("3MuddyPaws");
  EXPECT_EQ(door->currentValue, 0.25f);
  EXPECT_TRUE(isShown(door->closedDoor));
  EXPECT_EQ(hatch->currentValue, 1);
  // The hatch's curve gives 0 here, and unlike the horizontal door it then shows neither picture.
  hatch->AnimateDoor(0.5f, 0, {});
  EXPECT_FALSE(isShown(hatch->openedDoor) || isShown(hatch->closedDoor));
}
