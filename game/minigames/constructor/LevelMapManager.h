#pragma once

#include <map>

#include "game/minigames/constructor/MapLevel.h"

namespace nibbets::ConstructorMinigame {

// The street on which all buildings stand. It saves which ones are built, and always offers up to three new ones: with each
// building that is finished, the next one along the street opens.
class LevelMapManager : public Component {
 public:
  static constexpr const char* LevelSavedataKey = "ConstructorLevelStates";
  static constexpr int MaxActiveLevels = 3;
  static inline Single<LevelMapManager> Instance;

  std::vector<Ref<MapLevel>> levels;  // from left to right

  void LoadLevel(Ref<LevelData> levelData, std::function<void(bool success)> onComplete);
  void ReadSaveData();
  void WriteSaveData() const;
  bool RefreshActiveLevels();  // returns whether a level was opened
  void TrackLevelCompleteEvent(const MapLevel& level) const;
  const std::vector<Ref<MapLevel>>& GetMapLevels() const { return levels; }

  void onCreated() override;
  static void describe(Type<LevelMapManager>& type);

 private:
  void ComplainOfForgottenPlaces() const;
  void CloseDamagedLevels();
  void OrderLevels();
  void PointOutNext();
  bool ReadRecord(const std::string& record);

  std::map<int, std::size_t> levelIdentifierDictionary;
  std::map<int, std::string> recordsOfClosedLevels;  // saved again unchanged, for the day when the level's file is readable
};

}  // namespace nibbets::ConstructorMinigame
