/*
 * Fills a panel with one row per loaded level plus a blank row for a new one, and ties the buttons
 * of each row to the level editor. Levels are fetched by label when the panel opens while the list
 * is empty. Saving under a new name adds the level to the list and rebuilds the rows.
 */
#include "game/minigames/constructor/LevelEditorUI.h"

namespace nibbets::ConstructorMinigame {

void LevelEditorUI::OpenSettings() {
  settingsGO->setActive(!settingsGO->isActiveItself());
  if (settingsGO->isActiveItself() && levelDataList.empty()) Load();
}

void LevelEditorUI::Load() {
  DataAssets::withLabel(levelAssetLabel, [self = Ref<LevelEditorUI>(this)](std::vector<Ref<DataAsset>> assets) {
    if (!self) return;
    self->levelDataList.clear();
    for (auto& asset : assets)
      if (const auto level = asset.as<LevelData>()) self->levelDataList.push_back(level);
    self->ListLevels();
  });
}

void LevelEditorUI::ListLevels() {
  // Walks over a copy of the children, so that destroying rows cannot disturb the loop.
  for (auto* row : std::vector(saveHolderGO->children())) destroy(row->object);
  for (auto& level : levelDataList) CreateNewSaveSlot(level);
  CreateNewSaveSlot({});
}

int LevelEditorUI::FreeId() const {
  int id = 0;
  // One more than the highest id, so gaps stay unused: ids 0, 1 and 4 give 5, and an empty list
  // gives 0.
  for (auto& level : levelDataList) id = std::max(id, level->id + 1);
  return id;
}

Ref<LevelSaveSlot> LevelEditorUI::CreateNewSaveSlot(Ref<LevelData> levelData) {
  const auto slot = instantiate(saveSlotUIPrefab, saveHolderGO);
  if (levelData) slot->SetData(levelData);
  slot->SetCallbacks([this, slot] { SaveLevelData(slot); }, [this, slot] { LoadLevelData(slot); });
  return slot;
}

void LevelEditorUI::SaveLevelData(Ref<LevelSaveSlot> slot) {
  if (levelEditor->BlockCount() == 0) return Log::warning("LevelEditorUI - there is nothing to save yet");
  // Must be set before `Save`, which reads it when the row's name belongs to no level of its own.
  slot->newId = FreeId();
  const auto saved = slot->Save(levelEditor->SerializeTargetBlockData());
  // An overwritten level comes back as the same object and is listed already, so its row can stay.
  if (!saved || std::find(levelDataList.begin(), levelDataList.end(), saved) != levelDataList.end()) return;
  levelDataList.push_back(saved);
  ListLevels();
}

void LevelEditorUI::LoadLevelData(Ref<LevelSaveSlot> slot) { levelEditor->SpawnLoadedBlocks(slot->GetTargetBlockData()); }

void LevelEditorUI::describe(Type<LevelEditorUI>& type) {
  using Self = LevelEditorUI;
  type.field("levelEditor", &Self::levelEditor).field("settingsGO", &Self::settingsGO).field("saveHolderGO", &Self::saveHolderGO);
  type.field("saveSlotUIPrefab", &Self::saveSlotUIPrefab)
      .field("levelAssetLabel", &Self::levelAssetLabel)
      .method("OpenSettings", &Self::OpenSettings);
}

}  // namespace nibbets::ConstructorMinigame
