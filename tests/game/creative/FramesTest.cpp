/*
 * Checks how drawings get into the frames of the house, stay there and are saved. Each test first
 * writes a saved game and picture files, then starts the house, which reads them, and compares
 * what the frames show with what the saved text says. Drawings come from the easel, from the
 * bubble that a tap on a frame opens, from a story or from an earlier day. Throughout, a drawing
 * hangs in one place at most, and damaged saved data costs no more than the entry it is in.
 */
#include <gmock/gmock.h>

#include "engine/core/Engine.h"
#include "engine/draw/Window.h"
#include "engine/files/Files.h"
#include "engine/input/Input.h"
#include "engine/input/Screen.h"
#include "engine/platform/Folders.h"
#include "game/backbone/touches/TouchControls.h"
#include "game/backbone/windows/UIManager.h"
#include "game/creative/CraftedItemsManager.h"
#include "game/creative/drawing/ColoringController.h"
#include "game/creative/drawing/DrawingUI.h"
#include "game/creative/frames/DrawingsSelectionPopUp.h"
#include "game/creative/frames/HouseDrawingsController.h"
#include "game/creatures/growing/AnimalManager.h"
#include "game/minigames/MinigameManager.h"
#include "game/progression/TutorialManager.h"
#include "game/story/StoryTimeManager.h"
#include "tests/game/backbone/CarelessFingers.h"
#include "tests/game/backbone/PlayingTest.h"

using namespace nibbets;

// A house with frames on its walls, and the drawings of earlier days.
class FramesTest : public PlayingTest {
 protected:
  // Everything here must be in the saved data before a test calls play. A test that needs other
  // stories calls finished again, which replaces the whole list.
  FramesTest() {
    IronSource::use<SimulatedIronSource>().script = AdScript::NoFill;
    SavedData::Init();
    SavedData::SetInt(TutorialManager::completedTutorialString, TutorialManager::PlayFirstMinigame);
    SavedData::SetInt("Unlocked_Animal_cat", AnimalManager::Adult);
    SavedData::SetInt("ST_con", StoryTimeDataConverter::CURRENT_VERSION);
    finished("1|1");  // the story that opens the kitchen has been played
  }
  static void finished(const std::string& stories) { SavedData::SetString("Story_Played", stories); }
  // Puts a drawing on disk as if it had been made earlier; its name carries the id and the type.
  // Without contents it gets a plain grey picture in the size the drawing table keeps. Other
  // contents are written as they are, which makes a file that cannot be read.
  static void drawn(int id, TemplateType type = TemplateType::Picture, const std::string& file = "") {
    const auto name = "ItemBaseDrawing_0_ID_" + std::to_string(id) + "_" + std::to_string(static_cast<int>(type)) + ".png";
    Files::createFolder(Folders::data() + "/CraftedItems");
    Files::write(Folders::data() + "/CraftedItems/" + name, file.empty() ? Texture(341, 256, Pixel(200)).toPng() : file);
  }
  // Entries are separated by bars, and the place in the list is the number of the frame. The first
  // number of an entry is the id of the drawing, -1 for none.
  static void hung(const std::string& frames) { SavedData::SetString(HouseDrawingsController::DrawingSlotsString, frames); }
  static std::string saved() { return SavedData::GetString(HouseDrawingsController::DrawingSlotsString); }

  static HouseDrawingsController& frames() { return *HouseDrawingsController::Instance; }
  static DrawingSlot& frame(int index) { return *frames().GetSlotByIndex(index); }
  static CraftedDrawing& drawing(int id) { return *CraftedItemsManager::Instance->GetCraftedItemDrawing(id); }
  // Tells the id in the data together with what is seen on the wall: "4" hangs visibly, "4 hidden"
  // is remembered but not shown, "-1 empty" shows the empty frame.
  static std::string hanging(int index) {
    auto& slot = frame(index);
    const auto& sprite = slot.spriteRend->sprite;
    const auto id = std::to_string(slot.GetData()->craftedItemID);
    if (!sprite) return id + " hidden";
    return sprite == slot.defaultSprite ? id + " empty" : id;
  }
  static std::vector<int> offered() {
    std::vector<int> ids;
    // Tiles without a drawing are passed over, and the ids keep the order in which the tiles are
    // found.
    for (auto& tile : findAll<InventoryItemUI>())
      if (tile->craftedItem) ids.push_back(tile->craftedItem->itemID);
    return ids;
  }
  void look(const DrawingSlot& slot) {
    ASSERT_TRUE(runUntil([] { return static_cast<bool>(findObject("Standard view")); }, 10));  // the camera may still be following something
    const auto view = findObject("Standard view")->transform;
    // Only the sideways position changes, so height and distance of the view stay as the scene has
    // them.
    view->setPosition({slot.transform->position().x, view->position().y, view->position().z});
    run(0.1);
  }
  void arrive(const std::string& scene) {
    // The scene is already active while the transition still runs, so both are waited for.
    ASSERT_TRUE(runUntil([&] { return Scenes::active() == scene && !SceneTransitionManager::Instance->IsTransitionActive(); }, 60));
  }
  // Frames of the house, by their numbers.
  static constexpr int KITCHEN = 0, NURSERY = 1, NURSERY_BOOK = 2, LIVING_ROOM = 3, BATHROOM = 6;
};

TEST_F(FramesTest, FromTheEaselOntoAWall) {
  Window::open(Window::Kind::Offscreen);  // rendering the drawing needs a window
  Screen::setSize(320, 180);
  play("House");
  look(frame(KITCHEN));
  hand.tap(thing("Easel"));
  arrive("Drawing");
  find<DrawingUI>()->ClickPicture(0, 0);
  run(0.2);
  ColoringController::Instance->Done();
  arrive("House");
  ASSERT_TRUE(runUntil([] { return !frame(KITCHEN).IsEmpty(); }, 3)) << "after the way to the frame";
  EXPECT_EQ(hanging(KITCHEN), "0");
  EXPECT_THAT(saved(), testing::StartsWith("0;0;False;True|"));
  // The drawing was handed over once and must not wait to be hung up again.
  EXPECT_TRUE(MinigameManager::Instance->GetMinigameCreations(MinigameManager::CreationForHouseString).empty());
}

TEST_F(FramesTest, OnTheNextDayEverythingHangsWhereItDid) {
  // Drawing 5 is named by no frame and has to end up free.
  for (int id : {3, 4, 5}) drawn(id);
  drawn(6, TemplateType::Book);
  drawn(7, TemplateType::Picture, "no picture");
  // The saved frames name one drawing twice, one whose picture cannot be read, one that is gone, and one in the closed bathroom;
  // one entry is damaged.
  hung("3;0;False;True|3;0;False;True|6;0;True;False|7;0;False;True|99;2;False;True|rubbish|4;0;False;True");
  // Announced before play, since the errors come up while the house loads.
  expectError("cannot be read as a picture");
  expectError("Couldn't parse value from rubbish");
  play("House");
  EXPECT_EQ(hanging(KITCHEN), "3");
  EXPECT_EQ(hanging(NURSERY), "-1 empty");
  EXPECT_EQ(hanging(NURSERY_BOOK), "6");
  EXPECT_EQ(hanging(LIVING_ROOM), "-1 empty");
  EXPECT_EQ(hanging(4), "-1 empty");
  EXPECT_EQ(hanging(BATHROOM), "4 hidden");
  EXPECT_EQ(drawing(4).houseSpot, BATHROOM);
  EXPECT_EQ(drawing(5).houseSpot, CraftedDrawing::FREE);
  Engine::setPaused(true, "another application");
  // The list is now mended: the second 3, the unreadable 7, the missing 99 and the rubbish have
  // become -1. The entry of drawing 6 came in as 6;0;True;False and is saved as 6;1;False;True, so
  // only its id was taken from the old text.
  EXPECT_THAT(saved(),
              testing::StartsWith("3;0;False;True|-1;0;False;True|6;1;False;True|-1;0;False;True|-1;2;False;True|-1;0;False;True|4;0;False;True"));
  Engine::setPaused(false, "another application");

  // Finishing this story opens the bathroom. Its frame kept the id while it was hidden, so the
  // drawing shows without being hung again.
  StoryTimeManager::Instance->SetStoryTimeAsFinished("3MuddyPaws", true);
  run(0.1);
  EXPECT_EQ(hanging(BATHROOM), "4") << "the bathroom belongs to the player now";
}

TEST_F(FramesTest, NoiseBehindTheFramesIsCutOff) {
  drawn(3);
  hung("3;0;False;True" + std::string(300'000, '|'));
  // The one good entry has 14 characters, and the bars behind it make up the other 300000.
  expectError("the saved frames are 300014 characters long");
  play("House");
  EXPECT_EQ(hanging(KITCHEN), "3");
  EXPECT_LT(saved().size(), 5000u);
}

TEST_F(FramesTest, ATapOffersWhatFitsAndHangsNowhere) {
  for (int id : {0, 1, 2}) drawn(id);
  drawn(3, TemplateType::Book);
  drawn(4, TemplateType::Picture, "no picture");
  hung("1;0;False;True");
  expectError("cannot be read as a picture");
  play("House");
  look(frame(NURSERY));
  hand.tap(*frame(NURSERY).object);
  run(0.5);
  // Drawing 1 hangs in the kitchen already, 3 is for a book frame, and 4 has no readable picture.
  EXPECT_EQ(offered(), (std::vector<int>{0, 2}));
  hand.tap(*findObject("Drawing"));
  run(0.5);
  EXPECT_EQ(hanging(NURSERY), "0");
  EXPECT_FALSE(find<DrawingsSelectionPopUp>());

  hand.tap(*frame(NURSERY).object);
  // Short on purpose: the next tap comes soon after the bubble was called to the first frame.
  run(0.1);
  hand.tap(*frame(NURSERY_BOOK).object);  // moves the bubble to the other frame
  run(0.6);
  EXPECT_EQ(offered(), std::vector<int>{3});
  // A tap beside the bubble closes it and leaves the frame as it was.
  hand.tap({60, 60});
  run(0.5);
  EXPECT_FALSE(find<DrawingsSelectionPopUp>());
  EXPECT_EQ(hanging(NURSERY_BOOK), "-1 empty");
}

TEST_F(FramesTest, AThumbThatRestsOnAPictureHangsNothingWhileAnotherFingerLooksThroughThem) {
  for (int id = 0; id < 8; ++id) drawn(id);
  play("House");
  look(frame(NURSERY));
  hand.tap(*frame(NURSERY).object);
  run(1);
  std::vector<glm::vec2> pictures;
  for (auto& tile : findAll<InventoryItemUI>())
    if (tile->craftedItem) pictures.push_back(Hand::pointOf(*tile->object));
  const auto thumb = pictures.at(0), finger = pictures.at(1);
  Input::fingerDown(1, thumb);
  run(0.3);
  // Pulls the row 200 pixels to the left while the thumb stays down, so lifting the thumb must not
  // count as a tap.
  hand.drag(finger, finger - glm::vec2(200, 0));
  run(0.3);
  Input::fingerUp(1, thumb);
  run(0.5);
  EXPECT_EQ(hanging(NURSERY), "-1 empty");
  EXPECT_TRUE(find<DrawingsSelectionPopUp>()->isOpen());
  hand.tap(thumb);
  run(0.5);
  // The row has moved, so any of the pictures may lie under the thumb now. It only matters that a
  // plain tap hangs one.
  EXPECT_NE(hanging(NURSERY), "-1 empty");
}

// A player who leaves the table without a picture has given the frame up: the next picture may go into any frame.
TEST_F(FramesTest, WhoeverHasNoDrawingGoesToPaintOneForThisFrame) {
  play("House");
  look(frame(NURSERY_BOOK));
  hand.tap(*frame(NURSERY_BOOK).object);
  // The 2 is the number of this frame, and the 1 is the type number that is saved for it elsewhere
  // in these tests.
  EXPECT_EQ(MinigameManager::Instance->GetMinigameInstructions(), "2;1");
  arrive("Drawing");
  ColoringController::Instance->Back();
  arrive("House");
  run(0.1);
  EXPECT_EQ(MinigameManager::Instance->GetMinigameInstructions(), "");
}

TEST_F(FramesTest, StoriesPutEmptyFramesAwayAndMayHangUpWhatTheyWereGiven) {
  drawn(0);
  hung("0;0;False;True");
  play("House");
  auto& stories = *StoryTimeManager::Instance;
  StoryTimeManager::OnStoryTimeStarted("3MuddyPaws");
  EXPECT_EQ(hanging(KITCHEN), "0");
  // During a story an empty frame shows nothing at all, while the kitchen keeps its picture.
  EXPECT_EQ(hanging(NURSERY), "-1 hidden");
  stories.AddDrawing(0);
  stories.AddDrawingToSlot(0, NURSERY);
  // Hanging the drawing in the nursery takes it out of the kitchen, and the saved text follows at
  // once.
  EXPECT_EQ(hanging(KITCHEN), "-1 empty");
  EXPECT_EQ(hanging(NURSERY), "0");
  EXPECT_EQ(drawing(0).houseSpot, NURSERY);
  EXPECT_THAT(saved(), testing::StartsWith("-1;0;False;True|0;0;False;True"));
}

TEST_F(FramesTest, NothingHangsBeforeThePlayerCanDraw) {
  // Replaces the two finished stories of the fixture by one, so the story that opens the kitchen
  // is still to come.
  finished("1");
  drawn(0);
  hung("-1;0;False;True|0;0;False;True");
  play("House");
  // The id is loaded and kept, and only the picture is held back until the next story is finished.
  EXPECT_EQ(hanging(NURSERY), "0 hidden");
  StoryTimeManager::Instance->SetStoryTimeAsFinished("2SmellOfPancakes", true);
  run(0.1);
  EXPECT_EQ(hanging(NURSERY), "0");
  EXPECT_EQ(hanging(KITCHEN), "-1 empty");
}

// Whatever three careless fingers do to frames, bubble and easel, the player comes home, the house answers, and no drawing is
// lost or hangs twice.
TEST_F(FramesTest, CarelessFingersLoseNoDrawing) {
  // 0 and 3 are for book frames, the other four are ordinary pictures.
  for (int id = 0; id < 6; ++id) drawn(id, id % 3 ? TemplateType::Picture : TemplateType::Book);
  hung("1;0;False;True|2;0;False;True|0;1;False;True");
  finished("1|1|1|1|1|1");
  play("House");
  CarelessFingers fingers(*this, Random::range(0, 1000));
  for (const int index : {KITCHEN, NURSERY, NURSERY_BOOK, LIVING_ROOM, BATHROOM}) {
    // The last storm may have led to another scene, where there is no frame to look at.
    if (Scenes::active() == "House") look(frame(index));
    fingers.storm(150);
    // Neither a transition nor an advertisement may be in the way when the next storm begins.
    ASSERT_TRUE(runUntil([] { return !SceneTransitionManager::Instance->IsTransitionActive() && !findObject("AdOverlay"); }, 60));
  }
  if (Scenes::active() != "House") changeTo("House");
  run(3);
  // A window left open is closed first, because afterwards touches have to be enabled again.
  if (const auto window = UIManager::Instance->GetActiveWindow()) window->Close();
  run(1);
  EXPECT_TRUE(TouchControls::Instance->touchesEnabled());
  // A multiset keeps repeats, so a drawing that hangs in two frames is counted twice and fails
  // below.
  std::multiset<int> places;
  for (auto& row : frames().drawingSlots)
    if (!row.slot->IsEmpty()) places.insert(row.slot->GetData()->craftedItemID);
  for (int id = 0; id < 6; ++id) {
    ASSERT_TRUE(CraftedItemsManager::Instance->GetCraftedItemDrawing(id)) << id;
    // Frames and drawings must agree: a free drawing hangs nowhere, and any other hangs exactly
    // once. Drawings the fingers may have added are not looked at.
    EXPECT_EQ(places.count(id), drawing(id).houseSpot == CraftedDrawing::FREE ? 0u : 1u) << id;
  }
}
