/*
 * Looks up clips by key in one shared table and plays them once, on the camera or on a given
 * object. Lookups go through `Instance`, whichever table they are called on, and find nothing
 * until one has loaded. A play checks the key first, which logs an unknown one, and then hands the
 * clip to a source from the controller's list.
 */
#include "game/backbone/sounds/AudioReferences.h"

#include <algorithm>

#include "engine/draw/Camera.h"

namespace nibbets {

const DisplayKVP<std::shared_ptr<AudioClip>>* AudioReferences::GetRow(const std::string& key) {
  return Instance ? FindRow(Instance->audioDictionary, key) : nullptr;
}

const std::vector<std::string>& AudioReferences::Keys() {
  // Filling the empty cache also raises `ValuesUpdated`.
  if (keys.empty()) Update();
  return keys;
}

std::shared_ptr<AudioClip> AudioReferences::GetAudioClip(const std::string& key) const {
  const auto* row = GetRow(key);
  return row ? row->Value : nullptr;
}

void AudioReferences::Update() {
  keys.clear();
  if (Instance)
    for (auto& row : Instance->audioDictionary) keys.push_back(row.Key);
  ValuesUpdated();
}

void AudioReferences::onLoaded() {
  // The same table may load again and then refreshes its keys. A second table is logged and
  // removed, and the first stays in use.
  if (!Instance || Instance.get() == this) {
    Instance.set(this);
    Update();
    return;
  }
  Log::error("AudioReferences - Tried to create multiple audio reference managers.");
  DataAssets::remove(Ref<DataAsset>(this));
}

void AudioController::onCreated() { Instance.claim(this, Duplicate::RemoveComponent); }

void AudioController::onStarted() {
  audioSources->clear();
  cleanupTimer = 0;
  const auto camera = Camera::main();
  if (camera) audioSources->push_back(SourceOf(*camera->object));
}

Ref<AudioSource> AudioController::SourceOf(SceneObject& object) {
  const auto source = object.get<AudioSource>();
  // Reuses a source that is already there, so repeated plays do not pile up components on the
  // object.
  return source ? source : object.add<AudioSource>();
}

void AudioController::onLate() {
  cleanupTimer += Time::delta();
  if (cleanupTimer <= *CLEANUP_TIME) return;
  // Drops the references whose source is gone; the others keep their order.
  std::erase_if(*audioSources, [](auto& source) { return !source; });
  cleanupTimer = 0;
}

bool AudioController::CheckAudioReference(const std::string& key) {
  if (AudioReferences::Instance && AudioReferences::Instance->ReferenceExists(key)) return true;
  Log::error("AudioController - Reference does not exist. Key: " + key);
  return false;
}

void AudioController::PlayOneShotGlobal(const std::string& key) {
  if (CheckAudioReference(key) && !audioSources->empty() && audioSources->front())
    audioSources->front()->playOneShot(AudioReferences::Instance->GetAudioClip(key));
}

void AudioController::PlayOneShotFromObject(Ref<SceneObject> audioSourceObject, const std::string& key) {
  if (!CheckAudioReference(key) || !audioSourceObject) return;
  const auto source = SourceOf(*audioSourceObject);
  // An object that plays again keeps its single entry in the list.
  if (std::find(audioSources->begin(), audioSources->end(), source) == audioSources->end()) audioSources->push_back(source);
  source->playOneShot(AudioReferences::Instance->GetAudioClip(key));
}

}  // namespace nibbets
