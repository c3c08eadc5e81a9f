#pragma once

#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioGroup.h"
#include "framework/Prelude.h"

namespace nibbets {

// One sound that a thing of the game can make. It names a row of the sound table by its key; the identifier finds the
// row after its key was changed.
struct SoundItem {
  std::string name;
  Ref<AudioGroup> group;  // the mixer group of this sound; when set, callers cannot choose another one
  std::string guid;
  float minDelay = 0;  // least time in seconds between two plays, for callers that ask `CanPlay`

  std::shared_ptr<AudioClip> Clip();  // null when the table has no such sound
  bool CanPlay() const { return minDelay <= static_cast<float>(Time::game()) - lastPlayTime; }
  void SetPlayed() { lastPlayTime = static_cast<float>(Time::game()); }

  static void describe(Type<SoundItem>& type);

 private:
  std::shared_ptr<AudioClip> clip;
  float lastPlayTime = 0;
};

}  // namespace nibbets
