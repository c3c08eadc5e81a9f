#pragma once

#include "engine/scene/DataAsset.h"
#include "game/creatures/talking/DialogItem.h"

namespace nibbets {

// One line for each creature, all at the same time.
struct DialogStage {
  float duration = 0;  // seconds
  std::vector<DialogItem> items;
  static void describe(Type<DialogStage>& type) { type.field("duration", &DialogStage::duration).field("items", &DialogStage::items); }
};

// What several creatures say to each other.
struct Dialog {
  std::vector<DialogStage> stages;
  static void describe(Type<Dialog>& type) { type.field("stages", &Dialog::stages); }
};

// A dialog in a content file.
class DialogReferenceAsset : public DataAsset {
 public:
  std::optional<nibbets::Dialog> dialog;

  nibbets::Dialog& Dialog() {  // makes an empty dialog if none was loaded
    if (!dialog) dialog.emplace();
    return *dialog;
  }
  bool IsLoaded() const { return dialog.has_value(); }
  static void describe(Type<DialogReferenceAsset>& type) { type.field("dialog", &DialogReferenceAsset::dialog); }
};

}  // namespace nibbets
