#pragma once

#include "engine/input/Screen.h"
#include "engine/ui/Canvas.h"
#include "framework/Prelude.h"

namespace nibbets {

// Changes the layout of a canvas with the shape of the screen, so that texts stay readable on a phone that is held
// upright.
class UprightSheet : public Component {
 public:
  glm::vec2 lying{1280, 720}, upright{720, 1280};

  void onCreated() override {
    Screen::sizeChanged.add(this, &UprightSheet::Fit);
    Fit();
  }
  static void describe(Type<UprightSheet>& type) { type.field("lying", &UprightSheet::lying).field("upright", &UprightSheet::upright); }

 private:
  void Fit() { object->get<Canvas>()->setReference(Screen::isPortrait() ? upright : lying); }
};

}  // namespace nibbets
