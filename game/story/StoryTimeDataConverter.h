#pragma once

#include "game/backbone/saving/SaveDataContainer.h"

namespace nibbets {

class StoryTimeManager;

// Brings the stories of a player who comes from an older version up to date: their numbers, and what has changed in the
// house, its currencies and the sticker book since. Each step is done once, in order.
class StoryTimeDataConverter : public SaveDataConverter<int, int> {
 public:
  static constexpr int CURRENT_VERSION = 5;

  StoryTimeDataConverter(StoryTimeManager& stories, SaveDataContainer<int>& progress) : stories(stories), progress(progress) {}
  void ConvertAll();

  void TryConvert(std::vector<int>& converted, SaveDataContainer<int>*& container, int i) override;
  bool IsNewFormat() override { return GetFormatVersion() == CURRENT_VERSION; }
  void SetIsNewFormatFlag(int flag) override;
  int GetFormatVersion() override;

 private:
  bool IsNewGame() const;
  void RenumberStories();
  void OpenBoxesOfOpenRooms();
  void ConvertCurrencyOnceThere();
  void ConvertCurrency();
  void CollectAnimalStickers();
  void CollectStoryStickers();

  StoryTimeManager& stories;
  SaveDataContainer<int>& progress;
};

}  // namespace nibbets
