/*
 * Declares a row that keeps its own copy of a snapshot, shows it as a label and offers to load or
 * delete it.
 */
#pragma once

#include "engine/ui/Label.h"
#include "framework/privacy/ConfirmationDialogPopup.h"
#include "tools/qa/GameSnapshot.h"

namespace nibbets {

class ContentSavedData;

// One snapshot in the list, with its buttons.
class SavedDataSnapshotEntry : public Component {
 public:
  Ref<Label> label;

  SavedDataSnapshotEntry* Init(ContentSavedData* content, const GameSnapshot& snapshot);
  void UpdateUI();
  // Valid only after Init, because reading an empty optional is undefined.
  const GameSnapshot& GetSnapshot() const { return *snapshot; }
  static std::string GetFormattedLabel(const GameSnapshot& snapshot);
  void OnClickLoad();
  void OnClickDelete();
  static void describe(Type<SavedDataSnapshotEntry>& type);

 private:
  Ref<ConfirmationDialogPopup> confirmation_popup;
  // Empty until Init; UpdateUI is the one method that checks this.
  std::optional<GameSnapshot> snapshot;
};

}  // namespace nibbets
