/*
 * A left click or `setOn` changes one flag through `SetValue`, and `ShowState` then moves the knob
 * to match it. A value equal to the present one stops there, without animation or event. At
 * creation the knob is placed without sliding.
 */
#include "game/backbone/windows/SliderToggle.h"

#include "engine/motion/TweenMaker.h"
#include "engine/ui/UiRect.h"
#include "game/backbone/sounds/SoundManager.h"

namespace nibbets {

void SliderToggle::SetValue(bool value, bool sendCallback) {
  if (value == m_IsOn) return;
  m_IsOn = value;
  ShowState(false);
  if (sendCallback) onValueChanged(m_IsOn);
}

void SliderToggle::onPointerClick(const PointerEvent& event) {
  if (event.button != MouseButton::Left) return;
  SetValue(!m_IsOn, true);
  if (playSound) SoundManager::Play(&clickSound);
}

void SliderToggle::ShowState(bool atOnce) {
  auto& knob = movingGraphic->rect();
  // A track 100 wide with a knob 40 wide and an `offset` of 20 gives 30 + 20, so the knob rests at
  // 50 when on and at -50 when off.
  const float end = (backgroundGraphic->rect().width() - knob.width()) / 2 + offset;
  const float x = m_IsOn ? end : -end;
  if (atOnce)
    knob.setAnchoredPosition({x, knob.anchoredPosition().y});
  else
    tween(movingGraphic).moveAnchoredXTo(x, moveTime).ease(Ease::InSine);
  // The colour is animated even when the knob is placed at once.
  tween(movingGraphic).colourTo(m_IsOn ? OnColor : OffColor, moveTime);
}

void SliderToggle::describe(Type<SliderToggle>& type) {
  using Self = SliderToggle;
  type.field("backgroundGraphic", &Self::backgroundGraphic).field("movingGraphic", &Self::movingGraphic).field("playSound", &Self::playSound);
  type.field("clickSound", &Self::clickSound).field("OffColor", &Self::OffColor).field("OnColor", &Self::OnColor);
  type.field("moveTime", &Self::moveTime).field("offset", &Self::offset).field("onValueChanged", &Self::onValueChanged);
}

}  // namespace nibbets
