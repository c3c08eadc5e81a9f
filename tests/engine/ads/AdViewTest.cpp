/*
 * Checks when the card's button answers, which fingers may press it and what reaches the game
 * below. The fixture opens a small offscreen window, and show puts up a card whose callback leaves
 * a note, "seen" or "left". The tests then let time pass, move fingers and compare the notes.
 */
#include "engine/ads/AdView.h"

#include "engine/ads/AdScreen.h"
#include "engine/core/Random.h"
#include "engine/draw/Window.h"
#include "engine/input/Input.h"
#include "engine/input/Screen.h"
#include "engine/testkit/GameTest.h"

using namespace engine;

// A player in front of the card that stands in for an advertisement.
class AdViewTest : public GameTest {
 protected:
  AdViewTest() {
    Window::open(Window::Kind::Offscreen);
    Screen::setSize(200, 100);
  }
  void show() {
    ASSERT_TRUE(AdScreen::show("x", [this](bool completed) { note(completed ? "seen" : "left"); }));
    run(0.1);
  }
};

TEST_F(AdViewTest, OnlyWhoWaitsForTheEndHasSeenIt) {
  // One time lies before the end of the card and one a second after it, so the same tap must give
  // both answers.
  for (auto& [seconds, answer] : std::map<double, std::string>{{1, "left"}, {AdView::kDuration + 1, "seen"}}) {
    show();
    run(seconds);
    hand.tap(AdView::button().middle);
    run(0.1);
    EXPECT_EQ(takeNotes(), std::vector<std::string>{answer});
  }
}

TEST_F(AdViewTest, AFingerThatCameFromTheGameOrSlidesOntoTheButtonDoesNotPressIt) {
  // This finger is down before the card appears, so lifting it over the button must not count as a
  // press.
  Input::fingerDown(1, {10, 10});
  frame();
  show();
  run(AdView::kDuration + 1);
  Input::fingerUp(1, AdView::button().middle);
  run(0.1);
  hand.drag({10, 10}, AdView::button().middle);
  EXPECT_TRUE(AdScreen::isUp());
  EXPECT_TRUE(notes.empty());
}

TEST_F(AdViewTest, AnyFingerPressesTheButtonWhileOthersRest) {
  show();
  run(AdView::kDuration + 1);
  // Rests away from the button and stays down while another finger taps.
  Input::fingerDown(1, {150, 20});
  run(0.1);
  hand.tap(AdView::button().middle);
  run(0.1);
  EXPECT_EQ(takeNotes(), std::vector<std::string>{"seen"});
  EXPECT_TRUE(Input::touches().empty()) << "the thumb does not touch the game below";
  Input::fingerDown(2, AdView::button().middle);
  frame();
  EXPECT_TRUE(Input::touches().empty()) << "nor does the second of two quick taps";
  Input::fingerUp(2, AdView::button().middle);
  // After this pause, touches reach the game again.
  run(0.5);
  Input::fingerDown(2, AdView::button().middle);
  frame();
  EXPECT_EQ(Input::touches().size(), 1u);
}

TEST_F(AdViewTest, WildFingersGetOneAnswerForEachAdvertisement) {
  int shown = 0;
  std::size_t answers = 0;
  for (int tap = 0; tap < 300; ++tap) {
    if (!AdScreen::isUp()) {
      show();
      ++shown;
    }
    hand.tap({Random::range(0, Screen::width()), Random::range(0, Screen::height())});
    run(0.1);
    answers = notes.size();
    // A card that is still up has no answer yet: with 5 shown and one of them up, 4 notes are due.
    ASSERT_EQ(answers, static_cast<std::size_t>(shown - AdScreen::isUp()));
  }
  // Keeps the test from passing when the random taps hardly ever hit the button.
  EXPECT_GT(answers, 3u);
}
