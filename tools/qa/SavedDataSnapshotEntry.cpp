/*
 * Fills one row of the snapshot list and passes its buttons' presses on to GameSnapshotController.
 * Init must run before the buttons are used, because it stores the snapshot and the popup that
 * they need. Loading starts at once, while deleting first asks in the popup.
 */
#include "tools/qa/SavedDataSnapshotEntry.h"

#include "tools/qa/ContentSavedData.h"

namespace nibbets {

void SavedDataSnapshotEntry::describe(Type<SavedDataSnapshotEntry>& type) {
  type.field("label", &SavedDataSnapshotEntry::label)
      .method("OnClickLoad", &SavedDataSnapshotEntry::OnClickLoad)
      .method("OnClickDelete", &SavedDataSnapshotEntry::OnClickDelete);
}

// Returns the row itself, so that a caller can create and fill it in one expression.
SavedDataSnapshotEntry* SavedDataSnapshotEntry::Init(ContentSavedData* content, const GameSnapshot& newSnapshot) {
  snapshot = newSnapshot;
  confirmation_popup = content->GetPopup();
  UpdateUI();
  return this;
}

void SavedDataSnapshotEntry::UpdateUI() {
  label->setText(snapshot ? GetFormattedLabel(*snapshot) : "Failed loading entry. Provided snapshot data is null.");
}

std::string SavedDataSnapshotEntry::GetFormattedLabel(const GameSnapshot& snapshot) {
  // Strips slashes at both ends only: "/level 3/" has from 1 and to 7, so 7 characters remain,
  // "level 3". A name of nothing but slashes gives an empty text.
  const auto from = snapshot.name.find_first_not_of('/'), to = snapshot.name.find_last_not_of('/');
  const auto name = from == std::string::npos ? "" : snapshot.name.substr(from, to - from + 1);
  return snapshot.creation_date.write("yyyy-MM-dd HH:mm:ss") + " " + name;
}

void SavedDataSnapshotEntry::OnClickLoad() { GameSnapshotController::Load(*snapshot); }

void SavedDataSnapshotEntry::OnClickDelete() {
  // The answer comes later, when this row may already be gone, so the lambda holds its own copy of
  // the snapshot.
  confirmation_popup->Present("Delete '" + snapshot->name + "' snapshot?", "Cancel", "Delete", {},
                              [chosen = *snapshot] { GameSnapshotController::RemoveSnapshot(chosen); });
}

}  // namespace nibbets
