#pragma once

#include "game/backbone/sounds/SoundObject.h"
#include "game/furniture/AnimationSequence.h"

namespace nibbets {
class Animal;
}

namespace nibbets::AnimationSequencing {

// Lets creatures play their little scenes, one at a time each. Whoever asked for it hears how far each movement is, so that
// things can move along with it.
class AnimationSequencer {
 public:
  using Callback = std::function<void()>;
  using Progress = std::function<void(int set, float progress)>;
  using Sequence = Ref<AnimationSequenceScriptableObject>;

  // What the creature was playing before ends, as with `Stop`.
  static void PlaySequence(Ref<Animal> animal, Sequence sequence, Callback onComplete, Progress onProgress);
  // Without telling. It keeps nothing in its paws that the rest would have taken away.
  static void Stop(Ref<Animal> animal);
  static bool IsPlaying(const std::string& animalKey) { return activeSequences->contains(animalKey); }

 private:
  // One scene that is being played.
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
