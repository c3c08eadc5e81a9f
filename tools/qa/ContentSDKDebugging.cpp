/*
 * Lets testers switch the test mode of services and hides or shows the log rows that belong to
 * them. Services and log lines can arrive before the page exists, so both are kept in static
 * lists; Init makes the switches for the services known by then. Switches and log rows find each
 * other through their static instance lists and an equal filter, which is the service's number.
 */
#include "tools/qa/ContentSDKDebugging.h"

#include "framework/saving/SavedData.h"

namespace nibbets {

void ContentSDKDebugging::describe(Type<ContentSDKDebugging>& type) {
  type.field("prefabEntry", &ContentSDKDebugging::prefabEntry)
      .field("tList", &ContentSDKDebugging::tList)
      .field("scroll_rect", &ContentSDKDebugging::scroll_rect);
}

void ContentSDKDebugging::InitDebugService(SDKDebug::ServiceName service) {
  // A page that exists gets its row now; otherwise Init makes it later from the list. The service
  // is recorded in both cases.
  if (instance) instance->AddRow(service);
  activated_debug_services->push_back(service);
}

void ContentSDKDebugging::AddLog(SDKLog log) {
  logQueue->push_front(std::move(log));
  // New logs enter at the front, so the back holds the oldest: the 1001st log pushes out the
  // first.
  if (logQueue->size() > MOST_WAITING_LOGS) logQueue->pop_back();
}

void ContentSDKDebugging::Init() {
  // A second page is refused here and makes no rows.
  if (!instance.claim(this, Duplicate::RemoveComponent)) return;
  for (auto service : *activated_debug_services) AddRow(service);
}

void ContentSDKDebugging::AddRow(SDKDebug::ServiceName service) {
  const auto row = instantiate(prefabEntry, tList);
  if (const auto entry = row ? row->get<SDKDebuggingEntry>() : Ref<SDKDebuggingEntry>()) entry->Init(static_cast<int>(service));
}

void ContentSDKDebugging::onEnabled() {
  if (scroll_rect) scroll_rect->setHorizontalPosition(0);
}

void SDKDebuggingEntry::describe(Type<SDKDebuggingEntry>& type) {
  type.field("textTitle", &SDKDebuggingEntry::textTitle)
      .field("textButton", &SDKDebuggingEntry::textButton)
      .field("btn", &SDKDebuggingEntry::btn)
      .field("img", &SDKDebuggingEntry::img);
}

void SDKDebuggingEntry::Init(int newFilter) {
  filter = newFilter;
  instances->push_back(this);
  const auto service = static_cast<SDKDebug::ServiceName>(filter);
  textTitle->setText(SDKDebug::NameOf(service));
  isEnabled = SDKDebug::IsServiceInTestMode(service);
  btn->onClick.add([this] { Toggle(); });
  Show();
}

void SDKDebuggingEntry::Toggle() {
  isEnabled = !isEnabled;
  SavedData::SetInt(SDKDebug::SavedKeyOf(static_cast<SDKDebug::ServiceName>(filter)), isEnabled);
  Show();
  // Loops over a copy, so that a change to the list of instances while rows are switched cannot
  // disturb the loop.
  const auto rows = *SDKDebuggingLogEntry::instances;
  for (auto& row : rows)
    if (row && row->filter == filter) row->object->setActive(isEnabled);
}

void SDKDebuggingEntry::Show() {
  textButton->setText(isEnabled ? "Enabled" : "Disabled");
  img->setColour(isEnabled ? glm::vec4(0, 1, 0, 1) : glm::vec4(1, 0, 0, 1));
}

void SDKDebuggingLogEntry::Init(int newFilter) {
  filter = newFilter;
  // A row whose service has no switch stays hidden.
  bool visible = false;
  for (auto& entry : *SDKDebuggingEntry::instances)
    if (entry && entry->filter == filter) visible = entry->isEnabled;
  object->setActive(visible);
  instances->push_back(this);
}

// Takes the row out of the shared list that Toggle walks through.
void SDKDebuggingLogEntry::onDestroyed() { std::erase(*instances, Ref<SDKDebuggingLogEntry>(this)); }

}  // namespace nibbets
