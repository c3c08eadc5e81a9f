#include "game/backbone/sounds/HushedSound.h"

#include "game/backbone/sounds/Hush.h"

namespace nibbets {
namespace {
constexpr float kFadeSeconds = 0.4f;
}

void HushedSound::Begin() {
  ownRolloff = object->get<AudioSource>()->rolloff;
  SetPresence(Hush::Covers(*transform) ? 0 : 1);
}

void HushedSound::onLate() {
  const float step = Time::unscaledDelta() / kFadeSeconds;  // a paused story slows the game's time down
  const float share = std::clamp(presence + (Hush::Covers(*transform) ? -step : step), 0.0f, 1.0f);
  if (share != presence) SetPresence(share);
}

// Changes the rolloff and not the volume, because the code that plays the sound controls its volume.
void HushedSound::SetPresence(float share) {
  presence = share;
  auto keys = ownRolloff.keys();
  for (auto& key : keys) key.value *= share;
  object->get<AudioSource>()->rolloff = Curve(keys);
}

}  // namespace nibbets
