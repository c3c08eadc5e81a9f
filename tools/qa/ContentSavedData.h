#pragma once

#include "engine/ui/DropDown.h"
#include "tools/qa/CreateSnapshotPopup.h"
#include "tools/qa/LoginForm.h"
#include "tools/qa/SavedDataSnapshotEntry.h"

namespace nibbets {

// The console's page for the saved game: testers save it as a snapshot, load an earlier snapshot, or begin as a new
// player. One page lists the snapshots on the device, another one those on the testers' server.
class ContentSavedData : public Component {
 public:
  enum SortByParameter { Name = 0, Date = 1 };
  enum SortByOrder { ASC = 0, DSC = 1 };

  SnapshotStorageType storage_type = SnapshotStorageType::Local;
  Ref<SavedDataSnapshotEntry> prefab_snapshot_entry;
  Ref<ConfirmationDialogPopup> popup;
  Ref<Label> info_text;
  Ref<Transform> snapshots_group;
  Ref<CreateSnapshotPopup> create_snapshot_popup;
  Ref<DropDown> sort_parameter_dropdown, sort_order_dropdown;
  Ref<LoginForm> login_screen;  // none on the page for the device

  Ref<ConfirmationDialogPopup> GetPopup() const { return popup; }
  void OnSaveSnapshot(std::string name);
  void OnResetClicked();
  void OnRefreshEntriesClicked();
  void OnSortByChanged();

  void onCreated() override;
  void onEnabled() override;
  void onDisabled() override;
  static void describe(Type<ContentSavedData>& type);

 private:
  using Message = GameSnapshotController::Message;
  void SetInfoText(Message message);
  void OnFailedCommunicating() { SetInfoText({"Failed communicating with server.", Message::Type::Error}); }
  void OnSnapshotDeleted(GameSnapshot snapshot);
  void UpdateEntries() { ListEntries().untilDeathOf(this); }
  Async<> SaveSnapshot(std::string name);
  Async<> ListEntries();
  void RemoveEntries();

  std::vector<Ref<SavedDataSnapshotEntry>> entries;
};

}  // namespace nibbets
