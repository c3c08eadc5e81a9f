/*
 * Makes drawings and hats, hands them to the CraftedItemsManager, and checks what is left of them
 * in memory, in the folder and after a restart. AddCraftedItem() gives an ID and writes a picture
 * whose file name holds what the next manager has to know about the item. nextDay() replaces the
 * manager, so that whatever is found afterwards comes from the files and the saved data. Where an
 * item hangs or who wears it is not in its file.
 */
#include "engine/draw/SpriteRenderer.h"
#include "engine/files/Files.h"
#include "engine/platform/Folders.h"
#include "game/creative/CraftedItemFile.h"
#include "game/creative/CraftedItemsManager.h"
#include "game/house/HouseController.h"
#include "tests/game/backbone/PlayingTest.h"

using namespace nibbets;

// The drawings and hats that the player has made, on the same day and after a restart.
class CraftedItemsTest : public PlayingTest {
 protected:
  static CraftedItemsManager& items() { return *CraftedItemsManager::Instance; }
  static std::string folderOfItems() { return Folders::data() + "/CraftedItems"; }
  static std::vector<std::string> files() {
    std::vector<std::string> names;
    for (auto& path : Files::listFiles(folderOfItems())) names.push_back(Files::nameOf(path));
    return names;
  }
  static std::shared_ptr<CraftedDrawing> drawing(int picture = 0, TemplateType drawingTemplate = TemplateType::Picture,
                                                 Pixel colour = {200, 40, 40, 255}) {
    const auto made = std::make_shared<CraftedDrawing>();
    made->baseItemID = picture;
    made->drawingTemplate = drawingTemplate;
    // Width and height differ, so that a picture that comes back with its sides exchanged is
    // noticed.
    made->SetItemTexture(std::make_shared<Texture>(8, 6, colour));
    return made;
  }
  static std::shared_ptr<CraftedHat> hat(int shape, glm::vec3 offset) {
    const auto made = std::make_shared<CraftedHat>();
    made->baseItemID = shape;
    made->hatOffset = offset;
    made->SetItemTexture(std::make_shared<Texture>(4, 4, Pixel(255)));
    return made;
  }
  // Makes a new `CraftedItemsManager`, which knows only the saved files, as after a restart.
  void nextDay() {
    // The old manager goes at once and not at the end of the frame, so that two never exist side
    // by side. Items that a test still holds live on, but the new manager does not know them.
    destroyNow(items().object);
    SceneObject::create("CraftedItemsManager")->add<CraftedItemsManager>();
  }
};

TEST_F(CraftedItemsTest, AreThereAgainOnTheNextDay) {
  play("_StartScene");
  EXPECT_TRUE(items().craftedItems.empty());
  const auto hung = drawing(3, TemplateType::Book);
  EXPECT_EQ(items().AddCraftedItem(hung, true), 0);
  // Set after the item was saved, and so it is not in the file. On the next day the drawing is
  // free until a frame claims it.
  hung->houseSpot = 4;
  EXPECT_EQ(items().AddCraftedItem(hat(1, {0.12f, -0.5f, 0}), true), 1);
  EXPECT_EQ(items().AddCraftedItem(hat(2, {0, 0.35f, -0.1f}), true), 2);
  // Who wears a hat is kept in the saved data under the animal's name. Through this entry hat 2
  // belongs to the dog on the next day and is no longer free.
  SavedData::SetInt("Hat_dog", 2);
  // The name holds the kind, the base item, the ID and then the template of a drawing or the
  // offset of a hat: picture 3 as item 0 with the template Book ends in "3_ID_0_1". Offsets have
  // two decimals, so -0.1 becomes "-0.10", and a finer value would come back rounded.
  EXPECT_EQ(files(), (std::vector<std::string>{"ItemBaseDrawing_3_ID_0_1.png", "ItemBaseHat_1_ID_1_(0.12, -0.50, 0.00).png",
                                               "ItemBaseHat_2_ID_2_(0.00, 0.35, -0.10).png"}));

  nextDay();
  ASSERT_EQ(items().craftedItems.size(), 3u);
  const auto again = items().GetCraftedItemDrawing(0);
  EXPECT_EQ(again->baseItemID, 3);
  EXPECT_EQ(again->houseSpot, CraftedDrawing::FREE) << "its frame says where it hangs";
  EXPECT_EQ(again->GetItemSprite()->nativeSize(), glm::vec2(8, 6));
  EXPECT_EQ(items().GetFreeCraftedItemsCount(ItemType::Drawing, TemplateType::Book), 1);
  EXPECT_EQ(items().GetFreeCraftedItemsCount(ItemType::Drawing, TemplateType::Picture), 0);
  const auto hats = items().GetAllFreeCraftedItems(ItemType::Hat, TemplateType::Canvas);
  ASSERT_EQ(hats.size(), 1u);
  EXPECT_EQ(std::dynamic_pointer_cast<CraftedHat>(hats[0])->hatOffset, glm::vec3(0.12f, -0.5f, 0));
  EXPECT_EQ(std::dynamic_pointer_cast<CraftedHat>(items().GetCraftedItem(2))->animalKey, "dog");
}

TEST_F(CraftedItemsTest, ADeletedOneIsGoneForAllWhoHoldIt) {
  play("_StartScene");
  const auto picture = drawing();
  const auto worn = hat(0, {});
  // The IDs follow this order: the picture gets 1 and the worn hat 2.
  for (auto& item : CraftedItemsManager::Items{drawing(), picture, worn}) items().AddCraftedItem(item, true);
  EXPECT_TRUE(items().DeleteCraftedItem(1));
  EXPECT_TRUE(items().DeleteCraftedItem(2));
  EXPECT_FALSE(items().DeleteCraftedItem(2));
  // Whoever still holds a deleted item learns it from these marks, since the shared object itself
  // lives on.
  EXPECT_EQ(picture->houseSpot, CraftedDrawing::DELETED);
  EXPECT_EQ(worn->animalKey, "MOVING");
  EXPECT_EQ(files().size(), 1u);
  // Only item 0 is left, so the next ID is 1.
  EXPECT_EQ(items().AddCraftedItem(drawing(), true), 1);
  items().AddCraftedItem(drawing(), true);
  items().DeleteCraftedItem(0);
  // Items 1 and 2 are left. An ID taken from their number would be 2, which is in use, so the new
  // one has to follow the highest.
  EXPECT_EQ(items().AddCraftedItem(drawing(), true), 3) << "never that of another one";
}

TEST_F(CraftedItemsTest, DamagedFilesCostNoMoreThanTheirOwnPicture) {
  play("_StartScene");
  for (int i = 0; i < 4; ++i) items().AddCraftedItem(drawing(), true);
  const auto path = [](int id) { return folderOfItems() + "/ItemBaseDrawing_0_ID_" + std::to_string(id) + "_0.png"; };
  const auto whole = Files::read(path(1));
  Files::write(path(0), "");
  Files::write(path(1), whole.substr(0, whole.size() / 2));
  // Four files that are no items: an unknown kind, another ending, an ID too large for an int, and
  // a picture with something after its ending.
  for (auto* stranger : {"ItemBaseDefault_0_ID_7_.png", "Items.txt", "ItemBaseDrawing_0_ID_99999999999_0.png", "ItemBaseDrawing_0_ID_8_0.png.new"})
    Files::write(folderOfItems() + "/" + stranger, "?");
  nextDay();
  // Removed only after the manager has read the folder. The item is known, but its picture is gone
  // when somebody asks for it, because pictures are loaded only then.
  Files::remove(path(2));
  ASSERT_EQ(items().craftedItems.size(), 4u);
  for (int id : {0, 1}) expectError(path(id) + ": cannot be read as a picture");
  for (int id : {0, 1, 2}) {
    EXPECT_FALSE(items().GetCraftedItem(id)->GetItemSprite()) << id;
    // An item without a picture still gets its object, only with nothing to draw.
    EXPECT_FALSE(items().GetCraftedItem(id)->CreateItemImageObject()->get<SpriteRenderer>()->sprite) << id;
  }
  EXPECT_TRUE(items().GetCraftedItem(3)->GetItemSprite());
  EXPECT_EQ(logged(LogType::Warning, "is left alone"), 4);
  // Four drawings and four strangers, less the one file that the test removed itself.
  EXPECT_EQ(files().size(), 7u) << "nothing was thrown away";
}

TEST_F(CraftedItemsTest, WithoutADiskADrawingLastsAsLongAsTheGame) {
  play("_StartScene");
  Files::removeFolder(folderOfItems());
  // A file with the folder's name stands where the folder should be, so nothing can be saved
  // there.
  Files::write(folderOfItems(), "in the way");
  expectError("CraftedItemsManager");
  const auto picture = drawing();
  const int id = items().AddCraftedItem(picture, true);
  // The empty path marks an item that has no file. Its picture is kept in memory only.
  EXPECT_TRUE(picture->texturePath.empty());
  EXPECT_TRUE(items().GetCraftedItemDrawing(id)->GetItemSprite());
}

TEST_F(CraftedItemsTest, ThereIsADrawingForWhoeverHasNone) {
  // The default drawing is taken from the HouseController, so this needs the house and not the
  // start scene.
  play("House");
  const int first = items().CreateDefaultDrawing(), second = items().CreateDefaultDrawing();
  EXPECT_NE(first, second);
  EXPECT_EQ(files().size(), 2u);
  nextDay();
  EXPECT_EQ(items().GetCraftedItem(second)->GetItemSprite()->nativeSize(), HouseController::Instance->defaultDrawing->nativeSize());
}
