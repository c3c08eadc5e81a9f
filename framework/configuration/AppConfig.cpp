/*
 * Fetches the configuration as a small state machine that `Update` drives once a frame. `Init`
 * builds the mirror addresses and starts the first request; `OnAnswer` and `TryNextSource` then
 * move from source to source until `InitData` accepts a text. `InitData` publishes the data, lets
 * the tests and privacy settings use it and tells the listeners. The state stays at loading until
 * `Acknowledge` is called, and meanwhile `initializing_app_config_data` holds `Update` back from
 * loading again.
 */
#include "framework/configuration/AppConfig.h"

#include "engine/data/Content.h"
#include "engine/files/Files.h"
#include "engine/platform/Folders.h"
#include "engine/platform/Platform.h"
#include "engine/platform/Settings.h"
#include "framework/TimeUtils.h"
#include "framework/analytics/KivoPulseListener.h"
#include "framework/configuration/ABTesting.h"
#include "framework/device/PlatformUtils.h"
#include "framework/device/SystemUtils.h"
#include "framework/privacy/PrivacySettings.h"
#include "framework/saving/FileWrapper.h"

namespace nibbets {
namespace {

int AccountOf(const std::string& bundleId) {
  static const std::pair<const char*, int> accounts[] = {{"com.zelkaro.app", AppConfig::ACCOUNT_ZELKARO},
                                                         {"com.quillmoor", AppConfig::ACCOUNT_QUILLMOOR},
                                                         {"com.corvanta", AppConfig::ACCOUNT_CORVANTA},
                                                         {"games.tarnwell", AppConfig::ACCOUNT_TARNWELL}};
  // The first matching beginning wins, and an unknown bundle falls back to the first account.
  for (auto& [beginning, account] : accounts)
    if (bundleId.starts_with(beginning)) return account;
  return AppConfig::ACCOUNT_ZELKARO;
}

std::string InXml(std::string text) {
  // The ampersand must be replaced first, or the `&` of a fresh `&lt;` would be escaped again.
  // `a<b&c` becomes `a&lt;b&amp;c`. Moving on by the length of the replacement keeps the loop from
  // finding its own `&` forever.
  for (auto& [sign, name] : {std::pair("&", "&amp;"), std::pair("<", "&lt;"), std::pair(">", "&gt;")})
    for (std::size_t at = 0; (at = text.find(sign, at)) != std::string::npos; at += std::string(name).size()) text.replace(at, 1, name);
  return text;
}

}  // namespace

void AppConfig::SetState(int state) {
  if (*_state == state) return;
  _state = state;
  OnStateChanged(state);
}

void AppConfig::Init() {
  platform_name = PlatformUtils::GetCurrentPlatformName("android");
  const auto bundleId = SystemUtils::GetBundleID();
  account = AccountOf(bundleId);
  // The postfix keeps its dot, to match constants such as `.full`: `com.quillmoor.game.full` gives
  // `.full`. Without a dot the default stays.
  if (const auto dot = bundleId.rfind('.'); dot != std::string::npos) {
    bundle_id_postfix = bundleId.substr(dot);
    Log::info("Bundle ID postfix: " + *bundle_id_postfix);
  }
  config_urls->clear();
  for (auto& mirror : engine::settings().configurationMirrors) {
    // For the bundle `com.quillmoor.game` on android this appends
    // `com.quillmoor.game.android.json?lang=` and the language code to the mirror, so a mirror has
    // to bring its own closing slash.
    auto address = mirror + bundleId + "." + *platform_name + ".json?lang=" + SystemUtils::GetSystemLanguageISOCode();
    if (*production_app_id != "0") address += "&production_app_id=" + *production_app_id;
    config_urls->push_back(address);
  }
  url_index = 0;
  LoadConfig();
  // Answers are handled only in `Update`, so this time is set before `LogConfigInitData` reads it.
  load_config_start_time = Time::real();
}

// Requests the configuration from the next mirror. Without a mirror, `Update` uses the cached or built-in copy in the
// next frame, when all listeners of the configuration are there.
void AppConfig::LoadConfig() {
  SetState(STATE_LOADING);
  // Each mirror gets the full timeout for itself.
  load_time = 0;
  if (*url_index >= config_urls->size()) return;
  Log::info("Loading config: " + (*config_urls)[*url_index]);
  config_loader = Http::start(HttpRequest::get((*config_urls)[*url_index]));
}

void AppConfig::Update() {
  const double delta = TimeUtils::capped_unscaled_delta_time();
  if (state() == STATE_FAILED) {
    *retry_timeout -= delta;
    if (*retry_timeout <= 0) LoadConfig();
    return;
  }
  // A parsed configuration that is not yet acknowledged still has the loading state, but its
  // request has been released and must not be asked again.
  if (state() != STATE_LOADING || *initializing_app_config_data) return;
  if (*url_index >= config_urls->size()) return TryNextSource();
  *load_time += delta;
  // A finished answer is looked at before the timeout, so one that arrives in the last frame still
  // counts.
  if (config_loader->isDone())
    OnAnswer();
  else if (*load_time >= CONFIG_LOAD_TIMEOUT || platform().reachability() == Reachability::None)
    TryNextSource();
}

void AppConfig::OnAnswer() {
  const auto answer = config_loader->answer();
  const auto address = (*config_urls)[*url_index];
  // A successful request with an unusable body, such as an HTML page, counts as a failure of this
  // mirror.
  if (answer.result != HttpResult::Success || !InitData(answer.text(), address)) return TryNextSource();
  // Only an answer from a mirror that `InitData` accepted reaches the cache, so a bad answer does
  // not replace the last good copy.
  WriteConfigToFile(answer.text());
  config_loader->release();
}

// The order of the sources: the mirrors, the last good copy, the copy that was built in. After all have failed, they
// are tried again from the first mirror on.
void AppConfig::TryNextSource() {
  config_loader->release();
  Log::info("Config failed to load");
  ++*url_index;
  if (*url_index < config_urls->size()) return LoadConfig();
  const auto cached = CachePath(CONFIG_FILE_NAME_JSON);
  try {
    if (Files::exists(cached) && InitData(Files::readText(cached), "cached")) return;
  } catch (const FileError& error) {
    // An unreadable cache is only logged, so that the built-in copy still gets its turn.
    Log::error(std::string("AppConfig: the cached copy cannot be read: ") + error.what());
  }
  const auto embedded = Content::find(CONFIG_FILE_NAME_ANDROID, {});
  if (!embedded.empty() && InitData(Content::readText(embedded), "embedded")) {
    data->info->country = "XX";
    using_embeded_config = true;
    return;
  }
  url_index = 0;
  retry_timeout = RETRY_TIMEOUT;
  SetState(STATE_FAILED);
}

bool AppConfig::InitData(const std::string& text, const std::string& source) {
  // Turns away error pages without parsing them. Text that begins with a space or line break is
  // refused too.
  if (text.empty() || text.front() != '{') return false;
  // Parsing goes into a local record, so a damaged text leaves the present configuration
  // untouched.
  AppConfigData parsed;
  try {
    parsed = fromJson<AppConfigData>(Json::parse(text));
    if (!parsed.info || !parsed.settings) throw Json::Error("this is no configuration");
  } catch (const Json::Error& error) {
    Log::error(std::string("AppConfig: Failed to initialize AppConfig with error: ") + error.what());
    return false;
  }
  // Set before the listeners are told, because one of them may call `Acknowledge` right away.
  // Setting it afterwards would undo that call and leave the flag raised.
  initializing_app_config_data = true;
  data = std::move(parsed);
  production_app_id = data->info->production_app_id;
  // Needs the new data in place, since the draw reads its settings and country. It also precedes
  // the listeners, which can then rely on the chosen variant.
  ABTesting::AssignTest();
  PrivacySettings::Init();
  OnConfigInitialized();
  Log::info("Config loaded: " + data->info->bundle_id);
  Log::info(std::string("App config rewarded_ads_enabled: ") + (data->settings->rewarded_ads_enabled ? "True" : "False"));
  Log::info(std::string("App config interstitial_ads_enabled: ") + (data->settings->interstitial_ads_enabled ? "True" : "False"));
  Log::info("Config loaded from: " + source);
  LogConfigInitData(source);
  return true;
}

// Ends the hold on `Update`. Without parsed data the state is left as it is, and a disabled state
// is kept.
void AppConfig::Acknowledge() {
  initializing_app_config_data = false;
  if (data->info && state() != STATE_DISABLED) SetState(STATE_LOADED);
}

void AppConfig::LogConfigInitData(const std::string& source) {
  // The time runs from `Init` and so includes failed mirrors and waits between retries; 1.25
  // seconds are reported as 1250.
  KivoPulseListener::TrackConfigLoaded(source, static_cast<int>((Time::real() - *load_config_start_time) * 1000));
}

void AppConfig::WriteConfigToFile(const std::string& text) {
  FileWrapper::WriteFileAsync(CachePath(CONFIG_FILE_NAME_JSON), text);
  // The XML is made from the stored data and not from `text`, so `InitData` must have succeeded
  // before.
  FileWrapper::WriteFileAsync(CachePath(CONFIG_FILE_NAME_XML), GenerateAppConfigXML());
}

std::string AppConfig::GenerateAppConfigXML() {
  return "<?xml version=\"1.0\" encoding=\"utf-8\"?><data><settings><production_app_id>" + InXml(data->info->production_app_id) +
         "</production_app_id></settings></data>";
}

std::string AppConfig::CachePath(const char* name) { return Files::join(Folders::data(), name); }

}  // namespace nibbets
