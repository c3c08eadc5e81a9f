#pragma once

#include "game/backbone/sounds/SoundItem.h"
#include "game/backbone/windows/UserInterfaceBase.h"
#include "game/progression/albums/StickerParameterSO.h"

namespace nibbets {

class StickerPreview;
class StickerUI;

// The album of the stickers that the player has found, page by page, and what is saved of them.
class StickerBookPopUp : public UserInterfaceBase {
 public:
  static inline Single<StickerBookPopUp> Instance;
  Ref<SceneObject> stickerButton;
  std::vector<Ref<StickerUI>> stickerHolderList;  // the places on a page, which all pages share
  Ref<SceneObject> inactivePageTabPrefab;
  Ref<UiRect> pageTabLayout;
  Ref<UiRect> activePageTab;  // lies on the tab of the open page
  Ref<StickerPreview> stickerPreview;
  SoundItem uiClickSound;

  void ChangeStickerState(Ref<StickerParameterSO> sticker, StickerState newState);
  void SaveStickerData();
  // 1: the button of the album may be shown, because the player has found a sticker.
  void SetStickerButtonFlag(int buttonState);
  void TrySetActiveStickerBookButton(bool isActive);

  void onCreated() override;

  // ---- The window (StickerBookPages.cpp)
  void Open() override;  // closes the album if it is open
  void Close() override;
  void ClickTab(int index);
  void ClickArrowNext();
  void ClickArrowPrev();
  void PlayUIClickSound();
  // Shows the sticker on a large card; false while another one is shown.
  bool OnStickerHolderClick(Ref<StickerParameterSO> sticker);
  void OnAdWatched(Ref<StickerParameterSO> sticker);
  int GetPageCount() const { return static_cast<int>(pageTabs.size()); }
  int GetActivePage() const { return activeTab; }

  void onStarted() override;
  static void describe(Type<StickerBookPopUp>& type);

 private:
  void LoadStickerData();
  void MakePages();

  std::vector<Ref<StickerParameterSO>> stickerList;
  std::vector<Ref<SceneObject>> pageTabs;
  std::vector<std::vector<float>> rotationLists;  // for each page, the degrees by which its stickers are tilted
  int activeTab = 0;
};

}  // namespace nibbets
