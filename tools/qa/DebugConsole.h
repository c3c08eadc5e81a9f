#pragma once

#include <deque>
#include <functional>

#include "engine/ui/TextInput.h"
#include "framework/configuration/PackageVersion.h"
#include "tools/qa/Console.h"

namespace nibbets {

struct DebugConsoleCommand {
  using CommandCallback = std::function<void(const std::string& typed)>;
  std::string command;
  std::string description;
  CommandCallback commandCallback;
};

// The field in which testers type the code and their commands.
class ConsoleInput : public Component {
 public:
  void SetActive(bool active) { object->setActive(active); }
};

// The hidden console of the game's testers. Seven presses on a corner and a code open it. It collects the game's log
// from the very start.
class DebugConsole : public Component {
 public:
  static inline Single<DebugConsole> instance;
  static constexpr const char* KEY_SAVED_STATE = "debug_console_enabled";
  static constexpr int CLICK_THRESHOLD = 7;
  static constexpr int INPUT_ACTIVATION_LIMIT = 15;  // seconds
  static constexpr std::size_t MOST_WAITING_LOGS = 1000;

  Ref<ConsoleInput> input;
  Ref<Console> console;
  Ref<TextInput> input_field;
  Ref<SceneObject> consoleContainer;
  Ref<Label> txtGameInfo;
  Ref<SceneObject> content_ads_prefab, content_versions_prefab, content_logs_prefab, content_stats_prefab, content_sdk_debugging_prefab,
      content_sdk_debugging_logs_prefab, content_integration_tests_prefab, content_saved_data_prefab, content_general_prefab, content_ab_prefab;
  Ref<SceneObject> content_saved_data_online_prefab;  // only where the settings name a server

  static bool console_active() { return *console_open; }
  static Console* Panel() { return instance ? instance->console.get() : nullptr; }
  static Ref<SceneObject> AddTab(const std::string& name, Ref<SceneObject> tab);
  static void RemoveTab(const std::string& name);
  static void AddCommand(const std::string& name, const std::string& description, DebugConsoleCommand::CommandCallback callback,
                         bool allowed_on_locked);
  static void AddSDKVersion(const std::vector<PackageVersion>& versions);
  static void UpdateLastAdInfo(const std::string& network, const std::string& type, bool reward_given);
  static void RefreshAds();

  static void RegisterLogs();  // at load time, before everything else
  static DebugLog Capture(const std::string& text, const std::string& stackTrace, LogType type);

  void Show();
  void Close(const std::string& = "");

  void onCreated() override;
  void onStarted() override;
  void onFrame() override;
  static void describe(Type<DebugConsole>& type);

 private:
  static void HandleLogs(const LogRecord& record);
  void CreateTabs();
  void ShowUnlockField();
  void CheckUnlock();
  void onInputFieldChange(std::string typed);  // `typed` is a copy, because the field is emptied meanwhile
  void RunCommand(const std::string& word, const std::string& typed);
  void ListAllCommands();
  void UpdateGameInfo();

  std::vector<DebugConsoleCommand> command_list, locked_command_list;
  static inline Static<bool> console_open;
  static inline Static<std::deque<DebugLog>> logsQueue;
  bool input_active = false;
  double input_timeout = 0;
  std::string application_text;
};

}  // namespace nibbets
