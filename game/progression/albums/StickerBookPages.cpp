/*
 * Builds the album's pages and turns them. `MakePages` creates a tab for each page, and `ClickTab`
 * fills the slots, which all pages share, with the stickers of one page. Stickers are numbered
 * straight through `stickerList`, so page and slot together give an index. `MakePages` has to run
 * before `ClickTab`, since the number of tabs is the page count and each page needs its row of
 * tilts. New sticker states go through `ChangeStickerState`, which also saves them.
 */
#include "engine/ui/Button.h"
#include "game/backbone/sounds/SoundManager.h"
#include "game/backbone/windows/CanvasReferences.h"
#include "game/progression/albums/StickerBookPopUp.h"
#include "game/progression/albums/StickerPreview.h"
#include "game/progression/albums/StickerUI.h"

namespace nibbets {
namespace {
constexpr float kLeastTilt = -6, kGreatestTilt = 4;  // degrees
}

// The album's object has to start active, since the house needs its saved stickers; it hides here.
void StickerBookPopUp::onStarted() {
  MakePages();
  if (isOpen() || isMoving()) return;
  transform->setLocalScale({0, 0, 1});
  object->setActive(false);
}

void StickerBookPopUp::MakePages() {
  const auto slots = stickerHolderList.size();
  // With no slots, the loop below would never advance.
  if (slots == 0) return;
  for (auto& slot : stickerHolderList) slot->object->setActive(false);
  // Each step covers one page: 20 stickers on 8 slots start pages at 0, 8 and 16, and the last
  // page holds 4.
  for (std::size_t first = 0; first < stickerList.size(); first += slots) {
    const int page = GetPageCount();
    const auto tab = instantiate(inactivePageTabPrefab, pageTabLayout->transform);
    tab->get<Button>()->onClick.add(this, [this, page] { ClickTab(page); });
    tab->setActive(true);
    pageTabs.push_back(tab);
    // The tilts are drawn once per page, so a sticker keeps its angle when the player turns back
    // to it.
    auto& tilts = rotationLists.emplace_back(slots);
    for (auto& tilt : tilts) tilt = Random::range(kLeastTilt, kGreatestTilt);
  }
}

// ---- Opening and closing

void StickerBookPopUp::Open() {
  PlayUIClickSound();
  if (isMoving()) return;
  if (isOpen()) return TweenClose();
  if (stickerPreview) stickerPreview->HideNow();
  ClickTab(0);
  TweenOpen();
}

void StickerBookPopUp::Close() {
  UserInterfaceBase::Close();
  PlayUIClickSound();
}

void StickerBookPopUp::PlayUIClickSound() { SoundManager::Play(&uiClickSound); }

// ---- Pages

// Other fingers have pressed the stickers of the old page, which the new ones replace.
void StickerBookPopUp::ClickTab(int index) {
  // Also covers an album without pages, where the arrows ask for page 0 or -1.
  if (index < 0 || index >= GetPageCount()) return;
  CanvasReferences::Instance->eventSystem->forgetPresses();
  const auto page = static_cast<std::size_t>(index);
  auto next = stickerHolderList.size() * page;
  for (std::size_t i = 0; i < stickerHolderList.size(); ++i, ++next) {
    const auto& slot = stickerHolderList[i];
    slot->object->setActive(next < stickerList.size());
    if (next >= stickerList.size()) continue;
    slot->SetSticker(stickerList[next]);
    slot->transform->setLocalEuler({0, 0, rotationLists[page][i]});
  }
  activePageTab->transform->setParent(pageTabs[page]->transform, false);
  activePageTab->setAnchoredPosition({0, 0});
  activeTab = index;
  PlayUIClickSound();
}

void StickerBookPopUp::ClickArrowNext() { ClickTab(activeTab + 1 < GetPageCount() ? activeTab + 1 : 0); }
void StickerBookPopUp::ClickArrowPrev() { ClickTab(activeTab > 0 ? activeTab - 1 : GetPageCount() - 1); }

// ---- Stickers

bool StickerBookPopUp::OnStickerHolderClick(Ref<StickerParameterSO> sticker) {
  // The state changes only if the card was free; otherwise a waiting sticker would count as viewed
  // without having been seen.
  if (!stickerPreview->Show(sticker)) return false;
  if (sticker->state == StickerState::Waiting) ChangeStickerState(sticker, StickerState::Viewed);
  return true;
}

void StickerBookPopUp::OnAdWatched(Ref<StickerParameterSO> sticker) {
  // A second ad for the same sticker must not set a later state back to `Collected`.
  if (sticker->state != StickerState::Empty) return;
  ChangeStickerState(sticker, StickerState::Collected);
  // Slots beyond the last sticker are switched off but still hold one from an earlier page, so
  // only active slots count.
  for (auto& slot : stickerHolderList)
    if (slot->isActive() && slot->GetSticker() == sticker) slot->Refresh();
}

}  // namespace nibbets
