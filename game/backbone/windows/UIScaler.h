#pragma once

#include "engine/draw/Camera.h"
#include "engine/ui/Canvas.h"
#include "framework/Prelude.h"

namespace nibbets {

// Scales a canvas with the height of wide screens, and with the width of all others.
class UIScaler : public Component {
 public:
  static constexpr float kWide = 1.5f;
  Ref<Canvas> scaler;

  void onCreated() override { Adapt(); }
  void onFrame() override { Adapt(); }
  static void describe(Type<UIScaler>& type) { type.field("scaler", &UIScaler::scaler); }

 private:
  void Adapt() {
    const auto camera = Camera::main();
    const float match = camera && camera->aspect() > kWide ? 1 : 0;
    if (scaler && scaler->match() != match) scaler->setMatch(match);
  }
};

}  // namespace nibbets
