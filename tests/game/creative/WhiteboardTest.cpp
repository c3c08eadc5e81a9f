/*
 * Follows the whiteboard from the text of a drawing to animals painting in the playroom. A drawing
 * is saved as its variant, its number of steps, and one value per step, with -1 for a step that is
 * still free. Adults add one part per turn or wipe the board, kids add doodles, and both records
 * are saved as text. The last tests load damaged records and compare what the board has kept of
 * them.
 */
#include "engine/draw/SpriteRenderer.h"
#include "game/creative/whiteboard/Whiteboard.h"
#include "game/creatures/Adult.h"
#include "game/creatures/GrownAnimal.h"
#include "game/creatures/Kid.h"
#include "tests/game/furniture/FurnishedHouse.h"

using namespace nibbets;

TEST(WhiteboardDrawingTest, GrowsPartByPart) {
  WhiteboardDrawing drawing;
  EXPECT_FALSE(drawing.IsComplete());
  // Variant 2 with 3 steps, of which only the first is given, so two are filled up with -1.
  EXPECT_TRUE(drawing.ParseData("2;3;1"));
  EXPECT_EQ(drawing.SerializeData(), "2;3;1;-1;-1");
  // The order is random, but both free steps get the same 4, so the text comes out the same.
  for (int i = 0; i < 2; ++i) drawing.SetDrawingVariantData(drawing.GetRandomFreeStepIndex(), 4);
  EXPECT_EQ(drawing.SerializeData(), "2;3;1;4;4");
  EXPECT_TRUE(drawing.IsComplete());
  EXPECT_EQ(drawing.GetRandomFreeStepIndex(), WhiteboardDrawing::NONE);
  // A step that is no number, a huge count, more steps than announced, and a negative count. A
  // failed parse also empties the drawing.
  for (auto* text : {"2;x;1", "1;2000000000;0", "1;1;0;0", "1;-5"}) {
    EXPECT_FALSE(drawing.ParseData(text)) << text;
    EXPECT_EQ(drawing.SerializeData(), "") << text;
  }
}

// The real playroom with its whiteboard, on which earlier paintings may be left.
class WhiteboardTest : public FurnishedHouse {
 protected:
  static Whiteboard& board() { return *find<Whiteboard>(Inactive::Include); }
  static WhiteboardSlot& place() { return board().drawingSlots.front(); }
  // The default tells a record that was never written from one that was written empty.
  static std::string saved(const char* key) { return SavedData::GetString(key, "nothing"); }
  // Changes only the data in memory. The renderers are not touched, so visible() does not count a
  // picture left this way.
  void leave(const std::string& picture, std::vector<int> doodles) {
    place().currentDrawing.ParseData(picture);
    place().doodles = std::move(doodles);
  }
  static int visible() {
    int count = 0;
    for (auto& picture : board().object->getAllInChildren<SpriteRenderer>(Inactive::Include))
      count += picture->object->name.find("Renderer ") != std::string::npos && picture->colour().a > 0.99f;
    return count;
  }
  // Lets `animal` use the board once, and waits until it has finished.
  bool turn(const Ref<GrownAnimal>& animal) {
    // Without this, the report of an earlier turn could end the wait at once.
    reports.clear();
    use(find<Whiteboard>(), &Whiteboard::ActivateDrawing, animal);
    return awaitReport(animal, 20) && reports[animal].good == 1;
  }
  glm::vec3 beside() { return before(board(), 0.5f); }
};

TEST_F(WhiteboardTest, GrownUpsFinishAPictureAndWipeItOff) {
  const auto bear = adult("bear", beside());
  for (int part = 0; part < 5; ++part) ASSERT_TRUE(turn(bear)) << part;
  EXPECT_TRUE(place().currentDrawing.IsComplete());
  EXPECT_EQ(saved(Whiteboard::SAVEDATA_KEY_WHITEBOARD), place().currentDrawing.SerializeData());
  EXPECT_EQ(visible(), 5);
  // The picture is complete after five turns, so the sixth wipes it.
  ASSERT_TRUE(turn(bear));
  EXPECT_EQ(saved(Whiteboard::SAVEDATA_KEY_WHITEBOARD), "");
  EXPECT_EQ(visible(), 0);
}

TEST_F(WhiteboardTest, KidsScribbleOnTheWallAndGrownUpsCleanItFirst) {
  leave("0;5;0;0;0;0;0", {});
  ASSERT_TRUE(turn(kid("dog", beside())));
  ASSERT_EQ(place().doodles.size(), 1u);
  EXPECT_EQ(visible(), 1);
  ASSERT_TRUE(turn(adult("bear", beside())));
  EXPECT_EQ(saved(Whiteboard::SAVEDATA_KEY_DOODLES), "");
  // The adult spent the turn on the doodle, so the finished picture is still there.
  EXPECT_TRUE(place().currentDrawing.IsComplete());
  EXPECT_EQ(visible(), 0);
}

TEST_F(WhiteboardTest, WhoeverIsTakenAwayLeavesAPartThatCountsAndRoomForTheNext) {
  const auto bear = adult("bear", beside()), owl = adult("owl", beside());
  use(find<Whiteboard>(), &Whiteboard::ActivateDrawing, bear);
  // The bear holds the only place, so the owl is turned away until the bear is interrupted.
  EXPECT_FALSE(board().CheckAvailability(owl, "ActivateDrawing", true));
  run(1);
  bear->GetInterrupted(true, {});
  run(0.2);
  EXPECT_EQ(reports[bear].bad, 1);
  const auto& drawing = place().currentDrawing;
  EXPECT_NE(drawing.Variant(), WhiteboardDrawing::NONE);
  EXPECT_EQ(saved(Whiteboard::SAVEDATA_KEY_WHITEBOARD), drawing.SerializeData());
  EXPECT_TRUE(turn(owl));
}

// A damaged text of the board loses only the paintings that it held.
class OldWhiteboardTest : public PlayingTest, public testing::WithParamInterface<std::array<const char*, 4>> {};

TEST_P(OldWhiteboardTest, ShowsWhatCanStillBeRead) {
  // The first two texts are what was saved, the last two what the board should make of them.
  const auto [picture, doodles, shownPicture, shownDoodles] = GetParam();
  SavedData::Init();
  SavedData::SetString(Whiteboard::SAVEDATA_KEY_WHITEBOARD, picture);
  SavedData::SetString(Whiteboard::SAVEDATA_KEY_DOODLES, doodles);
  play("House");
  const auto& place = find<Whiteboard>(Inactive::Include)->drawingSlots.front();
  EXPECT_EQ(place.currentDrawing.SerializeData(), shownPicture);
  EXPECT_EQ(WhiteboardDrawing::Write(place.doodles), shownDoodles);
}

using Row = std::array<const char*, 4>;
// A picture is kept or lost as a whole: a single step of 7 empties it, and so do 4 steps for
// variant 1, which has 5 in the first row. Doodles are judged one by one, so "3;99;-1;0" keeps 3
// and 0.
INSTANTIATE_TEST_SUITE_P(Noise, OldWhiteboardTest,
                         testing::Values(Row{"1;5;0;-1;1", "3;3;0", "1;5;0;-1;1;-1;-1", "3;3;0"}, Row{"9;5;0;0;0;0;0", "3;99;-1;0", "", "3;0"},
                                         Row{"1;5;0;0;0;7;0", "a;;2", "", "2"}, Row{"1;4;0;0;0;0", ";", "", ""}, Row{"-1;0", "", "", ""}));
