/*
 * Owns the groups of one mixer and changes their volumes through named parameters. Other assets
 * may ask for a group before the mixer's own data is read; group() then creates it, and
 * onValidate() later fits it into the tree. From then on groups_ runs parallel to entries_, and an
 * unknown path gives null.
 */
#include "engine/audio/AudioMixer.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Log.h"

namespace engine {

// Level 0 gives minus infinity, which AudioGroup::setDecibels turns into silence.
float AudioMixer::decibels(float level) { return 20 * std::log10(level); }
float AudioMixer::level(float decibels) { return std::pow(10.0f, decibels / 20); }

Ref<AudioGroup> AudioMixer::group(const std::string& path) {
  for (auto& group : groups_)
    if (group->path == path) return group.get();
  // While the mixer is not read yet, the group is created: assets that are read earlier may refer to it already.
  return read_ ? nullptr : make(path);
}

Ref<AudioGroup> AudioMixer::make(const std::string& path) { return groups_.emplace_back(std::make_unique<AudioGroup>(path)).get(); }

std::vector<Ref<AudioGroup>> AudioMixer::findGroups(const std::string& text) const {
  std::vector<Ref<AudioGroup>> found;
  for (auto& group : groups_)
    if (group->path.find(text) != std::string::npos) found.push_back(group.get());
  return found;
}

bool AudioMixer::set(const std::string& parameter, float decibels) {
  bool found = false;
  for (auto& entry : entries_) {
    // Entries without a parameter hold an empty text, so an empty name must not match them. There
    // is no early exit: entries that share a parameter are all set, while get() answers with the
    // first.
    if (entry.parameter != parameter || parameter.empty()) continue;
    group(entry.path)->setDecibels(decibels);
    found = true;
  }
  if (!found) Log::warning("mixer " + name + " has no parameter \"" + parameter + "\"");
  return found;
}

std::optional<float> AudioMixer::get(const std::string& parameter) const {
  for (std::size_t i = 0; i < entries_.size(); ++i)
    if (entries_[i].parameter == parameter && !parameter.empty()) return groups_[i]->decibels();
  return std::nullopt;
}

// Brings the groups into the order of the file, and sets the group above each one.
void AudioMixer::onValidate() {
  // The groups move as pointers, so each object keeps its address and references handed out
  // earlier still point to it.
  auto mentioned = std::exchange(groups_, {});
  for (auto& entry : entries_) {
    // A group that was taken over leaves a null behind, hence the test of g.
    const auto known = std::find_if(mentioned.begin(), mentioned.end(), [&](auto& g) { return g && g->path == entry.path; });
    if (known == mentioned.end())
      make(entry.path);
    else
      groups_.push_back(std::move(*known));
    auto& group = *groups_.back();
    group.setDecibels(entry.volume);
    // "Master/Music" gives "Master". A path without a slash gives itself, so the group must be
    // kept from becoming its own parent, which would make gain() recurse without end. Only groups
    // placed so far are searched: a parent has to stand earlier in the file.
    const auto above = entry.path.substr(0, entry.path.find_last_of('/'));
    for (auto& other : groups_)
      if (other->path == above && other.get() != &group) group.above_ = other.get();
  }
  // What is left has no entry, and is destroyed when this function returns.
  for (auto& group : mentioned)
    if (group) Log::error("mixer " + name + " has no group \"" + group->path + "\", to which another asset refers");
  read_ = true;
}

void AudioMixer::Entry::describe(Type<Entry>& type) {
  type.field("path", &Entry::path).field("parameter", &Entry::parameter).field("volume", &Entry::volume);
}

void AudioMixer::describe(Type<AudioMixer>& type) { type.field("groups", &AudioMixer::entries_); }

}  // namespace engine
