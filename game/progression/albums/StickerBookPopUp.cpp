/*
 * Keeps the progress of the stickers between sessions. `onCreated` takes the list from
 * `ItemManager` and lays the saved states over it; the pages made in `onStarted` rely on that
 * list. The states live in the sticker assets themselves, and each change writes the records of
 * the whole list again as one string. A separate saved flag decides whether the album's button may
 * appear.
 */
#include "game/progression/albums/StickerBookPopUp.h"

#include "engine/text/NumberText.h"
#include "framework/SplitText.h"
#include "framework/saving/SavedData.h"
#include "game/house/things/ItemManager.h"
#include "game/progression/albums/StickerPreview.h"
#include "game/progression/albums/StickerUI.h"

namespace nibbets {
namespace {
constexpr const char* Sticker_Savedata_Key = "StickerStateData";
constexpr const char* ButtonFlagKey = "StickerBookButtonFlag";
}  // namespace

void StickerBookPopUp::describe(Type<StickerBookPopUp>& type) {
  using S = StickerBookPopUp;
  type.base<UserInterfaceBase>().field("stickerButton", &S::stickerButton).field("stickerHolderList", &S::stickerHolderList);
  type.field("inactivePageTabPrefab", &S::inactivePageTabPrefab).field("pageTabLayout", &S::pageTabLayout);
  type.field("activePageTab", &S::activePageTab).field("stickerPreview", &S::stickerPreview).field("uiClickSound", &S::uiClickSound);
  type.method("ClickTab", &S::ClickTab).method("ClickArrowNext", &S::ClickArrowNext).method("ClickArrowPrev", &S::ClickArrowPrev);
  type.method("PlayUIClickSound", &S::PlayUIClickSound);
}

void StickerBookPopUp::onCreated() {
  UserInterfaceBase::onCreated();
  // A rejected duplicate stops here, before it could load the saved states over the stickers
  // again.
  if (!Instance.claim(this, Duplicate::RemoveComponent)) return;
  if (ItemManager::Instance) stickerList = ItemManager::Instance->stickerList;
  LoadStickerData();
}

// Skips damaged records, whose stickers keep their initial state.
void StickerBookPopUp::LoadStickerData() {
  // The text "3;1|7;3" means that sticker 3 is collected and sticker 7 is viewed.
  for (auto& record : Split(SavedData::GetString(Sticker_Savedata_Key), '|')) {
    const auto fields = Split(record, ';');
    const auto id = NumberText::tryParse<int>(fields[0]);
    const auto state = fields.size() > 1 ? NumberText::tryParse<int>(fields[1]) : std::nullopt;
    // A record such as "7;4" is dropped, because 4 lies above `Viewed` and would become a state
    // without a name.
    if (!id || !state || *state < 0 || *state > static_cast<int>(StickerState::Viewed)) continue;
    for (auto& sticker : stickerList)
      if (sticker->id == *id) sticker->state = static_cast<StickerState>(*state);
  }
}

void StickerBookPopUp::ChangeStickerState(Ref<StickerParameterSO> sticker, StickerState newState) {
  if (!sticker) return;
  sticker->state = newState;
  SaveStickerData();
}

void StickerBookPopUp::SaveStickerData() {
  std::vector<std::string> records;
  // The numbers of `StickerState` and the sticker ids are part of the saved format, so changing
  // them would give old records another meaning.
  for (auto& sticker : stickerList) records.push_back(std::to_string(sticker->id) + ";" + std::to_string(static_cast<int>(sticker->state)));
  SavedData::SetString(Sticker_Savedata_Key, Join(records, "|"));
}

void StickerBookPopUp::SetStickerButtonFlag(int buttonState) { SavedData::SetString(ButtonFlagKey, std::to_string(buttonState)); }

void StickerBookPopUp::TrySetActiveStickerBookButton(bool isActive) {
  // Hiding needs no flag; showing also needs the saved text to be exactly "1".
  if (stickerButton) stickerButton->setActive(isActive && SavedData::GetString(ButtonFlagKey) == "1");
}

}  // namespace nibbets
