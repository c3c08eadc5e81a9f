#pragma once

#include "engine/scene/DataAsset.h"
#include "engine/skeleton/SkeletonData.h"
#include "game/backbone/sounds/SoundItem.h"

namespace nibbets::AnimationSequencing {

// A little scene that a creature plays: movements, one after the other, each with its own face, sound and command.
class AnimationSequenceScriptableObject : public DataAsset {
 public:
  struct AnimationSequenceSet {
    engine::AnimationReference bodyAnimation;
    engine::AnimationReference facialAnimation;  // may be left out
    SoundItem SFX;
    // The command. "Attach|skin|slot|picture" puts something into the creature's paws and "!Attach|…" takes it away, once
    // the movement has reached `eventProgress`. "LoopSound", "LoopSoundPeriod|seconds" and "!Sound" (silence) decide how
    // sounds are played from the beginning of the movement on.
    std::string eventString;
    float eventProgress = 0;

    std::vector<std::string> Command() const;
    float Duration() const;
    static void describe(Type<AnimationSequenceSet>& type);
  };
  std::vector<AnimationSequenceSet> sequence;

  float GetSequenceDuration() const;  // seconds
  static void describe(Type<AnimationSequenceScriptableObject>& type);
};

}  // namespace nibbets::AnimationSequencing
