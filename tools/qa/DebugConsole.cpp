/*
 * Runs the testers' console: it gathers log lines, builds the tabs and carries out typed commands.
 * HandleLogs passes a line to the panel while the console is open and otherwise queues it until
 * Show replays the queue. CheckUnlock watches the presses counted by ActionButton and shows the
 * input field, whose text goes to onInputFieldChange; there the right code leads to Show, a known
 * command runs, or the field closes. Functions such as AddTab and AddCommand have no effect while
 * no console exists. The queue and console_open are static, because log lines can arrive before
 * there is an instance.
 */
#include "tools/qa/DebugConsole.h"

#include "engine/crypto/Crypto.h"
#include "engine/platform/Settings.h"
#include "engine/scene/Scenes.h"
#include "framework/configuration/PackageVersions.h"
#include "framework/device/SystemUtils.h"
#include "framework/saving/SavedData.h"
#include "tools/qa/ActionButton.h"
#include "tools/qa/ContentAB.h"
#include "tools/qa/ContentGeneral.h"
#include "tools/qa/ContentIntegrationTest.h"
#include "tools/qa/ContentSDKDebugging.h"
#include "tools/qa/ContentSavedData.h"
#include "tools/qa/ContentStats.h"

namespace nibbets {

void DebugConsole::describe(Type<DebugConsole>& type) {
  type.field("input", &DebugConsole::input)
      .field("console", &DebugConsole::console)
      .field("input_field", &DebugConsole::input_field)
      .field("consoleContainer", &DebugConsole::consoleContainer)
      .field("txtGameInfo", &DebugConsole::txtGameInfo)
      .field("content_ads_prefab", &DebugConsole::content_ads_prefab)
      .field("content_versions_prefab", &DebugConsole::content_versions_prefab)
      .field("content_logs_prefab", &DebugConsole::content_logs_prefab)
      .field("content_stats_prefab", &DebugConsole::content_stats_prefab)
      .field("content_sdk_debugging_prefab", &DebugConsole::content_sdk_debugging_prefab)
      .field("content_sdk_debugging_logs_prefab", &DebugConsole::content_sdk_debugging_logs_prefab)
      .field("content_integration_tests_prefab", &DebugConsole::content_integration_tests_prefab)
      .field("content_saved_data_prefab", &DebugConsole::content_saved_data_prefab)
      .field("content_general_prefab", &DebugConsole::content_general_prefab)
      .field("content_ab_prefab", &DebugConsole::content_ab_prefab)
      .field("content_saved_data_online_prefab", &DebugConsole::content_saved_data_online_prefab);
}

// ---- What others use

Ref<SceneObject> DebugConsole::AddTab(const std::string& name, Ref<SceneObject> tab) {
  return Panel() ? Panel()->AddTab(name, tab) : Ref<SceneObject>();
}

void DebugConsole::RemoveTab(const std::string& name) {
  if (Panel()) Panel()->RemoveTab(name);
}

// A command with a known name takes the place of the old one, so names stay unique and keep their
// position in the list that "help" prints.
static void AddOrReplace(std::vector<DebugConsoleCommand>& commands, const DebugConsoleCommand& command) {
  for (auto& known : commands) {
    if (known.command != command.command) continue;
    known = command;
    return;
  }
  commands.push_back(command);
}

void DebugConsole::AddCommand(const std::string& name, const std::string& description, DebugConsoleCommand::CommandCallback callback,
                              bool allowed_on_locked) {
  // Commands offered before a console has claimed instance are dropped, not kept for later.
  if (!instance) return;
  const DebugConsoleCommand command{name, description, std::move(callback)};
  AddOrReplace(instance->command_list, command);
  // This second list is the one that onInputFieldChange searches while the console is closed.
  if (allowed_on_locked) AddOrReplace(instance->locked_command_list, command);
}

void DebugConsole::AddSDKVersion(const std::vector<PackageVersion>& versions) {
  if (versions.empty() || !Panel()) return;
  std::string text;
  for (auto& version : versions) text += version.ToString() + "\n";
  Panel()->LogVersion(text);
}

void DebugConsole::UpdateLastAdInfo(const std::string& network, const std::string& type, bool reward_given) {
  if (!Panel() || !Panel()->content_ads) return;
  Panel()->content_ads->UpdateLastAdInfo("Last completed ad info:\nAd network: " + network + "\nAd type: " + type +
                                         "\nReward given: " + (reward_given ? "True" : "False") + "\n");
}

void DebugConsole::RefreshAds() {
  if (Panel() && Panel()->content_ads) Panel()->content_ads->UpdateInfo();
}

// ---- The log

void DebugConsole::RegisterLogs() { Log::listen(HandleLogs); }

DebugLog DebugConsole::Capture(const std::string& text, const std::string& stackTrace, LogType type) {
  return {Scenes::active(), DateTime::now(), text, stackTrace, type};
}

void DebugConsole::HandleLogs(const LogRecord& record) {
  const auto log = Capture(record.text, record.stackTrace, record.type);
  if (*console_open && Panel()) return Panel()->HandleLog(log);
  logsQueue->push_back(log);
  // The oldest line goes first: the 1001st waiting line pushes out the first one, so the queue
  // stays bounded and keeps the latest lines.
  if (logsQueue->size() > MOST_WAITING_LOGS) logsQueue->pop_front();
}

// ---- Its life

void DebugConsole::onCreated() {
  // Where another console already holds instance, this one must not go on to build tabs.
  if (!instance.claim(this, Duplicate::RemoveComponent)) return;
  CreateTabs();
  // Init comes after CreateTabs, which fills these references. They stay empty where a prefab is
  // not set, hence the checks.
  if (console->content_general) console->content_general->Init();
  if (console->content_sdk_debugging) console->content_sdk_debugging->Init();
  PackageVersions::Init();
}

void DebugConsole::CreateTabs() {
  // Takes the component type from the reference it fills, so each call names just the tab, the
  // prefab and the member. Without a prefab or a page the member stays empty, and code that uses
  // it has to check.
  const auto add = [&](const char* name, const Ref<SceneObject>& tab, auto& component) {
    using Content = typename std::decay_t<decltype(component)>::Target;
    if (const auto page = tab ? console->AddTab(name, tab) : Ref<SceneObject>()) component = page->get<Content>();
  };
  add("Ads", content_ads_prefab, console->content_ads);
  add("Versions", content_versions_prefab, console->content_versions);
  add("Logs", content_logs_prefab, console->content_logs);
  add("Stats", content_stats_prefab, console->content_stats);
  add("SDK Debugging", content_sdk_debugging_prefab, console->content_sdk_debugging);
  add("SDK Debugging Logs", content_sdk_debugging_logs_prefab, console->content_sdk_debugging_logs);
  add("Integration tests", content_integration_tests_prefab, console->content_integration_tests);
  add("Saved Data", content_saved_data_prefab, console->content_saved_data);
  add("General", content_general_prefab, console->content_general);
  add("A/B", content_ab_prefab, console->content_ab);
  if (!settings().snapshots.empty()) console->AddTab("Saved Data Online", content_saved_data_online_prefab);
}

void DebugConsole::onStarted() {
  AddCommand(
      "close", "Closes console", [this](const std::string& typed) { Close(typed); }, false);
  AddCommand(
      "help", "List of all commands", [this](const std::string&) { ListAllCommands(); }, false);
  input_field->onEnded.add([this](const std::string& typed) { onInputFieldChange(typed); });
  // Cleared before Show may run below, because Show returns at once while console_open is true.
  console_open = false;
  console->object->setActive(false);
  consoleContainer->setActive(false);
  input->SetActive(false);
  // Show stores 1 and Close stores 0, so a console that was still open when the game ended opens
  // again here without the code.
  if (SavedData::GetInt(KEY_SAVED_STATE, 0) <= 0) return;
  Show();
  ShowUnlockField();
}

void DebugConsole::onFrame() {
  if (*console_open) UpdateGameInfo();
  CheckUnlock();
}

// The countdown uses unscaled time, so a paused or slowed game does not hold it up: at 0.5 seconds
// a frame, the 15 seconds run out after 30 frames and Close hides the field. Typing does not
// extend the time, and an open console stops the countdown.
void DebugConsole::CheckUnlock() {
  if (!input_active && *ActionButton::actions_couted >= CLICK_THRESHOLD) {
    ActionButton::actions_couted = 0;
    // Has to come before input_active is set, because ShowUnlockField does nothing once that is
    // true.
    ShowUnlockField();
    input_active = true;
    input_timeout = INPUT_ACTIVATION_LIMIT;
  }
  if (!input_active || *console_open) return;
  input_timeout -= Time::unscaledDelta();
  if (input_timeout <= 0) Close();
}

void DebugConsole::ShowUnlockField() {
  if (!input_active) input->SetActive(true);
}

void DebugConsole::Show() {
  if (*console_open) return;
  consoleContainer->setActive(true);
  console->object->setActive(true);
  // Set before the replay, so that a line logged meanwhile goes straight to the panel and not back
  // into the queue.
  console_open = true;
  SavedData::SetInt(KEY_SAVED_STATE, 1);
  for (auto& log : std::exchange(*logsQueue, {})) console->HandleLog(log);
}

// Hiding the input field ends its edit and calls the handler once more. By then the console is closed and the field is
// empty, so that call changes nothing.
void DebugConsole::Close(const std::string&) {
  ActionButton::actions_couted = 0;
  input_active = false;
  console_open = false;
  consoleContainer->setActive(false);
  console->object->setActive(false);
  input->SetActive(false);
  SavedData::SetInt(KEY_SAVED_STATE, 0);
}

// Serves the open and the closed console. The text "help me" gives the word "help"; without a
// space, find returns npos and the word is the whole text. Callbacks get the full text, so they
// can read what follows the word.
void DebugConsole::onInputFieldChange(std::string typed) {
  if (!typed.empty()) input_field->setText("");
  const auto word = typed.substr(0, typed.find(' '));
  if (*console_open) {
    if (!word.empty()) RunCommand(word, typed);
    return;
  }
  if (!input->object->isActiveInHierarchy()) return;
  const auto& digest = settings().unlockDigest;
  // With an empty digest in the settings no code opens the console, but the commands in
  // locked_command_list still work. The whole text counts, with its spaces and its case.
  if (!digest.empty() && Crypto::sha512(typed) == digest) return Show();
  for (auto& command : locked_command_list)
    if (command.command == word) return command.commandCallback(typed);
  // Unknown text, an empty line included, hides the field and sets the press count back to zero.
  Close();
}

void DebugConsole::RunCommand(const std::string& word, const std::string& typed) {
  // Works on a copy, because a callback may call AddCommand, which could replace the running
  // function or move the elements of the vector.
  const auto commands = command_list;
  for (auto& command : commands)
    if (command.command == word) return command.commandCallback(typed);
  if (console->content_logs) console->content_logs->AddLog("Command '" + word + "' not found, use 'help' to get all commands", 3);
}

void DebugConsole::ListAllCommands() {
  std::string text = "List of all available commands:";
  for (auto& command : command_list) text += "\n'" + command.command + "' - " + command.description;
  if (console->content_logs) console->content_logs->AddLog(text, 3);
}

void DebugConsole::UpdateGameInfo() {
  if (!txtGameInfo) return;
  // Built once and kept, since the game's ID and version do not change from frame to frame.
  if (application_text.empty()) application_text = "Game ID: " + SystemUtils::GetBundleID() + ", v:" + settings().version + "\n";
  // A delta of zero shows 0 instead of dividing by it. Otherwise the fraction is cut off: 0.016
  // seconds give 62, not 62.5.
  const int fps = Time::unscaledDelta() > 0 ? static_cast<int>(1 / Time::unscaledDelta()) : 0;
  txtGameInfo->setText(application_text + "Scene ID: " + Scenes::active() + "\nCurrent time: " + DateTime::now().write("yyyy-MM-dd HH:mm:ss.fff") +
                       "   FPS: " + std::to_string(fps));
}

}  // namespace nibbets
