#pragma once

#include "game/backbone/sounds/SoundManager.h"
#include "game/story/BaseUnit.h"
#include "game/story/StoryTimeManager.h"

namespace nibbets {

// Starts a sound that the story can change, fade and end later; it ends with the story at the latest. The sound moves with
// `Location`, stays where `Location` is now, or comes from everywhere if there is none.
class PlaySoundObjectStoryTimeUnit : public BaseUnit {
 public:
  void define() override {
    BaseUnit::define();
    Sound = valueInput<SoundItem>("Sound");
    Loop = valueInput<bool>("Loop", true);
    FollowTransform = valueInput<bool>("Follow Transform", false);
    Location = valueInput<Ref<Transform>>("Location", Ref<Transform>());
    SoundOutput = valueOutput<Ref<SoundObject>>("Sound Object");
  }

 private:
  const ControlOutput* Enter(Flow& flow) override {
    auto sound = Sound(flow);
    const auto playing = Play(&sound, Loop(flow), Location(flow), FollowTransform(flow));
    if (playing) StoryTimeManager::Instance->storyTimeSounds.push_back(playing);
    SoundOutput.set(flow, playing);
    return OnComplete;
  }
  static Ref<SoundObject> Play(SoundItem* sound, bool loop, Ref<Transform> location, bool follows) {
    if (!location) return SoundManager::Play(sound, loop);
    return follows ? SoundManager::Play(location, sound, loop) : SoundManager::Play(location->position(), sound, loop);
  }
  ValueInput<SoundItem> Sound;
  ValueInput<bool> Loop, FollowTransform;
  ValueInput<Ref<Transform>> Location;
  ValueOutput<Ref<SoundObject>> SoundOutput;
};

}  // namespace nibbets
