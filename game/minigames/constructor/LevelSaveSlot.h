#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/TextInput.h"
#include "game/minigames/constructor/LevelEditor.h"

namespace nibbets::ConstructorMinigame {

// A row of the level editor: one level, or room for a new one.
class LevelSaveSlot : public Component {
 public:
  Ref<Label> slotText;
  Ref<TextInput> slotNameField;
  Ref<Button> SaveButton, LoadButton;
  Ref<LevelData> levelData;
  int newId = 0;  // id for a level that is saved here for the first time

  void SetData(Ref<LevelData> data);
  void SetCallbacks(std::function<void()> onSave, std::function<void()> onLoad);
  // Saves into the content folder, where the game finds the level from its next start on. An existing file keeps its other
  // fields. Returns none, and logs an error, when the name is no valid file name.
  Ref<LevelData> Save(const LevelEditor::Layout& layout);
  LevelEditor::Layout GetTargetBlockData() const;
  static std::string AssetPath(const std::string& name);

  void onStarted() override;
  static void describe(Type<LevelSaveSlot>& type);
};

}  // namespace nibbets::ConstructorMinigame
