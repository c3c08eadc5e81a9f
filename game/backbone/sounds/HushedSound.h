#pragma once

#include "engine/audio/AudioSource.h"
#include "framework/Prelude.h"

namespace nibbets {

// Fades a sound out while its place must be quiet, and in again after that. The sound goes on playing unheard, so that
// it is at the right point then.
class HushedSound : public Component {
 public:
  void Begin();  // call this after the source has got its rolloff
  void onLate() override;

 private:
  void SetPresence(float share);

  Curve ownRolloff;
  float presence = 1;
};

}  // namespace nibbets
