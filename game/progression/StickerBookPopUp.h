#pragma once

#include "game/backbone/UserInterfaceBase.h"
#include "game/progression/StickerParameterSO.h"

namespace nibbets {

// The album of the stickers that the player has found.
class StickerBookPopUp : public UserInterfaceBase {
 public:
  static inline Single<StickerBookPopUp> Instance;
  Ref<SceneObject> stickerButton;

  void ChangeStickerState(Ref<StickerParameterSO> sticker, StickerState newState);
  void SaveStickerData();
  // The button is there once the first sticker was found.
  void SetStickerButtonFlag(int buttonState);
  void TrySetActiveStickerBookButton(bool isActive);

  void onCreated() override;
  void onDestroyed() override { Instance.release(this); }
  static void describe(Type<StickerBookPopUp>& type);

 private:
  void LoadStickerData();

  std::vector<Ref<StickerParameterSO>> stickerList;
};

}  // namespace nibbets
