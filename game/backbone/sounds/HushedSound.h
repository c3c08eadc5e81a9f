#pragma once

#include "engine/audio/AudioSource.h"
#include "framework/Prelude.h"

namespace nibbets {

// Fades a sound out while a view hides its place, and in again. The sound goes on unheard, so that it is where it should be
// when the view closes.
class HushedSound : public Component {
 public:
  void Begin();  // once the sound knows how far it is heard
  void onLate() override;

 private:
  void SetPresence(float share);

  Curve ownRolloff;
  float presence = 1;
};

}  // namespace nibbets
