#pragma once

#include "engine/scene/DataAsset.h"
#include "engine/skeleton/SkeletonData.h"
#include "game/backbone/sounds/SoundItem.h"

namespace nibbets::AnimationSequencing {

// A little scene that a creature plays: movements, one after the other, each with a face, a sound and a command of its own.
class AnimationSequenceScriptableObject : public DataAsset {
 public:
  struct AnimationSequenceSet {
    engine::AnimationReference bodyAnimation;
    engine::AnimationReference facialAnimation;  // may be left out
    SoundItem SFX;
    // "Attach|skin|slot|picture" and "!Attach|…" put something into its paws and take it away, once the movement has come
    // that far. "LoopSound", "LoopSoundPeriod|seconds" and "!Sound" hold for the sound from the beginning on.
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
