/*
 * Adds text rows to a scrolling list, keeps their number within a limit and writes them out as one
 * text for a file or the clipboard. Game logs are handed in as DebugLog, while a tab for SDK logs
 * empties the shared queue of ContentSDKDebugging itself, when it is enabled and on every frame.
 * Both ways end in the same AddLog, which makes the row, colours it and follows the end of the
 * list. Pausing is a flag of the console, not of the tab.
 */
#include "tools/qa/ContentText.h"

#include "engine/files/Files.h"
#include "engine/platform/Folders.h"
#include "engine/platform/Platform.h"
#include "framework/configuration/AppConfig.h"
#include "framework/device/SystemUtils.h"
#include "framework/saving/FileWrapper.h"
#include "services/ads_analytics/AdServices.h"
#include "tools/qa/ContentSDKDebugging.h"
#include "tools/qa/DebugConsole.h"

namespace nibbets {
namespace {

constexpr const char* kTimePattern = "yyyy-MM-dd HH:mm:ss.fff";

std::string YesNo(bool flag) { return flag ? "True" : "False"; }

}  // namespace

void ContentText::describe(Type<ContentText>& type) {
  type.field("transform_content_list", &ContentText::transform_content_list)
      .field("prefab_log_entry", &ContentText::prefab_log_entry)
      .field("scrollRect", &ContentText::scrollRect)
      .field("stop_button_text", &ContentText::stop_button_text)
      .field("log_colors", &ContentText::log_colors)
      .field("rows_limit", &ContentText::rows_limit)
      .field("isSDKLogs", &ContentText::isSDKLogs)
      .method("ChangePauseState", &ContentText::ChangePauseState)
      .method("ClearWarningIndicator", &ContentText::ClearWarningIndicator)
      .method("SaveLogs", &ContentText::SaveLogs)
      .method("CopyLogs", &ContentText::CopyLogs);
}

Ref<LogEntry> ContentText::AddLog(const std::string& text, int colour, int filter) {
  const float height = std::max(UiRect::of(transform_content_list->object)->height(), 1.0f);
  // Asked before the row is added, since the new row makes the list longer and would move the end
  // away. With a height of 1000 the limit is 40 / 1000 = 0.04.
  const bool wasAtEnd = scrollRect && scrollRect->position().y <= kNearTheEnd / height;
  const auto row = instantiate(prefab_log_entry, transform_content_list);
  if (!row) return {};
  // A filter of 0 or more is the number of a service. It ties the row's visibility to that
  // service's switch and marks the row for the SDK export.
  if (filter >= 0) {
    row->object->add<SDKDebuggingLogEntry>()->Init(filter);
    row->is_debug_log = true;
  }
  // A colour outside the list gives white: with three colours, 0 to 2 are valid, and 3 or -1 are
  // not.
  const bool known = colour >= 0 && colour < static_cast<int>(log_colors.size());
  row->Init(text, known ? log_colors[static_cast<std::size_t>(colour)] : glm::vec4(1));
  if (wasAtEnd) ScrollDown();
  return row;
}

void ContentText::ScrollDown() {
  scrollRect->setVerticalPosition(0);
  // onFrame sets the position again on the next three frames, so the list also ends up at its end
  // if its height changes after this call.
  shouldScrollDown = 3;
}

void ContentText::AddLog(const DebugLog& log) {
  const auto text = log.logString + "\n" + log.stackTrace + log.sceneName + "\n" + log.time.write(kTimePattern) + "\n";
  // Scene and time are left out of the comparison, so the same message at a later time counts as a
  // repeat; the row then shows the newer time.
  const bool again = lastDebugLog && lastDebugLog->logString == log.logString && lastDebugLog->stackTrace == log.stackTrace;
  // The last row may have been destroyed by the row limit. A repeat then gets a new row.
  if (again && lastLogEntry) {
    lastLogEntry->IncreaseCounter();
    lastLogEntry->UpdateText(text);
    return;
  }
  lastLogEntry = AddLog(text, static_cast<int>(log.type));
  lastDebugLog = log;
}

void ContentText::onEnabled() {
  FillLogs();
  if (!scrollRect) return;
  scrollRect->setPosition({0, 0});
  shouldScrollDown = 3;
}

void ContentText::onFrame() {
  // Removes from the front, where the oldest rows are: with 53 rows and a limit of 50, three go.
  // They must be destroyed at once, because the loop waits for the child count to fall.
  while (transform_content_list && transform_content_list->childCount() > rows_limit)
    destroyNow(Ref<SceneObject>(transform_content_list->child(0)->object));
  FillLogs();
  if (shouldScrollDown <= 0 || !scrollRect) return;
  --shouldScrollDown;
  scrollRect->setVerticalPosition(0);
}

void ContentText::FillLogs() {
  if (!isSDKLogs) return;
  auto& queue = *ContentSDKDebugging::logQueue;
  while (!queue.empty()) {
    // The back of the queue is the oldest log, so rows appear in order of time. The log is copied
    // because pop_back destroys the original.
    const auto log = queue.back();
    queue.pop_back();
    AddLog(log.message + "\n" + log.date.write(kTimePattern) + "\n", 0, static_cast<int>(log.service_name));
  }
}

void ContentText::ChangePauseState() {
  auto* console = DebugConsole::Panel();
  if (!console) return;
  console->logsActive = !console->logsActive;
  if (stop_button_text) stop_button_text->setText(console->logsActive ? "Pause Logs" : "Continue Logs");
}

void ContentText::ClearWarningIndicator() {
  if (auto* console = DebugConsole::Panel()) console->ClearIndicator();
}

void ContentText::PrintLog(const std::string& text) {
  if (auto* console = DebugConsole::Panel()) console->HandleLog(DebugConsole::Capture(text, "", LogType::Log));
}

std::string ContentText::GetContentText(bool debug_logs) {
  std::string text;
  // The instances come from every tab, so the flag alone decides which rows belong to the text.
  for (auto& row : *LogEntry::instances)
    if (row && row->is_debug_log == debug_logs) text += row->full_text + "\n";
  return text;
}

std::string ContentText::GetLogsText() {
  if (const auto& settings = AppConfig::settings()) {
    // The settings are sent to the console before the rows are gathered below; without loaded
    // settings these three lines are left out.
    PrintLog("AppConfig.settings.ads_enabled: " + YesNo(settings->ads_enabled));
    PrintLog("AppConfig.settings.rewarded_ads_enabled: " + YesNo(settings->rewarded_ads_enabled));
    PrintLog("AppConfig.settings.interstitial_ads_enabled: " + YesNo(settings->interstitial_ads_enabled));
  }
  PrintLog("AdServices.state: " + std::to_string(AdServices::state()));
  return GetContentText(false);
}

void ContentText::SaveLogs(bool debug_logs) {
  const auto content = debug_logs ? GetContentText(true) : GetLogsText();
  const auto name = SystemUtils::GetBundleID() + "_" + DateTime::now().write("HH:mm") + (debug_logs ? "_sdk_logs" : "_logs");
  const auto path = Files::join(Folders::data(), "_" + name + ".txt");
  // The callback holds its own copy of the path, because the write may finish after this method
  // has returned.
  FileWrapper::WriteFileAsync(path, content, [path](FileTaskCode code) {
    if (code == FileTaskCode::Success)
      Log::info("Logs were saved in: " + path);
    else
      Log::error("Logs could not be saved in: " + path + ", code " + std::to_string(static_cast<int>(code)));
  });
}

void ContentText::CopyLogs(bool debug_logs) {
  platform().copyToClipboard(debug_logs ? GetContentText(true) : GetLogsText());
  Log::info("Logs were coppied");
}

}  // namespace nibbets
