#pragma once

#include "engine/ui/Image.h"
#include "game/minigames/WheelPartData.h"

namespace nibbets {

// One slice of a prize wheel, with an upright picture of the prize in its middle.
class SpinningWheelPart : public Component {
 public:
  Ref<UiRect> indicatorTransform;
  Ref<Image> indicatorImage;
  Ref<Image> wheelImage;  // filled from the top, clockwise

  void InitData(const WheelPartData& partData, float startAmount);  // the slice begins at `startAmount` turns
  static void describe(Type<SpinningWheelPart>& type) {
    type.field("indicatorTransform", &SpinningWheelPart::indicatorTransform)
        .field("indicatorImage", &SpinningWheelPart::indicatorImage)
        .field("wheelImage", &SpinningWheelPart::wheelImage);
  }
};

}  // namespace nibbets
