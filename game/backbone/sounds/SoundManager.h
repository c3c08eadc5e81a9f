#pragma once

#include "engine/audio/AudioMixer.h"
#include "engine/scene/Single.h"
#include "game/backbone/sounds/SoundManagerData.h"
#include "game/backbone/sounds/SoundObject.h"

namespace nibbets {

// Plays all sounds of the game, at the volumes that the player has set. There is a mixer for the game and one for
// stories; a story fades from one into the other.
class SoundManager : public Component {
 public:
  using Callback = std::function<void()>;
  using Progress = std::function<void(float)>;
  static constexpr const char* SoundsLevelSavedDataString = "Sounds_Level";
  static constexpr const char* MusicLevelSavedDataString = "Music_Level";
  static constexpr float kNoBeat = -1;
  static inline Single<SoundManager> Instance;

  Ref<SoundManagerData> manager;
  Ref<SceneObject> audioTemplate;
  Ref<AudioMixer> mainMixer;
  Ref<AudioMixer> storyTimeMixer;

  // Plays a sound with an object of its own. Returns none when the clip is missing or the item's `minDelay` has not
  // passed. With `mono` the sound comes from its place. Without a place it plays on the camera. Equal sounds of one
  // frame are heard once.
  static Ref<SoundObject> Play(SoundItem* item, bool loop = false, Ref<AudioGroup> mixerGroup = {}, float bpm = kNoBeat, bool mono = true,
                               Callback onStop = {});
  static Ref<SoundObject> PlayRandom(std::vector<SoundItem>& items, bool loop = false, Ref<AudioGroup> mixerGroup = {}, float bpm = kNoBeat);
  static Ref<SoundObject> PlayDelayed(SoundItem* item, float delay, bool loop = false, Ref<AudioGroup> mixerGroup = {}, float bpm = kNoBeat,
                                      bool mono = true, Callback onStop = {});
  // The sound follows the object.
  static Ref<SoundObject> Play(Ref<Transform> transform, SoundItem* item, bool loop = false, Ref<AudioGroup> mixerGroup = {}, float bpm = kNoBeat,
                               bool mono = true, Callback onStop = {});
  static Ref<SoundObject> PlayRandom(Ref<Transform> transform, std::vector<SoundItem>& items, bool loop = false, Ref<AudioGroup> mixerGroup = {},
                                     float bpm = kNoBeat);
  static Ref<SoundObject> PlayRandomWithOnStop(Ref<Transform> transform, std::vector<SoundItem>& items, bool loop = false,
                                               Ref<AudioGroup> mixerGroup = {}, float bpm = kNoBeat, bool mono = true, Callback onStop = {});
  static Ref<SoundObject> Play(glm::vec3 position, SoundItem* item, bool loop = false, Ref<AudioGroup> mixerGroup = {}, float bpm = kNoBeat,
                               bool mono = true);
  static Ref<SoundObject> PlayRandom(glm::vec3 position, std::vector<SoundItem>& items, bool loop = false, Ref<AudioGroup> mixerGroup = {},
                                     float bpm = kNoBeat);

  // These play on the camera's own source, which many sounds share.
  void PlayOneShot(SoundItem* item, Callback onComplete = {}, Progress onProgress = {}, Ref<AudioGroup> mixerGroup = {}, bool mono = true);
  void PlayOneShotRandom(std::vector<SoundItem>& items, Callback onComplete = {}, Progress onProgress = {}, Ref<AudioGroup> mixerGroup = {},
                         bool mono = true);
  void PlaySoundFor(SoundItem* item, float duration, Callback onComplete = {}, Progress onProgress = {}, Ref<AudioGroup> mixerGroup = {},
                    bool mono = true);
  void ChangePitch(Ref<SoundObject> sound, float startPitch, float targetPitch, const Curve& curve, float time, Callback onActionComplete = {},
                   Progress onProgress = {});
  void ChangeVolume(Ref<SoundObject> sound, float startVolume, float targetVolume, const Curve& curve, float time, Callback onActionComplete = {},
                    Progress onProgress = {});

  void EnableSounds(bool enable);
  void SetSoundVolume(float value);
  void EnableMusic(bool enable);
  void SetMusicVolume(float value);
  float GetSoundVolume() const { return soundsVolume; }
  float GetMusicVolume() const { return musicVolume; }
  // `value`: a level from 0 to 1.
  void SetMainMixerGroupVolume(const std::string& name, float value);
  void SetStoryMixerGroupVolume(const std::string& name, float value);
  // Fades from the sounds of a story back to those of the game (`fadeIn`), or the other way.
  void SetMixerVolumeStoryTime(float time, bool fadeIn, Callback onFinished = {}, Progress onProgress = {});
  Ref<AudioMixer> GetMainMixer() const { return mainMixer; }
  Ref<AudioMixer> GetStoryMixer() const { return storyTimeMixer; }

  void CalculateSourceDistance();
  void onCreated() override;
  static void describe(Type<SoundManager>& type);

 private:
  using Set = void (SoundObject::*)(float);
  struct Sounding {
    bool loop;
    Ref<AudioGroup> group;
    float bpm;
    bool mono;
    Callback onStop;
  };
  static Ref<AudioSource> CameraSource();
  static Ref<Transform> CameraPlace();
  static Ref<SoundObject> Create(SoundItem* item, Ref<Transform> parent, const Sounding& how);
  static Ref<SoundObject> Prepare(Ref<SoundObject> sound, SoundItem* item, const Sounding& how);
  Ref<AudioGroup> GroupOf(const SoundItem& item, Ref<AudioGroup> wanted) const;
  static SoundItem* Choose(std::vector<SoundItem>& items) { return items.empty() ? nullptr : &Random::choice(items); }

  float SoundsLevel() const;  // the level for the mixers; `kOff` while the sounds are switched off
  float MusicLevel() const;
  void ApplySounds();
  Routine OneShot(SoundItem* item, Callback onComplete, Progress onProgress, Ref<AudioGroup> mixerGroup, bool mono);
  Routine SoundFor(SoundItem* item, float duration, Callback onComplete, Progress onProgress, Ref<AudioGroup> mixerGroup, bool mono);
  static Routine Change(Ref<SoundObject> sound, Set set, float from, float to, Curve curve, float time, Callback onComplete, Progress onProgress);
  static Routine WaitWithProgress(float duration, Progress onProgress);
  Routine Fade(float time, bool fadeIn, Callback onFinished, Progress onProgress);
  void MixStory(float share);  // 0: only the game's sounds, 1: only the story's
  static void TellMissing(const SoundItem* item, const Callback& onComplete, const Progress& onProgress);

  Ref<AudioSource> cameraSource;
  float soundsVolume = 1, musicVolume = 1;
  bool soundsEnabled = false, musicEnabled = false;
  float minDistance = 0, maxDistance = 0;
  Curve customRolloff;
};

}  // namespace nibbets
