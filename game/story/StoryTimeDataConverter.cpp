#include "game/story/StoryTimeDataConverter.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "framework/Lists.h"
#include "game/creatures/growing/AnimalManager.h"
#include "game/house/HouseAreas.h"
#include "game/house/HouseManager.h"
#include "game/house/purse/CurrencyManager.h"
#include "game/house/rooms/RoomData.h"
#include "game/house/things/ItemManager.h"
#include "game/progression/albums/StickerBookPopUp.h"
#include "game/story/StoryTimeManager.h"

namespace nibbets {
namespace {

constexpr const char* FormatKey = "ST_con";
// The present number of each story of the first version, in the order of their old numbers.
constexpr std::array conversionTable{1, 2, 3, 4, 5, 6, 7, 13, 14, 15, 22, 23, 26, 29, 33, 34};

// How many units of today's currency "reward" one unit of a former currency is worth.
float Rate(const std::string& currency) {
  static const std::map<std::string, float> rates{{"bolt", 0.1f}, {"seashell", 0.2f}, {"marble", 0.5f}, {"key", 1.0f}, {"egg", 0.5f}};
  const auto rate = rates.find(currency);
  return rate == rates.end() ? 0 : rate->second;
}

// Gives the player the stickers of these creatures or stories; false when they have none.
bool Collect(UnlockRequirement requirement, const std::vector<std::string>& keys) {
  bool any = false;
  for (auto& sticker : ItemManager::Instance->stickerList) {
    if (!sticker || sticker->unlockRequirement != requirement || !Contains(keys, sticker->key)) continue;
    sticker->state = StickerState::Collected;
    any = true;
  }
  if (any) StickerBookPopUp::Instance->SaveStickerData();
  return any;
}

}  // namespace

// A damaged version number counts as the current version: converting the currencies twice would cost the player money.
int StoryTimeDataConverter::GetFormatVersion() { return SavedData::ReadInt(FormatKey, 0, CURRENT_VERSION); }
void StoryTimeDataConverter::SetIsNewFormatFlag(int flag) { SavedData::SetInt(FormatKey, flag); }

void StoryTimeDataConverter::ConvertAll() {
  if (IsNewGame()) SetIsNewFormatFlag(CURRENT_VERSION);
  if (GetFormatVersion() == 0) {
    RenumberStories();
    SetIsNewFormatFlag(1);
  }
  if (GetFormatVersion() == 1) {
    progress.SetValue(30, 1);
    SetIsNewFormatFlag(2);
  }
  // The remaining steps change things of the house, so they wait until the player is in the house.
  if (!HouseAreas::Instance || !ItemManager::Instance || !StickerBookPopUp::Instance) return;
  if (GetFormatVersion() == 2) {
    progress.SetValue(48, 1);
    OpenBoxesOfOpenRooms();
    ConvertCurrencyOnceThere();
  }
  if (GetFormatVersion() == 3) {
    CollectAnimalStickers();
    SetIsNewFormatFlag(4);
  }
  if (GetFormatVersion() == 4) {
    CollectStoryStickers();
    SetIsNewFormatFlag(5);
  }
}

// A game also counts as new if the player has started it before, but never got into the house.
bool StoryTimeDataConverter::IsNewGame() const {
  const bool neverPlayed =
      !SavedData::HasKey(FormatKey) && !SavedData::HasKey("Story_Played") && AnimalManager::Instance->GetUnlockedAnimalCount() == 0;
  return SavedData::first_run || neverPlayed;
}

void StoryTimeDataConverter::RenumberStories() {
  const auto& table = StoryTimeManagerData::Instance;
  const int count = table && !table->storyTimeDict.empty() ? StoryTimeManager::ParseStoryNumberFromKey(table->storyTimeDict.back().Key) : 0;
  progress.ReplaceAllData(GetConvertedValues(&progress, count));
}

void StoryTimeDataConverter::TryConvert(std::vector<int>& converted, SaveDataContainer<int>*& container, int i) {
  if ((*container)[i] != 1) return;
  try {
    converted.at(static_cast<std::size_t>(conversionTable.at(static_cast<std::size_t>(i)) - 1)) = 1;
  } catch (const std::out_of_range& error) {
    Log::error("Couldn't convert at index " + std::to_string(i) + ". " + error.what());
  }
}

void StoryTimeDataConverter::OpenBoxesOfOpenRooms() {
  const auto finished = stories.GetFinishedStoryTimes();
  for (auto& room : findAll<RoomData>(Inactive::Include))
    if (room->GetRequiredSTKey() == StoryTimeManagerData::START || Contains(finished, room->GetRequiredSTKey())) room->SetUnlockEntireRoom();

  for (auto& box : std::vector(ItemManager::Instance->activeItemBoxList)) {
    const auto room = box && box->item ? HouseAreas::Instance->GetRoomDataOfItem(box->item) : Ref<RoomData>();
    if (!room || !room->unlockEntireRoom) continue;
    box->item->object->setActive(true);
    box->SetUnlocked();
    box->Destroy();
  }
}

// `CurrencyManager` raises `OnCurrencyUpdated` for each currency that it loads. The conversion needs all of them, so it waits for
// the frame after the first event.
void StoryTimeDataConverter::ConvertCurrencyOnceThere() {
  if (CurrencyManager::Instance) {
    ConvertCurrency();
    SetIsNewFormatFlag(3);
    return;
  }
  auto token = std::make_shared<HandlerToken>();
  *token = CurrencyManager::OnCurrencyUpdated.add(&stories, [this, token](const std::string&, int) {
    CurrencyManager::OnCurrencyUpdated.remove(*token);
    stories.after(0, [this] { ConvertAll(); });
  });
}

void StoryTimeDataConverter::ConvertCurrency() {
  auto& currencies = *CurrencyManager::Instance;
  float sum = 0;
  if (CurrencyManagerData::Instance)
    for (auto& key : CurrencyManagerData::Instance->Keys()) sum += Rate(key) * static_cast<float>(currencies.GetCurrencyAmount(key));
  if (HouseManager::Instance) {
    auto& onFloor = HouseManager::Instance->collectablesData;
    for (auto thing = onFloor.rbegin(); thing != onFloor.rend(); ++thing)
      if ((*thing)->type == CollectibleType::Currency) sum += Rate((*thing)->key) * static_cast<float>((*thing)->amount);
    std::erase_if(onFloor, [](auto& thing) { return thing->type == CollectibleType::Currency; });
    // Saves the floor without the converted currencies, otherwise the next start would bring them back.
    HouseManager::Instance->SaveCollectableItems();
  }

  const auto finished = stories.GetFinishedStoryTimes();
  const auto rooms = findAll<RoomData>(Inactive::Include);
  const auto openedRooms = std::count_if(rooms.begin(), rooms.end(), [&](auto& room) { return Contains(finished, room->GetRequiredSTKey()); });
  currencies.SetRewardCurrencyCollected(5 * static_cast<int>(openedRooms) + AnimalManager::Instance->GetUnlockedAnimalCount() +
                                        static_cast<int>(finished.size()));
  currencies.SetCurrency("reward", static_cast<int>(std::ceil(sum)));
}

void StoryTimeDataConverter::CollectAnimalStickers() {
  if (!Collect(UnlockRequirement::Animal, AnimalManager::Instance->GetAllAnimalsOfStage(AnimalManager::Adult))) return;
  StickerBookPopUp::Instance->SetStickerButtonFlag(1);
  StickerBookPopUp::Instance->TrySetActiveStickerBookButton(true);
}

void StoryTimeDataConverter::CollectStoryStickers() { Collect(UnlockRequirement::StoryTime, stories.GetFinishedStoryTimes()); }

}  // namespace nibbets
