#pragma once

#include "engine/ui/Slider.h"
#include "framework/Prelude.h"

namespace nibbets {

// The star bar of the house: it fills with stars, and a full one gives a reward.
class CurrencySlider : public Component {
 public:
  static inline Single<CurrencySlider> Instance;
  Ref<Slider> currencySlider;
  Ref<UiRect> mainCurrencyRect;  // where pictures of the main currency fly to

  // Lets the stars that wait fly from a place in the world into the bar.
  void AnimateStars(glm::vec3) {}
  void SetCurrencyBarValue(float value) { currencySlider->setValue(value); }
  void SetCurrencyBarMaxValue(float value) { currencySlider->setMaximum(value); }

  void onCreated() override { Instance.claim(this, Duplicate::NewestWins); }
  void onDestroyed() override { Instance.release(this); }
  static void describe(Type<CurrencySlider>& type) {
    type.field("currencySlider", &CurrencySlider::currencySlider).field("mainCurrencyRect", &CurrencySlider::mainCurrencyRect);
  }
};

}  // namespace nibbets
