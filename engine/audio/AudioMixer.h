#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/audio/AudioGroup.h"
#include "engine/scene/DataAsset.h"

namespace engine {

// The volume controls that the settings and story scenes change: a tree of groups, some of which have a named
// parameter.
//
//   {"type": "AudioMixer", "name": "MainMixer", "groups": [
//     {"path": "Master"},
//     {"path": "Master/SFX", "parameter": "SFXVolume"},
//     {"path": "Master/Music", "parameter": "MusicVolume", "volume": -6}
//   ]}
class AudioMixer : public DataAsset {
 public:
  // The group of exactly this path, or none.
  Ref<AudioGroup> group(const std::string& path);
  // All groups whose path contains the text, in the order of the tree.
  std::vector<Ref<AudioGroup>> findGroups(const std::string& text) const;

  // In decibels. False, and one line in the log, when there is no such parameter.
  bool set(const std::string& parameter, float decibels);
  std::optional<float> get(const std::string& parameter) const;

  // 1 is 0 dB, 0.5 is -6.02 dB.
  static float decibels(float level);
  static float level(float decibels);

  void onValidate() override;
  static void describe(Type<AudioMixer>& type);

 private:
  struct Entry {
    std::string path;
    std::string parameter;
    float volume = 0;
    static void describe(Type<Entry>& type);
  };

  Ref<AudioGroup> make(const std::string& path);

  std::vector<Entry> entries_;
  std::vector<std::unique_ptr<AudioGroup>> groups_;
  bool read_ = false;
};

}  // namespace engine
