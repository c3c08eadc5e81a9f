/*
 * Takes a picture of the decorated hat with a camera of its own and turns it into a `CraftedHat`
 * that is added to the crafted items and put on the wearer; `CameraSetup` must come before
 * `RenderImage`, since it makes the target and sets the sizes used for the picture.
 */
#include "game/creative/hats/Save.h"

#include "engine/text/NumberText.h"
#include "game/creative/CraftedItemsManager.h"
#include "game/creative/TextureExtension.h"
#include "game/creative/hats/GameController.h"

namespace nibbets::HatDecoration {

void Save::CameraSetup(int width, int height, glm::vec3 hatPosition) {
  constexpr float distance = 10;
  imageWidth = width;
  imageHeight = height;
  cam->target = std::make_shared<RenderTexture>(width, height, "(runtime) render texture hat save");
  cam->size = static_cast<float>(height) / Sprite::kPixelsPerUnit / 2;
  cam->transform->setPosition(hatPosition - glm::vec3(0, 0, distance));
}

std::shared_ptr<Texture> Save::TakePicture() {
  cam->render();
  const double shrinking = static_cast<double>(imageHeight) / maxHeight;
  // Both sides are divided by the same factor, which keeps the proportions: with `maxHeight` 256,
  // a picture of 600 x 512 is divided by 2 and becomes 300 x 256. A picture lower than `maxHeight`
  // is enlarged.
  const auto shrunk = [&](int length) { return static_cast<int>(NumberText::roundToEven(length / shrinking)); };
  return TextureExtension::ScaleTexture(*cam->target->read(), shrunk(imageWidth), shrunk(imageHeight));
}

void Save::RenderImage() {
  auto& game = *GameController::Instance;
  const auto hat = std::make_shared<CraftedHat>();
  hat->baseItemID = game.GetActiveHatIndex();
  hat->hatOffset = game.ActiveHat().offset;
  hat->SetItemTexture(TakePicture());
  CraftedItemsManager::Instance->AddCraftedItem(hat, true);
  game.wearer->Wear(hat);
  game.OnDoneCallBack();
}

}  // namespace nibbets::HatDecoration
