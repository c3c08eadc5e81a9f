/*
 * Works out the volume factor of a mixer group through the groups above it, and turns a text from
 * content into a reference to such a group.
 */
#include "engine/audio/AudioGroup.h"

#include <cmath>

#include "engine/audio/AudioMixer.h"

namespace engine {

// Not a number fails the comparison and so ends at kSilence.
void AudioGroup::setDecibels(float decibels) { decibels_ = decibels > kSilence ? decibels : kSilence; }

float AudioGroup::gain() const {
  if (decibels_ <= kSilence) return 0;
  // Factors multiply up the tree: -20 dB below a group of -20 dB gives 0.1 * 0.1 = 0.01.
  return AudioMixer::level(decibels_) * (above_ ? above_->gain() : 1);
}

bool Value<Ref<AudioGroup>>::read(Ref<AudioGroup>& value, const Json& json, ValueReader& reader) {
  if (json.isNull()) return true;
  if (!json.isText()) return false;
  const auto& text = json.text();
  // The first slash ends the mixer's name; the later ones belong to the group's path.
  const auto slash = text.find('/');
  auto* asset = reader.resolveAsset(text.substr(0, slash), [](Mortal* m) { return dynamic_cast<AudioMixer*>(m) != nullptr; });
  value = asset && slash != std::string::npos ? dynamic_cast<AudioMixer*>(asset)->group(text.substr(slash + 1)) : nullptr;
  // An unknown group is reported but still counts as read, with an empty reference.
  if (!value && !text.empty()) reader.complain("no mixer has a group \"" + text + "\"");
  return true;
}

}  // namespace engine
