#include "tools/qa/cheats/CheatRow.h"

#include "game/backbone/windows/UIManager.h"
#include "game/house/windows/HouseUI.h"
#include "game/progression/albums/StickerBookPopUp.h"

namespace nibbets {

void CheatRow::describe(Type<CheatRow>& type) {
  type.field("text", &CheatRow::text).field("titleBackground", &CheatRow::titleBackground).field("picture", &CheatRow::picture);
}

// The object gets the name as well, by which play scripts find its buttons.
void CheatRow::ShowName(const std::string& key) {
  object->name = key;
  text->setText(key);
}

void CheatRow::ShowPicture(std::shared_ptr<Sprite> sprite) {
  if (!picture) return;
  picture->object->setActive(sprite != nullptr);
  picture->setSprite(std::move(sprite));
}

// The buttons stay hidden during a story or below a window; the house shows them itself after that.
void CheatRow::ShowNewButtons() {
  const auto& album = StickerBookPopUp::Instance;
  const auto& house = HouseUI::Instance;
  if (!album || !house) return;
  album->SaveStickerData();
  album->SetStickerButtonFlag(1);
  if (house->settingsButton->isActiveItself() && !UIManager::Instance->GetActiveWindow()) house->EnableUI(true);
}

void CheatRow::SetButtonColor(Button& button, glm::vec4 color) {
  auto colours = button.colours();
  colours.normal = colours.highlighted = colours.pressed = color;
  button.setColours(colours);
}

}  // namespace nibbets
