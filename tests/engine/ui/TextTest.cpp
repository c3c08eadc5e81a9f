/*
 * Checks labels, text fields and drop-downs by feeding them touches and keys and reading their
 * texts and callbacks. Callbacks are written down as notes, and takeNotes() hands them over and
 * empties the list, so each check sees only what happened since the one before.
 */
#include "engine/core/Time.h"
#include "engine/ui/Button.h"
#include "engine/ui/DropDown.h"
#include "engine/ui/TextInput.h"
#include "tests/engine/ui/UiTest.h"

using namespace engine;
using Notes = std::vector<std::string>;

TEST_F(UiTest, LabelsKnowTheRoomTheyNeed) {
  const auto label = SceneObject::create("label", canvas->transform)->add<Label>();
  label->setText("One two three four five");
  const float width = label->preferredWidth();
  label->rect().setWidth(width);
  const float height = label->preferredHeight();
  // At 70 percent of its full width the text needs a second line.
  label->rect().setWidth(width * 0.7f);
  EXPECT_NEAR(label->preferredHeight(), 2 * height, 0.1f);
  label->object->add<ContentFitter>();
  EXPECT_NEAR(label->rect().width(), width, 0.1f);
  EXPECT_NEAR(label->rect().height(), height, 0.1f);  // the text fits into one line again
  label->setText("One");
  EXPECT_LT(label->rect().width(), width / 3);
}

class TextInputTest : public UiTest {
 protected:
  TextInputTest() {
    const auto rect = box("field", nullptr, {0, 0}, {300, 50});
    input = rect->object->add<TextInput>();
    input->label = SceneObject::create("text", rect->transform)->add<Label>();
    input->onChanged.add([this](const std::string& text) { note(text); });
    input->onEnded.add([this](const std::string& text) { note("ended " + text); });
  }
  // The input is only queued here; the frame lets the field receive it.
  void type(const std::string& text) {
    Input::type(text);
    frame();
  }
  // Press and release fall into separate frames, so the key is seen as held for one frame.
  void hit(Key key) {
    Input::keyDown(key);
    frame();
    Input::keyUp(key);
    frame();
  }
  const glm::vec2 middle{500, 250};
  Ref<TextInput> input;
};

TEST_F(TextInputTest, TypingNeedsFocusAndEndsWithTheEnterKey) {
  type("x");
  EXPECT_EQ(takeNotes(), Notes{});
  tap(middle);
  type("Kö");
  type("nig");
  // Three steps left from the end of five letters put the cursor behind the ö. Backspace then
  // removes the whole letter, which is two bytes long.
  hit(Key::Left);
  hit(Key::Left);
  hit(Key::Left);
  hit(Key::Backspace);
  hit(Key::Enter);
  type("y");
  EXPECT_EQ(takeNotes(), (Notes{"Kö", "König", "Knig", "ended Knig"}));
  EXPECT_EQ(input->label->text(), "Knig");
}

TEST_F(TextInputTest, ItEndsWhenThePlayerTurnsElsewhereOrItIsHidden) {
  tap(middle);
  type("a");
  tap({5, 5});
  EXPECT_EQ(takeNotes(), (Notes{"a", "ended a"}));
  tap(middle);
  // Hiding the field ends the input at once, without a frame in between.
  input->object->setActive(false);
  EXPECT_EQ(takeNotes(), Notes{"ended a"});
  input->object->setActive(true);
  input->setText("b");
  // Setting the same text again makes no second note.
  input->setText("b");
  EXPECT_EQ(takeNotes(), Notes{"b"});
}

TEST_F(TextInputTest, PasswordsAreNotShown) {
  input->password = true;
  input->setText("gül");
  // One dot stands for each letter, not for each byte: gül has four bytes.
  EXPECT_EQ(input->label->text(), "•••");
  EXPECT_EQ(input->text(), "gül");
}

TEST_F(UiTest, DropDownsOfferTheirOptionsAndTellOnlyOfChanges) {
  const auto rect = box("sort", nullptr, {0, 100}, {200, 40});
  const auto sort = rect->object->add<DropDown>();
  sort->label = SceneObject::create("text", rect->transform)->add<Label>();
  sort->onChanged.add([this](int value) { note(std::to_string(value)); });
  sort->setOptions({"Name", "Date", "Size"});
  // Changes the label but makes no note.
  sort->setValueQuietly(1);
  EXPECT_EQ(sort->label->text(), "Date");
  tap({500, 350});
  EXPECT_TRUE(sort->isOpen());
  tap({500, 230});  // the third row of the open list
  EXPECT_FALSE(sort->isOpen());
  EXPECT_EQ(sort->label->text(), "Size");
  tap({500, 350});
  tap({900, 30});  // outside the list
  EXPECT_FALSE(sort->isOpen());
  // The value is already 2, so only the change to 0 is told.
  sort->setValue(2);
  sort->setValue(0);
  EXPECT_EQ(takeNotes(), (Notes{"2", "0"}));
}
