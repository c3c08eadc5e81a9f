/*
 * Finds the round buttons that a finger can reach in a scene and touches each at five points near
 * its rim, expecting one click per touch. The test runs once for each scene in the list at the
 * end.
 */
#include "engine/input/Input.h"
#include "engine/input/Screen.h"
#include "engine/ui/Button.h"
#include "engine/ui/EventSystem.h"
#include "tests/game/backbone/PlayingTest.h"

using namespace nibbets;

// Small fingers rarely meet the middle of a button, and rest on it for a moment.
class RoundButtonsTest : public PlayingTest, public testing::WithParamInterface<const char*> {
 protected:
  // A label or picture inside the button may be what lies in front, so the front element only has
  // to belong to the button's branch.
  static bool isTopmost(const Button& button, glm::vec2 point) {
    const auto elements = find<EventSystem>()->elementsUnder(point);
    return !elements.empty() && elements.front()->transform->isBelow(button.transform);
  }
  static std::vector<Ref<Button>> roundButtons() {
    auto buttons = findAll<Button>();
    // Buttons covered by something else at their touch point are left out, since a touch there
    // would rightly reach the cover.
    std::erase_if(buttons, [](auto& button) {
      const auto look = button->object->template get<Graphic>();
      return !look || !look->round || !isTopmost(*button, Hand::pointOf(*button->object));
    });
    return buttons;
  }
  void rest(glm::vec2 point) {
    Input::fingerDown(1, point);
    run(0.25);
    Input::fingerUp(1, point);
    run(0.25);
  }
};

TEST_P(RoundButtonsTest, TheyAnswerAllTheWayToTheRim) {
  play(GetParam());
  run(2);
  const auto buttons = roundButtons();
  ASSERT_FALSE(buttons.empty());
  for (auto& button : buttons) {
    int clicks = 0;
    // The button's own actions go first, both the rows and the added handlers. Otherwise the first
    // click could open a window over the buttons still to be tested.
    button->onClick.rows.clear();
    button->onClick.removeAdded();
    button->onClick.add([&] { ++clicks; });
    const auto rect = UiRect::of(button->object);
    // The points lie at nine tenths of the radius. The slanting one does too: 0.63 both ways is
    // 0.63 * 1.414, about 0.89, whereas 0.9 both ways would lie outside the circle.
    for (const glm::vec2 way : {glm::vec2(0.9f, 0), glm::vec2(-0.9f, 0), glm::vec2(0, 0.9f), glm::vec2(0, -0.9f), glm::vec2(0.63f, 0.63f)}) {
      clicks = 0;
      rest(rect->screenPoint(rect->rect().center() + way * rect->size() / 2.0f));
      EXPECT_EQ(clicks, 1) << button->object->path() << " at " << way.x << ", " << way.y;
    }
  }
}

INSTANTIATE_TEST_SUITE_P(Scenes, RoundButtonsTest,
                         testing::Values("_StartScene", "House", "JumperV3", "PetsRacing", "Golf", "Drawing", "HatDecoration", "Constructor"));
