#pragma once

#include "engine/types/BoundEvent.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/PointerEvent.h"
#include "framework/Prelude.h"
#include "game/backbone/sounds/SoundItem.h"

namespace nibbets {

// A switch whose knob slides along a track and changes colour.
class SliderToggle : public Component, public ClickHandler {
 public:
  Ref<Graphic> backgroundGraphic, movingGraphic;  // the track and the knob
  bool playSound = true;
  SoundItem clickSound;
  glm::vec4 OffColor{1, 0, 0, 1}, OnColor{0, 1, 0, 1};
  float moveTime = 0.2f;
  float offset = 20;                // how far beyond the ends of the track the knob rests
  BoundEvent<bool> onValueChanged;  // only for changes by the player

  bool isOn() const { return m_IsOn; }
  void setOn(bool value) { SetValue(value, false); }
  void SetValue(bool value, bool sendCallback);
  void onPointerClick(const PointerEvent& event) override;

  void onCreated() override { ShowState(true); }
  static void describe(Type<SliderToggle>& type);

 private:
  void ShowState(bool atOnce);
  bool m_IsOn = true;
};

}  // namespace nibbets
