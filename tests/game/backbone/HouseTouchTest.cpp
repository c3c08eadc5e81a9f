/*
 * Plays the house scene with scripted fingers and checks who hears of a touch, how far the view
 * scrolls and what is left behind afterwards. Small listeners are put into the scene and write
 * what they hear into the notes of the running test, which compares them in order. Fingers report
 * to the input, a frame lets the game handle that, and then the notes, the camera or the touch
 * controls are read. Positions are in pixels on the screen and in units in the house, 72 pixels to
 * a unit at 1280 by 720.
 */
#include "game/house/HouseAreas.h"
#include "tests/game/backbone/PlayingTest.h"
#include "tests/game/backbone/SwipeBesideAHeel.h"

#include "engine/input/Input.h"
#include "engine/input/Screen.h"
#include "engine/physics/Collider2D.h"
#include "game/backbone/camera/CameraController.h"
#include "game/backbone/touches/IClickable.h"
#include "game/backbone/touches/IDraggable.h"
#include "game/backbone/touches/Tappable.h"
#include "game/backbone/touches/TouchControls.h"
#include "game/backbone/windows/UIManager.h"
#include "game/house/HouseCollectables.h"
#include "game/house/purse/CollectibleReward.h"

using namespace nibbets;

namespace {

// The listeners are components without a way to the test, so they reach its notes through this
// pointer. The constructor of the fixture points it at the notes of the test that runs now.
std::vector<std::string>* heard = nullptr;
// Runs for each touch that the thing hears of, for example to open a window.
std::function<void(const std::string&)> answer;

// The note is written before the answer runs. An answer that switches touches off causes further
// notes, and those have to come after the one that set it off.
void tell(const std::string& what) {
  heard->push_back(what);
  if (answer) answer(what);
}

// Can be both tapped and carried. A press begins as a tap; once the finger slides too far the tap
// is canceled and the toy picked up, which gives three notes in that order.
class Toy : public Component, public IDraggable, public IClickable {
 public:
  int priority = 50;
  void hear(const std::string& what) { tell(object->name + " " + what); }
  int GetPriority() override { return priority; }
  Transform* GetTransform() override { return transform; }
  bool IsInterruptible(bool) override { return true; }
  void OnDragStart(glm::vec3) override { hear("picked up"); }
  void OnDragContinue(glm::vec3, TouchPhase) override {}
  void OnDragEnd(glm::vec3) override { hear("dropped"); }
  void OnDragCanceled(glm::vec3) override { hear("drag canceled"); }
  void OnClickStart(glm::vec3) override { hear("pressed"); }
  void OnClickContinue(glm::vec3) override {}
  void OnClickEnd(glm::vec3) override { hear("tapped"); }
  void OnClickCanceled(glm::vec3) override { hear("tap canceled"); }
};

class Bell : public Component, public IClickable {
 public:
  int priority = 50;
  void hear(const std::string& what) { tell(object->name + " " + what); }
  int GetPriority() override { return priority; }
  Transform* GetTransform() override { return transform; }
  void OnClickStart(glm::vec3) override { hear("pressed"); }
  void OnClickContinue(glm::vec3) override {}
  void OnClickEnd(glm::vec3) override { hear("tapped"); }
  void OnClickCanceled(glm::vec3) override { hear("tap canceled"); }
};

// Leaves the decision whether a touch was a tap to Tappable, where the bell takes the end of a
// click as one. The base has to hear of the start too, hence the call to it before the note.
class Chime : public Component, public Tappable {
 public:
  Transform* GetTransform() override { return transform; }
  void OnClickStart(glm::vec3 touchPos) override {
    Tappable::OnClickStart(touchPos);
    tell(object->name + " pressed");
  }
  void OnClickCanceled(glm::vec3) override { tell(object->name + " tap canceled"); }

 protected:
  void OnTap() override { tell(object->name + " tapped"); }
};

}  // namespace

class HouseTouchTest : public PlayingTest {
 protected:
  HouseTouchTest() {
    heard = &notes;
    // The answer is a global and would outlive the test that set it, so every test starts without
    // one.
    answer = {};
    play("House");
    // The scene has to be loaded before these instances can be used. The area is 72 units wide and
    // 10 high, exactly the height of a picture at camera size 5, so there is room to scroll
    // sideways but not up or down. The caches are dropped after the rebuild because they would
    // describe the old area.
    HouseAreas::Instance->activeAreaConfinerController->RebuildConfiner({{-36, -3.6f, 0}, {36, 6.4f, 0}});
    CameraController::Instance->InvalidateConfinerCaches();
  }
  template <class T>
  Ref<T> put(const std::string& name, glm::vec3 place) {
    const auto object = SceneObject::create(name);
    object->transform->setPosition(place);
    // Two units are 144 pixels at 1280 by 720, so a finger 60 pixels beside the middle still
    // touches the thing.
    object->add<BoxCollider2D>()->setSize({2, 2});
    return object->add<T>();
  }
  static float view() { return Camera::main()->transform->position().x; }
  // Picks `toy` up with this finger.
  void carry(int finger, const Ref<Toy>& toy) {
    const auto place = at(toy);
    Input::fingerDown(finger, place);
    frame();
    // 60 pixels are more than a tap may slide on a screen 1280 wide, where 51 already cancel it.
    // The press needs a frame of its own first, so that the toy is under the finger when the
    // movement begins.
    Input::fingerMove(finger, place + glm::vec2(60, 0));
    run(0.05);
    // A failed ASSERT leaves this helper but not the test that called it, so the test runs on and
    // may report more failures.
    ASSERT_EQ(notes.back(), toy->object->name + " picked up");
  }
  void expectNothingHeld() {
    EXPECT_TRUE(TouchControls::Instance->activeTouches.empty());
    EXPECT_EQ(CameraController::Instance->GetActiveCam()->object->name, "Standard view");
    // A carried toy hangs on the active camera as its child. A child left on a camera is therefore
    // a toy that was never let go.
    for (auto& camera : CameraController::Instance->vCamList) EXPECT_EQ(camera->transform->childCount(), 0);
  }
  // The place on the screen changes whenever the view scrolls, so ask again after a swipe instead
  // of keeping an old result.
  glm::vec2 at(const Ref<Component>& thing) { return Hand::pointOf(*thing->object); }
  using Words = std::vector<std::string>;
};

TEST_F(HouseTouchTest, TapsReachTheOneThatAsksMost) {
  // The smaller number goes first: the bell behind has 10 and is heard, though the one before it,
  // with the usual 50, is nearer to the camera.
  put<Bell>("back", {0, 0, 2})->priority = 10;
  const auto front = put<Bell>("front", {0, 0, 1});
  hand.tap(at(front));
  EXPECT_EQ(takeNotes(), (Words{"back pressed", "back tapped"}));
  put<Toy>("toy", {0, 0, 0})->priority = 60;
  hand.tap(at(front));
  EXPECT_EQ(takeNotes(), (Words{"toy pressed", "toy tapped"}));  // the search for a listener ends at something that can be carried
  // A button that covers the same place keeps the tap to itself, and nothing in the house may hear
  // of it.
  thing("Settings button").transform->setPosition(front->transform->position());
  hand.tap(at(front));
  EXPECT_TRUE(notes.empty());
}

TEST_F(HouseTouchTest, ATapMaySlideByTheSameShareOfEveryScreen) {
  const Ref<Component> things[] = {put<Bell>("bell", {-3, 0, -8}), put<Chime>("chime", {0, 0, -8}), put<Toy>("toy", {3, 0, -8})};
  for (const glm::ivec2 size : {glm::ivec2(1280, 720), glm::ivec2(2560, 1600), glm::ivec2(3840, 2160)}) {
    Screen::setSize(size.x, size.y);
    run(0.1);
    // The limit is a share of the width, not a number of pixels. 0.015 of 3840 are 57.6 pixels and
    // still a tap, while 0.04 of 1280 are 51.2 and already too far.
    for (auto& [share, answer] : std::map<float, std::string>{{0.015f, "tapped"}, {0.04f, "tap canceled"}})
      for (auto& thing : things) {
        const auto place = at(thing);
        Input::fingerDown(1, place);
        frame();
        Input::fingerMove(1, place + glm::vec2(share * static_cast<float>(size.x), 0));
        frame();
        Input::fingerUp(1, place + glm::vec2(share * static_cast<float>(size.x), 0));
        run(0.1);
        const auto name = thing->object->name + " ";
        // The first note is the press and the second the verdict. A toy that slides too far may
        // add notes about being carried, so the whole list isn't compared.
        EXPECT_EQ(takeNotes().at(1), name + answer) << size.x << " pixels wide, " << share;
        run(1);
      }
  }
}

TEST_F(HouseTouchTest, AThingAnswersBesideAThumbThatRestsOnIt) {
  const auto chime = put<Chime>("chime", {0, 0, -8});
  // Both fingers are on the chime, 120 pixels apart. What the resting thumb caused is thrown away,
  // so the notes that follow belong to the second finger.
  Input::fingerDown(1, at(chime) - glm::vec2(60, 0));
  run(0.1);
  takeNotes();
  hand.tap(at(chime) + glm::vec2(60, 0));
  EXPECT_EQ(takeNotes(), (Words{"chime pressed", "chime tapped"}));
}

// However few pictures a second there are, the finger's last stretch comes together with its end.
TEST_F(HouseTouchTest, TheHouseFollowsAllOfAQuickSwipe) {
  constexpr double kSwipe = 0.1;
  constexpr float kWay = 360;
  const auto bell = put<Bell>("bell", {0, 0, -8});
  for (const double pictures : {60, 20, 12, 5}) {
    SCOPED_TRACE(pictures);
    // Each round scrolls the house by 5 units, so the bell is put back into the middle. Four
    // rounds make 20 units, which stays short of the edge; there the view would stop and the sum
    // be wrong.
    bell->transform->setPosition({view(), 0, -8});
    frame();
    const float before = view();
    const auto start = at(bell);
    Input::fingerDown(1, start);
    // At 5 pictures a second this runs once, with no distance covered, and all 360 pixels arrive
    // with the end of the touch. At 12 it runs twice and the last 60 pixels are left for the end.
    for (double passed = 0; passed < kSwipe; passed += 1 / pictures) {
      Input::fingerMove(1, start - glm::vec2(kWay * static_cast<float>(passed / kSwipe), 0));
      frame(1 / pictures);
    }
    Input::fingerUp(1, start - glm::vec2(kWay, 0));
    run(0.1);
    EXPECT_EQ(takeNotes(), (Words{"bell pressed", "bell tap canceled"}));
    EXPECT_NEAR(view() - before, kWay / 72, 0.01f);
  }
}

TEST_F(HouseTouchTest, AFingerThatHasSwipedWhileNothingCouldBeTouchedTapsNothing) {
  const auto bell = put<Bell>("bell", {-3, 0, -8});
  const auto toy = put<Toy>("toy", {3, 0, -8});
  for (const auto& thing : {Ref<Component>(bell), Ref<Component>(toy)})
    for (const float way : {0, 60}) {
      const auto place = at(thing);
      TouchControls::Instance->EnableTouches(false);
      Input::fingerDown(1, place - glm::vec2(way, 0));
      frame();
      Input::fingerMove(1, place);
      frame();
      TouchControls::Instance->EnableTouches(true);
      run(0.1);
      Input::fingerUp(1, place);
      run(0.1);
      const auto name = thing->object->name;
      EXPECT_EQ(takeNotes(), way == 0 ? (Words{name + " pressed", name + " tapped"}) : Words{});
    }
}

TEST_F(HouseTouchTest, AThumbThatHasRestedBesideAWindowTapsNothingOnceThatIsClosed) {
  const auto bell = put<Bell>("bell", {0, 0, -8});
  // The thumb comes down either before the window opens or while it is open. In both cases it
  // rests for a second with touches switched off, which is too long to count as a tap when it is
  // lifted later.
  for (const bool wasThereBefore : {false, true}) {
    if (wasThereBefore) Input::fingerDown(1, at(bell));
    frame();
    TouchControls::Instance->EnableTouches(false);
    if (!wasThereBefore) Input::fingerDown(1, at(bell));
    run(1);
    // A thumb that was there before has already caused notes by now. They are dropped, so that
    // what is left comes from the time after the window.
    takeNotes();
    TouchControls::Instance->EnableTouches(true);
    run(0.1);
    Input::fingerUp(1, at(bell));
    run(0.1);
    EXPECT_EQ(takeNotes(), Words());
    // The finger that was ignored mustn't leave the bell deaf: the next tap has to work as usual.
    hand.tap(at(bell));
    EXPECT_EQ(takeNotes(), (Words{"bell pressed", "bell tapped"}));
  }

  TouchControls::Instance->EnableTouches(false);
  Input::fingerDown(1, at(bell));
  // Here the thumb rests for 0.2 seconds behind the window and a second after it. The bell does
  // hear the press this time, but lifting the thumb cancels it.
  run(0.2);
  TouchControls::Instance->EnableTouches(true);
  run(1);
  Input::fingerUp(1, at(bell));
  run(0.1);
  EXPECT_EQ(takeNotes(), (Words{"bell pressed", "bell tap canceled"})) << "most of the rest was after the window had been closed";
}

TEST_F(HouseTouchTest, AThumbThatRestsTapsNothingOnceAnotherFingerHasSwipedOrCarried) {
  const auto bell = put<Bell>("bell", {0, 0, -8});
  const auto toy = put<Toy>("toy", {0, 0, -8});
  const auto& windows = *UIManager::Instance;
  for (const double pictures : {60, 20})
    for (const bool carries : {false, true})
      for (const auto& below : {Ref<SceneObject>(bell->object), Ref<SceneObject>(findObject("Settings button"))}) {
        SCOPED_TRACE(below->name + (carries ? ", carries, " : ", swipes, ") + std::to_string(pictures));
        // Earlier rounds have scrolled the house, so bell and toy are placed anew beside the
        // middle of the view. The frame after that lets the game take note before their places on
        // the screen are asked for.
        bell->transform->setPosition({view() - 3, 0, -8});
        toy->transform->setPosition({view() + 3, 0, -8});
        frame();
        const auto thumb = Hand::pointOf(*below);
        Input::fingerDown(1, thumb);
        run(0.6, 1 / pictures);
        glm::vec2 finger = carries ? at(toy) : glm::vec2(900, 100);
        Input::fingerDown(2, finger);
        // Five steps of 20 pixels make 100, well past what a tap may slide. Each step follows a
        // frame, so the last one reaches the game together with the lifting of the finger.
        for (int step = 0; step < 5; ++step) {
          frame(1 / pictures);
          Input::fingerMove(2, finger -= glm::vec2(20, 0));
        }
        Input::fingerUp(2, finger);
        frame(1 / pictures);
        Input::fingerUp(1, thumb);
        run(0.5, 1 / pictures);
        const auto told = takeNotes();
        EXPECT_EQ(std::ranges::count(told, "bell tapped"), 0);
        // The bool counts as 0 or 1: the toy is dropped exactly once if it was carried and
        // otherwise not at all.
        EXPECT_EQ(std::ranges::count(told, "toy dropped"), carries);
        // Half of the rounds have the thumb on the settings button, whose window would be active
        // now if the thumb had counted as a tap.
        EXPECT_FALSE(windows.GetActiveWindow());
      }
}

TEST_F(HouseTouchTest, AFirmFingerMayTremble) {
  const Ref<Component> things[] = {put<Bell>("bell", {-3, 0, -8}), put<Chime>("chime", {0, 0, -8}), put<Toy>("toy", {3, 0, -8})};
  for (const glm::ivec2 size : {glm::ivec2(1280, 720), glm::ivec2(2560, 1600)}) {
    Screen::setSize(size.x, size.y);
    run(0.1);
    for (const double pictures : {60, 20})
      for (const double seconds : {0.6, 1.5, 3.0})
        for (auto& thing : things) {
          const auto place = at(thing);
          Input::fingerDown(1, place);
          for (double passed = 0; passed < seconds; passed += 1 / pictures) {
            frame(1 / pictures);
            // The finger strays by at most one pixel in each direction, far below the 19 that
            // still are a tap at a width of 1280. How long it stays, up to three seconds, mustn't
            // matter.
            Input::fingerMove(1, place + glm::vec2(std::sin(50 * passed), std::cos(70 * passed)));
          }
          Input::fingerUp(1, place);
          run(0.1);
          const auto name = thing->object->name;
          EXPECT_EQ(takeNotes(), (Words{name + " pressed", name + " tapped"})) << seconds << " s, " << pictures << " pictures a second";
        }
  }
}

TEST_F(HouseTouchTest, ASecondChildTapsWhileAnotherOneSwipesOrCarries) {
  const auto chime = put<Chime>("chime", {0, 0, -8});
  const auto toy = put<Toy>("toy", {0, 0, -8});
  for (const double pictures : {60, 20})
    for (const bool carries : {false, true}) {
      toy->transform->setPosition({view() + 3, 0, -8});
      frame();
      glm::vec2 finger = carries ? at(toy) : glm::vec2(1100, 100);
      Input::fingerDown(2, finger);
      frame(1 / pictures);
      int taps = 0;
      for (int step = 0; step < 40; ++step) {
        Input::fingerMove(2, finger -= glm::vec2(10, 0));
        // The second finger comes down at steps 2, 10, 18, 26 and 34 and goes up two steps later,
        // which makes five taps in 40 steps. The chime is moved each time because the swipe may
        // have scrolled it away from its place in the view.
        if (step % 8 == 2) {
          chime->transform->setPosition({view() - 5, 2, -8});
          frame();
          Input::fingerDown(3, at(chime));
        }
        if (step % 8 == 4) {
          Input::fingerUp(3, at(chime));
          ++taps;
        }
        frame(1 / pictures);
      }
      Input::fingerUp(2, finger);
      run(0.2);
      EXPECT_EQ(std::ranges::count(takeNotes(), "chime tapped"), taps) << pictures << (carries ? ", carries" : ", swipes");
    }
}

// The buttons move along with the camera, also in the frame in which a finger comes down on one.
TEST_F(HouseTouchTest, AButtonAnswersWhileAnotherChildSwipesQuickly) {
  // The button keeps its place on the screen while the house scrolls, so one reading serves for
  // all rounds.
  const auto button = Hand::pointOf(thing("Settings button"));
  for (const double pictures : {60, 20})
    for (const float step : {-150.0f, 150.0f}) {
      SCOPED_TRACE(std::to_string(pictures) + " pictures a second, by " + std::to_string(step));
      glm::vec2 finger(640 - step, 100);
      Input::fingerDown(2, finger);
      frame(1 / pictures);
      Input::fingerMove(2, finger += glm::vec2(step, 0));
      frame(1 / pictures);
      const float before = view();
      // The movement and the new finger arrive in the same frame. 150 pixels move the camera by
      // about 2 units, so a button still looked for at its old place in the house would be missed.
      Input::fingerMove(2, finger += glm::vec2(step, 0));
      Input::fingerDown(3, button);
      frame(1 / pictures);
      EXPECT_GT(std::abs(view() - before), 1);
      Input::fingerUp(2, finger);
      Input::fingerUp(3, button);
      run(1);
      const auto window = UIManager::Instance->GetActiveWindow();
      // Stops here if no window has opened, as the lines below use it. It has to be closed again,
      // or the next round would find it already open.
      ASSERT_TRUE(window);
      EXPECT_EQ(window->object->name, "Settings");
      window->Close();
      run(1);
    }
}

// Children tap everything twice, and what lies behind a star may cost something.
TEST_F(HouseTouchTest, TheSecondTapOnAStarOnlyPicksUpOtherStars) {
  constexpr double kSoon = 0.15;
  const auto bell = put<Bell>("bell", {0, 0, -6});
  for (const int stars : {1, 3}) {
    // The stars lie at one place, a unit nearer to the camera than the bell. Each tap may take a
    // single star, so with three of them the count goes 3, 2, 1 before the taps.
    for (int star = 0; star < stars; ++star)
      HouseCollectables::Instance->SpawnCollectableReward({0, 0, -7}, "star", 1, false, {0, 0, 0}, false, "", false, false);
    run(1);
    takeNotes();
    const auto place = at(bell);
    for (int left = stars; left > 0; --left) {
      EXPECT_EQ(HouseCollectables::Instance->collectibleRewards.size(), static_cast<std::size_t>(left));
      hand.tap(place);
      run(kSoon);
    }
    EXPECT_TRUE(HouseCollectables::Instance->collectibleRewards.empty());
    // This tap comes 0.15 seconds after the last star went and mustn't reach the bell. After a
    // further 0.4 seconds the bell can be tapped again.
    hand.tap(place);
    EXPECT_EQ(takeNotes(), Words());
    run(0.4);
    hand.tap(place);
    EXPECT_EQ(takeNotes(), (Words{"bell pressed", "bell tapped"})) << "whoever taps on reaches the bell";
  }
}

TEST_F(HouseTouchTest, AFingerThatIsTakenAwayTapsNothingAndLetsGo) {
  const auto bell = put<Bell>("bell", {-3, 0, -8});
  const auto toy = put<Toy>("toy", {3, 0, -8});
  const auto loseTheFocus = [] { Input::cancelFingers(); };
  const auto showAnAdvertisement = [] {  // which gets the end of the touches in the game's place
    Input::cancelFingers();
    // Beginning a new input frame here uses up the canceled touches before the game sees them. It
    // has to notice by itself that its fingers are gone.
    Input::beginFrame();
  };
  for (const std::function<void()>& happens : {std::function<void()>(loseTheFocus), std::function<void()>(showAnAdvertisement)}) {
    carry(1, toy);
    Input::fingerDown(2, at(bell));
    frame();
    takeNotes();
    happens();
    run(0.1);
    auto told = takeNotes();
    // Two fingers are lost at once and the order in which their things hear of it is left open, so
    // the notes are sorted before they are compared.
    std::ranges::sort(told);
    EXPECT_EQ(told, (Words{"bell tap canceled", "toy drag canceled"}));
    expectNothingHeld();
    run(1);
  }
}

TEST_F(HouseTouchTest, AToyIsCarriedAndTheCameraFollows) {
  const auto toy = put<Toy>("toy", {2, 0, -8});  // nearer to the camera than the furniture
  Input::fingerDown(1, at(toy));
  frame();
  Input::fingerMove(1, at(toy) + glm::vec2(60, 0));
  run(0.1);
  EXPECT_EQ(notes, (Words{"toy pressed", "toy tap canceled", "toy picked up"}));
  EXPECT_EQ(CameraController::Instance->GetActiveCam()->object->name, "Follow view");
  EXPECT_EQ(toy->transform->parent(), CameraController::Instance->GetActiveCam()->transform);
  Input::fingerUp(1, at(toy));
  run(0.1);
  EXPECT_EQ(notes.back(), "toy dropped");
  EXPECT_EQ(toy->transform->parent(), nullptr);
  EXPECT_EQ(CameraController::Instance->GetActiveCam()->object->name, "Standard view");
}

// While the player holds a toy near the edge, the view moves and carries the toy along, as it does with creatures.
TEST_F(HouseTouchTest, WhoeverScrollsByHandKeepsTheViewUntilTheToyComesNearTheEdgeAgain) {
  const auto toy = put<Toy>("toy", {8, 0, 0});
  const auto moveToyTo = [&](float besideMiddle) { toy->transform->setPosition({view() + besideMiddle, 0, 0}); };
  const auto wayIn = [&](double seconds) {
    const float before = view();
    run(seconds);
    return view() - before;
  };
  carry(1, toy);
  moveToyTo(8.8f);
  // At size 5 and 16 to 9 the picture is 17.8 units wide, and the toy at 8.8 is just inside its
  // edge at 8.9. In a second the view has to move by more than 8.9 units and less than 17.8.
  const float pictureWidth = 2 * Camera::main()->size * Camera::main()->aspect(), way = wayIn(1);
  EXPECT_GT(way, pictureWidth / 2);
  EXPECT_LT(way, pictureWidth);

  Input::fingerDown(2, {500, 100});
  run(0.05);
  Input::fingerMove(2, {644, 100});
  run(0.05);
  Input::fingerUp(2, {644, 100});
  run(0.05);
  // The second finger has scrolled 144 pixels, or 2 units, back. From then on the view has to stay
  // exactly where it is, although the toy is still held; the toy must first go inwards and then
  // return to the edge.
  EXPECT_EQ(wayIn(1), 0);
  moveToyTo(3);
  EXPECT_EQ(wayIn(0.1), 0);
  moveToyTo(8.8f);
  EXPECT_GT(wayIn(0.5), 1);
}

TEST_F(HouseTouchTest, TheHouseScrollsToItsEdgesOnly) {
  hand.drag({1000, 100}, {400, 100});
  EXPECT_NEAR(view(), 600 / 72.0f, 0.6f);
  // Eight swipes of 1100 pixels would be 122 units, far more than there is. The view stops where
  // its right side, half a picture width from its middle, meets the edge at 36.
  for (int i = 0; i < 8; ++i) hand.drag({1200, 100}, {100, 100});
  EXPECT_NEAR(view() + 5 * Camera::main()->aspect(), 36, 0.01f);
  TouchControls::Instance->ToggleCameraDrag(false);
  hand.drag({100, 100}, {1200, 100});
  EXPECT_NEAR(view() + 5 * Camera::main()->aspect(), 36, 0.01f);
}

TEST_F(HouseTouchTest, TheFingerThatMovesScrollsWithoutAJump) {
  const auto wayAfter = [&](const std::function<void()>& touch) {
    const float before = view();
    touch();
    run(0.05);
    return view() - before;
  };
  Input::fingerDown(1, {900, 100});
  run(0.05);
  EXPECT_NEAR(wayAfter([] { Input::fingerMove(1, {828, 100}); }), 1, 0.01f);
  // A finger that comes down or goes up mustn't move the view, though the middle between the
  // fingers jumps. Afterwards either finger scrolls by its own way: 216 pixels are 3 units, 72 are
  // 1.
  EXPECT_EQ(wayAfter([] { Input::fingerDown(2, {300, 100}); }), 0);
  EXPECT_NEAR(wayAfter([] { Input::fingerMove(1, {612, 100}); }), 3, 0.01f);
  EXPECT_NEAR(wayAfter([] { Input::fingerMove(2, {228, 100}); }), 1, 0.01f);
  EXPECT_NEAR(wayAfter([] { Input::fingerMove(1, {540, 100}); }), 1, 0.01f);
  EXPECT_EQ(wayAfter([] { Input::fingerUp(1, {540, 100}); }), 0);
  EXPECT_NEAR(wayAfter([] { Input::fingerMove(2, {156, 100}); }), 1, 0.01f);
}

TEST_F(HouseTouchTest, TheHeelOfAHandHoldsNoSwipeUp) { SwipeBesideAHeel::tryAll(*this, {0.6f, 0.3f}); }

// Devices leave a finger out of a picture now and then.
TEST_F(HouseTouchTest, TwoChildrenWhoSwipeAgainstEachOtherDoNotShakeTheHouse) {
  glm::vec2 right(300, 100), left(900, 120);
  Input::fingerDown(1, right);
  Input::fingerDown(2, left);
  frame();
  std::set<bool> directions;
  for (int picture = 0; picture < 30; ++picture) {
    if (picture % 5 != 3) Input::fingerMove(1, right += glm::vec2(10, 0));
    if (picture % 7 != 2) Input::fingerMove(2, left -= glm::vec2(10, 0));
    const float before = view();
    frame();
    // Pictures without movement are left out. One entry in the set means that the view did move,
    // and always to the same side, even in pictures where just one of the fingers was reported.
    if (view() != before) directions.insert(view() > before);
  }
  EXPECT_EQ(directions.size(), 1u);
}

TEST_F(HouseTouchTest, TheHouseFollowsAllOfASwipeBesideACarriedToy) {
  const auto toy = put<Toy>("toy", {0, 0, 0});
  carry(1, toy);
  run(0.5);
  const float before = view();
  constexpr float kWay = 400;
  Input::fingerDown(2, {900, 100});
  frame();
  Input::fingerMove(2, {900 - kWay / 2, 100});
  frame();
  Input::fingerUp(2, {900 - kWay, 100});  // a slow device tells of the movement together with its end
  frame();
  EXPECT_NEAR(view() - before, kWay / 72, 0.01f);
}

TEST_F(HouseTouchTest, AWindowUnderTheFingerTakesTheToyAway) {
  const auto toy = put<Toy>("toy", {0, 0, 0});
  Input::fingerDown(1, at(toy));
  frame();
  Input::fingerMove(1, at(toy) + glm::vec2(60, 0));
  run(0.05);
  // The toy is let go inside this call, as the next lines look without a frame in between. Whoever
  // switches touches off must expect listeners to be called at once.
  TouchControls::Instance->EnableTouches(false);
  EXPECT_EQ(notes.back(), "toy drag canceled");
  EXPECT_EQ(toy->transform->parent(), nullptr);
  TouchControls::Instance->EnableTouches(true);
  Input::fingerUp(1, {0, 0});
  run(0.1);
  hand.tap(at(toy));
  EXPECT_EQ(notes.back(), "toy tapped");
}

TEST_F(HouseTouchTest, AWindowUnderOneFingerForgetsTheOthers) {
  const auto bell = put<Bell>("bell", {-3, 0, 0});
  const auto toy = put<Toy>("toy", {3, 0, 0});
  answer = [](const std::string& what) {
    // Touches go off in the middle of the bell's press, while the toy's finger is waiting in the
    // same frame. The toy must hear nothing at all, and the bell that its tap is canceled.
    if (what == "bell pressed") TouchControls::Instance->EnableTouches(false);
  };
  Input::fingerDown(1, at(bell));
  Input::fingerDown(2, at(toy));
  run(0.1);
  Input::fingerUp(1, at(bell));
  Input::fingerUp(2, at(toy));
  run(0.1);
  EXPECT_EQ(notes, (Words{"bell pressed", "bell tap canceled"}));
  TouchControls::Instance->EnableTouches(true);
  run(0.1);
  expectNothingHeld();
}

TEST_F(HouseTouchTest, WhatWasDroppedIsNotTakenAwayByTheWindowThatOpensThen) {
  const auto toy = put<Toy>("toy", {0, 0, 0});
  carry(1, toy);
  answer = [](const std::string& what) {
    // Touches go off from within the drop. The toy must count as released by then, or it would be
    // told of a canceled drag after it was dropped.
    if (what == "toy dropped") TouchControls::Instance->EnableTouches(false);
  };
  Input::fingerUp(1, at(toy));
  run(0.1);
  EXPECT_EQ(notes.back(), "toy dropped");
  expectNothingHeld();
}

TEST_F(HouseTouchTest, AToyWhoseFingerIsForgottenIsLetGo) {
  const auto toy = put<Toy>("toy", {0, 0, 0});
  carry(1, toy);
  TouchControls::Instance->ClearAllTouches();  // some windows do this when they open
  Input::fingerUp(1, {640, 100});
  run(0.1);
  hand.tap(glm::vec2(900, 100));
  EXPECT_EQ(notes.back(), "toy drag canceled");
  expectNothingHeld();
}

TEST_F(HouseTouchTest, AThumbOnABellWhoseTouchIsForgottenRingsNothing) {
  const auto bell = put<Bell>("bell", {0, 0, 0});
  Input::fingerDown(1, at(bell));
  run(0.1);
  TouchControls::Instance->ClearAllTouches();
  // The thumb still rests while its touch is forgotten. It mustn't be taken for a new finger,
  // which would give a second press here or a tap when it is lifted.
  run(0.1);
  EXPECT_EQ(takeNotes(), (Words{"bell pressed", "bell tap canceled"}));
  Input::fingerUp(1, at(bell));
  run(0.1);
  EXPECT_EQ(takeNotes(), Words());
  hand.tap(at(bell));
  EXPECT_EQ(takeNotes(), (Words{"bell pressed", "bell tapped"}));
}

TEST_F(HouseTouchTest, AToyMayVanishUnderTheFinger) {
  const auto toy = put<Toy>("toy", {0, 0, 0});
  carry(1, toy);
  // The touch still refers to the toy that is gone. The finger moves on for 20 frames and is then
  // lifted, and both have to work without it.
  destroy(Ref<SceneObject>(toy->object));
  for (int i = 0; i < 20; ++i) {
    Input::fingerMove(1, {300 + 10 * i, 200});
    frame();
  }
  Input::fingerUp(1, {500, 200});
  run(0.1);
  expectNothingHeld();
}

TEST_F(HouseTouchTest, ASceneChangeUnderADragDoesNoHarm) {
  const auto toy = put<Toy>("toy", {0, 0, 0});
  Input::fingerDown(1, at(toy));
  frame();
  Input::fingerMove(1, at(toy) + glm::vec2(60, 0));
  run(0.05);
  GameManager::Instance->ChangeScene("_StartScene");
  // The finger keeps moving through the whole change, so the drag outlives the scene it began in.
  // The tap on a button at the end shows that the new scene takes touches.
  for (int i = 0; i < 300; ++i) {
    Input::fingerMove(1, {300 + i, 200});
    frame();
  }
  EXPECT_EQ(Scenes::active(), "_StartScene");
  Input::fingerUp(1, {600, 200});
  run(1);
  hand.tap(thing("Settings button"));
  run(1);
  EXPECT_TRUE(findObject("Sounds"));
}

TEST_F(HouseTouchTest, NarrowScreensShowTheSameWidth) {
  // This is half the width of the picture in units, 8.9 at 1280 by 720. At 800 by 1000 the
  // camera's size has to grow to about 11.1 to keep it.
  const auto width = [] { return Camera::main()->size * Camera::main()->aspect(); };
  const float before = width();
  Screen::setSize(800, 1000);
  run(0.1);
  EXPECT_NEAR(width(), before, 0.05f);
  Screen::setSize(1280, 720);
  run(0.1);
  EXPECT_NEAR(Camera::main()->size, 5, 0.01f);
}

TEST_F(HouseTouchTest, ZoomIsCarriedOverToTheNextView) {
  auto& cameras = *CameraController::Instance;
  cameras.Zoom(0, 1);
  run(0.5);
  cameras.SwapToFollowCam(thing("Nursery").transform, true);
  run(1);
  EXPECT_NEAR(Camera::main()->size, 2.5f, 0.01f);
  cameras.SwapToStandardCam(true);
  run(1.2);
  EXPECT_NEAR(Camera::main()->size, 5, 0.01f);
  bool arrived = false;
  cameras.ScrollTo(
      {1.5f, 0, 0}, [&] { arrived = true; }, 0.5f);
  // Touches are off from the call until the camera arrives, so a finger can't pull against the
  // movement. Both the callback and the return of touches are due within the second that follows.
  EXPECT_FALSE(TouchControls::Instance->touchesEnabled());
  run(1);
  EXPECT_TRUE(arrived && TouchControls::Instance->touchesEnabled());
  EXPECT_NEAR(view(), 1.5f, 0.05f);
}
