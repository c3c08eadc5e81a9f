#pragma once

#include "framework/SavedData.h"
#include "game/backbone/UserInterfaceBase.h"

namespace nibbets {

// The album of the stickers that the player has found.
class StickerBookPopUp : public UserInterfaceBase {
 public:
  static inline Single<StickerBookPopUp> Instance;
  Ref<SceneObject> stickerButton;

  // The button is there once the first sticker was found.
  void TrySetActiveStickerBookButton(bool isActive) {
    if (stickerButton) stickerButton->setActive(isActive && SavedData::GetString("StickerBookButtonFlag") == "1");
  }

  void onCreated() override {
    UserInterfaceBase::onCreated();
    Instance.claim(this, Duplicate::RemoveComponent);
  }
  void onDestroyed() override { Instance.release(this); }
  static void describe(Type<StickerBookPopUp>& type) {
    type.base<UserInterfaceBase>().field("stickerButton", &StickerBookPopUp::stickerButton);
  }
};

}  // namespace nibbets
