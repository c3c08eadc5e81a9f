#include "tools/qa/ContentAds.h"

#include "framework/PrivacySettings.h"

namespace nibbets {

void ContentAds::describe(Type<ContentAds>& type) { type.field("consent_text", &ContentAds::consent_text).field("last_ad_text", &ContentAds::last_ad_text); }

void ContentAds::UpdateInfo() {
  if (!consent_text) return;
  const auto yesNo = [](bool flag) { return flag ? "True" : "False"; };
  consent_text->setText(std::string("Age over kids protection limit: ") + yesNo(*PrivacySettings::age_over_kids_protection_limit) +
                        "\nConsent to collect data: " + yesNo(*PrivacySettings::consent_to_collect_data));
}

void ContentAds::UpdateLastAdInfo(const std::string& network, const std::string& type, bool reward_given) {
  if (!last_ad_text) return;
  last_ad_text->setText("Last completed ad info:\nAd network: " + network + "\nAd type: " + type + "\nReward given: " + (reward_given ? "True" : "False") + "\n");
}

}  // namespace nibbets
