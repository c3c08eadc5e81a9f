#pragma once

#include "game/minigames/constructor/LevelSaveSlot.h"

namespace nibbets::ConstructorMinigame {

// The list of all levels beside the level editor.
class LevelEditorUI : public Component {
 public:
  Ref<LevelEditor> levelEditor;
  Ref<SceneObject> settingsGO;  // the panel with the list
  Ref<Transform> saveHolderGO;  // parent of the rows
  Ref<LevelSaveSlot> saveSlotUIPrefab;
  std::string levelAssetLabel;
  std::vector<Ref<LevelData>> levelDataList;

  void OpenSettings();  // closes the list when it is open
  void Load();
  Ref<LevelSaveSlot> CreateNewSaveSlot(Ref<LevelData> levelData);
  void SaveLevelData(Ref<LevelSaveSlot> slot);
  void LoadLevelData(Ref<LevelSaveSlot> slot);
  static void describe(Type<LevelEditorUI>& type);

 private:
  void ListLevels();
  int FreeId() const;
};

}  // namespace nibbets::ConstructorMinigame
