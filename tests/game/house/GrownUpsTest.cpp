/*
 * Checks that the privacy policy is reached from the settings only through a sum, and that the
 * question and the popup close properly. `ask` opens the question, and `answer` reads the sum from
 * the label and taps a right or a wrong button. Both need the settings window to be open already.
 */
#include "engine/java/Browser.h"
#include "engine/java/DeviceLibraries.h"
#include "engine/ui/Label.h"
#include "framework/privacy/ParentalGate.h"
#include "tests/game/backbone/PlayingTest.h"

using namespace nibbets;

// What only parents are meant to find, at the bottom of the settings window.
class GrownUpsTest : public PlayingTest {
 protected:
  GrownUpsTest() {
    prepare([this] { device->bridge = makeDeviceLibraries(); });
  }
  void ask() {
    hand.tap(thing("For grown-ups"));
    run(0.5);
  }
  static bool isAsking() { return static_cast<bool>(findObject("Gate/Question")); }
  void answer(bool right) {
    const auto question = findObject("Gate/Question/Text")->get<Label>()->text();  // such as "What is 3 + 4 = ?"
    // The digits stand at places 8 and 12, so the example gives 3 + 4 and "7". This works only
    // while both numbers have one digit and the wording stays the same.
    const auto sum = std::to_string(question.at(8) - '0' + question.at(12) - '0');
    for (auto& button : ParentalGate::instance->answersObj) {
      // Skips wrong buttons when the right one is wanted, and the right one otherwise. The first
      // button left is tapped.
      if ((button->object->getInChildren<Label>()->text() == sum) != right) continue;
      hand.tap(*button->object);
      return run(0.5);
    }
    FAIL() << question << " has no such answer";
  }
};

class GrownUpsEverywhereTest : public GrownUpsTest, public testing::WithParamInterface<const char*> {};

TEST_P(GrownUpsEverywhereTest, ASumLeadsToThePrivacyPolicy) {
  play(GetParam());
  run(2);
  hand.tap(thing("Settings button"));
  run(1);
  EXPECT_FALSE(isAsking());
  ask();
  ASSERT_TRUE(isAsking());
  answer(false);
  EXPECT_FALSE(isAsking() || findObject("PrivacyPolicyPopup"));

  // The button that opens the browser comes last, since the two ways before it expect the browser
  // to be closed.
  for (const char* way : {"PrivacyPolicyPopupBackground", "PrivacyPolicyPopupBtnClose", "PrivacyPolicyPopupBtnTryAgain"}) {
    ask();
    answer(true);
    ASSERT_TRUE(findObject("PrivacyPolicyPopup"));
    if (way == std::string("PrivacyPolicyPopupBackground"))
      hand.tap({30, 30});
    else
      hand.tap(thing(way));
    run(1);
    EXPECT_FALSE(findObject("PrivacyPolicyPopup")) << way;
    EXPECT_EQ(Browser::isOpen(), way == std::string("PrivacyPolicyPopupBtnTryAgain"));
  }
}

INSTANTIATE_TEST_SUITE_P(Settings, GrownUpsEverywhereTest, testing::Values("_StartScene", "House"));

TEST_F(GrownUpsTest, TheQuestionGoesWithItsWindow) {
  play("_StartScene");
  run(2);
  hand.tap(thing("Settings button"));
  run(1);
  ask();
  const auto window = findObject("Settings");
  // No frame runs between hiding and showing, so hiding alone has to remove the question.
  window->setActive(false);
  window->setActive(true);
  EXPECT_FALSE(isAsking());
}
