#pragma once

#include "engine/audio/AudioSource.h"
#include "framework/Prelude.h"

namespace nibbets {

// Plays a sound four times, each time before the last one has ended.
class AudioSourceTest : public Component {
 public:
  Ref<AudioSource> source;
  std::shared_ptr<AudioClip> clip;

  void RunTest() { start(PlayFourTimes()); }
  static void describe(Type<AudioSourceTest>& type) {
    type.field("source", &AudioSourceTest::source).field("clip", &AudioSourceTest::clip).method("RunTest", &AudioSourceTest::RunTest);
  }

 private:
  Routine PlayFourTimes() {
    for (int time = 0; time < 4; ++time) {
      source->playOneShot(clip);
      co_await seconds(0.5f);
    }
  }
};

}  // namespace nibbets
