#pragma once

#include <string>

#include "engine/core/Ref.h"
#include "engine/types/Value.h"

namespace engine {

// One channel of a mixer, such as "Master/Music": a sound that is sent to the group gets its volume and that of all
// groups above it. Content names a group after its mixer, as in "MainMixer/Master/Music".
class AudioGroup : public Mortal {
 public:
  static constexpr float kSilence = -80;  // decibels

  explicit AudioGroup(std::string path) : path(std::move(path)) {}

  const std::string path;

  float decibels() const { return decibels_; }
  void setDecibels(float decibels);  // at or below kSilence, or not a number: silence
  // The factor for the samples of a sound.
  float gain() const;

 private:
  friend class AudioMixer;
  float decibels_ = 0;
  const AudioGroup* above_ = nullptr;
};

template <>
struct Value<Ref<AudioGroup>> {
  static bool read(Ref<AudioGroup>& value, const Json& json, ValueReader& reader);
  static Json write(const Ref<AudioGroup>&) { return {}; }
  static void copy(Ref<AudioGroup>& to, const Ref<AudioGroup>& from, ValueCopier&) { to = from; }
};

}  // namespace engine
