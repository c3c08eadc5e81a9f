/*
 * Checks that a finished drawing survives a kill during the way home, and that it is never
 * doubled. The first sitting stores a drawing, reports it to the MinigameManager and leaves the
 * drawing scene. It is killed when the drawing hangs or when the time of the parameter is up. The
 * second sitting loads the house from what was saved and counts pictures and frames.
 */
#include "game/backbone/SceneTransitionManager.h"
#include "game/creative/CraftedItemsManager.h"
#include "game/creative/drawing/ColoringController.h"
#include "game/creative/frames/HouseDrawingsController.h"
#include "game/minigames/MinigameManager.h"
#include "tests/game/house/Sittings.h"

using namespace nibbets;

// The game is killed on the way home from the drawing table: so many seconds after the picture was done, or as soon as it hangs.
class KilledWithAPictureTest : public Sittings, public testing::WithParamInterface<float> {
 protected:
  // More than 1 would mean that the same drawing hangs twice, which a plain search for it would
  // miss.
  static int framesWith(int drawing) {
    const auto& rows = HouseDrawingsController::Instance->drawingSlots;
    return static_cast<int>(std::count_if(rows.begin(), rows.end(), [&](auto& row) { return row.slot->GetData()->craftedItemID == drawing; }));
  }
};

TEST_P(KilledWithAPictureTest, ItIsThereOnceAndHangsWhereItDid) {
  begin("House", [] {
    SavedData::SetInt("ST_con", 5);
    SavedData::SetString("Story_Played", "1|1");
    SavedData::SetInt("Completed_Tutorial", 8);
    SavedData::SetInt("Unlocked_Animal_cat", 4);
  });
  IronSource::use<SimulatedIronSource>().script = AdScript::NoFill;
  game().run(0.5);
  ASSERT_TRUE(MinigameManager::Instance->LoadMinigame(Minigame::Drawing, "1;0", false));
  ASSERT_TRUE(game().runUntil([] { return ColoringController::Instance && !SceneTransitionManager::Instance->IsTransitionActive(); }, 20));
  const auto drawing = std::make_shared<CraftedDrawing>();  // saves a picture as the drawing table does, without painting one
  drawing->SetItemTexture(std::make_shared<Texture>(341, 256, Pixel(200)));
  const int id = CraftedItemsManager::Instance->AddCraftedItem(drawing, true);
  MinigameManager::Instance->AddMinigameCreation("1", id, true);
  ColoringController::Instance->ExitMiniGame();
  // Stops as soon as the drawing has its spot, so hung tells which of the two cases the kill has
  // hit.
  const bool hung = game().runUntil([&] { return drawing->houseSpot == 1; }, GetParam());
  kill();

  begin("House");
  game().run(0.5);
  EXPECT_EQ(CraftedItemsManager::Instance->craftedItems.size(), 1u);
  EXPECT_TRUE(CraftedItemsManager::Instance->GetCraftedItem(id)->GetItemSprite());
  EXPECT_EQ(framesWith(id), hung ? 1 : 0);
  // Makes sure that both cases really occur: 0 and 1 second are too short, 10 are enough.
  EXPECT_EQ(hung, GetParam() > 5);
}

INSTANTIATE_TEST_SUITE_P(Moments, KilledWithAPictureTest, testing::Values(0.0f, 1.0f, 10.0f));
