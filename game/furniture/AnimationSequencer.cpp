/*
 * Plays the sets of a sequence as a chain: the end of each body movement starts the next set, and
 * the step past the last one finishes the sequence. `activeSequences` holds the current play of
 * each creature. Handlers of an older play may still be called, so they ask `IsOver` first and do
 * nothing if their play was replaced or stopped. Sounds belong to the play, so that `Stop` can
 * silence them.
 */
#include "game/furniture/AnimationSequencer.h"

#include "engine/text/NumberText.h"
#include "game/backbone/sounds/SoundManager.h"
#include "game/creatures/Animal.h"

namespace nibbets::AnimationSequencing {
namespace {

constexpr std::size_t kAttachmentFields = 4;

// Needs all four fields, which `Attach` checks beforehand.
AttachmentData AttachmentOf(const std::vector<std::string>& command) { return {command[1], command[2], command[3]}; }

// Carries out the commands "Attach" and "!Attach"; the others are about sounds, see `StartSound`.
void Attach(Animal& animal, const std::vector<std::string>& command) {
  if (command.size() < kAttachmentFields) return;
  if (command[0] == "Attach") animal.ActivateAttachment(AttachmentOf(command));
  if (command[0] == "!Attach") animal.DeactivateAttachment(AttachmentOf(command));
}

}  // namespace

void AnimationSequencer::PlaySequence(Ref<Animal> animal, Sequence sequence, Callback onComplete, Progress onProgress) {
  // Must come before the new entry is stored, or it would stop the new play instead of the old
  // one.
  Stop(animal);
  const auto play = std::make_shared<Play>(Play{animal, sequence, std::move(onComplete), std::move(onProgress), {}, {}});
  (*activeSequences)[animal->animalKey] = play;
  // The entry has to be in the map by now, since `PlaySet` gives up on a play that is not there.
  PlaySet(play, 0);
}

bool AnimationSequencer::IsOver(const PlayPointer& play) {
  if (!play->animal) return true;
  const auto active = activeSequences->find(play->animal->animalKey);
  // The key alone is not enough: the same creature may already be playing a newer sequence.
  return active == activeSequences->end() || active->second != play;
}

void AnimationSequencer::PlaySet(const PlayPointer& play, int number) {
  if (IsOver(play)) return;
  if (number == static_cast<int>(play->sequence->sequence.size())) {
    if (!play->sound || play->sound->source->loop) StopSounds(*play);  // a sound that does not loop may play to its end
    // Removed before the callback, so that `IsPlaying` is false there and a sequence started by
    // the callback is not erased.
    activeSequences->erase(play->animal->animalKey);
    if (play->onComplete) play->onComplete();
    return;
  }
  const auto& set = play->sequence->sequence[static_cast<std::size_t>(number)];
  // The handler has its own copy of `play` and remembers whether the command was done. With
  // `eventProgress` 0.5, a report of 0.5 does nothing, 0.6 carries out the command, and later
  // reports only pass on the progress.
  const auto report = [play, number, command = set.Command(), at = set.eventProgress, isDone = false](float progress) mutable {
    if (IsOver(play)) return;
    if (progress > at && !isDone) {
      isDone = true;
      Attach(*play->animal, command);
    }
    if (play->onProgress) play->onProgress(number, progress);
  };
  play->animal->PlayAnimation(
      set.bodyAnimation.animation, false, TrackBody, [play, number] { PlaySet(play, number + 1); }, report);
  if (!set.facialAnimation.animation.empty()) play->animal->PlayAnimation(set.facialAnimation.animation, false, TrackFace);
  StartSound(play, number);
}

void AnimationSequencer::Stop(Ref<Animal> animal) {
  // Taking the entry out of the map already makes the play count as over. Without a creature or an
  // entry there is nothing to stop.
  const auto active = animal ? activeSequences->extract(animal->animalKey) : decltype(activeSequences->extract(""))();
  if (!active) return;
  auto& play = *active.mapped();
  StopSounds(play);
  // This includes sets that were not reached yet, as the thing may have been put into the paws by
  // an earlier one.
  for (auto& set : play.sequence->sequence)
    if (const auto command = set.Command(); command[0] == "!Attach") Attach(*animal, command);
}

// ---- Sounds

// A set without a sound of its own lets the sound of the set before it go on.
void AnimationSequencer::StartSound(const PlayPointer& play, int number) {
  auto& set = play->sequence->sequence[static_cast<std::size_t>(number)];
  const auto command = set.Command();
  const Ref<Transform> mouth(play->animal->transform);
  if (command[0] == "!Sound") return StopSounds(*play);
  if (command[0] == "LoopSound") {
    StopSounds(*play);
    play->sound = SoundManager::Play(mouth, &set.SFX, true);
  } else if (command[0] == "LoopSoundPeriod") {
    StopSounds(*play);
    // "LoopSoundPeriod|2.5" plays the sound every 2.5 seconds. A missing or unreadable number
    // means one second.
    const auto period = command.size() > 1 ? NumberText::tryParse<float>(command[1]) : std::nullopt;
    play->periodicSound = play->animal->start(SoundEvery(play, number, period.value_or(1)));
  } else if (set.SFX.name != "no-sound" && set.SFX.Clip()) {
    StopSounds(*play);
    play->sound = SoundManager::Play(mouth, &set.SFX);
  }
}

void AnimationSequencer::StopSounds(Play& play) {
  if (play.sound) play.sound->Stop();
  play.sound = nullptr;
  play.periodicSound.stop();
}

Routine AnimationSequencer::SoundEvery(PlayPointer play, int number, float period) {
  // Has no end of its own; it runs until `StopSounds` stops `periodicSound`.
  for (;;) {
    play->sound = SoundManager::Play(Ref<Transform>(play->animal->transform), &play->sequence->sequence[static_cast<std::size_t>(number)].SFX);
    co_await seconds(period);
  }
}

}  // namespace nibbets::AnimationSequencing
