/*
 * Drives a page of controls for the Kivo ads library. Toggles and cache buttons pass straight
 * through to KivoAds::instance, while filter and campaign buttons first check the typed text, then
 * call the library and read its state back into the labels. Reading back is asynchronous, so a
 * label changes only once the library answers. Separately, each frame watches for the ad services
 * to start or stop, keeps the list of this network's ads up to date and colours the cache buttons
 * from it.
 */
#include "tools/qa/services/ContentKivoAds.h"

#include "framework/configuration/AppConfig.h"
#include "services/ads_analytics/AdServices.h"
#include "services/ads_analytics/networks/KivoAds.h"

namespace nibbets {
namespace {

constexpr glm::vec4 successful_message_color(0, 1, 0, 1), error_message_color(1, 0, 0, 1), kPlain(1);

// Empty text counts as blank too, since the search finds nothing there either. For "  a" it finds
// index 2, so the text is not blank.
bool IsBlank(const std::string& text) { return text.find_first_not_of(" \t\r\n") == std::string::npos; }

}  // namespace

// The class itself neither assigns these fields nor calls these handlers; they are reached through
// the names given here. A new control or handler therefore needs its own entry.
void ContentKivoAds::describe(Type<ContentKivoAds>& type) {
  using C = ContentKivoAds;
  type.field("campaign_capping_toggle", &C::campaign_capping_toggle)
      .field("creative_capping_toggle", &C::creative_capping_toggle)
      .field("game_capping_toggle", &C::game_capping_toggle)
      .field("input_ad_filter", &C::input_ad_filter)
      .field("input_target_campaign", &C::input_target_campaign)
      .field("ad_filters_list_text", &C::ad_filters_list_text)
      .field("target_campaign_text", &C::target_campaign_text)
      .field("action_message", &C::action_message)
      .field("cached_interstitial_button_image", &C::cached_interstitial_button_image)
      .field("cached_interstitial_video_button_image", &C::cached_interstitial_video_button_image)
      .field("cached_rewarded_video_button_image", &C::cached_rewarded_video_button_image)
      .field("cached_playable_button_image", &C::cached_playable_button_image)
      .method("OnToggleCampaignCapping", &C::OnToggleCampaignCapping)
      .method("OnToggleCreativeCapping", &C::OnToggleCreativeCapping)
      .method("OnToggleGameCapping", &C::OnToggleGameCapping)
      .method("OnClickCachedInterstitialButton", &C::OnClickCachedInterstitialButton)
      .method("OnClickCachedInterstitialVideoButton", &C::OnClickCachedInterstitialVideoButton)
      .method("OnClickCachedRewardedVideoButton", &C::OnClickCachedRewardedVideoButton)
      .method("OnClickCachedPlayableButton", &C::OnClickCachedPlayableButton)
      .method("OnAddFilter", &C::OnAddFilter)
      .method("OnRemoveFilter", &C::OnRemoveFilter)
      .method("OnSetTargetCampaign", &C::OnSetTargetCampaign)
      .method("OnClearTargetCampaign", &C::OnClearTargetCampaign);
}

void ContentKivoAds::onCreated() {
  RefreshCampaign();
  RefreshFilters();
  // Missing settings are replaced by a default record, so the toggles can be set in either case.
  const auto settings = AppConfig::settings().value_or(AppConfigSettings());
  campaign_capping_toggle->setOnQuietly(settings.kivo_ads_capping_campaign_capping_enabled);
  creative_capping_toggle->setOnQuietly(settings.kivo_ads_capping_creative_capping_enabled);
  game_capping_toggle->setOnQuietly(settings.kivo_ads_capping_game_capping_enabled);
}

// ---- How often one may come again

void ContentKivoAds::OnToggleCampaignCapping(bool on) { KivoAds::instance->SetCampaignCappingState(on); }
void ContentKivoAds::OnToggleCreativeCapping(bool on) { KivoAds::instance->SetCreativeCappingState(on); }
void ContentKivoAds::OnToggleGameCapping(bool on) { KivoAds::instance->SetGameCappingState(on); }

// ---- What the device holds

void ContentKivoAds::OnClickCachedInterstitialButton() { KivoAds::instance->ShowCachedInterstitial(); }
void ContentKivoAds::OnClickCachedInterstitialVideoButton() { KivoAds::instance->ShowCachedInterstitialVideo(); }
void ContentKivoAds::OnClickCachedRewardedVideoButton() { KivoAds::instance->ShowCachedRewardedVideo(); }
void ContentKivoAds::OnClickCachedPlayableButton() { KivoAds::instance->ShowCachedPlayable(); }

void ContentKivoAds::onFrame() {
  // The page's own flag starts as false, so a page opened after the services have started still
  // collects its ads in its first frame. Later frames skip the search until the shared flag
  // changes.
  if (ad_services_initialized != *AdServices::ad_services_initialized) {
    ad_services_initialized = *AdServices::ad_services_initialized;
    // Without clearing, a second start of the services would list the same ads twice.
    ads.clear();
    for (auto& ad : *AdServices::unique_ads)
      if (ad->ad_service && ad->ad_service->service_id == AdService::SERVICE_KIVOADS) ads.push_back(ad);
  }
  if (ad_services_initialized) ColourCacheButtons();
}

// A cached video serves both as an interstitial and as a rewarded video, so both buttons get the colour.
void ContentKivoAds::ColourCacheButtons() {
  for (auto& ad : ads) {
    // This runs every frame while the services are up, so a button turns green when its ad is
    // cached and goes back to plain when it no longer is.
    const auto colour = ad->is_ad_cached ? successful_message_color : kPlain;
    if (ad->type == AdData::TYPE_INTERSTITIAL) cached_interstitial_button_image->setColour(colour);
    if (ad->type == AdData::TYPE_PLAYABLE) cached_playable_button_image->setColour(colour);
    // Only the two video types go on to the lines below, which colour both video buttons.
    if (ad->type != AdData::TYPE_VIDEO && ad->type != AdData::TYPE_INTERSTITIAL_VIDEO) continue;
    cached_interstitial_video_button_image->setColour(colour);
    cached_rewarded_video_button_image->setColour(colour);
  }
}

// ---- By what they are chosen

void ContentKivoAds::ShowMessage(const std::string& text, bool isSuccess) {
  action_message->setText(text);
  action_message->setColour(isSuccess ? successful_message_color : error_message_color);
}

// The message depends on the typed text alone and is shown before the caller acts. Callers use the
// result to decide whether to call the library; the text is passed on as typed, with any spaces
// around it.
bool ContentKivoAds::ValidateInput(const Ref<TextInput>& input, const std::string& success, const std::string& failure) {
  const bool isValid = !IsBlank(input->text());
  ShowMessage(isValid ? success : failure, isValid);
  return isValid;
}

void ContentKivoAds::OnAddFilter() {
  if (ValidateInput(input_ad_filter, "Successfully added filter.", "Ad Filter cannot be empty.")) KivoAds::AddFilter(input_ad_filter->text());
  // The list is read again even after rejected input, so the label shows what the library holds
  // rather than what was typed.
  RefreshFilters();
}

void ContentKivoAds::OnRemoveFilter() {
  if (ValidateInput(input_ad_filter, "Successfully removed filter.", "Ad Filter cannot be empty.")) KivoAds::RemoveFilter(input_ad_filter->text());
  RefreshFilters();
}

void ContentKivoAds::OnSetTargetCampaign() {
  if (ValidateInput(input_target_campaign, "Successfully set the target campaign.", "Ad Campaign cannot be empty."))
    KivoAds::SetTargetAdCampaign(input_target_campaign->text());
  RefreshCampaign();
}

// Needs no typed text, so it skips ValidateInput and leaves the input field as it is.
void ContentKivoAds::OnClearTargetCampaign() {
  KivoAds::SetTargetAdCampaign("");
  ShowMessage("Cleared target ad campaign.", true);
  RefreshCampaign();
}

// The library may start long after the page was opened, when the page may already be gone.
void ContentKivoAds::RefreshFilters() { ShowFilters(ad_filters_list_text).untilDeathOf(this); }
void ContentKivoAds::RefreshCampaign() { ShowCampaign(target_campaign_text).untilDeathOf(this); }

// Static, with the label passed by value, so after the wait it uses its own reference and no
// member of the page. Filters "a" and "b" give one line each; without filters the label is
// emptied.
Async<> ContentKivoAds::ShowFilters(Ref<Label> label) {
  std::string text;
  const auto filters = co_await KivoAds::GetFilters();
  for (auto& filter : filters) text += filter + "\n";
  label->setText(text);
}

// Works like ShowFilters: the label is written only after the library has answered, and until then
// keeps its old text.
Async<> ContentKivoAds::ShowCampaign(Ref<Label> label) {
  const auto campaign = co_await KivoAds::GetTargetAdCampaign();
  label->setText(campaign + "\n");
}

}  // namespace nibbets
