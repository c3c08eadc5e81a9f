/*
 * Declares a table of clips by key and the component that plays from it. Both are reached through
 * a static `Instance`: the table sets its own in `onLoaded`, the controller claims its own in
 * `onCreated`. The controller asks the table anew for each play, so it holds no clips itself.
 */
#pragma once

#include "engine/audio/AudioSource.h"
#include "engine/scene/DataAsset.h"
#include "framework/Prelude.h"
#include "game/backbone/DisplayKVP.h"

namespace nibbets {

// A second table of sounds, which only `AudioController` plays.
class AudioReferences : public DataAsset {
 public:
  static inline Single<AudioReferences> Instance;
  static inline StaticEvent<> ValuesUpdated;

  std::vector<DisplayKVP<std::shared_ptr<AudioClip>>> audioDictionary;

  // Returns the cache itself, which `Update` clears and refills; do not keep iterators into it
  // across an update.
  const std::vector<std::string>& Keys();
  // Tests for the row and not for its clip: a row with a null clip counts as existing.
  bool ReferenceExists(const std::string& key) const { return GetRow(key); }
  std::shared_ptr<AudioClip> GetAudioClip(const std::string& key) const;
  void Update();

  void onLoaded() override;
  static void describe(Type<AudioReferences>& type) { type.field("audioDictionary", &AudioReferences::audioDictionary); }

 private:
  static const DisplayKVP<std::shared_ptr<AudioClip>>* GetRow(const std::string& key);
  std::vector<std::string> keys;
};

// Plays the sounds of `AudioReferences`, on the camera or on any object.
class AudioController : public Component {
 public:
  static inline Single<AudioController> Instance;
  static inline Static<std::vector<Ref<AudioSource>>> audioSources;  // the camera's source is the first
  static inline Static<float> CLEANUP_TIME{60.0f};                   // seconds

  static void PlayOneShotGlobal(const std::string& key);
  static void PlayOneShotFromObject(Ref<SceneObject> audioSourceObject, const std::string& key);
  static bool CheckAudioReference(const std::string& key);

  void onCreated() override;
  void onStarted() override;
  void onLate() override;

 private:
  static Ref<AudioSource> SourceOf(SceneObject& object);
  float cleanupTimer = 0;
};

}  // namespace nibbets
