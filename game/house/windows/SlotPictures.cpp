/*
 * Hides and restores a slot's pictures, and shows the special button only while it has been
 * activated.
 */
#include "game/house/windows/SlotPictures.h"

namespace nibbets {
namespace {
constexpr glm::vec4 kOpaque{1}, kInvisible{1, 1, 1, 0};
}

void SlotPictures::ShowSpecial(bool show) {
  if (specialButton) specialButton->setActive(show && isSpecialImageActive);
}

void SlotPictures::SetSpecialImage(std::shared_ptr<Sprite> sprite) {
  const auto picture = specialButton ? specialButton->get<Image>() : Ref<Image>();
  if (!picture) return;
  picture->setSprite(std::move(sprite));
  picture->setNativeSize();
}

void SlotPictures::ActivateSpecialImage(bool enable) {
  isSpecialImageActive = enable;
  ShowSpecial(enable);
}

void SlotPictures::HideSlotGraphics(bool hide) {
  // Saved only on the change from shown to hidden; a second call to hide would otherwise store the
  // invisible colour, and the picture could not come back.
  if (hide && !isHidden) savedColor = image->colour();
  isHidden = hide;
  if (const auto ground = Ground()) ground->setColour(hide ? kInvisible : kOpaque);
  image->setColour(hide ? kInvisible : savedColor);
  EnableSlotImage(!hide);
}

}  // namespace nibbets
