#pragma once

#include "engine/camera/CameraFraming.h"
#include "framework/Prelude.h"

namespace nibbets::PetsRacing {

// Lets the player see equally far ahead on screens of all shapes.
class CameraOffset : public Component {
 public:
  static constexpr float defaultExtents = 8.887916f;  // half the width of the usual view
  static constexpr float leastBehind = 2.2f;          // of the creature, on narrow screens

  float GetOffset() const { return offset; }
  void onCreated() override;
  void onStarted() override { Measure(); }
  static void describe(Type<CameraOffset>&) {}

 private:
  void Measure();
  float offset = 0;
};

}  // namespace nibbets::PetsRacing
