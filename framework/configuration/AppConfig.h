#pragma once

#include "engine/net/Http.h"
#include "framework/configuration/AppConfigRecords.h"

namespace nibbets {

// The application's remote configuration: which advertisements may show, which tests run, what analytics may send. Two
// mirrors provide it; if both fail, the last good copy is used, then the one built in. Without any, all sources are
// tried again every 30 seconds.
class AppConfig {
 public:
  static constexpr int STATE_LOADING = 0;
  static constexpr int STATE_LOADED = 1;
  static constexpr int STATE_FAILED = 2;
  static constexpr int STATE_DISABLED = 3;

  static constexpr int ACCOUNT_ZELKARO = 0;
  static constexpr int ACCOUNT_QUILLMOOR = 1;
  static constexpr int ACCOUNT_CORVANTA = 2;
  static constexpr int ACCOUNT_TARNWELL = 3;

  static constexpr const char* PACKAGE_VERSION = "2021-02-25";
  static constexpr const char* BUNDLE_ID_POSTFIX_FREE = ".free";
  static constexpr const char* BUNDLE_ID_POSTFIX_FULL = ".full";
  static constexpr const char* CONFIG_FILE_NAME_JSON = "app_config.json";
  static constexpr const char* CONFIG_FILE_NAME_XML = "app_config.xml";
  static constexpr const char* CONFIG_FILE_NAME_ANDROID = "app_config.android";
  static constexpr double CONFIG_LOAD_TIMEOUT = 30;
  static constexpr double RETRY_TIMEOUT = 30;

  static inline StaticEvent<int> OnStateChanged;
  static inline StaticEvent<> OnConfigInitialized;

  static void Init();
  static void Update();  // once a frame

  static int state() { return *_state; }
  // A parsed configuration counts as loaded only after `SoomlaWrapper` has called this.
  static void Acknowledge();

  // Empty until a configuration has been parsed.
  static const std::optional<AppConfigInfo>& info() { return data->info; }
  static const std::optional<AppConfigSettings>& settings() { return data->settings; }
  static const std::optional<std::vector<AppConfigLocation>>& ads() { return data->ads; }
  static const std::optional<std::vector<AppConfigAdNetwork>>& ad_networks() { return data->ad_networks; }
  static AppConfigData& Data() { return *data; }

  static inline Static<std::string> platform_name{"android"};
  static inline Static<std::string> production_app_id{"1572"};
  static inline Static<std::string> app_id{"925"};
  static inline Static<std::string> bundle_id_postfix{BUNDLE_ID_POSTFIX_FREE};
  static inline Static<int> account;
  static inline Static<bool> using_embeded_config;

 private:
  static void SetState(int state);
  static void LoadConfig();
  static void OnAnswer();
  static void TryNextSource();
  static bool InitData(const std::string& text, const std::string& source);
  static void WriteConfigToFile(const std::string& text);
  static std::string GenerateAppConfigXML();
  static void LogConfigInitData(const std::string& source);
  static std::string CachePath(const char* name);

  static inline Static<AppConfigData> data;
  static inline Static<int> _state;
  static inline Static<std::vector<std::string>> config_urls;
  static inline Static<std::size_t> url_index;
  static inline Static<HttpCall> config_loader;
  static inline Static<double> load_time;
  static inline Static<double> load_config_start_time;
  static inline Static<double> retry_timeout;
  static inline Static<bool> initializing_app_config_data;
};

}  // namespace nibbets
