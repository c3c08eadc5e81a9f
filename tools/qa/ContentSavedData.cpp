/*
 * Lists the snapshots of one storage, sorts them and passes the testers' requests on to
 * GameSnapshotController. Opening the page, logging in, saving, deleting and refreshing all lead
 * to UpdateEntries, which fetches the list anew and rebuilds the rows. Messages and deletions come
 * back through the controller's static events, to which the page listens while it is enabled. The
 * order chosen in the two drop-downs is applied after each rebuild and whenever one of them
 * changes.
 */
#include "tools/qa/ContentSavedData.h"

#include <algorithm>

#include "engine/text/TextTools.h"

namespace nibbets {

void ContentSavedData::describe(Type<ContentSavedData>& type) {
  type.field("storage_type", &ContentSavedData::storage_type)
      .field("prefab_snapshot_entry", &ContentSavedData::prefab_snapshot_entry)
      .field("popup", &ContentSavedData::popup)
      .field("info_text", &ContentSavedData::info_text)
      .field("snapshots_group", &ContentSavedData::snapshots_group)
      .field("create_snapshot_popup", &ContentSavedData::create_snapshot_popup)
      .field("sort_parameter_dropdown", &ContentSavedData::sort_parameter_dropdown)
      .field("sort_order_dropdown", &ContentSavedData::sort_order_dropdown)
      .field("login_screen", &ContentSavedData::login_screen)
      .method("OnResetClicked", &ContentSavedData::OnResetClicked)
      .method("OnRefreshEntriesClicked", &ContentSavedData::OnRefreshEntriesClicked);
}

// Sorts by date at first, with the newest snapshot on top.
void ContentSavedData::onCreated() {
  // The options must stand in the order of the enums, because the chosen position is compared with
  // Name and DSC.
  sort_parameter_dropdown->setOptions({"Name", "Date"});
  sort_parameter_dropdown->setValueQuietly(Date);
  sort_order_dropdown->setOptions({"ASC", "DSC"});
  sort_order_dropdown->setValueQuietly(DSC);
  // What follows needs the login form, which the page for the device does not have.
  if (storage_type != SnapshotStorageType::Online) return;
  login_screen->Show();
  login_screen->LoggedInEvent.add(this, &ContentSavedData::UpdateEntries);
  GameSnapshotController::FailedCommunicatingWithServerEvent.add(this, &ContentSavedData::OnFailedCommunicating);
}

void ContentSavedData::onEnabled() {
  sort_parameter_dropdown->onChanged.add(this, &ContentSavedData::OnSortByChanged);
  sort_order_dropdown->onChanged.add(this, &ContentSavedData::OnSortByChanged);
  create_snapshot_popup->ConfirmedEvent.add(this, &ContentSavedData::OnSaveSnapshot);
  GameSnapshotController::MessageEvent.add(this, &ContentSavedData::SetInfoText);
  GameSnapshotController::OnSnapshotDeletedEvent.add(this, &ContentSavedData::OnSnapshotDeleted);
  // Without a session token the online page waits; LoggedInEvent then starts the first listing.
  if (storage_type == SnapshotStorageType::Local || GameSnapshotController::HasSessionToken()) UpdateEntries();
}

void ContentSavedData::onDisabled() {
  if (!info_text) return;  // the whole page is being destroyed
  RemoveEntries();
  sort_parameter_dropdown->onChanged.remove(this, &ContentSavedData::OnSortByChanged);
  sort_order_dropdown->onChanged.remove(this, &ContentSavedData::OnSortByChanged);
  create_snapshot_popup->ConfirmedEvent.remove(this, &ContentSavedData::OnSaveSnapshot);
  GameSnapshotController::MessageEvent.remove(this, &ContentSavedData::SetInfoText);
  GameSnapshotController::OnSnapshotDeletedEvent.remove(this, &ContentSavedData::OnSnapshotDeleted);
}

void ContentSavedData::SetInfoText(Message message) {
  info_text->setText(message.text);
  info_text->setColour(Message::GetTextColor(message.type));
}

// ---- The list

Async<> ContentSavedData::ListEntries() {
  const auto snapshots = co_await GameSnapshotController::GetSnapshots(storage_type);
  // The old rows go after the answer has come, not before the request. From here to the end
  // nothing waits, so two requests that overlap cannot mix their rows: the later answer replaces
  // the earlier one.
  RemoveEntries();
  for (auto& snapshot : snapshots) entries.push_back(instantiate(prefab_snapshot_entry, snapshots_group)->Init(this, snapshot));
  OnSortByChanged();
}

void ContentSavedData::RemoveEntries() {
  // The member is emptied before the rows are destroyed, so it holds no destroyed rows afterwards.
  for (auto& entry : std::exchange(entries, {}))
    if (entry) destroy(entry->object);
}

void ContentSavedData::OnSortByChanged() {
  // Sorts upwards in either case and turns the result round for DSC: dates 1, 3, 2 become 1, 2, 3
  // and then 3, 2, 1. Snapshots with equal keys keep their order for ASC and swap it for DSC.
  std::ranges::stable_sort(entries, [&](auto& a, auto& b) {
    const auto &first = a->GetSnapshot(), &second = b->GetSnapshot();
    return sort_parameter_dropdown->value() == Name ? first.name < second.name : first.creation_date < second.creation_date;
  });
  if (sort_order_dropdown->value() == DSC) std::ranges::reverse(entries);
  // Sorting the vector moves nothing on screen; the sibling indices carry its order over to the
  // rows.
  for (int place = 0; auto& entry : entries) entry->transform->setSiblingIndex(place++);
}

void ContentSavedData::OnRefreshEntriesClicked() {
  SetInfoText({});
  UpdateEntries();
}

// ---- What testers do with them

void ContentSavedData::OnSaveSnapshot(std::string name) { SaveSnapshot(std::move(name)).untilDeathOf(this); }

Async<> ContentSavedData::SaveSnapshot(std::string name) {
  // Clears the previous message first, so that one sent by the controller during the save is not
  // wiped out.
  SetInfoText({});
  GameSnapshotController::CreateSnapshot(TextTools::trimmed(name), storage_type);
  if (storage_type == SnapshotStorageType::Online) co_await milliseconds(1000);  // the server needs a moment until it lists the new snapshot
  UpdateEntries();
}

void ContentSavedData::OnSnapshotDeleted(GameSnapshot snapshot) {
  // The event is shared by the pages of both storages, so a page ignores deletions that are not
  // from its own.
  if (snapshot.storage_type != storage_type) return;
  SetInfoText({"Deleted '" + snapshot.name + "' snapshot", Message::Type::Success});
  UpdateEntries();
}

void ContentSavedData::OnResetClicked() {
  SetInfoText({});
  GameSnapshotController::ResetSavedData();
}

}  // namespace nibbets
