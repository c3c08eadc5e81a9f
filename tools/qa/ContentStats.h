#pragma once

#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "framework/Prelude.h"

namespace nibbets {

// The console's page about how often advertisements come. Testers can shorten the times between them, and then see a
// test card in place of each advertisement.
class ContentStats : public Component {
 public:
  Ref<Label> text_forced_ads_timeout, text_forced_ads_branch_end_timeout, text_interstitial_show_counter, text_interstitial_video_show_counter,
      text_rewarded_show_counter, text_total_ads_shown_counter;
  Ref<Label> shortened_timers_text;
  Ref<ScrollView> scroll_rect;

  void SetInterstitialTimer();
  void onEnabled() override;
  void onStarted() override;
  void onFrame() override;
  static void describe(Type<ContentStats>& type);

 private:
  bool shortened_timers = false;
};

}  // namespace nibbets
