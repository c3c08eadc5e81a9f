#include "game/house/HouseController.h"
#include "game/progression/hints/SlotHint.h"
#include "tests/game/backbone/PlayingTest.h"

using namespace nibbets;

class SlotHintTest : public PlayingTest {};

// The same few hints show the free places of one thing after the other.
TEST_F(SlotHintTest, FreePlacesAreShownAndForgotten) {
  play("House");
  auto& house = *HouseController::Instance;
  const auto bed = SceneObject::create("bed");
  bed->transform->setPosition({3, 1, 2});
  nibbets::Slot left, right;
  left.positionOffset = {-1, 0.5f, 0};
  right.positionOffset = {1, 0.5f, 0};
  const auto first = house.GetItemHint();
  first->ShowHint(bed->transform, left, {});
  const auto second = house.GetItemHint();
  second->ShowHint(bed->transform, right, {});
  EXPECT_NE(first, second);
  EXPECT_NEAR(first->transform->position().x, 2, 0.001f);
  EXPECT_NEAR(second->transform->position().y, 1.5f, 0.001f);
  run(0.5);
  EXPECT_GT(first->transform->child(0)->localScale().x, 0.5f);

  house.HideHints(bed->transform);
  run(0.5);
  EXPECT_EQ(first->transform->child(0)->localScale().x, 0);
  EXPECT_EQ(house.GetItemHint(), first);

  // A hint that has turned with a thing stands upright on the next.
  const auto wheel = SceneObject::create("wheel");
  first->ShowHint(wheel->transform, left, {});
  wheel->transform->turn(90);
  first->ShowHint(bed->transform, left, {});
  EXPECT_NEAR(first->transform->up().y, 1, 0.001f);
  destroy(bed);  // destroys the hints on the bed, too
  run(0.1);
  EXPECT_TRUE(house.GetItemHint());
}
