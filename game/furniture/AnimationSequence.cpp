/*
 * Splits the command of a movement into its fields and adds up how long the movements take.
 */
#include "game/furniture/AnimationSequence.h"

#include <numeric>

#include "engine/skeleton/Animation.h"
#include "framework/SplitText.h"

namespace nibbets::AnimationSequencing {

using Sequence = AnimationSequenceScriptableObject;

void Sequence::describe(Type<Sequence>& type) { type.field("sequence", &Sequence::sequence); }

void Sequence::AnimationSequenceSet::describe(Type<AnimationSequenceSet>& type) {
  using S = AnimationSequenceSet;
  type.field("bodyAnimation", &S::bodyAnimation).field("facialAnimation", &S::facialAnimation).field("SFX", &S::SFX);
  type.field("eventString", &S::eventString).field("eventProgress", &S::eventProgress);
}

// "LoopSoundPeriod|2" becomes "LoopSoundPeriod" and "2".
std::vector<std::string> Sequence::AnimationSequenceSet::Command() const { return Split(eventString, '|'); }

float Sequence::AnimationSequenceSet::Duration() const {
  // Only the body counts, not the face or the sound. A set without a skeleton lasts 0 seconds;
  // otherwise the skeleton must have the named animation.
  return bodyAnimation.skeleton ? bodyAnimation.skeleton->animation(bodyAnimation.animation)->length : 0;
}

float Sequence::GetSequenceDuration() const {
  // The sum starts as a float: with an int, 1.5 and 0.5 would add up to 1 instead of 2.
  return std::accumulate(sequence.begin(), sequence.end(), 0.0f, [](float sum, auto& set) { return sum + set.Duration(); });
}

}  // namespace nibbets::AnimationSequencing
