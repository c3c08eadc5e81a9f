/*
 * Holds back the remote configuration until the advertisement quality library has answered. Init
 * hooks a handler to the configuration event; the handler starts the library once, or acknowledges
 * at once when there is nothing to start. After a start, success, failure and a timer all lead to
 * SetAppConfigLoaded.
 */
#include "services/ads_analytics/networks/SoomlaWrapper.h"

#include "engine/core/Post.h"
#include "engine/sdk/adquality/AdQuality.h"
#include "framework/configuration/AppConfig.h"
#include "framework/privacy/PrivacySettings.h"
#include "framework/saving/SavedData.h"

namespace nibbets {

void SoomlaWrapper::Init() { AppConfig::OnConfigInitialized.add(OnAppConfigInitialized); }

void SoomlaWrapper::SetAppConfigLoaded() {
  // The timer also runs after the library has answered, so a call that comes when loading is over
  // must not acknowledge again.
  if (AppConfig::state() == AppConfig::STATE_LOADING) AppConfig::Acknowledge();
}

void SoomlaWrapper::OnAppConfigInitialized() {
  // A repeated event must not start the library twice, but it still needs its acknowledgement.
  if (*initialized) return AppConfig::Acknowledge();
  const auto& key = AppConfig::settings()->soomla_app_key;
  if (key.empty()) {
    Log::info("SoomlaWrapper:Init Soomla app key is null or empty, app key: " + key);
    return AppConfig::Acknowledge();
  }
  // Created only when none is saved, so that later starts reuse the same identifier.
  if (!SavedData::HasKey("soomla_uid")) SavedData::SetString("soomla_uid", RandomString(10));
  AdQualityConfiguration configuration;
  configuration.userId = SavedData::GetString("soomla_uid", "123");
  configuration.isUserIdSet = true;
  // The flag is true above the age limit, so the child protection setting is its opposite.
  configuration.coppa = !*PrivacySettings::age_over_kids_protection_limit;
  configuration.succeeded = SetAppConfigLoaded;
  configuration.failed = [](int code, const std::string& text) {
    Log::info("Ad Quality Sdk Init Failed: " + std::to_string(code) + ", error: " + text);
    SetAppConfigLoaded();
  };
  AdQuality::current().setConsent(false);
  AdQuality::current().init(key, configuration);
  initialized = true;
  delay(TIME_OUT_SECONDS, SetAppConfigLoaded);
}

std::string SoomlaWrapper::RandomString(int length) {
  static const std::string letters = "ABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789";
  std::string text;
  for (int i = 0; i < length; ++i) text += Random::choice(letters);
  return text;
}

void SoomlaPackageVersions::OnPackageVersionAdd() {
  Add({{"Zelkaro Soomla", "2.0.1", DateTime(2023, 10, 16)}, {"com.ironsource:adqualitysdk", "7.14.2"}, {"Ad quality package", "7.14.2"}});
}

}  // namespace nibbets
