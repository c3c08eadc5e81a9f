/*
 * Declares a page whose controls are public references and whose handlers forward to the ads
 * library. Refreshing goes through static coroutines that receive only a label, so they do not
 * depend on the page while they wait. The private list and flag below belong together and are
 * updated in onFrame.
 */
#pragma once

#include "engine/core/Async.h"
#include "engine/ui/Image.h"
#include "engine/ui/TextInput.h"
#include "engine/ui/Toggle.h"
#include "framework/Prelude.h"

namespace nibbets {

class AdData;

// The testers' page about the maker's own advertisements: how often one may be repeated, which are stored on the
// device, and by which filters and campaign they are chosen.
class ContentKivoAds : public Component {
 public:
  Ref<Toggle> campaign_capping_toggle, creative_capping_toggle, game_capping_toggle;
  Ref<TextInput> input_ad_filter, input_target_campaign;
  Ref<Label> ad_filters_list_text, target_campaign_text, action_message;
  Ref<Image> cached_interstitial_button_image, cached_interstitial_video_button_image, cached_rewarded_video_button_image,
      cached_playable_button_image;

  void OnToggleCampaignCapping(bool on);
  void OnToggleCreativeCapping(bool on);
  void OnToggleGameCapping(bool on);
  void OnClickCachedInterstitialButton();
  void OnClickCachedInterstitialVideoButton();
  void OnClickCachedRewardedVideoButton();
  void OnClickCachedPlayableButton();
  void OnAddFilter();
  void OnRemoveFilter();
  void OnSetTargetCampaign();
  void OnClearTargetCampaign();

  void onCreated() override;
  void onFrame() override;
  static void describe(Type<ContentKivoAds>& type);

 private:
  bool ValidateInput(const Ref<TextInput>& input, const std::string& success, const std::string& failure);
  void ShowMessage(const std::string& text, bool isSuccess);
  void RefreshFilters();
  void RefreshCampaign();
  static Async<> ShowFilters(Ref<Label> label);
  static Async<> ShowCampaign(Ref<Label> label);
  void ColourCacheButtons();

  // The ads of this one network, shared with the ad services and rebuilt whenever the flag below
  // changes.
  std::vector<std::shared_ptr<AdData>> ads;
  // The state of the ad services as last seen by onFrame; a difference from the shared flag
  // triggers the rebuild.
  bool ad_services_initialized = false;
};

}  // namespace nibbets
