/*
 * Renders the finished drawing, scales it and files it among the crafted items. `CameraSetup` has
 * to run first, because it makes the target and stores the size from which `TakePicture` scales.
 * `RenderImage` then passes the new id on as the creation and as the award.
 */
#include "game/creative/drawing/ColoringSave.h"

#include "engine/text/NumberText.h"
#include "game/creative/CraftedItemsManager.h"
#include "game/creative/TextureExtension.h"
#include "game/creative/drawing/ColoringController.h"
#include "game/creative/drawing/DrawingInstructions.h"
#include "game/minigames/MinigameManager.h"

namespace nibbets {

void ColoringSave::CameraSetup(int width, int height) {
  imageWidth = width;
  imageHeight = height;
  cam->target = std::make_shared<RenderTexture>(width, height, "(runtime) render texture drawing save");
  cam->size = static_cast<float>(height) / Sprite::kPixelsPerUnit / 2;
}

// Moves the camera in front of the drawing first, which has changed its place if the window was resized.
std::shared_ptr<Texture> ColoringSave::TakePicture() {
  constexpr float distance = 20;
  cam->transform->setPosition(drawCanvas->position() - glm::vec3(0, 0, distance));
  cam->render();
  // The saved height becomes `maxHeight` and the width keeps its proportion: with a limit of 256,
  // 800 by 1024 pixels become 200 by 256. A lower image is enlarged.
  const double shrinking = static_cast<double>(imageHeight) / maxHeight;
  const auto shrunk = [&](int length) { return static_cast<int>(NumberText::roundToEven(length / shrinking)); };
  return TextureExtension::ScaleTexture(*cam->target->read(), shrunk(imageWidth), shrunk(imageHeight));
}

void ColoringSave::RenderImage() {
  auto& minigames = *MinigameManager::Instance;
  const DrawingInstructions instructions(minigames.GetMinigameInstructions());
  const auto picture = TakePicture();
  const auto drawing = std::make_shared<CraftedDrawing>();
  drawing->baseItemID = ColoringController::Instance->pictureIndex;
  drawing->drawingTemplate = instructions.drawingTemplate;
  drawing->SetItemTexture(picture);
  // The id exists only from here on, and the name, the creation and the award are built from it.
  const int id = CraftedItemsManager::Instance->AddCraftedItem(drawing, true);
  picture->name = "(runtime) crafted Drawing texture id " + std::to_string(id);
  picture->apply(false, true);
  minigames.AddMinigameCreation(instructions.target.empty() ? MinigameManager::CreationForHouseString : instructions.target, id, true);
  minigames.SetReceivedAward("craftedItem," + std::to_string(id));
}

}  // namespace nibbets
