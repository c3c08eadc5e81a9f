/*
 * Checks how a creature says a line with its face, body and bubble, and when the callbacks of
 * lines and bubbles come. The fixture takes the controller of the body and the bubble belonging to
 * it, and the tests look at sizes, tracks and notes at chosen moments. A dialog master then leads
 * two controllers through stages, and the last test looks at the table behind the pictures.
 */
#include "game/backbone/touches/TouchControls.h"
#include "game/creatures/talking/DialogMaster.h"
#include "tests/game/creatures/bodies/BodyTest.h"

using namespace nibbets;

class DialogTest : public BodyTest {
 protected:
  static DialogItem line(Emotion emotion, DialogState state = DialogState::Talk) { return {"", emotion, {"hungry"}, state}; }
  float size() const { return bubble->transform->localScale().x; }
  // The body comes from the base constructor and the bubble from the talker. Fields are
  // initialized in the order they are declared, so talker must stay before bubble.
  Ref<DialogController> talker = ready<DialogController>();
  Ref<DialogBubble> bubble = talker->GetBubble();
};

TEST_F(DialogTest, TalksWithItsFaceItsBodyAndABubble) {
  const struct {
    Emotion emotion;
    Direction side;
    std::string face, body;
  } cases[] = {{Emotion::Negative, Direction::Left, "emotions/faceNegative", "idle/bodyLeft"},
               {Emotion::Neutral, Direction::Right, "emotions/facePositiveTalk02", "idle/bodyRight"},
               {Emotion::Empty, Direction::Neutral, "", "idle/bodyRight"}};
  for (auto& c : cases) {
    talker->ParticipateInDialog(line(c.emotion), c.side, 1, tell("said"));
    run(0.5);
    EXPECT_TRUE(shown(TrackFace).starts_with(c.face)) << shown(TrackFace);
    // Every name starts with an empty string, so the check above says nothing about
    // Emotion::Empty. This one shows that such a line leaves no emotion on the face.
    EXPECT_EQ(shown(TrackFace).starts_with("emotions/"), !c.face.empty());
    EXPECT_TRUE(shown().starts_with(c.body)) << shown();
    EXPECT_EQ(size(), 1);
    EXPECT_EQ(bubble->image->sprite, Resources::load<Sprite>("emoticons/hungry"));
    // That makes 1.5 seconds: one for the line and the rest for the bubble to shrink away.
    run(1);
    EXPECT_EQ(size(), 0);
    EXPECT_FALSE(talker->IsPlaying);
    EXPECT_EQ(takeNotes(), Words{"said"});
  }
}

TEST_F(DialogTest, ANewLineReplacesTheOldOne) {
  talker->ParticipateInDialog(line(Emotion::Positive), Direction::Left, 1, tell("first"));
  run(0.5);
  talker->ParticipateInDialog(line(Emotion::Positive, DialogState::Listen), Direction::Left, 1, tell("second"));
  run(0.8);
  // At 1.3 seconds the first line would be over. The second began at 0.5 and lasts until 1.5.
  EXPECT_TRUE(talker->IsPlaying);
  run(1);
  // A replaced line is dropped without a report, so whoever waits for its callback waits in vain.
  EXPECT_EQ(takeNotes(), Words{"second"});
}

TEST_F(DialogTest, AnEndedBubbleStillTellsWhenItsTimeIsOver) {
  talker->ShowBubble({"sleepy"}, 3, tell("time is over"), 1);
  run(0.5);
  EXPECT_EQ(bubble->bubbleImage->sprite, Resources::load<Sprite>("emoticons/bubble-grow"));
  talker->End(true, tell("ended"));
  run(1);
  EXPECT_EQ(size(), 0);
  // End hides the bubble but does not shorten the 3 seconds given to ShowBubble. The flag is still
  // set at 1.5 seconds and gone at 3.5.
  EXPECT_TRUE(talker->IsBubbleShowing);
  run(2);
  EXPECT_FALSE(talker->IsBubbleShowing);
  EXPECT_EQ(takeNotes(), (Words{"ended", "time is over"}));
}

TEST_F(DialogTest, PopsFromTheSizeThatItHas) {
  // A straight curve over one second changes the size by 0.1 every 0.1 seconds. It grows to 0.6,
  // shrinks to 0.3 and grows to 0.6 again; a Show that began at zero would only reach 0.3.
  bubble->curve = Curve::linear(0, 0, 1, 1);
  bubble->timeToAnimate = 1;
  bubble->Show({}, 0);
  run(0.6);
  bubble->Hide();
  run(0.3);
  EXPECT_NEAR(size(), 0.3, 0.05);
  bubble->Show({}, 0);
  run(0.3);
  EXPECT_NEAR(size(), 0.6, 0.05);

  const auto& background = *bubble->bubbleImage->transform;
  const auto before = background.localScale();
  bubble->Pulsate();
  run(0.5);
  EXPECT_NEAR(background.localScale().x, before.x * 1.05, 0.01);
  // This pulse begins at the enlarged size and still has to end at the size from before the first
  // one, so pulses do not add up.
  bubble->Pulsate();
  run(0.5);
  EXPECT_EQ(background.localScale(), before);
}

TEST_F(DialogTest, APressCountsOnlyWhileTouchesDo) {
  bubble->dialogClick->onClickEvent.add([this](glm::vec2) { note("pressed"); });
  bubble->dialogClick->onPressed({});
  EXPECT_EQ(takeNotes(), Words{"pressed"});
  TouchControls::Instance->EnableTouches(false);
  // The press is delivered directly, so the bubble's own click handler has to respect the switch.
  bubble->dialogClick->onPressed({});
  EXPECT_TRUE(notes.empty());
}

TEST_F(DialogTest, SeveralTalkToEachOther) {
  const auto other = instantiate(Templates::get("creatures/Walker"))->get<DialogController>();
  other->Init();
  const auto master = SceneObject::create("master")->add<DialogMaster>();
  Dialog dialog;
  for (int i = 0; i < 3; ++i) {
    // The two take turns: the second creature talks in stages 0 and 2, the first in stage 1.
    const auto here = i % 2 ? DialogState::Talk : DialogState::Listen, there = i % 2 ? DialogState::Listen : DialogState::Talk;
    dialog.stages.push_back({2, {line(Emotion::Positive, here), line(Emotion::Positive, there)}});
  }
  // Each stage has lines for two, so a single talker is refused, and before it has begun to play.
  EXPECT_THROW(master->PlayDialog(dialog, {talker}), std::invalid_argument);
  EXPECT_FALSE(talker->IsPlaying);
  master->PlayDialog(dialog, {talker, other});
  for (int i = 0; i < 3; ++i) {
    // A stage lasts 2 seconds, so this looks at the middle of it.
    run(1);
    EXPECT_EQ(bubble->isShowing, i % 2 == 1) << i;
    EXPECT_EQ(other->GetBubble()->isShowing, i % 2 == 0) << i;
    run(1);
  }
  run(0.2);
  EXPECT_FALSE(talker->IsPlaying || other->IsPlaying);
}

TEST_F(DialogTest, EmoticonsKeepThePictureTheyFound) {
  auto& table = *EmoticonManager::Instance->Data();
  const EmoticonItem hungry{"hungry"}, unknown{"no such feeling"};
  // The first lookup must come while the table is full. The item keeps that picture and needs no
  // table afterwards.
  const auto picture = hungry.Sprite();
  EXPECT_TRUE(picture);
  EXPECT_FALSE(unknown.Sprite());
  table.emoticonDict.clear();
  EXPECT_EQ(hungry.Sprite(), picture);
  EXPECT_EQ(table.GetIndex("hungry"), -1);
  EXPECT_EQ(table.GetBubble(5), table.bubbles.front());
}
