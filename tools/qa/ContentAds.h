#pragma once

#include "engine/ui/Label.h"
#include "framework/Prelude.h"

namespace nibbets {

// The tab about advertisements: what the player allowed, and which one was seen last.
class ContentAds : public Component {
 public:
  Ref<Label> consent_text, last_ad_text;
  void UpdateInfo();
  void UpdateLastAdInfo(const std::string& network, const std::string& type, bool reward_given);
  void onEnabled() override { UpdateInfo(); }
  static void describe(Type<ContentAds>& type);
};

}  // namespace nibbets
