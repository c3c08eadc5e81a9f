/*
 * Shows one level as a row with a name field and two buttons, and writes it to a JSON file named
 * after that field. An unchanged name updates the row's level and its file, while another name
 * produces a new level with the id in `newId`, which the owner has to set beforehand.
 */
#include "game/minigames/constructor/LevelSaveSlot.h"

#include "engine/files/Files.h"
#include "engine/text/TextTools.h"

namespace nibbets::ConstructorMinigame {
namespace {

// Refusing a leading dot also rules out "." and "..", which would be folders.
bool mayBeFile(const std::string& name) {
  return !name.empty() && name.front() != '.' && name.find_first_of(Files::forbiddenInNames()) == std::string::npos;
}

Json newLevel(int id) {
  return Json::object().set("type", "LevelData").set("name", "").set("labels", Json::array().add("constructor levels")).set("id", id);
}

}  // namespace

void LevelSaveSlot::onStarted() {
  // A row without a level has nothing to load. `SetData` therefore has to be called before this
  // hook runs.
  if (!levelData) LoadButton->object->setActive(false);
}

void LevelSaveSlot::SetData(Ref<LevelData> data) {
  levelData = data;
  // Appends to the text already there: "Level " and id 3 give "Level 3". A second call would
  // append another number.
  slotText->setText(slotText->text() + std::to_string(data->id));
  slotNameField->setText(data->name);
}

void LevelSaveSlot::SetCallbacks(std::function<void()> onSave, std::function<void()> onLoad) {
  SaveButton->onClick.add(this, std::move(onSave));
  LoadButton->onClick.add(this, std::move(onLoad));
}

std::string LevelSaveSlot::AssetPath(const std::string& name) { return Files::join(Content::folder(), "assets/constructor/" + name + ".json"); }

Ref<LevelData> LevelSaveSlot::Save(const LevelEditor::Layout& layout) {
  const auto name = TextTools::trimmed(slotNameField->text());
  if (!mayBeFile(name)) {
    Log::error("LevelSaveSlot - \"" + name + "\" cannot be the name of a level");
    return {};
  }
  const auto path = AssetPath(name);
  // Decides between update and new level. In a row that holds "house" with id 4, the name "house"
  // keeps id 4, while "tower" takes `newId` and leaves the level "house" as it is.
  const bool isKnown = levelData && levelData->name == name;
  const int id = isKnown ? levelData->id : newId;
  auto json = isKnown && Files::exists(path) ? Content::readJson(path) : newLevel(id);
  json.set("name", name)
      .set("activeBlocks", toJson(layout.active))
      .set("disabledBlocks", toJson(layout.disabled))
      .set("staticBlocks", toJson(layout.fixed));
  Files::createFolder(Files::folderOf(path));
  Files::writeAtomic(path, json.dump(2) + "\n");
  if (!isKnown) return DataAssets::add(json, path).as<LevelData>();
  // The loaded level is brought in line with the file, so that `GetTargetBlockData` returns the
  // new layout without reading it again.
  levelData->activeBlocks = layout.active;
  levelData->disabledBlocks = layout.disabled;
  levelData->staticBlocks = layout.fixed;
  return levelData;
}

LevelEditor::Layout LevelSaveSlot::GetTargetBlockData() const {
  return {levelData->activeBlocks, levelData->disabledBlocks, levelData->staticBlocks};
}

void LevelSaveSlot::describe(Type<LevelSaveSlot>& type) {
  using Self = LevelSaveSlot;
  type.field("slotText", &Self::slotText)
      .field("slotNameField", &Self::slotNameField)
      .field("SaveButton", &Self::SaveButton)
      .field("LoadButton", &Self::LoadButton);
}

}  // namespace nibbets::ConstructorMinigame
