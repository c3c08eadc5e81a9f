#include "framework/privacy/PrivacySettings.h"

#include "framework/ConsoleListener.h"
#include "framework/HostedAds.h"
#include "framework/configuration/AppConfig.h"
#include "framework/saving/SavedData.h"

namespace nibbets {
namespace {

constexpr const char* AGE_OVER_KIDS_PROTECTION_LIMIT_KEY = "age_over_kids_protection_limit";
constexpr const char* GAVE_CONSENT_TO_COLLECT_DATA_KEY = "gave_consent_to_collect_data";
constexpr const char* AGE_PRIVACY_KEY = "age_privacy";
constexpr const char* PRIVACY_SETTINGS_COLLECTED_KEY = "privacy_settings_collected";

void ReadFlag(const char* key, Static<bool>& flag) {
  if (SavedData::HasKey(key)) flag = SavedData::ReadInt(key) > 0;
}

}  // namespace

bool PrivacySettings::OverridesAge() {
  const auto& settings = AppConfig::settings();
  return settings && settings->override_privacy_comp && settings->override_age_settings;
}

bool PrivacySettings::OverridesData() {
  const auto& settings = AppConfig::settings();
  return settings && settings->override_privacy_comp && settings->override_data_settings;
}

void PrivacySettings::Init() {
  if (OverridesAge()) {
    age_over_kids_protection_limit = false;
    user_age = 1;
  }
  if (OverridesData()) consent_to_collect_data = false;
  if (!*age_over_kids_protection_limit && *consent_to_collect_data) {
    consent_to_collect_data = false;
    SetDataCollectionConsent(false);
  }
  ReadPrivacySettings();
  privacy_settings_initialized = true;
}

void PrivacySettings::ReadPrivacySettings() {
  ReadFlag(AGE_OVER_KIDS_PROTECTION_LIMIT_KEY, age_over_kids_protection_limit);
  ReadFlag(GAVE_CONSENT_TO_COLLECT_DATA_KEY, consent_to_collect_data);
  if (SavedData::HasKey(AGE_PRIVACY_KEY)) user_age = SavedData::ReadInt(AGE_PRIVACY_KEY, 1);
  ReadFlag(PRIVACY_SETTINGS_COLLECTED_KEY, is_privacy_settings_collected);
}

void PrivacySettings::WaitForPrivacySettings(bool lock_privacy_init) {
  if (*privacy_settings_initialized) return Log::info("PrivacySettings.WaitForPrivacySettings: Failed to initialize.");
  is_privacy_init_locked = lock_privacy_init;
  allow_to_change_privacy_settings = true;
  if (const auto ads = *HostedAds::current) ads->WaitForPrivacySettings();
  Log::info("PrivacySettings.WaitForPrivacySettings: Initialized successfully!");
}

void PrivacySettings::SetAgeOverKidsProtectionLimit(bool over) {
  if (!*allow_to_change_privacy_settings) return;
  if (!OverridesAge()) age_over_kids_protection_limit = over;
  SavedData::SetInt(AGE_OVER_KIDS_PROTECTION_LIMIT_KEY, over);
  ConsoleListener::RefreshAds();
}

void PrivacySettings::SetDataCollectionConsent(bool gave_consent) {
  if (!*allow_to_change_privacy_settings) return;
  if (!OverridesData()) consent_to_collect_data = gave_consent;
  SavedData::SetInt(GAVE_CONSENT_TO_COLLECT_DATA_KEY, gave_consent);
  ConsoleListener::RefreshAds();
}

void PrivacySettings::SetUserAge(int age) {
  if (!*allow_to_change_privacy_settings) return;
  if (!OverridesAge()) user_age = age;
  SavedData::SetInt(AGE_PRIVACY_KEY, age);
  ConsoleListener::RefreshAds();
}

void PrivacySettings::PrivacySettingsCollected() {
  if (!*allow_to_change_privacy_settings) return;
  is_privacy_settings_collected = true;
  SavedData::SetInt(PRIVACY_SETTINGS_COLLECTED_KEY, 1);
}

}  // namespace nibbets
