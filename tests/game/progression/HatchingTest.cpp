#include "engine/scene/Templates.h"
#include "game/backbone/GlobalConstants.h"
#include "game/backbone/TimerManager.h"
#include "game/backbone/camera/CameraController.h"
#include "game/backbone/sounds/SoundManager.h"
#include "game/backbone/touches/TouchControls.h"
#include "game/backbone/windows/UIManager.h"
#include "game/creatures/Baby.h"
#include "game/creatures/growing/AnimalManager.h"
#include "game/furniture/beds/NurseryBed.h"
#include "game/house/HouseController.h"
#include "game/house/purse/CurrencyManager.h"
#include "game/house/things/ItemManager.h"
#include "game/house/windows/ItemPurchasePopUp.h"
#include "game/progression/TutorialManager.h"
#include "game/progression/albums/StickerBookPopUp.h"
#include "game/progression/boxes/EggBox.h"
#include "game/progression/boxes/StickerBox.h"
#include "game/progression/eggs/Egg.h"
#include "game/progression/eggs/EggSkipUI.h"
#include "game/progression/eggs/HatchingUI.h"
#include "game/progression/hints/ItemHint.h"
#include "game/story/StoryTimeManager.h"
#include "services/ads_analytics/AdServices.h"
#include "tests/game/backbone/Ear.h"
#include "tests/game/backbone/PlayingTest.h"

using namespace nibbets;
using Words = std::vector<std::string>;
using Stage = AnimalManager::AnimalStage;

class HatchingTest : public PlayingTest {
 protected:
  HatchingTest() {
    HatchingUI::OnHatchingComplete.add([this](const std::string& key) { note("opened \"" + key + "\""); });
  }
  static HouseController& house() { return *HouseController::Instance; }
  static AnimalManager& creatures() { return *AnimalManager::Instance; }
  static HatchingUI& view() { return *HatchingUI::Instance; }
  static Ref<Egg> egg(const std::string& key) {
    const auto object = house().GetAnimalObject(key);
    return object ? object->get<Egg>() : Ref<Egg>();
  }
  static Ref<Egg> lay(const std::string& key) {
    creatures().UnlockAnimal(key, Stage::Egg);
    return egg(key);
  }
  // What is drawn over what, such as a speech bubble over those who stand before it.
  static std::vector<int> orders(const SceneObject& object) {
    std::vector<int> all;
    for (auto& picture : object.getAllInChildren<Renderer>(Inactive::Include)) all.push_back(picture->sortingOrder);
    return all;
  }
  bool opens() {
    return runUntil([] { return HatchingUI::IsOpen(); }, 5);
  }
  void knock() { hand.tap(*view().object); }
  static std::string shown(const Skeletal& skeletal) { return skeletal.state()->current(0)->animation->name; }
};

// ---- Eggs

TEST_F(HatchingTest, TheFirstEggFillsThePictureAndHatchesAtTheFifthCrack) {
  playAsNew("House");
  const auto first = egg("cat");
  const auto bed = house().nurseryBed;
  const auto home = bed->transform->position() + bed->bedSlots[1].positionOffset;
  ASSERT_TRUE(HatchingUI::IsOpen());
  EXPECT_FALSE(UIManager::Instance->GetActiveWindow());
  EXPECT_EQ(first->transform->position(), view().GetSpotlightMiddle());
  EXPECT_EQ(first->skeletonAnimation->sortingLayer(), "ForeGround");

  for (int i = 0; i < 4; ++i) {  // only every other tap counts
    knock();
    run(0.3);
    knock();
    run(0.5);
    ASSERT_EQ(first->cracks(), i + 1);
    EXPECT_EQ(first->skinController->activeAttachments.size(), 1u);
  }
  EXPECT_EQ(creatures().GetAnimalStage("cat"), Stage::Egg);
  knock();
  ASSERT_EQ(creatures().GetAnimalStage("cat"), Stage::Baby);
  EXPECT_FALSE(HouseController::IsFirstTimePlaying());
  EXPECT_EQ(TutorialManager::Instance->tutorialStage, TutorialManager::HatchFirstEgg);
  run(2);
  const auto baby = house().GetAnimalObject("cat");
  EXPECT_EQ(baby->transform->position(), view().GetSpotlightMiddle());

  ASSERT_TRUE(runUntil([] { return !HatchingUI::IsOpen(); }, 10));
  EXPECT_EQ(takeNotes(), Words{"opened \"\""});
  EXPECT_EQ(baby->transform->position(), home);
  EXPECT_EQ(baby->get<SkeletonRenderer>()->sortingLayer(), "Default");
  EXPECT_EQ(orders(*baby), orders(*house().babyTemplate));
  EXPECT_FLOAT_EQ(baby->transform->localScale().x, house().babyTemplate->transform->localScale().x);
  EXPECT_FALSE(view().object->isActiveInHierarchy());
  EXPECT_TRUE(findObject("Settings button"));
}

// While the hatching view is open, only its music and its egg are heard. The house is heard again as soon as it is seen.
TEST_F(HatchingTest, TheHouseIsHushedBehindTheView) {
  SoundItem toy, voice;
  toy.name = "washing";
  voice.name = "purr";
  const auto listen = [&] { SoundManager::Play(Ref<Transform>(house().nurseryBed->transform), &toy, true); };
  const auto open = [&] {
    const auto dog = lay("dog");
    view().Open(dog, false);
    ASSERT_TRUE(opens());
    SoundManager::Play(Ref<Transform>(dog->transform), &voice, true);
    run(0.5);
    EXPECT_EQ(Ear::volumeOf("washing"), 0);
    EXPECT_GT(Ear::volumeOf("purr"), 0.5f);
    EXPECT_GT(Ear::volumeOf("calm"), 0.5f);
  };
  play("House");
  listen();
  for (int time = 0; time < 2; ++time) {
    open();
    view().Close();
    run(0.5);
    EXPECT_GT(Ear::volumeOf("washing"), 0.5f);
    run(3);
  }
  open();
  changeTo("_StartScene");
  changeTo("House");
  listen();
  run(0.1);
  EXPECT_GT(Ear::volumeOf("washing"), 0.5f);
}

TEST_F(HatchingTest, AnEggNeedsItsTimeAlsoWhileTheGameIsClosed) {
  play("House");
  const auto dog = lay("dog");
  const auto bubble = dog->timer;
  run(1);
  EXPECT_EQ(bubble->text->text(), "<mspace=0.6em>00:05");  // the timer shows one second more than is left: five and one, of which one has passed
  EXPECT_EQ(bubble->transform->localScale(), bubble->finalScale);
  EXPECT_FALSE(dog->isReady());
  dog->SetHideTimer();  // a story hides the timer when it begins
  run(6);
  EXPECT_FALSE(dog->isReady());
  dog->SetShowTimer();
  EXPECT_TRUE(dog->isReady());
  run(1);
  EXPECT_EQ(shown(*dog->skeletonAnimation), "eggIdle03");

  lay("rabbit");
  changeTo("_StartScene");
  deviceMilliseconds += 130'000;
  changeTo("House");
  run(0.1);
  EXPECT_TRUE(egg("dog")->isReady());
  EXPECT_TRUE(egg("rabbit")->isReady());
  EXPECT_FALSE(egg("rabbit")->timer->isShowing());

  StoryTimeManager::Instance->isStoryTimePlaying = true;
  hand.tap(*house().GetAnimalObject("dog"));
  EXPECT_FALSE(view().isMoving());
  StoryTimeManager::Instance->isStoryTimePlaying = false;
  TutorialManager::Instance->SetCompletedTutorialStage(TutorialManager::FeedFirstBaby);
  hand.tap(*house().GetAnimalObject("dog"));
  ASSERT_TRUE(opens());
  ASSERT_TRUE(knockUntil([] { return !egg("dog"); }));
  EXPECT_EQ(TutorialManager::Instance->tutorialStage, TutorialManager::FeedFirstBaby);
}

TEST_F(HatchingTest, AnEggThatGetsReadyWhileAnotherOneHatchesCallsAfterwards) {
  play("House");
  lay("dog");
  const auto rabbit = lay("rabbit");
  ASSERT_TRUE(runUntil([] { return egg("dog")->isReady(); }, 10));
  hand.tap(*egg("dog")->object);
  ASSERT_TRUE(opens());
  deviceMilliseconds += 130'000;
  run(0.5);
  ASSERT_TRUE(rabbit->isReady());
  EXPECT_EQ(shown(*rabbit->skeletonAnimation), "eggIdle01");
  ASSERT_TRUE(knockUntil([] { return !egg("dog") && !HatchingUI::IsOpen(); }));
  run(0.1);
  EXPECT_EQ(shown(*rabbit->skeletonAnimation), "eggIdle03");
}

TEST_F(HatchingTest, AFilmSavesAnEggTwentyMinutes) {
  play("House");
  lay("dog");
  const auto rabbit = lay("rabbit");
  run(0.5);
  ASSERT_TRUE(runUntil([] { return AdServices::RewardedAdsEnabled(); }, 20));
  hand.tap(*rabbit->object);
  run(1);
  const auto window = rabbit->eggSkipUI;
  ASSERT_TRUE(window->isOpen());
  EXPECT_EQ(window->afterText->text(), "<mspace=0.6em>00:00");
  EXPECT_GT(window->afterFillBar->transform->localScale().x, 0.9f);
  const auto left = window->beforeText->text();
  run(1.1);
  EXPECT_LT(window->beforeText->text(), left);
  ASSERT_TRUE(runUntil([] { return egg("dog")->isReady(); }, 10));
  EXPECT_TRUE(window->isOpen() && !window->isMoving());  // the window belongs to the rabbit's egg, so the dog's egg does not close it

  hand.tap(thing("Watch"));
  ASSERT_TRUE(runUntil([&] { return window && !window->object->isActiveInHierarchy(); }, 60));
  ASSERT_TRUE(runUntil([&] { return rabbit->isReady(); }, 3));
  run(3);
  EXPECT_FALSE(rabbit->timer->animating());
  rabbit->SkipTimer(std::chrono::minutes(-20));  // skipping time again makes the egg ready again
  EXPECT_TRUE(rabbit->isReady());
}

// ---- Boxes

class BoxOpeningTest : public HatchingTest {
 protected:
  BoxOpeningTest() {
    play("House");
    CurrencyManager::Instance->SetCurrency("reward", 1);
  }
  template <class Box>
  Ref<Box> put(const char* templateName) {
    return instantiate(Templates::get(templateName), glm::vec3(3, -1, -2), glm::quat(1, 0, 0, 0))->template get<Box>();
  }
};

TEST_F(BoxOpeningTest, ThePiggyBanksCountdownIsStillInFrontOfIt) {
  const auto box = ItemManager::Instance->GetItemBox("livingroom_piggy_bank");
  const auto bank = box->item;
  const auto before = orders(*bank->object);
  view().Open(box);
  ASSERT_TRUE(knockUntil([&] { return !box; }));
  EXPECT_EQ(orders(*bank->object), before);
}

TEST_F(BoxOpeningTest, ABoxGivesItsThingAtTheFifthTap) {
  const auto box = ItemManager::Instance->GetItemBox(GlobalConstants::MILK_MACHINE_TAG);
  const auto machine = box->item;
  const auto place = machine->transform->position(), size = machine->transform->localScale();
  CurrencyManager::Instance->SetLostCurrencyString("reward;");
  ItemManager::Instance->isOpeningItem = true;
  view().Open(box);
  ASSERT_TRUE(opens());
  EXPECT_EQ(shown(*view().boxSkeleton), "tall/box tall idle 01");
  run(1);
  knock();
  run(0.3);
  knock();  // half a second before taps count again: too early to be kept
  run(0.6);
  EXPECT_EQ(shown(*view().boxSkeleton), "tall/box tall idle 02");
  knock();
  run(0.7);
  knock();  // shortly before taps count again: this tap is kept
  run(0.6);
  EXPECT_EQ(shown(*view().boxSkeleton), "tall/box tall click 03");
  run(1);
  EXPECT_EQ(shown(*view().boxSkeleton), "tall/box tall idle 04");  // the early tap counted only once

  knock();
  run(1.1);
  knock();
  run(0.5);
  ASSERT_TRUE(machine->object->isActiveInHierarchy());
  EXPECT_TRUE(box->item->IsLocked());
  ASSERT_TRUE(runUntil([&] { return !box; }, 5));
  EXPECT_EQ(takeNotes(), Words{"opened \"nursery_milk_machine\""});
  EXPECT_FALSE(machine->IsLocked());
  EXPECT_LT(glm::distance(machine->transform->position(), place), 0.001f);
  EXPECT_LT(glm::distance(machine->transform->localScale(), size), 0.001f);
  EXPECT_EQ(machine->renderer->sortingLayer(), "Default");
  EXPECT_EQ(CurrencyManager::Instance->GetLostCurrencyString(), "");
  EXPECT_TRUE(ItemManager::Instance->isOpeningItem);
  run(1);
  hand.tap(thing("Settings button"));  // the house is seen again, so it answers, though the view is still closing
  EXPECT_TRUE(HatchingUI::IsOpen());
  EXPECT_TRUE(UIManager::Instance->GetActiveWindow());
  ASSERT_TRUE(runUntil([] { return !HatchingUI::IsOpen(); }, 5));
  EXPECT_FALSE(ItemManager::Instance->isOpeningItem);
}

// All item boxes share one puppet. Its lid and ribbons fly away when a box opens, and must be back for the next one.
TEST_F(BoxOpeningTest, TheNextBoxIsWholeAgain) {
  std::vector<int> pictures;
  for (const char* tag : {GlobalConstants::MILK_MACHINE_TAG, GlobalConstants::NURSERY_LAMP_TAG}) {
    view().Open(ItemManager::Instance->GetItemBox(tag));
    ASSERT_TRUE(opens());
    pictures.push_back(view().boxSkeleton->skeleton()->pictureCount());
    ASSERT_TRUE(knockUntil([] { return !HatchingUI::IsOpen(); }));
  }
  EXPECT_EQ(pictures, std::vector<int>(2, 5));
}

// A box may be tapped while an egg is in the hatching view. It must not take the reward until the view can show the box.
TEST_F(BoxOpeningTest, NoBoxIsPaidForThatCannotBeShown) {
  const auto box = ItemManager::Instance->GetItemBox(GlobalConstants::MILK_MACHINE_TAG);
  box->isSelected = true;
  const auto dog = lay("dog");
  dog->SkipTimer(std::chrono::minutes(-1));
  ASSERT_TRUE(runUntil([&] { return dog->isReady(); }, 5));
  dog->OpenHatchingScreen(false);
  run(0.2);
  box->OnClickEnd({});
  ASSERT_TRUE(opens());
  ASSERT_TRUE(knockUntil([] { return !egg("dog") && !HatchingUI::IsOpen(); }));
  EXPECT_EQ(CurrencyManager::Instance->GetCurrencyAmount("reward"), 1);
  box->OnClickEnd({});
  EXPECT_TRUE(opens());
  EXPECT_EQ(CurrencyManager::Instance->GetCurrencyAmount("reward"), 0);
}

// The player taps the box while the camera travels, and something else while the reward flies.
TEST_F(BoxOpeningTest, NothingElseOpensWhileABoxIsBeingPaid) {
  const auto dog = lay("dog");
  dog->SkipTimer(std::chrono::minutes(-1));
  ASSERT_TRUE(runUntil([&] { return dog->isReady(); }, 5));
  const auto gift = ItemManager::Instance->SpawnStickerBox(ItemManager::Instance->GetStickerList().front(), {3, 0, -2});
  const Ref<Tappable> others[] = {dog, gift};
  int opened = 0;
  for (const char* tag : {GlobalConstants::MILK_MACHINE_TAG, GlobalConstants::NURSERY_LAMP_TAG}) {
    CurrencyManager::Instance->SetCurrency("reward", 1);
    const auto box = ItemManager::Instance->GetItemBox(tag);
    box->isSelected = true;
    CameraController::Instance->ScrollTo({1, 0, 0}, {}, 0.4f);
    TouchControls::Instance->EnableTouches(true);  // as a window does that closes
    box->OnClickEnd({});
    run(0.5);
    EXPECT_FALSE(TouchControls::Instance->touchesEnabled());
    others[opened++]->OnClickEnd({});
    EXPECT_FALSE(view().isMoving());
    ASSERT_TRUE(knockUntil([&] { return !box && !HatchingUI::IsOpen(); })) << tag;
    EXPECT_EQ(CurrencyManager::Instance->GetCurrencyAmount("reward"), 0);
  }
  StoryTimeManager::Instance->isStoryTimeStarting = true;
  gift->OnClickEnd({});
  EXPECT_FALSE(view().isMoving());
  StoryTimeManager::Instance->isStoryTimeStarting = false;
  gift->OnClickEnd({});
  EXPECT_TRUE(view().isMoving());
}

// A reward that comes in the moment in which the player turns away from the box is kept.
TEST_F(BoxOpeningTest, ABubbleBuysOnlyUntilItIsClosed) {
  auto& purse = *CurrencyManager::Instance;
  auto& bubble = *ItemPurchasePopUp::Instance;
  TutorialManager::Instance->tutorialStage = TutorialManager::CollectableRewardCompleted;
  const auto box = ItemManager::Instance->GetItemBox(GlobalConstants::MILK_MACHINE_TAG);
  for (const bool closes : {true, false}) {
    purse.SetCurrency("reward", 0);
    bubble.Open(box->transform->position(), box, {}, "", {});
    run(1);
    if (closes) bubble.Close();
    run(0.05);
    purse.ChangeCurrency("reward", 1, false);
    EXPECT_EQ(ItemManager::Instance->isOpeningItem, !closes);
    run(1);
  }
}

TEST_F(BoxOpeningTest, LightFallsOnABoxThatCanBeOpenedWheneverItIsSeen) {
  const auto box = ItemManager::Instance->GetItemBox(GlobalConstants::NURSERY_LAMP_TAG);
  const auto view = CameraController::Instance->GetActiveCam()->transform;
  const auto isLit = [&] { return box->itemHint->hintAnimator->getBool("hintActive"); };
  view->setPosition({20, 0, -10});
  run(0.2);
  box->isSelected = true;
  box->setActive(true);
  EXPECT_FALSE(isLit());
  view->setPosition({-5, 0, -10});
  run(0.2);
  EXPECT_TRUE(isLit());

  // From front to back: the lock, the light and the box. All three have the same sorting order, so a creature in front of the
  // box hides them all.
  const auto rays = box->itemHint->object->getInChildren<SpriteRenderer>();
  const auto lock = box->lockGraphic->get<SpriteRenderer>();
  EXPECT_LT(lock->transform->position().z, rays->transform->position().z);
  EXPECT_LT(rays->transform->position().z, box->spriteRenderer->transform->position().z);
  for (const auto& part : {lock, rays}) EXPECT_EQ(part->sortingOrder, box->spriteRenderer->sortingOrder);
}

TEST_F(BoxOpeningTest, ARabbitsBoxBringsTwoEggs) {
  const auto box = put<EggBox>("house/EggBox");
  box->animalID = "rabbit";
  view().Open(box);
  ASSERT_TRUE(opens());
  CameraController::Instance->GetActiveCam()->transform->setPosition({20, 0, -10});
  ASSERT_TRUE(knockUntil([] { return view().hatchedItemImage->object->isActiveInHierarchy(); }));
  EXPECT_EQ(view().hatchedItemImage->sprite(), view().rabbitEggsSprite);
  ASSERT_TRUE(runUntil([&] { return !box; }, 5));
  EXPECT_EQ(takeNotes(), Words{"opened \"rabbit\""});
  ASSERT_TRUE(egg("rabbit") && egg("rabbit 2"));
  EXPECT_NEAR(CameraController::Instance->GetActiveCam()->transform->position().x, egg("rabbit")->transform->position().x,
              1);  // the camera stops at the edge of the house
}

// The new egg lies in the middle of the picture, where the child has just tapped its box open.
TEST_F(BoxOpeningTest, WhoeverTapsOnOpensTheBoxAndLeavesTheNewEggAlone) {
  ASSERT_TRUE(runUntil([] { return AdServices::RewardedAdsEnabled(); }, 20));
  const auto box = put<EggBox>("house/EggBox");
  box->animalID = "dog";
  view().Open(box);
  for (int taps = 0; taps < 150 && !egg("dog"); ++taps) hand.tap(*view().object);
  ASSERT_TRUE(egg("dog"));
  const auto skipping = find<EggSkipUI>(Inactive::Include);
  const auto isOffered = [&] { return skipping->isOpen() || skipping->isMoving(); };
  while (view().isMoving()) {
    ASSERT_FALSE(isOffered());
    hand.tap(*egg("dog")->object);
  }
  hand.tap(*egg("dog")->object);
  EXPECT_TRUE(isOffered());
}

TEST_F(BoxOpeningTest, AStickerFliesIntoItsBook) {
  const auto sticker =
      DataAssets::add(Json::parse(R"({"type": "StickerParameterSO", "name": "sticker cat", "id": 7, "key": "cat", "sprite": "creatures/cat"})"))
          .as<StickerParameterSO>();
  const auto box = ItemManager::Instance->SpawnStickerBox(sticker, {3, 0, -2});
  EXPECT_FALSE(findObject("Sticker book button"));
  const auto picture = box->spriteRenderer->bounds();
  hand.tap(glm::vec2(Camera::main()->worldToScreen({picture.center().x, picture.upper.y - 0.1f, 0})));  // the upper edge of the box, where its bow is
  ASSERT_TRUE(opens());
  auto& puppet = *view().stickerBoxSkeleton->skeleton();
  const auto size = puppet.bounds().size();
  puppet.setAttachment("sticker", "");
  EXPECT_EQ(puppet.bounds().size(), size);  // the sticker lies within the outline of the box
  ASSERT_TRUE(knockUntil([&] { return !box; }));
  EXPECT_EQ(sticker->state, StickerState::Collected);
  EXPECT_TRUE(findObject("NewImage"));
  EXPECT_TRUE(findObject("Sticker book button"));
  run(3);
  EXPECT_FALSE(findObject("NewImage"));
  EXPECT_EQ(takeNotes(), Words{"opened \"\""});
}

// The hatching view may be closed at any moment, by a box or a window that opens.
TEST_F(BoxOpeningTest, WhatWasNotOpenedGoesBackToItsPlace) {
  const auto dog = lay("dog");
  const auto place = dog->transform->position();
  const auto size = dog->transform->localScale();
  dog->SkipTimer(std::chrono::minutes(-1));
  ASSERT_TRUE(runUntil([&] { return dog->isReady(); }, 5));
  dog->OpenHatchingScreen(false);
  ASSERT_TRUE(opens());
  knock();
  const auto box = ItemManager::Instance->GetItemBox(GlobalConstants::NURSERY_LAMP_TAG);
  view().Open(box);  // closes the view instead of showing the box
  view().Close();
  run(3);
  EXPECT_FALSE(view().boxSkeleton->object->isActiveItself());
  EXPECT_EQ(dog->transform->position(), place);
  EXPECT_FLOAT_EQ(dog->transform->localScale().x, size.x);
  EXPECT_EQ(takeNotes(), Words{"opened \"\""});

  CurrencyManager::Instance->SetLostCurrencyString("reward;");
  view().Open(box);
  ASSERT_TRUE(opens());
  view().Close();
  run(3);
  EXPECT_TRUE(box->IsVisible());
  EXPECT_EQ(CurrencyManager::Instance->GetLostCurrencyString(), "reward;");  // the price of the box is still owed to the player
}
