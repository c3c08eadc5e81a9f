/*
 * Plays the start of the game by touch alone, from the first egg until each room is open. The
 * helpers move the view to a target, touch it where it appears on the screen and let game time
 * pass; letItGrowUp, openTheLamp and watch return whether the wanted state came about, so the test
 * can assert them one by one. Rewards tie the steps together, since the stars of one step have to
 * be picked up before the next can be paid.
 */
#include "game/creatures/GrownAnimal.h"
#include "game/creatures/Kid.h"
#include "game/creatures/growing/AnimalManager.h"
#include "game/house/purse/CollectibleReward.h"
#include "game/progression/hints/HintManager.h"
#include "game/story/StoryTimeManager.h"
#include "tests/game/progression/FirstMinutes.h"

using namespace nibbets;

// A new player who cannot read, and has nobody who could.
class NewPlayerTest : public FirstMinutes {
 protected:
  // Empty while the house has no cat. letItGrowUp uses the result unchecked, which is why it calls
  // this only while the stage is Kid.
  static Ref<Kid> kid() {
    const auto cat = house().GetAnimalObject("cat");
    return cat ? cat->get<Kid>() : Ref<Kid>();
  }
  // Searches again in each round, because a tap or the wait may remove stars. The limit of 12
  // rounds ends the loop even if one cannot be picked up.
  void pickUpStars() {
    for (int i = 0; i < 12 && !findAll<CollectibleReward>().empty(); ++i) {
      const auto star = findAll<CollectibleReward>().front();
      lookAt(star->transform->position());
      if (star) tap(onScreen(star->transform->position()));  // a star that is gone was collected by itself
      game().run(1);
    }
    game().run(4);
  }
  bool letItGrowUp() {
    for (int i = 0; i < 300 && stage() == AnimalManager::Kid; ++i) {
      if (kid()->readyToGrowUp()) {
        lookAt(kid()->transform->position());
        tap(onScreen(kid()->skeletonAnimation->bounds().center()));
      } else if (kid()->GetNeedValue(HUNGER) < 30 && kid()->bodyState() != GrownAnimal::ANIMAL_BODY_STATE::Sleeping) {
        const auto bottle = machine()->transform->toWorld({1.3f, 0.9f, 0}), mouth = kid()->skeletonAnimation->bounds().center();
        // The drag needs both of its ends on the screen, so the view goes to the middle between
        // bottle and mouth.
        lookAt((bottle + mouth) / 2.0f);
        Hand(game()).drag(onScreen(bottle), onScreen(mouth), 1);
      }
      game().run(2);
    }
    return stage() == AnimalManager::Adult;
  }
  bool openTheLamp() {
    const auto box = ItemManager::Instance->GetItemBox("nursery_lamp");
    lookAt(box->transform->position());
    tap(Hand::pointOf(*box->lockGraphic));
    return openUntil([] { return ItemManager::Instance->GetItem("nursery_lamp")->object->isActiveInHierarchy(); });
  }
  bool watch(const std::string& story) {
    const double longestWait = 310;  // seconds; some stories are offered only a while after the last one
    if (!waitFor([&] { return static_cast<bool>(HintManager::Instance->GetStoryHint(story)); }, longestWait)) return false;
    const auto hint = HintManager::Instance->GetStoryHint(story);
    lookAt(hint->transform->position());
    tap(Hand::pointOf(*hint->object));
    return waitFor([&] { return StoryTimeManager::Instance->IsStoryTimeFinished(story); }, 90);
  }
};

// The cat alone is enough to open all rooms, without a single mini-game.
TEST_F(NewPlayerTest, GetsFromTheFirstEggIntoTheLastRoom) {
  begin("House");
  for (auto step : steps) ASSERT_TRUE((this->*step)());
  pickUpStars();
  ASSERT_TRUE(letItGrowUp());
  pickUpStars();
  ASSERT_TRUE(openTheLamp()) << rewards();
  for (auto* story : {"1TheMoonLamp", "2SmellOfPancakes", "3MuddyPaws", "5RainyDay"}) {
    if (story == std::string("5RainyDay")) {  // this story only comes on another day
      Engine::setPaused(true, "another application");
      // Only the device clock jumps, while the engine is paused. With more than 24 hours the date
      // changes at whatever time of day the test started.
      game().deviceMilliseconds += 31 * 3600 * 1000LL;
      Engine::setPaused(false, "another application");
    }
    ASSERT_GE(rewards(), 1) << story;  // hidden rewards may add more
    ASSERT_TRUE(watch(story)) << story;
    game().run(2);
    pickUpStars();
  }
  for (auto& room : house().rooms) EXPECT_TRUE(room->isActive) << room->GetRoomKey();
}
