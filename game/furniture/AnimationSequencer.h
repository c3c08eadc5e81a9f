#pragma once

#include "game/backbone/sounds/SoundObject.h"
#include "game/furniture/AnimationSequence.h"

namespace nibbets {
class Animal;
}

namespace nibbets::AnimationSequencing {

// Plays animation sequences on creatures, one at a time for each creature. `onProgress` reports how far each movement is, so
// that the caller can move things along with the creature.
class AnimationSequencer {
 public:
  using Callback = std::function<void()>;
  using Progress = std::function<void(int set, float progress)>;
  using Sequence = Ref<AnimationSequenceScriptableObject>;

  // Ends the sequence that the creature is playing, as `Stop` does.
  static void PlaySequence(Ref<Animal> animal, Sequence sequence, Callback onComplete, Progress onProgress);
  // Does not call `onComplete`. Carries out every "!Attach" of the sequence, so that nothing stays in the creature's paws.
  static void Stop(Ref<Animal> animal);
  static bool IsPlaying(const std::string& animalKey) { return activeSequences->contains(animalKey); }

 private:
  // A sequence that is being played.
  struct Play {
    Ref<Animal> animal;
    Sequence sequence;
    Callback onComplete;
    Progress onProgress;
    Ref<SoundObject> sound;
    RoutineHandle periodicSound;
  };
  using PlayPointer = std::shared_ptr<Play>;

  static bool IsOver(const PlayPointer& play);
  static void PlaySet(const PlayPointer& play, int number);
  static void StartSound(const PlayPointer& play, int number);
  static void StopSounds(Play& play);
  static Routine SoundEvery(PlayPointer play, int number, float period);

  static inline Static<std::map<std::string, PlayPointer>> activeSequences;  // by the creature's key
};

}  // namespace nibbets::AnimationSequencing
