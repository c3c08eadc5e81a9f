#pragma once

#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioGroup.h"
#include "framework/Prelude.h"

namespace nibbets {

// One sound that a thing of the game can make: a row of the sound table, found by its key, or by its identifier when
// the key has changed.
struct SoundItem {
  std::string name;
  Ref<AudioGroup> group;  // when set, it always goes there
  std::string guid;
  float minDelay = 0;  // seconds between two plays that keep to it

  std::shared_ptr<AudioClip> Clip();  // none when there is none
  bool CanPlay() const { return minDelay <= static_cast<float>(Time::game()) - lastPlayTime; }
  void SetPlayed() { lastPlayTime = static_cast<float>(Time::game()); }

  static void describe(Type<SoundItem>& type);

 private:
  std::shared_ptr<AudioClip> clip;
  float lastPlayTime = 0;
};

}  // namespace nibbets
