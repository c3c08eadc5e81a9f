/*
 * Plays the house and checks which helping hand is shown, where it points, when it rests, and how
 * markers at the edge of the view lead to things out of sight. Tests ask ActionHintManager
 * directly with a target and a priority, or go through the tutorial, while the markers of boxes
 * are registered with HintManager. A lower priority number wins, and a refused request gives an
 * empty reference. Checks right after a call see its immediate effect; those after a run see what
 * the frames in between have done.
 */
#include "engine/draw/Camera.h"
#include "engine/scene/Templates.h"
#include "game/backbone/GlobalConstants.h"
#include "game/creatures/Animal.h"
#include "game/creatures/growing/AnimalManager.h"
#include "game/furniture/food/BabyFoodMachine.h"
#include "game/house/HouseController.h"
#include "game/house/purse/CollectibleReward.h"
#include "game/house/purse/CurrencyManager.h"
#include "game/house/things/ItemManager.h"
#include "game/progression/TutorialManager.h"
#include "game/progression/eggs/Egg.h"
#include "game/progression/hints/ActionHintManager.h"
#include "game/progression/hints/HintManager.h"
#include "game/story/StoryTimeManager.h"
#include "tests/game/backbone/Ear.h"
#include "tests/game/backbone/PlayingTest.h"

using namespace nibbets;

// The hand that helps the player: there is one at a time, always for what matters most.
class HandHintTest : public PlayingTest {
 protected:
  // The two targets lie four units apart on x, so the x of a hand tells how far it has come from
  // one to the other.
  HandHintTest() {
    play("House");
    here = put("here", {0, 0, 0});
    there = put("there", {4, 0, 0});
  }
  static Ref<Transform> put(const std::string& name, glm::vec3 place) {
    const auto thing = SceneObject::create(name);
    thing->transform->setPosition(place);
    return thing->transform;
  }
  static ActionHintManager& hands() { return *ActionHintManager::Instance; }
  static TutorialManager& tutorial() { return *TutorialManager::Instance; }
  // Asks for a hand that stays at `here`. The result is empty if a hand of the same or a lower
  // number is already shown.
  Ref<ActionHint> ask(int priority) { return hands().ShowHint(here, {0, 0, 0}, {}, {0, 0, 0}, ActionHint::Stacionary, 0, priority); }
  // Inactive hands count too, so a hand that is merely hidden does not pass for one that is gone.
  static std::size_t handsInHouse() { return findAll<ActionHint>(Inactive::Include).size(); }
  static std::size_t markersInHouse() { return findObject("Markers")->transform->children().size(); }

  Ref<Transform> here, there;
};

TEST_F(HandHintTest, WhatMattersMostIsShown) {
  const auto first = ask(5);
  ASSERT_TRUE(first);
  EXPECT_FALSE(ask(5));
  EXPECT_FALSE(ask(8));
  const auto better = ask(4);
  ASSERT_TRUE(better);
  // The old reference itself turns false: the hand that lost its place is gone, not just hidden.
  EXPECT_FALSE(first);
  EXPECT_EQ(hands().GetActiveHint(), better);
  run(0.1);
  EXPECT_EQ(handsInHouse(), 1u);
  EXPECT_EQ(markersInHouse(), 1u);

  destroy(here->object);  // a hand whose target is gone makes room for the next one
  run(0.1);
  EXPECT_FALSE(better->IsShown);
  // Priority 9 would lose against the 4 of `better`. It is accepted because that hand is no longer
  // shown and so does not hold the place.
  EXPECT_TRUE(hands().ShowHint(there, {0, 0, 0}, {}, {0, 0, 0}, ActionHint::Stacionary, 0, 9));

  // During a story even priority 1 is refused, and the hand with 9 that was there goes away
  // together with its marker.
  StoryTimeManager::Instance->isStoryTimePlaying = true;
  EXPECT_FALSE(ask(1));
  run(0.1);
  EXPECT_EQ(handsInHouse(), 0u);
  EXPECT_EQ(markersInHouse(), 0u);
}

// The tutorial asks for the next hand whenever it hears that a hand has gone.
TEST_F(HandHintTest, AskingWhileAHandIsReplacedLeavesOneHand) {
  // This asks with 1 while the hand with 4 is taking the place of the one with 5. Since 1 beats 4,
  // a request let in halfway would push out `wanted` or leave two hands.
  ActionHintManager::OnHintHide.add([this] { ask(1); });
  ask(5);
  const auto wanted = ask(4);
  ASSERT_TRUE(wanted);
  run(0.1);
  EXPECT_EQ(hands().GetActiveHint(), wanted);
  EXPECT_EQ(handsInHouse(), 1u);
  hands().HideHint(wanted);  // after this the next hand may come at once
  EXPECT_EQ(hands().GetActiveHint()->priority, 1);
  // Hiding everything must leave no hand, although the listener is still there to ask for another.
  hands().HideHints();
  run(0.1);
  EXPECT_EQ(handsInHouse(), 0u);
}

TEST_F(HandHintTest, ItChimesOnlyWhereItIsSeen) {
  // Puts the target `x` units beside the middle of the present view and tells whether a new chime
  // began within half a second.
  const auto chimes = [this](float x) {
    here->setPosition({Camera::main()->transform->position().x + x, 0, 0});
    const int before = Ear::startsOf("hint");
    ask(5);
    run(0.5);
    // Without this the next call would ask with the same 5 as the hand still there, and be
    // refused.
    hands().HideHints();
    return Ear::startsOf("hint") > before;
  };
  run(2);
  EXPECT_TRUE(chimes(0));
  EXPECT_FALSE(chimes(20)) << "the player looks elsewhere";
  // Here `hand` is what taps for the player, not the hint.
  hand.tap(thing("Settings button"));
  run(1);
  EXPECT_FALSE(chimes(0)) << "a window is open";
  hand.tap(thing("Settings/Close"));
  run(1);
  EXPECT_TRUE(chimes(0));
  AnimalManager::Instance->UnlockAnimal("dog", AnimalManager::Egg);
  HatchingUI::Instance->Open(HouseController::Instance->GetAnimalObject("dog")->get<Egg>(), true);
  EXPECT_FALSE(chimes(0)) << "an egg is being opened";
}

// The runs add up to 0.5, 3.5, 6.5, 15.5 and 17 seconds. The hand is there at first, gone by 6.5,
// still away at 15.5 and back by 17.
TEST_F(HandHintTest, ItTapsForAWhileAndComesBack) {
  const auto hint = ask(5);
  run(0.5);
  EXPECT_TRUE(hint->IsShown);
  here->setPosition({1, 0, 0});  // the hand follows its target
  run(3);
  EXPECT_NEAR(hint->GetPosition().x, 1, 0.01f);
  run(3);
  EXPECT_FALSE(hint->IsShown);
  run(9);
  EXPECT_FALSE(hint->IsShown);
  run(1.5);
  EXPECT_TRUE(hint->IsShown);
}

// The runs add up to 0.8, 1.2, 2.2 and 12.2 seconds: the hand waits at x = 0, is on its way past
// 1, vanishes near 4, and after its rest starts from 0 again instead of from where it ended.
TEST_F(HandHintTest, ItLeadsTheWayAndBeginsAnew) {
  const auto hint = hands().ShowHint(here, {0, 1, 0}, there, {0, 0, 0}, ActionHint::OnlyForward, 0, 5);
  run(0.8);
  EXPECT_NEAR(hint->GetPosition().x, 0, 0.01f);
  run(0.4);
  EXPECT_GT(hint->GetPosition().x, 1);
  run(1);
  EXPECT_NEAR(hint->GetPosition().x, 4, 0.2f);
  EXPECT_FALSE(hint->IsShown);
  run(10);
  EXPECT_TRUE(hint->IsShown);
  EXPECT_NEAR(hint->GetPosition().x, 0, 0.01f);
}

TEST_F(HandHintTest, AMarkerAtTheEdgeLeadsToAHandOutOfSight) {
  there->setPosition({15, -1, 0});
  const auto hint = hands().ShowHint(there, {0, 0, 0}, {}, {0, 0, 0}, ActionHint::Stacionary, 0, 5);
  run(1);
  const auto marker = findObject("Markers")->transform->child(0);
  ASSERT_TRUE(marker->object->isActiveInHierarchy());
  EXPECT_LT(marker->localScale().x, 0);  // the marker points to the right
  // A copy from before the tap, so that the moved view can be compared with it below.
  const auto view = Camera::main()->view();
  EXPECT_NEAR(marker->position().x, view.upper().x - 0.5f, 0.01f);
  hand.tap(*marker->object);
  run(2);
  EXPECT_GT(Camera::main()->view().upper().x, view.upper().x + 1);  // the view moves towards the target as far as the player may scroll
  // At x = 5 the target is within the view again, so its marker has nothing left to lead to and is
  // switched off.
  there->setPosition({5, -1, 0});
  run(2);
  EXPECT_FALSE(marker->object->isActiveItself());

  // Hiding all hints keeps the hand alive: the same reference is shown again afterwards.
  HintManager::Instance->HideAllHints();
  EXPECT_FALSE(hint->IsShown);
  HintManager::Instance->ShowAllHints();
  EXPECT_TRUE(hint->IsShown);
}

// No time is run in this test, so each hand has to come or go within the call that causes it.
TEST_F(HandHintTest, TheBoxHandGoesForGoodWhenItsBoxIsTapped) {
  TutorialManager::SetCompletedTutorialStage(TutorialManager::CollectableRewardCompleted);
  CurrencyManager::Instance->ChangeCurrency("reward", 1, false);
  const auto box = ItemManager::Instance->GetItemBox(GlobalConstants::MILK_MACHINE_TAG);
  ASSERT_TRUE(box->isActive());
  ASSERT_TRUE(tutorial().hatchItemActionHint);
  tutorial().ShowGrowAnimalHint(here);  // this hint matters more than that of the box
  EXPECT_FALSE(tutorial().hatchItemActionHint);
  // The box's hand returns by itself once the more important one is hidden. After its own hint is
  // hidden below, nothing comes back.
  tutorial().HideGrowAnimalHint();
  EXPECT_TRUE(tutorial().hatchItemActionHint);
  tutorial().HideClickItemHatchHint();
  EXPECT_FALSE(hands().GetActiveHint());
}

// The mini-game's door lets only adults in.
TEST_F(HandHintTest, OnlyAnAdultIsLedThroughTheDoorOfTheGame) {
  auto& house = *HouseController::Instance;
  AnimalManager::Instance->FakeUnlockAnimal("cat", AnimalManager::Kid);
  house.animalList.erase("cat");
  const auto kid = house.SpawnKid("cat", {0, 0, -3});
  // The same call gives two different hands: while the cat is a kid the hand starts at the door,
  // `there`, and once it is an adult the hand starts at the adult.
  tutorial().ShowMinigameHint(there);
  ASSERT_TRUE(hands().GetActiveHint());
  EXPECT_TRUE(hands().GetActiveHint()->StartsAt(there));
  tutorial().HideMinigameHint();
  destroy(kid->object);
  AnimalManager::Instance->FakeUnlockAnimal("cat", AnimalManager::Adult);
  house.animalList.erase("cat");
  const auto adult = house.SpawnAdult("cat", {0, 0, -3});
  tutorial().ShowMinigameHint(there);
  ASSERT_TRUE(hands().GetActiveHint());
  EXPECT_TRUE(hands().GetActiveHint()->StartsAt(adult->transform));
}

// ---- The first steps

TEST_F(HandHintTest, TheStageOnlyGrows) {
  std::vector<int> told;
  TutorialManager::OnTutorialProgress.add([&](auto stage) { told.push_back(stage); });
  TutorialManager::SetCompletedTutorialStage(TutorialManager::FeedFirstBaby);
  TutorialManager::SetCompletedTutorialStage(TutorialManager::HatchFirstEgg);
  TutorialManager::SetCompletedTutorialStage(TutorialManager::FeedFirstBaby);
  StoryTimeManager::OnStoryTimeFinished("2SmellOfPancakes");
  // Three calls and one story leave two notices, both 4: going back to an earlier stage is silent,
  // repeating the present one is not, and this story does not count as progress.
  EXPECT_EQ(told, (std::vector{4, 4}));
  StoryTimeManager::OnStoryTimeFinished("1TheMoonLamp");
  EXPECT_EQ(tutorial().tutorialStage, TutorialManager::FirstStoryCompleted);

  // The stage is raised outside the house and read after coming back. The second call names an
  // earlier stage and must not lower it.
  changeTo("_StartScene");
  TutorialManager::SetCompletedTutorialStage(TutorialManager::PlayFirstMinigame);
  TutorialManager::SetCompletedTutorialStage(TutorialManager::FirstStoryCompleted);
  changeTo("House");
  EXPECT_EQ(tutorial().tutorialStage, TutorialManager::PlayFirstMinigame);
}

// After each step the player leaves the house and comes back, and is shown the same hint again.
TEST_F(HandHintTest, ANewPlayerIsLedFromStarsToMilk) {
  const auto comeBack = [this] {
    changeTo("_StartScene");
    changeTo("House");
  };
  // A hint may be missing altogether or exist without being shown, so both are checked.
  const auto shows = [](const Ref<ActionHint>& hint) { return hint && hint->IsShown; };
  TutorialManager::SetCompletedTutorialStage(TutorialManager::HatchFirstEgg);
  AnimalManager::Instance->UnlockAnimal("cat", AnimalManager::Baby);
  // Stars left lying are there again on the second day, and there are still three, not six.
  for (int day = 0; day < 2; ++day) {
    comeBack();
    ASSERT_EQ(HouseController::Instance->collectibleRewards.size(), 3u);
    EXPECT_TRUE(runUntil([&] { return shows(tutorial().collectablesActionHint); }, 7));
  }

  // The loop walks over a copy, so it is not disturbed if collecting a star changes the house's
  // own list.
  const auto stars = HouseController::Instance->collectibleRewards;
  for (auto& star : stars) star->CollectReward();
  // The three stars together make one reward, which may take a while to arrive.
  ASSERT_TRUE(runUntil([] { return CurrencyManager::Instance->GetCurrencyAmount("reward") == 1; }, 20));
  EXPECT_TRUE(runUntil([&] { return shows(tutorial().hatchItemActionHint); }, 7));
  comeBack();
  EXPECT_TRUE(runUntil([&] { return shows(tutorial().hatchItemActionHint); }, 7));
  const auto box = ItemManager::Instance->GetItemBox(GlobalConstants::MILK_MACHINE_TAG);
  EXPECT_NEAR(tutorial().hatchItemActionHint->GetPosition().x, box->transform->position().x, 0.1f);
}

// All three hints lie at the same spot beyond the right edge, so their markers would cover each
// other if each took its height from its target alone.
TEST_F(HandHintTest, MarkersAtOneEdgeDoNotHideEachOther) {
  std::vector<Ref<Transform>> markers;
  for (int i = 0; i < 3; ++i) {
    markers.push_back(Ref<Transform>(instantiate(Templates::get("hints/BoxMarker"))->transform));
    const auto hint = put("box hint", {20, -1, 0})->object->add<ItemHint>();
    HintManager::Instance->AddHintToList(Ref<SceneObject>(markers.back()->object), hint);
    hint->Show();
  }
  run(1);
  const auto apart = [&](int a, int b) { return std::abs(markers[a]->position().y - markers[b]->position().y); };
  // The closest pair decides: each two markers must be more than one unit apart in height.
  EXPECT_GT(std::min({apart(0, 1), apart(1, 2), apart(0, 2)}), 1);
  const float machineHeight = 3.4f;
  // The first marker must also stand higher than the top of the milk machine.
  EXPECT_GT(markers[0]->position().y, find<BabyFoodMachine>(Inactive::Include)->transform->position().y + machineHeight);
}

TEST_F(HandHintTest, MarkersStandStillOnceTheCoverOpens) {
  changeTo("_StartScene");
  // The scene is changed directly and the test goes on as soon as the new HintManager exists, so
  // that the marker is added as early as possible.
  GameManager::Instance->ChangeScene("House");
  ASSERT_TRUE(runUntil([] { return static_cast<bool>(HintManager::Instance); }, 30));
  const auto marker = instantiate(Templates::get("hints/BoxMarker"));
  const auto hint = put("box hint", {20, -1, 0})->object->add<ItemHint>();
  HintManager::Instance->AddHintToList(marker, hint);
  hint->Show();
  run(0.1);
  const auto place = marker->transform->position();
  run(1);
  // Compared without tolerance: the place reached after a tenth of a second must be the final one,
  // with no sliding afterwards.
  EXPECT_EQ(marker->transform->position(), place);
}

TEST_F(HandHintTest, OneLockAtEachEdgeLeadsToTheNearestBox) {
  std::vector<Ref<SceneObject>> markers;
  // Of 40, 20 and 30 on the right, 20 is nearest and keeps its marker. On the left -30 is alone
  // and keeps its own, and the box at 0 is in sight and needs none. The expected list follows this
  // order.
  for (const float x : {40.0f, 20.0f, 30.0f, -30.0f, 0.0f}) {
    markers.push_back(instantiate(Templates::get("hints/BoxMarker")));
    const auto hint = put("box hint", {x, -1, 0})->object->add<ItemHint>();
    HintManager::Instance->AddHintToList(markers.back(), hint);
    hint->Show();
  }
  run(1);
  std::vector<bool> seen;
  for (auto& marker : markers) seen.push_back(marker->isActiveItself());
  EXPECT_EQ(seen, (std::vector<bool>{false, true, false, true, false}));
}
