/*
 * Lists the advertisements once the configuration and the ad services are ready, and shows the
 * reason for waiting until then. onStarted() puts up a placeholder, onFrame() asks WaitingFor() in
 * each frame, and as soon as no reason is left it swaps the placeholder for the consent details
 * and one AdServiceData row per ad. Those rows refresh themselves, so the list is not rebuilt for
 * a change of state.
 */
#include "tools/qa/ContentAds.h"

#include "framework/configuration/AppConfig.h"
#include "framework/privacy/PrivacySettings.h"
#include "services/ads_analytics/AdServices.h"
#include "tools/qa/AdServiceData.h"

namespace nibbets {

void ContentAds::describe(Type<ContentAds>& type) {
  type.field("ad_service_data_prefab", &ContentAds::ad_service_data_prefab)
      .field("loading_app_config_prefab", &ContentAds::loading_app_config_prefab)
      .field("scroll_panel", &ContentAds::scroll_panel)
      .field("scroll_rect", &ContentAds::scroll_rect)
      .field("consent_age_info", &ContentAds::consent_age_info)
      .field("last_ad_info", &ContentAds::last_ad_info)
      .method("EnableAds", &ContentAds::EnableAds);
}

void ContentAds::onEnabled() {
  // Returns to the left edge each time the page opens.
  if (scroll_rect) scroll_rect->setHorizontalPosition(0);
}

void ContentAds::onStarted() { loading_app_config = instantiate(loading_app_config_prefab, scroll_panel); }

void ContentAds::onFrame() {
  if (!waiting_for_app_config) return;
  const auto reason = WaitingFor();
  // Failed and disabled states also land here, so the page keeps asking and still fills in if the
  // state changes later.
  if (!reason.empty()) return loading_app_config->getInChildren<Label>()->setText(reason);
  destroy(loading_app_config);
  UpdateInfo();
  ListAds();
  // Ends the polling. Without it, the next frame would list all the ads a second time.
  waiting_for_app_config = false;
}

std::string ContentAds::WaitingFor() const {
  // The configuration comes before the ad services: if both are still loading, only the
  // configuration is named. An empty result tells onFrame() that it can go on.
  switch (AppConfig::state()) {
    case AppConfig::STATE_LOADING: return "Loading AppConfig...";
    case AppConfig::STATE_FAILED: return "Failed to load AppConfig.";
    case AppConfig::STATE_DISABLED: return "AppConfig is disabled.";
    default: break;
  }
  if (AdServices::state() == AdServices::STATE_ENABLED) return "";
  return AdServices::state() == AdServices::STATE_DISABLED ? "Ad services are disabled." : "Loading ad services";
}

void ContentAds::ListAds() {
  if (!ad_service_data_prefab) return;
  for (auto& ad : *AdServices::unique_ads)
    if (ad->ad_service->service_id != AdService::SERVICE_NO_FILL) instantiate(ad_service_data_prefab, scroll_panel)->Init(ad);
}

void ContentAds::UpdateInfo() {
  if (!consent_age_info) return;
  const auto yesNo = [](bool flag) { return flag ? "True" : "False"; };
  // The values are read once, when the list is built, so a later change of consent does not appear
  // in this text by itself.
  consent_age_info->setText(std::string("Age over kids protection limit: ") + yesNo(*PrivacySettings::age_over_kids_protection_limit) +
                            "\nConsent to collect data: " + yesNo(*PrivacySettings::consent_to_collect_data));
}

void ContentAds::UpdateLastAdInfo(const std::string& text) {
  // Replaces the previous text, so only the latest ad is shown; without a label the call has no
  // effect.
  if (last_ad_info) last_ad_info->setText(text);
}

// Does nothing while an advertisement shows: restarting the ad manager then would end the show without a reward.
void ContentAds::EnableAds() {
  if (!AdServices::IsShowing()) AdServices::SetState(AdServices::STATE_LOADING_CONFIG);
}

}  // namespace nibbets
