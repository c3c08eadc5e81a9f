#pragma once

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "framework/Prelude.h"
#include "services/ads_analytics/AdData.h"

namespace nibbets {

// One advertisement in the testers' list, with its state and a button that shows it.
class AdServiceData : public Component {
 public:
  Ref<SceneObject> title_obj;
  Ref<Image> ad_state_button_image;
  Ref<Label> ad_state_button_text;

  void Init(std::shared_ptr<AdData> ad);
  void ShowAd();
  void onFrame() override { UpdateText(); }
  static void describe(Type<AdServiceData>& type);

 private:
  void UpdateText();
  std::string Description() const;
  std::string NextLoad() const;
  std::shared_ptr<AdData> ad_data;
};

}  // namespace nibbets
