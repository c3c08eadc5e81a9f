/*
 * Plays touches, mouse and wheel against a small interface and compares the order of the events
 * that arrive. Listeners add a line to the fixture's notes for each call, and takeNotes hands out
 * what has gathered since the last time. Boxes are placed from the middle of the screen, while
 * touches are given in screen pixels. The second fixture puts a long content into a scroll view
 * and measures the height of its upper edge.
 */
#include "engine/ui/Button.h"
#include "engine/ui/RectMask.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Toggle.h"
#include "tests/engine/ui/UiTest.h"

using namespace engine;

namespace {

// The listeners are components and cannot reach the fixture, so they write through this pointer.
// PointerTest's constructor sets it; it has to point to a live list before any of them is called.
std::vector<std::string>* heard = nullptr;
void tell(const Component& who, const char* what) { heard->push_back(who.object->name + " " + what); }

// Pressing, clicking and dragging are separate components, because which interfaces an object
// implements decides which events it is offered.
struct Presses : Component, PointerDownHandler, PointerUpHandler {
  void onPointerDown(const PointerEvent&) override { tell(*this, "down"); }
  void onPointerUp(const PointerEvent&) override { tell(*this, "up"); }
};
struct Clicks : Component, ClickHandler {
  void onPointerClick(const PointerEvent&) override { tell(*this, "click"); }
};
struct Drags : Component, DragHandler {
  void onBeginDrag(const PointerEvent&) override { tell(*this, "begin"); }
  void onDrag(const PointerEvent&) override { tell(*this, "drag"); }
  void onEndDrag(const PointerEvent&) override { tell(*this, "end"); }
};

}  // namespace

class PointerTest : public UiTest {
 protected:
  // The list covers x from 200 to 800 and y from 50 to 450, the button x from 450 to 550. The
  // label lies on top in the middle but never gets a listener here, so a tap there has to climb to
  // its parents.
  PointerTest() {
    heard = &notes;
    list = box("list", nullptr, {0, 0}, {600, 400});
    button = box("button", list, {0, 0}, {100, 100});
    label = box("label", button, {0, 0}, {50, 50});
  }
  using Notes = std::vector<std::string>;
  const glm::vec2 middle{500, 250};
  Ref<UiRect> list, button, label;
};

TEST_F(PointerTest, EventsGoToTheFirstListenerUpwards) {
  button->object->add<Presses>();
  button->object->add<Clicks>();
  list->object->add<Clicks>();
  tap(middle);
  EXPECT_EQ(takeNotes(), (Notes{"button down", "button up", "button click"}));
  press(middle);
  // The up goes to the button that was pressed. A click needs press and release to belong
  // together, so neither object gets one.
  lift({300, 250});  // the finger lifts over the list, which it had not pressed
  EXPECT_EQ(takeNotes(), (Notes{"button down", "button up"}));
  // Listeners that are switched off are passed over, and the search goes on to the list.
  button->object->get<Presses>()->setEnabled(false);
  button->object->get<Clicks>()->setEnabled(false);
  tap(middle);
  EXPECT_EQ(takeNotes(), Notes{"list click"});
}

TEST_F(PointerTest, AButtonThatShrinksAwayFromARestingFingerIsStillClicked) {
  button->object->add<Clicks>();
  // 45 pixels from the middle is inside the button, whose half width is 50, but outside once it is
  // scaled to 0.8, where it is 40.
  const auto rim = middle + glm::vec2(45, 0);
  const auto shrink = [&](float scale) { button->transform->setLocalScale(glm::vec3(scale)); };
  press(rim);
  shrink(0.8f);
  lift(rim + glm::vec2(1, 2));
  EXPECT_EQ(takeNotes(), Notes{"button click"});

  // Full size again, or the next press would miss the button.
  shrink(1);
  press(rim);
  shrink(0.8f);
  // Ends at x = 577, beyond even the edge of the unshrunk button at 550.
  lift(rim + glm::vec2(32, 0));
  EXPECT_EQ(takeNotes(), Notes{}) << "the finger has left the button";

  shrink(1);
  press(rim);
  shrink(0.8f);
  box("cover", nullptr, {0, 0}, {600, 400});
  lift(rim);
  EXPECT_EQ(takeNotes(), Notes{}) << "something has come to lie over the button";
}

TEST_F(PointerTest, TheCornersOfARoundButtonBelongToWhatLiesBelow) {
  button->object->get<Graphic>()->round = true;
  button->object->add<Clicks>();
  list->object->add<Clicks>();
  // All three places are about 45 pixels from the middle and so within the radius of 50.
  for (const glm::vec2 way : {glm::vec2(1, 0), glm::vec2(0, 1), glm::vec2(-0.7f, -0.7f)}) tap(middle + way * 45.0f);
  EXPECT_EQ(takeNotes(), (Notes{"button click", "button click", "button click"}));
  // Inside the square but 56.6 pixels from the middle, and so outside the circle.
  tap(middle + glm::vec2(40, 40));
  EXPECT_EQ(takeNotes(), Notes{"list click"});
}

TEST_F(PointerTest, ADragGoesToTheTargetFixedAtThePress) {
  button->object->add<Presses>();
  button->object->add<Clicks>();
  list->object->add<Drags>();
  press(middle);
  // One pixel short of a drag; the next move reaches the 30 that begin it.
  moveTo(middle + glm::vec2(29, 0));
  EXPECT_EQ(takeNotes(), Notes{"button down"});
  moveTo(middle + glm::vec2(30, 0));
  // The drag takes the press away from the button, which hears its up before the first drag and
  // gets no click later.
  EXPECT_EQ(takeNotes(), (Notes{"list begin", "button up", "list drag"}));
  frame();  // the finger rests
  // Outside the list, which still gets the event because the target does not change during a drag.
  moveTo({5, 5});
  lift({5, 5});
  EXPECT_EQ(takeNotes(), (Notes{"list drag", "list end"}));

  button->object->add<Drags>();  // with a drag listener of its own, the button stays pressed and may still be clicked
  press(middle);
  moveTo(middle + glm::vec2(40, 0));
  // Still inside the button, whose edge is 50 pixels from the middle, so the click is allowed.
  lift(middle + glm::vec2(40, 0));
  EXPECT_EQ(takeNotes(), (Notes{"button down", "button begin", "button drag", "button up", "button click", "button end"}));
}

TEST_F(PointerTest, ATapMaySlideByTheSameShareOfEveryScreen) {
  button->object->add<Clicks>();
  list->object->add<Drags>();
  for (const glm::ivec2 size : {glm::ivec2(1280, 720), glm::ivec2(2560, 1600), glm::ivec2(3840, 2160)}) {
    Screen::setSize(size.x, size.y);
    const auto place = glm::vec2(size) / 2.0f;
    // On the widest screen, one hundredth is 38.4 pixels and still a tap, although 30 pixels began
    // a drag on the fixture's screen. The limit has to grow with the screen.
    for (auto& [share, answer] : std::map<float, Notes>{{0.01f, {"button click"}}, {0.05f, {"list begin", "list drag", "list end"}}}) {
      press(place);
      lift(place + glm::vec2(share * static_cast<float>(size.x), 0));
      EXPECT_EQ(takeNotes(), answer) << size.x << " pixels wide, " << share;
    }
  }
}

TEST_F(PointerTest, ACancelledFingerGivesItsUpButNoClick) {
  button->object->add<Presses>();
  button->object->add<Clicks>();
  press(middle);
  Input::cancelFingers();
  frame();
  EXPECT_EQ(takeNotes(), (Notes{"button down", "button up"}));
}

// An advertisement gets the end of the game's touches.
TEST_F(PointerTest, ADragWhoseFingerIsLostEndsWhereItWas) {
  list->object->add<Drags>();
  press(middle);
  moveTo(middle + glm::vec2(50, 0));
  EXPECT_EQ(takeNotes(), (Notes{"list begin", "list drag"}));
  Input::cancelFingers();
  // Moves the input on by one step in which the event system does not run, so the drag must end
  // even though the finger is simply gone.
  Input::beginFrame();
  frame();
  EXPECT_EQ(takeNotes(), Notes{"list end"});
}

TEST_F(PointerTest, SwitchedOffPressesAreForgotten) {
  const auto widget = button->object->add<Button>();
  int clicks = 0;
  widget->onClick.add([&] { ++clicks; });
  button->object->add<Presses>();
  press(middle);
  EXPECT_NE(button->object->get<Graphic>()->tint(), glm::vec4(1));
  events->setEnabled(false);
  // The colour returns as the event system is switched off, without waiting for a frame.
  EXPECT_EQ(button->object->get<Graphic>()->tint(), glm::vec4(1));
  // Asking what lies at a point works while the events are off.
  EXPECT_EQ(events->elementsUnder(middle).size(), 3u);
  lift(middle);
  events->setEnabled(true);
  frame();
  // The finger was lifted in the meantime, and switching on again makes up for neither the up nor
  // the click.
  EXPECT_EQ(takeNotes(), Notes{"button down"});
  EXPECT_EQ(clicks, 0);
}

TEST_F(PointerTest, TwoEventSystemsTellOnce) {
  button->object->add<Clicks>();
  SceneObject::create("Events")->add<EventSystem>();
  tap(middle);
  EXPECT_EQ(takeNotes(), Notes{"button click"});
  // The remaining event system has to take over, after a moment to notice that the first is gone.
  destroy(events->object);
  run(1);
  tap(middle);
  EXPECT_EQ(takeNotes(), Notes{"button click"});
}

TEST_F(PointerTest, AClickThatClosesTheWindowIsTheLastEvent) {
  // Two fingers lift in the same frame. The first click switches the event system off, as a window does that opens.
  const auto other = box("other", nullptr, {-450, 0}, {50, 50});
  other->object->add<Clicks>();
  button->object->add<Button>()->onClick.add([&] { events->setEnabled(false); });
  press(middle, 1);
  press({50, 250}, 2);
  // Both ends are reported before a single frame; a call of lift for each would spread them over
  // two.
  Input::fingerUp(1, middle);
  Input::fingerUp(2, {50, 250});
  frame();
  EXPECT_EQ(takeNotes(), Notes{});
}

TEST_F(PointerTest, TargetsMayVanishInTheMidstOfAPress) {
  button->object->add<Presses>();
  list->object->add<Drags>();
  press(middle);
  destroy(button->object);
  // The list was fixed as the drag's target at the press, so the drag begins though the pressed
  // button no longer exists.
  moveTo({600, 250});
  destroy(list->object);
  moveTo({700, 250});
  lift({700, 250});
  // No up and no end: a destroyed target gets nothing more.
  EXPECT_EQ(takeNotes(), (Notes{"button down", "list begin", "list drag"}));
}

TEST_F(PointerTest, OddTouchesDoNoHarm) {
  button->object->add<Presses>();
  button->object->add<Clicks>();
  const auto touch = [&](TouchPhase phase) {
    Input::setTouches({{3, middle, {0, 0}, phase}});
    frame();
  };
  // An end without a beginning is ignored.
  touch(TouchPhase::Ended);
  EXPECT_EQ(takeNotes(), Notes{});
  touch(TouchPhase::Began);
  // A second beginning of the same finger first closes the open press with an up, but without a
  // click.
  touch(TouchPhase::Began);
  EXPECT_EQ(takeNotes(), (Notes{"button down", "button up", "button down"}));
  frame();  // the touch disappears without an end
  EXPECT_EQ(takeNotes(), Notes{"button up"});
}

TEST_F(PointerTest, TheMouseWorksWithoutFingersAndTellsItsButton) {
  // Otherwise the mouse would be taken for a finger, and its button could not be told.
  Input::setMouseIsFinger(false);
  const auto widget = button->object->add<Button>();
  int clicks = 0;
  widget->onClick.add([&] { ++clicks; });
  button->object->add<Clicks>();
  for (auto mouse : {MouseButton::Left, MouseButton::Right}) {
    Input::mouseDown(mouse, middle);
    frame();
    Input::mouseUp(mouse, middle);
    frame();
  }
  // The widget answers to the left button alone, while the plain listener hears both.
  EXPECT_EQ(clicks, 1);
  EXPECT_EQ(takeNotes(), (Notes{"button click", "button click"}));
}

TEST_F(PointerTest, HitsFollowTheDrawingOrderMasksAndSwitches) {
  const auto names = [&](glm::vec2 at) {
    std::string text;
    // The elements come from front to back, the topmost first.
    for (auto& object : events->elementsUnder(at)) text += object->name + " ";
    return text;
  };
  EXPECT_EQ(names(middle), "label button list ");
  EXPECT_TRUE(events->isPointerOverInterface() == false);
  label->object->get<Graphic>()->receivesHits = false;
  EXPECT_EQ(names(middle), "button list ");

  const auto badge = SceneObject::create("badge", button->transform)->add<Canvas>();
  badge->object->add<Graphic>();
  const auto front = SceneObject::create("front")->add<Canvas>();
  front->object->add<Graphic>();
  EXPECT_EQ(names(middle), "front badge button list ");
  badge->setSortingOrder(-1);  // the badge now comes first in the order of its own canvas
  EXPECT_EQ(names(middle), "front button list badge ");
  badge->setSortingOrder(0);
  front->setSortingOrder(-1);
  EXPECT_EQ(names(middle), "badge button list front ");
  // Silences the badge as well, whose canvas lies inside this one.
  canvas->receivesHits = false;
  EXPECT_EQ(names(middle), "front ");
  canvas->receivesHits = true;
  front->object->setActive(false);

  list->object->add<RectMask>();
  // The button now reaches from 750 to 850 and the list ends at 800, so its mask cuts off what is
  // at 810, the badge's nested canvas included.
  button->setAnchoredPosition({300, 0});  // half of the button lies outside the list
  EXPECT_EQ(names({790, 250}), "badge button list ");
  EXPECT_EQ(names({810, 250}), "");
}

TEST_F(PointerTest, ATestForTheInterfaceStillWorksWhenTheFingerEnds) {
  press(middle, 8);
  // The argument is the place in the list of touches, not the finger's number, which is 8 here.
  EXPECT_TRUE(events->isPointerOverInterface(0));
  lift(middle, 8);
  EXPECT_TRUE(events->isPointerOverInterface(0));
  press({2, 2}, 8);
  EXPECT_FALSE(events->isPointerOverInterface(0));
}

TEST_F(PointerTest, AButtonThatIsOffSwallowsItsPress) {
  const auto widget = button->object->add<Button>();
  widget->onClick.add([&] { note("clicked"); });
  list->object->add<Clicks>();
  widget->setInteractable(false);
  tap(middle);
  // The press stops at the button though it is off; the list below hears nothing.
  EXPECT_EQ(takeNotes(), Notes{});
  widget->setInteractable(true);
  tap(middle);
  // Calling the handler directly counts as a click, too, even with an event left at its defaults.
  widget->onPointerClick({});
  EXPECT_EQ(takeNotes(), (Notes{"clicked", "clicked"}));
}

TEST_F(PointerTest, WidgetsTellOnlyOfChanges) {
  const auto toggle = button->object->add<Toggle>();
  toggle->onChanged.add([&](bool on) { note(on ? "on" : "off"); });
  tap(middle);
  // Already on after the tap, so nothing is told. The quiet change below is silent as well, and
  // then setOn(false) changes nothing.
  toggle->setOn(true);
  toggle->setOnQuietly(false);
  toggle->setOn(false);
  tap(middle);
  EXPECT_EQ(takeNotes(), (Notes{"on", "on"}));

  const auto slider = list->object->add<Slider>();
  slider->handle = box("handle", list, {0, 0}, {20, 0});
  slider->onChanged.add([&](float value) { note(std::to_string(std::lround(value))); });
  slider->setMaximum(60);
  // Limited to the maximum of 60, which makes the next call no change.
  slider->setValue(70);
  slider->setValue(60);
  slider->setMaximum(30);   // lowers the value, too
  events->dragBegins = 30;  // a slider follows the smallest movement nevertheless
  // The track runs from 200 to 800 for values from 0 to 30, so 300 gives 5 and 320 gives 6. The
  // last move ends left of the track and is held at 0.
  press({300, 60});
  moveTo({320, 60});
  moveTo({0, 60});
  EXPECT_EQ(takeNotes(), (Notes{"60", "30", "5", "6", "0"}));
  EXPECT_EQ(screenPlace(slider->handle).x, 200);
}

class ScrollTest : public UiTest {
 protected:
  // The view covers y from 150 to 350 and the content is 1000 high, which leaves 800 pixels to
  // scroll. Position 1 shows the upper end.
  ScrollTest() {
    const auto window = box("window", nullptr, {0, 0}, {200, 200});
    view = window->object->add<ScrollView>();
    view->horizontal = false;
    view->content = box("content", window, {0, 0}, {200, 1000});
    view->setVerticalPosition(1);
  }
  float top() const { return view->content->worldCorners()[1].y; }
  Ref<ScrollView> view;
};

TEST_F(ScrollTest, PositionsCountFromTheLowerEnd) {
  EXPECT_FLOAT_EQ(top(), 350);
  view->setVerticalPosition(0);
  // At position 0 the content's lower edge meets the view's at 150, which puts its top at 1150.
  EXPECT_FLOAT_EQ(top(), 1150);
  view->setVerticalPosition(0.25f);
  EXPECT_FLOAT_EQ(view->position().y, 0.25f);
  view->content->setHeight(100);  // all of the content fits into the view
  // With nothing to scroll, the position reads 1, and the content settles at the upper edge.
  EXPECT_FLOAT_EQ(view->position().y, 1);
  frame();
  run(2);
  EXPECT_NEAR(top(), 350, 0.01f);
}

TEST_F(ScrollTest, ItFollowsTheFingerGlidesAndSpringsBack) {
  press({500, 200});
  for (int i = 1; i <= 10; ++i) moveTo({500.0f + i, 200.0f + 10 * i});  // the list ignores sideways movement
  // The whole 100 pixels count, including those moved before the drag was recognised.
  EXPECT_NEAR(top(), 450, 0.01f);
  lift({510, 300});
  const float released = top();
  run(0.2);
  // The list goes on by the speed of the finger, until stopMotion ends it.
  EXPECT_GT(top(), released + 20);
  view->stopMotion();
  const float stopped = top();
  run(0.2);
  EXPECT_FLOAT_EQ(top(), stopped);

  view->setVerticalPosition(1);
  press({500, 330});
  moveTo({500, 300});
  moveTo({500, 200});
  EXPECT_LT(top(), 350);
  // The finger went down 130 pixels; following it fully would have put the top at 220.
  EXPECT_GT(top(), 270);  // beyond its end the list moves less than the finger
  lift({500, 200});
  run(2);
  EXPECT_NEAR(top(), 350, 0.01f);
}

TEST_F(ScrollTest, ItFollowsTheWholeWayOfAQuickSwipe) {
  press({500, 200});
  lift({500, 300});  // a slow device tells of the movement together with its end
  EXPECT_NEAR(top(), 450, 0.01f);
}

TEST_F(ScrollTest, TheLastFingerThatPushesItMovesIt) {
  press({500, 200}, 1);
  moveTo({500, 240}, 1);
  moveTo({500, 260}, 1);
  // 60 pixels upwards from 350.
  EXPECT_NEAR(top(), 410, 0.01f);
  press({450, 300}, 2);
  moveTo({450, 340}, 2);
  moveTo({450, 345}, 2);
  // The second finger has taken over and added 45, so this movement of the first is ignored.
  moveTo({500, 160}, 1);
  EXPECT_NEAR(top(), 455, 0.01f);
  lift({500, 160}, 1);
  moveTo({450, 355}, 2);
  // Lifting the idle finger does not disturb the other, which adds another 10.
  EXPECT_NEAR(top(), 465, 0.01f);

  press({500, 200}, 1);
  moveTo({500, 240}, 1);
  EXPECT_NEAR(top(), 505, 0.01f);
  lift({500, 240}, 1);
  // Goes down by 10 from where the list is now, not from where this finger last held it.
  moveTo({450, 345}, 2);  // the finger that stays has the list again
  EXPECT_NEAR(top(), 495, 0.01f);
}

TEST_F(ScrollTest, WhoeverTakesItBeyondItsEndFindsItWhereItIs) {
  press({500, 300}, 1);
  moveTo({500, 260}, 1);
  press({450, 300}, 2);
  moveTo({450, 160}, 2);
  const float pulled = top();
  EXPECT_LT(pulled, 300);
  lift({450, 160}, 2);
  // One pixel of movement by the first finger must not make the list jump back to where that
  // finger had left it.
  moveTo({500, 259}, 1);
  EXPECT_NEAR(top(), pulled, 10);  // it has sprung back a little in the meantime
}

TEST_F(ScrollTest, AFingerHoldsAGlidingList) {
  // Puts a button under the finger, so the press has to stop the list although it lands on a
  // child.
  box("entry", view->content, {0, 0}, {200, 1000})->object->add<Button>();
  press({500, 200});
  for (int i = 1; i <= 10; ++i) moveTo({500.0f, 200.0f + 10 * i});
  lift({500, 300});
  press({500, 250});
  const float held = top();
  run(0.2);
  EXPECT_FLOAT_EQ(top(), held);
  lift({500, 250});
  run(0.2);
  // Releasing without movement does not give the old speed back.
  EXPECT_FLOAT_EQ(top(), held);
}

TEST_F(ScrollTest, AChildMayHandOnItsDragAndTheWheelTurnsIt) {
  PointerEvent event;
  // Events made by hand, as a child would pass them on. The drag is measured from the press, 60
  // pixels from 200 to 260.
  event.position = event.pressPosition = {500, 200};
  view->onBeginDrag(event);
  event.position.y = 260;
  view->onDrag(event);
  EXPECT_NEAR(top(), 410, 0.01f);
  view->onEndDrag(event);
  view->setVerticalPosition(1);
  // The wheel turns what lies under the mouse, so the mouse has to be over the view first.
  Input::mouseMove({500, 250});
  Input::turnWheel(-1);
  frame();
  EXPECT_GT(top(), 360);
}
