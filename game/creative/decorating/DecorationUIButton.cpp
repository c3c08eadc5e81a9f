/*
 * Shows a swatch of one pattern and passes the pattern to `DecorationController` when it is
 * tapped. While the button is locked, a tap starts an advertisement instead. Watching it to the
 * end is noted in `SavedData` under a key made from the pattern's tag, and `onStarted` reads that
 * note to leave the button open.
 */
#include "game/creative/decorating/DecorationUIButton.h"

#include "framework/saving/SavedData.h"
#include "game/backbone/RewardedAd.h"
#include "game/creative/decorating/DecorationController.h"

namespace nibbets {

void DecorationUIButton::onCreated() {
  if (!textureImage) textureImage = object->get<Image>();
  textureImage->setSprite(parameterSet->Swatch());
}

// Patterns are locked only while advertisements are available to unlock them.
void DecorationUIButton::onStarted() {
  SetLocked(parameterSet->adLocked && RewardedAd::IsOffered() && SavedData::ReadInt(AdLockSavadataKey(), 0) == 0);
}

void DecorationUIButton::SetLocked(bool lock) {
  locked = lock;
  if (adLockImage) adLockImage->object->setActive(lock);
}

void DecorationUIButton::onPointerClick(const PointerEvent&) {
  if (!locked) return DecorationController::Instance->OnPressDecorationOptionButton(parameterSet);
  // The answer can come after the button is gone, hence the tested `Ref`. Unlocking does not apply
  // the pattern; that takes another tap.
  RewardedAd::Watch(AdLocation::KEYWORD_TOOL_UNLOCK, "get_house_decoration", [self = Ref<DecorationUIButton>(this)](bool completed) {
    if (!completed || !self) return;
    self->SetLocked(false);
    SavedData::SetInt(self->AdLockSavadataKey(), 1);
  });
}

void DecorationUIButton::describe(Type<DecorationUIButton>& type) {
  using B = DecorationUIButton;
  type.field("parameterSet", &B::parameterSet).field("textureImage", &B::textureImage).field("adLockImage", &B::adLockImage);
}

}  // namespace nibbets
