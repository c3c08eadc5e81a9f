/*
 * Checks how a child's world place follows its parent's position, turn and scale, including scales
 * of zero, changes of parent and the list of moved transforms.
 */
#include "engine/testkit/GameTest.h"

using namespace engine;

class TransformTest : public GameTest {
 protected:
  Ref<Transform> parent = SceneObject::create("parent")->transform;
  Ref<Transform> child = SceneObject::create("child", parent)->transform;
};

static void expectNear(glm::vec3 a, glm::vec3 b) { EXPECT_LT(glm::length(a - b), 1e-4f) << a.x << " " << a.y << " " << a.z; }

TEST_F(TransformTest, AWrittenWorldPositionReadsBackExactly) {
  parent->setLocalPosition({0.1f, 0.2f, 0.3f});
  parent->setLocalEuler({20, 0, 33});
  parent->setLocalScale({0.7f, 1.3f, 1});
  const glm::vec3 place(1.2345678f, -7.654321f, 3.3333333f);
  child->setPosition(place);
  // Compared exactly, although working the place back through a turn and an uneven scale could
  // leave rounding errors.
  EXPECT_EQ(child->position(), place);
  parent->setLocalPosition({0, 0, 0});
  EXPECT_NE(child->position(), place);
}

TEST_F(TransformTest, AScaleOfZeroIsHarmless) {
  parent->setLocalScale({1, 1, 0});
  child->setPosition({2, 3, 4});
  // A flattened axis cannot be undone, so the local z becomes 0 instead of the result of a
  // division by zero.
  EXPECT_EQ(child->localPosition(), glm::vec3(2, 3, 0));
  parent->setLocalScale({0, 0, 0});
  EXPECT_EQ(parent->toLocal({5, 5, 5}), glm::vec3(0));
  child->setParent(nullptr);
  EXPECT_FALSE(std::isnan(child->localScale().x));
}

TEST_F(TransformTest, ChangingTheParentKeepsTheWorldPlaceOrTheLocalOne) {
  parent->setPosition({10, 0, 0});
  parent->setLocalEuler({0, 0, 90});
  auto other = SceneObject::create("other")->transform;
  other->setPosition({1, 1, 0});
  other->setParent(parent);
  expectNear(other->position(), {1, 1, 0});
  expectNear(other->euler(), {0, 0, 0});
  other->setParent(nullptr);
  // With false the local place (1, 1) is kept: the parent's 90 degrees turn it to (-1, 1), and
  // from x = 10 that gives (9, 1).
  other->setParent(parent, false);
  expectNear(other->position(), {9, 1, 0});
}

TEST_F(TransformTest, DegreesReadBackBelowAFullTurn) {
  for (float degrees : {0.0f, 45.0f, 90.0f, 180.0f, 270.0f, 359.0f, -90.0f, 720.0f}) {
    child->setLocalEuler({0, 0, degrees});
    // Two turns are added because fmod keeps the sign of its input: -90 becomes 630 and then 270.
    const float expected = std::fmod(degrees + 720, 360.0f);
    EXPECT_NEAR(child->localEuler().z, expected, 0.05f) << degrees;
  }
}

TEST_F(TransformTest, MovesAreNotedOnceUntilTheyAreTaken) {
  MovedList moved;
  child->watch(moved);
  // Watching notes the child at once, before it has moved.
  EXPECT_EQ(moved.take().size(), 1u);
  parent->setLocalPosition({1, 0, 0});
  parent->setLocalPosition({2, 0, 0});
  EXPECT_EQ(moved.take().size(), 1u);
  EXPECT_EQ(moved.take().size(), 0u);
  child->setLocalPosition({1, 0, 0});
  EXPECT_EQ(moved.take().size(), 1u);
  // The list is local and the child outlives it, so the watch has to end here.
  child->unwatch(moved);
}

TEST_F(TransformTest, NothingComesBelowItself) {
  expectError("below itself");
  parent->setParent(child);
  EXPECT_EQ(parent->parent(), nullptr);
}
