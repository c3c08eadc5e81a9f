/*
 * Tests the bubble in which the player pays for a story, inside a small scene that is written here
 * as JSON. A test calls open with a price and a number of rewards, then pays or taps beside the
 * bubble. The answer of the bubble arrives in a callback that notes "paid" or "not paid". Rewards
 * that lie in a slot are missing from the purse until the bubble closes, which is why the tests
 * compare the purse before and after closing.
 */
#include "game/backbone/saving/SavedInfoManager.h"
#include "game/backbone/touches/TouchControls.h"
#include "game/house/HouseController.h"
#include "game/house/purse/CurrencyManager.h"
#include "game/house/windows/MovingUIInventoryItem.h"
#include "game/minigames/MinigameManager.h"
#include "game/story/StoryTimeBuyUI.h"
#include "game/story/StoryTimeManager.h"
#include "tests/game/backbone/PlayingTest.h"

using namespace nibbets;

// A bag with rewards in it, and a story that costs two.
class StoryPriceTest : public PlayingTest {
 protected:
  // The scene has to be stored before play can load it, and the entry in the strip can get its
  // item only once the scene is there.
  StoryPriceTest() {
    Content::put("scenes/Golf.json", R"({"objects": [
      {"name": "Main Camera", "tag": "MainCamera", "position": [0, 0, -10], "components": [{"type": "Camera", "size": 5}, {"type": "AudioSource"}]},
      {"name": "Events", "components": [{"type": "EventSystem"}]},
      {"name": "Canvas", "components": [{"type": "Canvas", "space": "camera", "distance": 5, "reference": [1600, 900]}, {"type": "CanvasReferences", "graphicRaycaster": "Canvas"}], "children": [
        {"name": "Strip", "components": [{"type": "UiRect", "position": [0, -350], "size": [800, 150]}, {"type": "Graphic"}, {"type": "ScrollView", "content": "Content"}], "children": [
          {"name": "Content", "components": [{"type": "UiRect", "size": [2000, 150]}], "children": [
            {"name": "Entry", "components": [{"type": "UiRect", "size": [100, 100]}, {"type": "Image"},
              {"type": "MovingUIInventoryItem", "duplicateDragging": true, "fingerOffset": 0, "parentRectTransform": "Canvas", "scrollRect": "Strip"}]}]}]},
        {"name": "Story price", "template": "house/StoryPrice", "components": [{"type": "StoryTimeBuyUI", "canvasRect": "Canvas", "drawingsSelectionPopUp": "Drawings bubble"}]},
        {"name": "Drawings bubble", "template": "house/DrawingsBubble"}]}
    ]})");
    play("Golf");
    thing("Entry").get<MovingUIInventoryItem>()->SetItemData(std::make_shared<InventoryItemData>(InventoryItemData{"reward", ItemType::Currency}));
    story = DataAssets::add(Json::parse(R"({"type": "StoryTimeScriptableObject", "name": "9Test"})", true)).as<StoryTimeScriptableObject>();
  }
  // The price is a name and an amount, so "reward/2" asks for two rewards and gives two slots. The
  // price and the purse are set before the bubble opens, and the second afterwards lets it finish
  // opening.
  void open(const std::string& price, int rewards) {
    story->price = {{StoryTimePriceRequirementType::Currency, price}};
    if (asksForDrawing) story->price.push_back({StoryTimePriceRequirementType::CraftedItem, "0"});
    CurrencyManager::Instance->SetCurrency("reward", rewards);
    StoryTimeBuyUI::Instance->Open(story, "9Test", [this](bool paid) { note(paid ? "paid" : "not paid"); });
    run(1);
  }
  static int rewards() { return CurrencyManager::Instance->GetCurrencyAmount("reward"); }
  static std::size_t places() { return findAll<MovingUIInventoryItemSlot>().size(); }
  // Presses the "Pay" button without a touch: only the real house can tell a touch on the button from one beside it.
  void pay() { thing("Pay").get<Button>()->onClick.invoke(); }
  // Waits a second for the bubble to go away. Touches must be enabled again, or the player could
  // not press anything in the house.
  void expectClosed() {
    run(1);
    EXPECT_FALSE(StoryTimeBuyUI::Instance->isOpen());
    EXPECT_EQ(places(), 0u);
    EXPECT_TRUE(TouchControls::Instance->touchesEnabled());
  }
  // Makes a small plain drawing and returns the number under which the manager keeps it.
  static int draw() {
    const auto drawing = std::make_shared<CraftedDrawing>();
    drawing->SetItemTexture(std::make_shared<Texture>(8, 6, Pixel(200)));
    return CraftedItemsManager::Instance->AddCraftedItem(drawing, true);
  }
  Ref<StoryTimeScriptableObject> story;
  // Is read by open, so a test has to set it before.
  bool asksForDrawing = false;
};

TEST_F(StoryPriceTest, TheButtonPaysAllOfIt) {
  open("reward/2", 5);
  EXPECT_EQ(places(), 2u);
  pay();
  run(1.5);
  EXPECT_EQ(takeNotes(), std::vector<std::string>{"paid"});
  // Two of the five rewards are spent, which leaves three.
  EXPECT_EQ(rewards(), 3);
  expectClosed();
}

TEST_F(StoryPriceTest, WhoeverCannotPayAllOfItKeepsWhatHeHas) {
  open("reward/2", 1);
  pay();
  run(1.5);
  // One of two slots is still empty, so there is no answer yet and the bubble stays open.
  EXPECT_TRUE(notes.empty());
  EXPECT_TRUE(TouchControls::Instance->touchesEnabled());
  EXPECT_EQ(rewards(), 0);  // the first reward lies in its slot
  hand.tap({60, 60});       // a tap beside the bubble
  EXPECT_EQ(takeNotes(), std::vector<std::string>{"not paid"});
  expectClosed();
  // The reward from the slot is back in the purse: 0 + 1 = 1.
  EXPECT_EQ(rewards(), 1);
}

// Another screen may leave some of the price for the story.
TEST_F(StoryPriceTest, WhatWasLeftForTheStoryLiesInItsPlacesAtOnce) {
  // Three entries, parted by semicolons. The reward goes into a slot and leaves one of two in the
  // purse, while the blank and the star account for the two warnings.
  SavedInfoManager::Instance->SetInfo("9Test", "reward; ;star");
  open("reward/2", 2);
  run(1);
  EXPECT_EQ(rewards(), 1);
  EXPECT_EQ(logged(LogType::Warning, "adding "), 2);
  // The note is used up, so the same reward cannot be laid down a second time.
  EXPECT_EQ(SavedInfoManager::Instance->GetInfo("9Test"), "");
  StoryTimeBuyUI::Instance->Close();
  expectClosed();
  EXPECT_EQ(rewards(), 2);
}

// A drawing that the player has chosen for the story is free again.
TEST_F(StoryPriceTest, NothingIsAskedForWhileACreatureIsCarried) {
  const auto house = SceneObject::create("House"), drawings = SceneObject::create("Stories");
  // Both objects stay inactive so that the hooks of the two managers do not run in this scene,
  // which lacks most of what a house has. Their Instance pointers are therefore set by hand.
  house->setActive(false);
  drawings->setActive(false);
  HouseCreatures::Instance.set(house->add<HouseController>().get());
  StoryTimeManager::Instance.set(drawings->add<StoryTimeManager>().get());
  HouseCreatures::Instance->isNibbetBeingDragged = true;
  StoryTimeManager::Instance->AddDrawing(5);
  open("reward/2", 5);
  // The refusal still reaches the callback, so whoever opened the bubble is not left waiting.
  EXPECT_EQ(takeNotes(), std::vector<std::string>{"not paid"});
  EXPECT_EQ(places(), 0u);
  EXPECT_TRUE(StoryTimeManager::Instance->AddDrawing(5));
}

TEST_F(StoryPriceTest, AnotherStoryTakesItsPlace) {
  open("reward/5", 5);
  EXPECT_EQ(places(), StoryTimeBuyUI::MAX_ITEMS);
  // The first story is still open here. Exactly one slot afterwards shows that its slots were
  // removed, not added to.
  open("reward/1", 5);
  run(1);
  EXPECT_EQ(places(), 1u);
  StoryTimeBuyUI::Instance->Close();
  expectClosed();
}

TEST_F(StoryPriceTest, ADrawingOfThePlayersPaysEvenIfItHangsOnAWall) {
  asksForDrawing = true;
  const int id = draw();
  CraftedItemsManager::Instance->GetCraftedItemDrawing(id)->houseSpot = 3;
  open("reward/1", 1);
  pay();
  run(1.5);
  EXPECT_EQ(takeNotes(), std::vector<std::string>{"paid"});
  EXPECT_EQ(rewards(), 0);
  expectClosed();
  // Unlike the reward, the drawing is not used up by paying.
  EXPECT_TRUE(CraftedItemsManager::Instance->GetCraftedItem(id));
}

TEST_F(StoryPriceTest, WhoeverHasNoDrawingIsLedToThePaint) {
  asksForDrawing = true;
  open("reward/1", 1);
  pay();
  run(1.5);
  // The reward alone does not pay the price, because the drawing is still missing.
  EXPECT_TRUE(notes.empty());
  EXPECT_TRUE(TouchControls::Instance->touchesEnabled());
  // The drawing game has to be unlocked before the slot is pressed, since the press is expected to
  // lead there.
  MinigameManager::Instance->SetMinigameState(Minigame::Drawing, MinigameState::Unlocked, true);
  find<CraftedItemSlot>()->object->get<Button>()->onClick.invoke();
  // The instructions begin with the key of the story, which tells the drawing game what the
  // picture is for.
  EXPECT_EQ(MinigameManager::Instance->GetMinigameInstructions(), "9Test;0");
  EXPECT_TRUE(SceneTransitionManager::Instance->IsTransitionActive());
}
