#pragma once

#include "game/backbone/sounds/SoundManager.h"
#include "game/story/BaseUnit.h"
#include "game/story/StoryTimeManager.h"

namespace nibbets {

// Begins a sound that the story goes on to lead: it can be changed, faded and ended later. It comes from a thing, from where
// that thing is now, or from everywhere. Whatever nobody has ended is silent when the story is over.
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
