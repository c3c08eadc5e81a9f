#pragma once

#include <memory>
#include <vector>

#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioGroup.h"
#include "engine/audio/Sound.h"
#include "engine/data/Curve.h"
#include "engine/scene/Component.h"

namespace engine {

// Plays sounds at its object's place. Every field may change during a sound, and the change is heard within a frame.
// The sounds end when the object is destroyed or deactivated. How long they take follows the engine's unscaled time,
// so that a game in slow motion, or without a sound card, waits for them equally long.
class AudioSource : public Component {
 public:
  std::shared_ptr<AudioClip> clip;  // a new clip ends the present playing, but no one-shot
  Ref<AudioGroup> group;            // without a group the sound passes through no mixer
  bool loop = false;
  bool playOnWake = false;  // plays whenever the object becomes active
  float pitch = 1;          // above 0; 2 plays twice as fast and an octave higher
  float volume = 1;
  float spatialBlend = 0;  // 0: equally loud everywhere, 1: comes from the object's place
  float maxDistance = 500;
  Curve rolloff;  // volume by distance to the camera in world units; without keys the volume stays full

  void play() { playDelayed(0); }
  void playDelayed(float seconds);
  // Plays the clip beside all other sounds of this source.
  void playOneShot(std::shared_ptr<AudioClip> clip);
  void stop();             // ends one-shots, too
  bool isPlaying() const;  // also true during the delay of `playDelayed`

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
