#pragma once

#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "framework/Prelude.h"

namespace nibbets {

class AdServiceData;

// The console's page about advertisements: what the player allowed, which advertisement was seen last, and the state of
// each one.
class ContentAds : public Component {
 public:
  Ref<AdServiceData> ad_service_data_prefab;
  Ref<SceneObject> loading_app_config_prefab;
  Ref<Transform> scroll_panel;
  Ref<ScrollView> scroll_rect;
  Ref<Label> consent_age_info, last_ad_info;

  void UpdateInfo();
  void UpdateLastAdInfo(const std::string& text);
  void EnableAds();

  void onEnabled() override;
  void onStarted() override;
  void onFrame() override;
  static void describe(Type<ContentAds>& type);

 private:
  std::string WaitingFor() const;
  void ListAds();
  Ref<SceneObject> loading_app_config;
  bool waiting_for_app_config = true;
};

}  // namespace nibbets
