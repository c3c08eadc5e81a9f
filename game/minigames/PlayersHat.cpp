/*
 * Adds a picture of the hat to its object at the start, sized and placed by the hat's data;
 * without a hat nothing is added.
 */
#include "game/minigames/PlayersHat.h"

#include "engine/ui/Image.h"
#include "game/creative/HatController.h"
#include "game/minigames/BaseMinigameController.h"

namespace nibbets {

void PlayersHat::onStarted() {
  const auto hat = HatController::HatOf(BaseMinigameController::PlayersAnimal());
  if (!hat) return;
  const auto picture = object->add<RawImage>();
  picture->setPicture(hat->GetItemTexture());
  // The hat must not catch touches meant for the picture beneath it.
  picture->receivesHits = false;
  picture->rect().setSize(HatController::SizeOf(*hat->GetItemTexture()));
  picture->rect().setAnchoredPosition(glm::vec2(hat->hatOffset));
}

}  // namespace nibbets
