#include "game/house/rooms/Trinket.h"

#include <cmath>

#include "engine/motion/TweenMaker.h"
#include "game/backbone/sounds/SoundManager.h"

namespace nibbets {

void Trinket::onStarted() {
  place = transform->localPosition();
  time = place.x;  // different for each place, so that neighbours do not sway in step
}

void Trinket::OnTap() {
  constexpr float kCalmAgain = 1.4f;  // seconds
  // Played at depth 0, because the walls are too far back for their sounds to be heard.
  SoundManager::Play(glm::vec3(glm::vec2(transform->position()), 0), &sound);
  calming.cancel();
  calming = tween(object).value(1.0f, 0.0f, kCalmAgain, [this](float excitement) { Move(excitement); });
}

void Trinket::onFrame() {
  time += Time::delta();
  if (sway != 0 && !calming.isRunning()) Move(0);
}

// `excitement` falls from 1 to 0 after a tap. At both ends the trinket is in its normal place, apart from `sway`.
void Trinket::Move(float excitement) {
  constexpr float kSwings = 4 * 6.2831855f, kHops = 3 * 3.1415927f, kSwayPace = 1.3f;
  const float passed = 1 - excitement;
  transform->setLocalEuler({0, 0, sway * std::sin(time * kSwayPace) + swing * excitement * std::sin(passed * kSwings)});
  transform->setLocalPosition(place + glm::vec3(0, hop * excitement * std::abs(std::sin(passed * kHops)), 0));
}

void Trinket::describe(Type<Trinket>& type) {
  using T = Trinket;
  type.field("swing", &T::swing).field("hop", &T::hop).field("sway", &T::sway).base<Tappable>().field("sound", &T::sound);
}

}  // namespace nibbets
