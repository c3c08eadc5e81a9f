#pragma once

#include "framework/Prelude.h"

namespace nibbets {

// What the player or the parents have allowed; advertisements and analytics obey these values. Saved values win over
// those of the remote configuration.
class PrivacySettings {
 public:
  static inline Static<bool> age_over_kids_protection_limit;
  static inline Static<bool> consent_to_collect_data;
  static inline Static<int> user_age{1};
  static inline Static<bool> is_privacy_settings_collected;
  static inline Static<bool> is_privacy_init_locked;

  static void Init();  // after each load of the configuration
  // Makes the ad manager wait until the application's own privacy questions are answered.
  static void WaitForPrivacySettings(bool lock_privacy_init);
  static void UnlockPrivacyInit() { is_privacy_init_locked = false; }

  // These have an effect only after `WaitForPrivacySettings`.
  static void SetAgeOverKidsProtectionLimit(bool over);
  static void SetDataCollectionConsent(bool gave_consent);
  static void SetUserAge(int age);
  static void PrivacySettingsCollected();

 private:
  static void ReadPrivacySettings();
  static bool OverridesAge();
  static bool OverridesData();
  static inline Static<bool> allow_to_change_privacy_settings;
  static inline Static<bool> privacy_settings_initialized;
};

}  // namespace nibbets
