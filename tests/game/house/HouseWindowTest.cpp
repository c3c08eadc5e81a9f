/*
 * Checks a window that a grown-up opens with the action "FlipLampSwitch": who may use it, what an
 * interruption does and how announced intents keep others away. Most tests use a bare window from
 * `make` and a bear, and `poke` notes how each attempt ended. The last test uses the window of the
 * House scene, together with the creature's own AI.
 */
#include "game/creatures/Adult.h"
#include "game/creatures/GrownAnimal.h"
#include "game/creatures/Kid.h"
#include "game/house/rooms/HouseWindow.h"

#include "game/creatures/behaviour/ObjectOfInterest.h"
#include "game/progression/boxes/EggBox.h"
#include "tests/game/creatures/CreatureHouse.h"

using namespace nibbets;

class HouseWindowTest : public CreatureHouse {
 protected:
  HouseWindowTest() : bear(adult("bear", {2, 0, 0})), window(make()) {}
  static Ref<HouseWindow> make() {
    const auto object = SceneObject::create("Window");
    // The suffix and the slot have to be set before the window wakes, so it stays inactive until
    // then.
    object->setActive(false);
    const auto made = object->add<HouseWindow>();
    made->savedataSuffix = "hall";
    made->slots.resize(1);
    object->setActive(true);
    return made;
  }
  void poke() {
    window->FlipLampSwitch(bear, [this](Ref<GrownAnimal>, bool success) { note(success ? "done" : "not done"); });
  }
  bool isFree(const Ref<GrownAnimal>& animal) { return window->CheckAvailability(animal, "FlipLampSwitch", true); }

  Ref<Adult> bear;
  Ref<HouseWindow> window;
};

TEST_F(HouseWindowTest, APokeOpensItForGood) {
  run(0.1);
  EXPECT_FALSE(isFree(kid("dog")));
  ASSERT_TRUE(isFree(bear));
  EXPECT_FALSE(window->IsOn());
  poke();
  ASSERT_TRUE(runUntil([&] { return !notes.empty(); }, 5));
  EXPECT_EQ(takeNotes(), std::vector<std::string>{"done"});
  EXPECT_TRUE(window->IsOn());
  EXPECT_FALSE(bear->interactingItem);
  run(4);
  // The window is still closed to the bear four seconds after the poke, and free again after 5.2.
  EXPECT_FALSE(isFree(bear));
  run(1.2);
  EXPECT_TRUE(isFree(bear));
  destroyNow(window->object);
  // The new window has the same suffix, so it finds the open state that the first one saved.
  window = make();
  run(0.1);
  EXPECT_TRUE(window->IsOn());
}

TEST_F(HouseWindowTest, WhoeverIsInterruptedLeavesItAsItIsAndIsToldOnce) {
  run(0.1);
  poke();
  run(0.1);
  window->Interrupt(bear, false, {});
  // Long enough for a late "done" or a second "not done" to show up.
  run(3);
  EXPECT_EQ(notes, std::vector<std::string>{"not done"});
  EXPECT_FALSE(window->IsOn());
}

TEST_F(HouseWindowTest, OneAnnouncesItselfAtATime) {
  run(0.1);
  const auto owl = adult("owl");
  window->DeclareIntent(bear, "FlipLampSwitch");
  window->DeclareIntent(owl, "FlipLampSwitch");
  EXPECT_FALSE(isFree(owl));
  EXPECT_TRUE(isFree(bear));
  // The owl's intent never took hold, so taking it back must not release the bear's.
  window->RemoveIntent(owl);
  EXPECT_FALSE(isFree(owl));
  window->RemoveIntent(bear);
  EXPECT_TRUE(isFree(owl));
}

TEST_F(HouseWindowTest, GrownUpsDrawTheCurtainsOfTheLivingRoom) {
  // The fixture's window has the same name, so it has to go before the one of the house is looked
  // up.
  destroyNow(window->object);
  const auto real = thing("Window").get<HouseWindow>();
  EXPECT_FALSE(real->lampOnSprite->isEnabled());
  // The view reaches the living room once the nearer boxes are open.
  for (auto& box : std::vector(ItemManager::Instance->activeItemBoxList)) box->SetUnlocked();
  for (auto* key : {"rabbit", "dog"}) ItemManager::Instance->GetEggBox(key)->SetUnlocked();
  const auto owl = adult("owl", {27, 0, 0});
  run(0.1);
  // The action is chosen for the owl, so the test does not wait for the AI to think of it.
  owl->animalAI->SelectAction(real->object->get<ObjectOfInterest>());
  EXPECT_TRUE(runUntil([&] { return real->IsOn(); }, 20));
  EXPECT_TRUE(real->lampOnSprite->isEnabled());
}
