#include "engine/draw/Camera.h"
#include "game/creatures/Adult.h"
#include "game/creatures/GrownAnimal.h"
#include "game/creatures/Kid.h"
#include "game/furniture/bathroom/Bath.h"
#include "game/furniture/bathroom/BathSponge.h"
#include "game/furniture/bathroom/BathroomDuck.h"
#include "game/furniture/bathroom/BathroomWindow.h"
#include "game/furniture/bathroom/Sink.h"
#include "game/furniture/bathroom/Toilet.h"
#include "game/house/HouseAreas.h"
#include "tests/game/furniture/SlotHouse.h"

using namespace nibbets;

// What grown-ups do with water: the toilet, the bath with its toys, and the kitchen sink.
class BathroomTest : public SlotHouse {
 protected:
  BathroomTest() {
    for (const char* room : {"Bathroom", "Kitchen"}) HouseAreas::Instance->SetRoomActive(room);
    HouseAreas::Instance->RecalculateActiveArea();
    toilet = thing("Toilet").get<Toilet>();
    bath = thing("Bath").get<Bath>();
    sink = thing("Sink").get<Sink>();
    window = thing("Bathroom window").get<BathroomWindow>();
    run(0.1);
  }

  // Puts the creature into a thing as a player does who picks it up and lets it go at once.
  template <class Thing, class Activate>
  void drop(const Ref<Thing>& thing, Activate activate, const Ref<GrownAnimal>& animal) {
    animal->OnDragStart({});
    ASSERT_TRUE(runUntil([&] { return animal->bodyState() == Body::Dragging; }, 5));
    animal->ForgetDrag();
    use(thing, activate, animal);
  }
  static void tap(Tappable& thing, glm::vec3 place) {
    const auto pixel = Camera::main()->worldToScreen(place);
    thing.OnClickStart(pixel);
    thing.OnClickEnd(pixel);
  }
  void tapToilet(float x) { tap(*toilet, toilet->transform->position() + glm::vec3(x, 1, 0)); }
  int sounds(const std::string& clip) {
    int playing = 0;
    for (auto& sound : findAll<SoundObject>()) playing += sound->source && sound->source->clip && sound->source->clip->name() == clip;
    return playing;
  }
  void hold(glm::vec3 place) { bath->sponge->OnDragContinue(Camera::main()->worldToScreen(place), TouchPhase::Moved); }
  bool isAtHome(const BathToy& toy) { return toy.transform->parent() == Ref<Transform>(thing("Bathroom").transform); }

  Ref<Toilet> toilet;
  Ref<Bath> bath;
  Ref<Sink> sink;
  Ref<BathroomWindow> window;
};

TEST_F(BathroomTest, TheToiletIsUsedBehindAClosedDoorAndTheSinkInTheOpen) {
  const auto owl = adult("owl", before(*sink));
  use(sink, &Sink::ActivateSink, owl);
  ASSERT_TRUE(runUntil([&] { return owl->bodyState() == Body::Animating; }, 5));
  EXPECT_EQ(owl->skinController->activeAttachments.size(), 3u);  // the drops of water are attachments
  EXPECT_EQ(sounds("sink-wash1") + sounds("sink-wash2"), 1);
  ASSERT_TRUE(awaitReport(owl, 10));
  EXPECT_EQ(reports[owl].good, 1);
  EXPECT_TRUE(owl->skinController->activeAttachments.empty());
  EXPECT_LT(heightAboveFloor(owl), 0.01f);

  const auto bear = adult("bear", before(*toilet, 3));
  EXPECT_FALSE(toilet->CheckAvailability(kid("dog"), "ActivateQPM", false));
  use(toilet, &Toilet::ActivateQPM, bear);
  ASSERT_TRUE(runUntil([&] { return toilet->doorOpen; }, 10));
  ASSERT_TRUE(runUntil([&] { return !toilet->doorOpen; }, 10));
  run(1);
  tapToilet(0);
  EXPECT_FALSE(toilet->doorOpen);  // the door stays shut while the toilet is in use
  EXPECT_EQ(sounds("flush"), 0);
  ASSERT_TRUE(awaitReport(bear, 15));
  EXPECT_EQ(reports[bear].good, 1);
  EXPECT_FALSE(toilet->doorOpen);
  EXPECT_LT(heightAboveFloor(bear), 0.01f);

  // The player opens the door, flushes, which works again only when the water has run, and closes the door.
  run(3);
  tapToilet(2);  // where an open door would hang
  EXPECT_FALSE(toilet->doorOpen);
  tapToilet(0);
  EXPECT_TRUE(toilet->doorOpen);
  tapToilet(0);
  tapToilet(0);
  EXPECT_EQ(sounds("flush"), 1);
  tapToilet(2);
  EXPECT_FALSE(toilet->doorOpen);

  // The door opens when a creature is carried past, and closes by itself only then.
  bear->OnDragStart({});
  run(0.1);
  bear->transform->setPosition(toilet->transform->position() + glm::vec3(0, 5, -3));
  toilet->onFrame();
  EXPECT_TRUE(toilet->doorOpen);
  bear->transform->setPosition(toilet->transform->position() + glm::vec3(4, 5, -3));
  toilet->onFrame();
  EXPECT_FALSE(toilet->doorOpen);
}

TEST_F(BathroomTest, ABathWithSpongeDuckAndShower) {
  const auto bear = adult("bear", before(*bath));
  auto& sponge = *bath->sponge;
  auto& duck = *bath->duck;
  tap(duck, duck.transform->position());
  EXPECT_FALSE(duck.IsInBath());  // the duck stays on its shelf while the bath is empty
  drop(bath, &Bath::ActivateBath, bear);
  ASSERT_TRUE(runUntil([&] { return sponge.collider->isEnabled(); }, 5));
  tap(duck, duck.transform->position());
  EXPECT_TRUE(duck.IsInBath());

  const auto belly = bath->spongeInteractionCollider->bounds().center();
  sponge.OnDragStart(Camera::main()->worldToScreen(belly));
  hold(belly);
  run(6);
  const float foam = bear->foamController->GetFoamTime();
  EXPECT_GT(foam, 1.5f);
  EXPECT_EQ(sounds("sponge"), 1);
  hold(belly + glm::vec3(5, 0, 0));
  run(6);  // nobody leaves the bath while the player holds the sponge
  EXPECT_TRUE(bath->IsItemInUse());
  EXPECT_EQ(sounds("sponge"), 0);
  sponge.OnDragEnd(Camera::main()->worldToScreen(belly));
  hold(belly);
  sponge.OnDragStart(Camera::main()->worldToScreen(belly));
  run(3);
  sponge.OnDragEnd(Camera::main()->worldToScreen(belly));

  ASSERT_TRUE(awaitReport(bear, 20));
  EXPECT_EQ(reports[bear].good, 1);
  EXPECT_LT(heightAboveFloor(bear), 0.01f);
  run(2);
  EXPECT_TRUE(isAtHome(sponge) && isAtHome(duck));
  EXPECT_FALSE(sponge.collider->isEnabled());

  // The shower also runs in an empty bath. A sponge that is still held when the bath ends returns to its shelf.
  tap(*bath, bath->transform->position());
  run(3);
  EXPECT_EQ(sounds("shower"), 1);
  drop(bath, &Bath::ActivateBath, bear);
  run(1.5);
  EXPECT_EQ(sounds("shower"), 0);
  sponge.OnDragStart(Camera::main()->worldToScreen(belly));
  bear->GetInterrupted(true, {});
  run(1);
  EXPECT_FALSE(isAtHome(sponge));
  sponge.OnDragEnd(Camera::main()->worldToScreen(belly));
  run(2);
  EXPECT_TRUE(isAtHome(sponge));
  EXPECT_FALSE(bath->spongePickedUp || sponge.collider->isEnabled());

  // Each half of the window has a curtain of its own.
  tap(*window, window->transform->position() + glm::vec3(0.5f, -1, 0));
  run(1);
  EXPECT_EQ(window->curtainLeft->transform->localScale().x, 1);
  EXPECT_EQ(window->curtainRight->transform->localScale().x, window->minScaleThreshold);
}

TEST_F(BathroomTest, WhoeverIsCalledAwayBeforeTheWashIsNotClean) {
  const auto owl = adult("owl", before(*sink));
  for (const bool hasBegun : {false, true}) {
    SCOPED_TRACE(hasBegun);
    reports.clear();
    use(sink, &Sink::ActivateSink, owl);
    ASSERT_TRUE(runUntil([&] { return owl->bodyState() == (hasBegun ? Body::Animating : Body::Jumping); }, 5));
    owl->GetInterrupted(false, {});
    ASSERT_TRUE(awaitReport(owl, 5));
    EXPECT_EQ(reports[owl].good, hasBegun);
    EXPECT_LT(heightAboveFloor(owl), 0.01f);
    EXPECT_TRUE(owl->skinController->activeAttachments.empty());
  }
}

// Whenever a stay is interrupted, it reports its end once and leaves nothing behind.
TEST_F(BathroomTest, InterruptionsEndEveryStayOnce) {
  const auto bear = adult("bear");
  struct Case {
    const char* what;
    std::function<void()> begin;
  };
  const auto put = [&](const Component& thing) { bear->transform->setPosition(before(thing)); };
  const std::vector<Case> cases{
      {"toilet", [&] { put(*toilet), use(toilet, &Toilet::ActivateQPM, bear); }},
      {"dropped on the toilet", [&] { put(*toilet), drop(toilet, &Toilet::ActivateQPM, bear); }},
      {"bath", [&] { put(*bath), drop(bath, &Bath::ActivateBath, bear); }},
      {"sink", [&] { put(*sink), use(sink, &Sink::ActivateSink, bear); }},
      {"dropped into the sink", [&] { put(*sink), drop(sink, &Sink::ActivateSink, bear); }},
  };
  for (auto& [what, begin] : cases)
    for (const bool isInstant : {true, false})
      for (const double moment : {0.02, 0.4, 1.3, 2.2, 3.7}) {
        SCOPED_TRACE(testing::Message() << what << (isInstant ? " at once" : "") << " after " << moment);
        reports.clear();
        begin();
        run(moment);
        int told = 0;
        bear->GetInterrupted(isInstant, [&] { ++told; });
        ASSERT_TRUE(runUntil([&] { return told > 0; }, 15));
        run(2);
        EXPECT_EQ(told, 1);
        EXPECT_EQ(reports[bear].all(), 1);
        EXPECT_TRUE(isInstant || heightAboveFloor(bear) < 0.01f);
        EXPECT_TRUE(toilet->toiletSlot.IsEmpty() && bath->bathSlot.IsEmpty() && sink->sinkSlot.IsEmpty());
        EXPECT_TRUE(bear->skinController->activeAttachments.empty());
        EXPECT_FALSE(toilet->doorOpen);
        EXPECT_TRUE(isAtHome(*bath->sponge));
        bear->GetInterrupted(true, {});
        bear->ChangeBodyState(Body::None);
      }
}
