/*
 * Drags a currency unit from an inventory strip to a price slot with a simulated finger, and
 * checks that the purse and the slot agree about where the unit is. The fixture writes a small
 * scene as JSON, plays it, then gives the strip entry and the slot matching item data and the
 * purse two units. The tests start a payment by dragging or by asking the slot to fetch one, run
 * the game so that flights can end, and compare the purse with the slot. The last test compares
 * item data directly.
 */
#include "engine/ui/ScrollView.h"
#include "game/backbone/touches/TouchControls.h"
#include "game/house/windows/MovingUIInventoryItem.h"
#include "game/house/windows/MovingUIInventoryItemSlot.h"
#include "tests/game/house/EconomyHouse.h"

using namespace nibbets;

// An inventory strip with one currency in it, and a price slot that asks for that currency.
class InventoryTest : public PlayingTest {
 protected:
  InventoryTest() {
    // Components refer to other objects of this scene by name, such as Wanted, Strip and Canvas,
    // so renaming an object means changing these references too.
    Content::put("scenes/Golf.json", R"({"objects": [
      {"name": "Main Camera", "tag": "MainCamera", "position": [0, 0, -10], "components": [{"type": "Camera", "size": 5}, {"type": "AudioSource"}]},
      {"name": "Events", "components": [{"type": "EventSystem"}]},
      {"name": "Canvas", "components": [{"type": "Canvas", "space": "camera", "distance": 5, "reference": [1600, 900]}, {"type": "CanvasReferences", "graphicRaycaster": "Canvas"}], "children": [
        {"name": "Price", "components": [{"type": "UiRect", "position": [0, 250], "size": [120, 120]}, {"type": "Image"}, {"type": "MovingUIInventoryItemSlot", "image": "Wanted"}], "children": [
          {"name": "Wanted", "components": [{"type": "Image", "receivesHits": false}]}]},
        {"name": "Strip", "components": [{"type": "UiRect", "position": [0, -250], "size": [800, 150]}, {"type": "Graphic"}, {"type": "ScrollView", "content": "Content"}], "children": [
          {"name": "Content", "components": [{"type": "UiRect", "size": [2000, 150]}], "children": [
            {"name": "Entry", "components": [{"type": "UiRect", "size": [100, 100]}, {"type": "Image"},
              {"type": "MovingUIInventoryItem", "duplicateDragging": true, "fingerOffset": 0, "parentRectTransform": "Canvas", "scrollRect": "Strip"}]}]}]}]}
    ]})");
    play("Golf");
    entry = thing("Entry").get<MovingUIInventoryItem>();
    price = thing("Price").get<MovingUIInventoryItemSlot>();
    // The slot gets a copy and not the same pointer, so a match has to come from comparing the
    // contents.
    const auto reward = std::make_shared<InventoryItemData>(InventoryItemData{"reward", ItemType::Currency, TemplateType::Picture});
    entry->SetItemData(reward);
    price->SetItemData(std::make_shared<InventoryItemData>(*reward));
    // With two units, a count of 1 means that one is out of the purse, and 2 means that nothing
    // was taken or that it came back.
    CurrencyManager::Instance->SetCurrency("reward", 2);
  }
  static int rewards() { return CurrencyManager::Instance->GetCurrencyAmount("reward"); }
  void dragTo(glm::vec2 place) { hand.drag(Hand::pointOf(thing("Entry")), place, 0.4f); }
  glm::vec2 pricePoint() { return Hand::pointOf(thing("Price")); }

  Ref<MovingUIInventoryItem> entry;
  Ref<MovingUIInventoryItemSlot> price;
};

TEST_F(InventoryTest, AUnitIsPaidWhereItFitsAndElseComesBack) {
  // This point is away from the slot. The unit leaves the purse with the drag, so the count is 1
  // right afterwards, and 2 again once the way back has had a second to run.
  dragTo({300, 500});
  EXPECT_EQ(rewards(), 1);
  run(1);
  EXPECT_EQ(rewards(), 2);
  EXPECT_FALSE(price->IsPopulated());

  dragTo(pricePoint());
  run(1);
  EXPECT_TRUE(price->IsPopulated());
  EXPECT_EQ(rewards(), 1);
  // Clearing gives the unit back, from 1 to 2, while eating it further down leaves the count at 1.
  price->ClearSlot(true);
  run(1);
  EXPECT_FALSE(price->IsPopulated());
  EXPECT_EQ(rewards(), 2);

  dragTo(pricePoint());
  run(1);
  bool eaten = false;
  price->EatItem([&] { eaten = true; });
  run(1);
  EXPECT_TRUE(eaten);
  EXPECT_FALSE(price->IsPopulated());
  // The copy that was dragged must not stay active after its unit has been used up.
  EXPECT_FALSE(entry->AreClonesActive());
  EXPECT_EQ(rewards(), 1);
}

TEST_F(InventoryTest, NothingIsPulledOutOfAnEmptyPurse) {
  // Both ways to pay have to refuse at zero, and neither may push the amount below it.
  CurrencyManager::Instance->SetCurrency("reward", 0);
  dragTo(pricePoint());
  run(1);
  EXPECT_FALSE(price->IsPopulated());
  EXPECT_FALSE(price->AutoPopulateSlot({}));
  EXPECT_EQ(rewards(), 0);
}

// A payment that is stopped in flight returns to the strip, and the house reacts to touches again.
TEST_F(InventoryTest, AFlightCanBeStopped) {
  // The purse pays at once, from 2 to 1, before a single frame has run.
  ASSERT_TRUE(price->AutoPopulateSlot({}));
  EXPECT_EQ(rewards(), 1);
  run(0.1);
  price->ClearSlot(true);
  run(1);
  EXPECT_FALSE(price->IsPopulated());
  EXPECT_FALSE(price->IsBeingPopulated());
  EXPECT_EQ(rewards(), 2);
  EXPECT_TRUE(TouchControls::Instance->touchesEnabled());
  // A second payment shows that the stopped one left nothing behind that blocks the slot.
  ASSERT_TRUE(price->AutoPopulateSlot({}));
  run(1);
  EXPECT_TRUE(price->IsPopulated());
}

// A locked slot takes nothing out of the strip, whether or not something has been paid before.
TEST_F(InventoryTest, ALockedPlaceFetchesNothing) {
  for (const bool hasPaidBefore : {false, true}) {
    price->LockSlot(true);
    bool fetched = price->AutoPopulateSlot([&](bool landed) { fetched = landed; });
    // Adds to the earlier answer instead of replacing it, so a false from this call cannot hide a
    // success of the call above.
    entry->PopulateSlotAuto(price, [&](bool landed) { fetched |= landed; });
    run(1);
    EXPECT_FALSE(fetched || price->IsBeingPopulated());
    ASSERT_TRUE(entry) << hasPaidBefore;
    EXPECT_EQ(rewards(), 2) << hasPaidBefore;
    price->LockSlot(false);
    // Pays once and takes the payment back, so the second pass starts with an empty slot and two
    // units again, but with a payment behind it.
    ASSERT_TRUE(price->AutoPopulateSlot({}));
    run(1);
    price->ClearSlot(true);
    run(1);
  }
}

TEST_F(InventoryTest, WhatFits) {
  const auto item = [](ItemType type, const char* key, TemplateType paper = TemplateType::Picture) { return InventoryItemData{key, type, paper}; };
  // An empty key matches another key as long as type and template agree: this book fits the book
  // "sea", but not a canvas. Two keys that are both filled in and differ, as the currencies below,
  // do not match.
  const auto book = item(ItemType::Drawing, "", TemplateType::Book);
  EXPECT_TRUE(book.Equals(item(ItemType::Drawing, "sea", TemplateType::Book)));
  EXPECT_FALSE(book.Equals(item(ItemType::Drawing, "", TemplateType::Canvas)));
  EXPECT_TRUE(item(ItemType::Hat, "").Equals(item(ItemType::Hat, "crown")));
  EXPECT_FALSE(item(ItemType::Hat, "").Equals(item(ItemType::Currency, "")));
  EXPECT_FALSE(item(ItemType::Currency, "star").Equals(item(ItemType::Currency, "reward")));
}
