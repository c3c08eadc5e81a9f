#pragma once

#include <memory>
#include <vector>

#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioGroup.h"
#include "engine/audio/Sound.h"
#include "engine/data/Curve.h"
#include "engine/scene/Component.h"

namespace engine {

// Makes sounds at its object's place. Every field may change while it sounds, and is heard within a frame. Its sounds
// end when its object is destroyed or switched off. How long they take follows the engine's unscaled time, so that a
// game in slow motion, or without a sound card, waits for them equally long.
class AudioSource : public Component {
 public:
  std::shared_ptr<AudioClip> clip;  // another one ends the present playing, but no one-shot
  Ref<AudioGroup> group;            // none: straight out
  bool loop = false;
  bool playOnWake = false;  // whenever its object becomes active
  float pitch = 1;          // above 0; twice as fast sounds an octave higher
  float volume = 1;
  float spatialBlend = 0;  // 0: equally loud everywhere, 1: comes from its place
  float maxDistance = 500;
  Curve rolloff;  // volume by distance to the camera in world units; without keys it stays full

  void play() { playDelayed(0); }
  void playDelayed(float seconds);
  // Beside whatever else plays here.
  void playOneShot(std::shared_ptr<AudioClip> clip);
  void stop();             // one-shots too
  bool isPlaying() const;  // or waits for its delayed start

  ~AudioSource() override;
  void onEnabled() override;
  void onDisabled() override;

  static void describe(Type<AudioSource>& type);

 private:
  friend class Audio;
  void advance(double seconds);
  void hear();
  Hearing hearing() const;

  std::unique_ptr<Sound> sound_;
  std::vector<std::unique_ptr<Sound>> oneShots_;
};

}  // namespace engine
