/*
 * Creates, routes and starts the game's sounds and sets the levels of its two mixers. A sound with
 * its own object is a copy of the template: `Prepare` gives it a group, a range and a rolloff and
 * loads the item, and then the caller starts it. One-shots share the camera's source instead.
 * Waits, pitch and volume changes and the story fade run as routines over several frames and
 * report through callbacks. Each volume is kept apart from its on/off flag, so switching a channel
 * off does not lose the player's level.
 */
#include "game/backbone/sounds/SoundManager.h"

#include "engine/draw/Camera.h"
#include "framework/saving/SavedData.h"
#include "game/backbone/sounds/HushedSound.h"
#include "game/backbone/sounds/SoundsOfFrame.h"

namespace nibbets {
namespace {

constexpr float kOff = 0.0001f;  // the level of a channel that is switched off: -80 dB
constexpr const char* kSounds = "SFXVolume";
constexpr const char* kMusic = "MusicVolume";
constexpr const char* kSoundsGroup = "Master/SFX";
// Things in the picture sound at full volume, down to the depth of the furthest ones. `kFadingWidth` further away,
// nothing can be heard.
constexpr float kFurthestThings = 4, kFadingWidth = 2;

// A mixer that is not set is skipped, so callers need no test of their own.
void SetLevel(Ref<AudioMixer> mixer, const std::string& name, float level) {
  if (mixer) mixer->set(name, AudioMixer::decibels(level));
}

}  // namespace

void SoundManager::onCreated() {
  // A manager that fails to claim `Instance` leaves here, before it touches the volumes.
  if (!Instance.claim(this)) return;
  object->surviveSceneChanges();
  // Both flags start as false, so this stores the saved level while the mixers get `kOff` until
  // `EnableSounds` and `EnableMusic` are called.
  SetSoundVolume(static_cast<float>(SavedData::GetDouble(SoundsLevelSavedDataString, 1)));
  SetMusicVolume(static_cast<float>(SavedData::GetDouble(MusicLevelSavedDataString, 1)));
}

// Runs again for each sound, because each scene has its own camera and `SoundManager` is created before the first one.
void SoundManager::CalculateSourceDistance() {
  const auto camera = Camera::main();
  // Without a camera the distances of the last call stay in use.
  if (!camera) return;
  // Example: a camera at z = -10 with size 5 and aspect 1.6 gives a depth of -14 and a width of 8,
  // so `minDistance` is about 16.1 and `maxDistance` about 18.1. `std::hypot` drops the sign of
  // the depth.
  const float depth = camera->transform->position().z - kFurthestThings;
  minDistance = std::hypot(camera->size * camera->aspect(), depth);
  maxDistance = minDistance + kFadingWidth;
  customRolloff = Curve({{minDistance, 1}, {maxDistance, 0}});
}

// ---- Sound objects

Ref<AudioSource> SoundManager::CameraSource() {
  // A reference to the cached field, so the assignment below fills the cache. The manager outlives
  // scenes but a camera may not, so an empty cache is filled again from the current camera.
  // `Instance` is used untested, which is why the static players check it before they ask for the
  // camera's place.
  auto& source = Instance->cameraSource;
  if (!source)
    if (const auto camera = Camera::main()) source = camera->object->get<AudioSource>();
  return source;
}

Ref<Transform> SoundManager::CameraPlace() {
  const auto source = CameraSource();
  return source ? Ref<Transform>(source->transform) : Ref<Transform>();
}

// A sound without a mixer group joins the group of the game's sounds, so that the player's volume settings apply to it.
Ref<AudioGroup> SoundManager::GroupOf(const SoundItem& item, Ref<AudioGroup> wanted) const {
  // The item's own group wins over the caller's. Without a main mixer, a sound that has neither
  // gets an empty group.
  if (item.group) return item.group;
  return wanted || !mainMixer ? wanted : mainMixer->group(kSoundsGroup);
}

Ref<SoundObject> SoundManager::Create(SoundItem* item, Ref<Transform> parent, const Sounding& how) {
  // The clip is tested before the template is copied, so a missing clip leaves no silent object in
  // the scene.
  if (!parent || !item || !item->Clip()) return {};
  return Prepare(instantiate(Instance->audioTemplate, parent)->get<SoundObject>(), item, how);
}

Ref<SoundObject> SoundManager::Prepare(Ref<SoundObject> sound, SoundItem* item, const Sounding& how) {
  Instance->CalculateSourceDistance();
  auto& source = *sound->source;
  source.group = Instance->GroupOf(*item, how.group);
  source.maxDistance = Instance->maxDistance;
  source.rolloff = Instance->customRolloff;
  // Has to follow the assignment of the rolloff: `HushedSound::Begin` copies the source's curve
  // and later scales that copy, so an earlier call would bring back the template's curve.
  if (const auto hushed = sound->object->get<HushedSound>()) hushed->Begin();
  // `how.bpm` is not used here; the callers pass the beat when they start the sound.
  sound->Load(item, how.loop, how.mono, how.onStop);
  return sound;
}

Ref<SoundObject> SoundManager::Play(SoundItem* item, bool loop, Ref<AudioGroup> mixerGroup, float bpm, bool mono, Callback onStop) {
  return Instance ? Play(CameraPlace(), item, loop, mixerGroup, bpm, mono, std::move(onStop)) : Ref<SoundObject>();
}

Ref<SoundObject> SoundManager::PlayRandom(std::vector<SoundItem>& items, bool loop, Ref<AudioGroup> mixerGroup, float bpm) {
  // The first item's delay holds for the whole list, whichever item is chosen. If it is 0.5 s and
  // the first item was marked at 10.0, a call at 10.3 returns none. `Play` then also tests the
  // delay of the chosen item.
  if (items.empty() || !items.front().CanPlay()) return {};
  const auto sound = Play(Choose(items), loop, mixerGroup, bpm);
  items.front().SetPlayed();
  return sound;
}

Ref<SoundObject> SoundManager::PlayDelayed(SoundItem* item, float delay, bool loop, Ref<AudioGroup> mixerGroup, float bpm, bool mono,
                                           Callback onStop) {
  if (!Instance) return {};
  // Unlike `Play`, this neither tests the item's `minDelay` nor marks the item as played.
  const auto sound = Create(item, CameraPlace(), {loop, mixerGroup, bpm, mono, std::move(onStop)});
  if (sound) sound->PlayLoadedDelayed(delay, bpm);
  return sound;
}

Ref<SoundObject> SoundManager::Play(Ref<Transform> transform, SoundItem* item, bool loop, Ref<AudioGroup> mixerGroup, float bpm, bool mono,
                                    Callback onStop) {
  if (!Instance || !item || !item->CanPlay()) return {};
  const auto sound = Create(item, transform, {loop, mixerGroup, bpm, mono, std::move(onStop)});
  if (!sound) return {};
  sound->PlayLoaded(bpm);
  // Marked only after a successful start, so a sound that could not be created does not block the
  // next try.
  item->SetPlayed();
  return sound;
}

Ref<SoundObject> SoundManager::PlayRandom(Ref<Transform> transform, std::vector<SoundItem>& items, bool loop, Ref<AudioGroup> mixerGroup, float bpm) {
  // There is no delay for the whole list here, only that of the chosen item. For an empty list
  // `Choose` gives null and `Play` returns none.
  return Play(transform, Choose(items), loop, mixerGroup, bpm);
}

Ref<SoundObject> SoundManager::PlayRandomWithOnStop(Ref<Transform> transform, std::vector<SoundItem>& items, bool loop, Ref<AudioGroup> mixerGroup,
                                                    float bpm, bool mono, Callback onStop) {
  return Play(transform, Choose(items), loop, mixerGroup, bpm, mono, std::move(onStop));
}

Ref<SoundObject> SoundManager::Play(glm::vec3 position, SoundItem* item, bool loop, Ref<AudioGroup> mixerGroup, float bpm, bool mono) {
  // Tests the clip itself, because this way does not pass through `Create`.
  if (!Instance || !item || !item->CanPlay() || !item->Clip()) return {};
  // The copy gets no parent and so does not follow any object. The quaternion's first number is w,
  // which makes this the identity rotation.
  const auto place = instantiate(Instance->audioTemplate, position, glm::quat(1, 0, 0, 0));
  const auto sound = Prepare(place->get<SoundObject>(), item, {loop, mixerGroup, bpm, mono, {}});
  sound->PlayLoaded(bpm);
  item->SetPlayed();
  return sound;
}

Ref<SoundObject> SoundManager::PlayRandom(glm::vec3 position, std::vector<SoundItem>& items, bool loop, Ref<AudioGroup> mixerGroup, float bpm) {
  return Play(position, Choose(items), loop, mixerGroup, bpm);
}

// ---- Sounds that the service itself follows

void SoundManager::TellMissing(const SoundItem* item, const Callback& onComplete, const Progress& onProgress) {
  Log::error((item ? item->name : "") + " is missing the sound clip!");
  // Completes at once, so a caller that waits for the end of the sound is not left hanging. The
  // callbacks come in the opposite order to a normal play, where progress 1 precedes completion.
  if (onComplete) onComplete();
  if (onProgress) onProgress(1);
}

Routine SoundManager::WaitWithProgress(float duration, Progress onProgress) {
  // Without a listener one single wait is enough.
  if (!onProgress) {
    co_await seconds(duration);
    co_return;
  }
  // The last report is exactly 1: a duration of 1 s with frames of 0.4 s gives 0.4, 0.8 and 1. A
  // duration of 0 ends at once without a report.
  for (float elapsed = 0; elapsed < duration;) {
    co_await nextFrame();
    elapsed += Time::delta();
    onProgress(elapsed < duration ? elapsed / duration : 1);
  }
}

void SoundManager::PlayOneShot(SoundItem* item, Callback onComplete, Progress onProgress, Ref<AudioGroup> mixerGroup, bool mono) {
  start(OneShot(item, std::move(onComplete), std::move(onProgress), mixerGroup, mono));
}

void SoundManager::PlayOneShotRandom(std::vector<SoundItem>& items, Callback onComplete, Progress onProgress, Ref<AudioGroup> mixerGroup, bool mono) {
  if (!items.empty()) PlayOneShot(Choose(items), std::move(onComplete), std::move(onProgress), mixerGroup, mono);
}

Routine SoundManager::OneShot(SoundItem* item, Callback onComplete, Progress onProgress, Ref<AudioGroup> mixerGroup, bool mono) {
  const auto source = CameraSource();
  const auto clip = item ? item->Clip() : nullptr;
  if (!clip) {
    TellMissing(item, onComplete, onProgress);
    co_return;
  }
  // Without a camera source, or when `SoundsOfFrame::Begin` refuses the clip, nothing is played,
  // but the wait and the callbacks below still run. The caller's timing is the same either way.
  if (source) {
    source->group = GroupOf(*item, mixerGroup);
    source->spatialBlend = mono ? 1 : 0;
    if (SoundsOfFrame::Begin(*source, *clip)) source->playOneShot(clip);
  }
  co_await WaitWithProgress(clip->length(), onProgress);
  if (onComplete) onComplete();
}

void SoundManager::PlaySoundFor(SoundItem* item, float duration, Callback onComplete, Progress onProgress, Ref<AudioGroup> mixerGroup, bool mono) {
  start(SoundFor(item, duration, std::move(onComplete), std::move(onProgress), mixerGroup, mono));
}

Routine SoundManager::SoundFor(SoundItem* item, float duration, Callback onComplete, Progress onProgress, Ref<AudioGroup> mixerGroup, bool mono) {
  if (!item || !item->Clip()) {
    TellMissing(item, onComplete, onProgress);
    co_return;
  }
  // Loops, so that a clip of 2 s can fill a duration of 5 s. If `minDelay` has not passed, `sound`
  // is empty and the routine still waits and completes.
  const auto sound = Play(CameraPlace(), item, true, mixerGroup, kNoBeat, mono);
  co_await WaitWithProgress(duration, onProgress);
  if (sound) sound->Stop();
  if (onComplete) onComplete();
}

void SoundManager::ChangePitch(Ref<SoundObject> sound, float startPitch, float targetPitch, const Curve& curve, float time, Callback onActionComplete,
                               Progress onProgress) {
  // `Change` takes the curve by value, so the routine has its own copy when the caller's curve is
  // gone.
  start(Change(sound, &SoundObject::setPitch, startPitch, targetPitch, curve, time, std::move(onActionComplete), std::move(onProgress)));
}

void SoundManager::ChangeVolume(Ref<SoundObject> sound, float startVolume, float targetVolume, const Curve& curve, float time,
                                Callback onActionComplete, Progress onProgress) {
  start(Change(sound, &SoundObject::setVolume, startVolume, targetVolume, curve, time, std::move(onActionComplete), std::move(onProgress)));
}

// Calls `onComplete` even if the sound has ended before the change is over.
Routine SoundManager::Change(Ref<SoundObject> sound, Set set, float from, float to, Curve curve, float time, Callback onComplete,
                             Progress onProgress) {
  // Tests the sound at each write, because it may end between two frames.
  const auto write = [&](float value) {
    if (sound) ((*sound).*set)(value);
  };
  if (time > 0) write(from);
  float elapsed = 0;
  do {
    co_await nextFrame();
    elapsed += Time::delta();
    // Keeps a `time` of 0 away from the divisions below; such a change waits one frame and then
    // jumps to the target.
    if (time <= 0) break;
    // May pass 1 on the last step: a time of 1 s with frames of 0.4 s reports 0.4, 0.8 and 1.2,
    // and then 1 after the loop.
    if (onProgress) onProgress(elapsed / time);
    write(glm::mix(from, to, curve.at(elapsed / time)));
  } while (elapsed < time);
  // Sets the exact target, whatever value the curve gave last.
  write(to);
  if (onProgress) onProgress(1);
  if (onComplete) onComplete();
}

// ---- Volumes

float SoundManager::SoundsLevel() const { return soundsEnabled ? soundsVolume : kOff; }
float SoundManager::MusicLevel() const { return musicEnabled ? musicVolume : kOff; }

void SoundManager::ApplySounds() {
  SetMainMixerGroupVolume(kSounds, SoundsLevel());
  SetStoryMixerGroupVolume(kSounds, SoundsLevel());
  SetStoryMixerGroupVolume(kMusic, SoundsLevel());
}

void SoundManager::EnableSounds(bool enable) {
  // `soundsVolume` is left alone: at 0.6, switching off sends `kOff` to the mixers and switching
  // on sends 0.6 again.
  soundsEnabled = enable;
  ApplySounds();
}

void SoundManager::SetSoundVolume(float value) {
  soundsVolume = value;
  ApplySounds();
  // Saves the player's value and not the level sent to the mixers, so `kOff` is not stored while
  // the sounds are off.
  SavedData::SetDouble(SoundsLevelSavedDataString, value);
}

void SoundManager::EnableMusic(bool enable) {
  musicEnabled = enable;
  SetMainMixerGroupVolume(kMusic, MusicLevel());
}

void SoundManager::SetMusicVolume(float value) {
  musicVolume = value;
  SetMainMixerGroupVolume(kMusic, MusicLevel());
  SavedData::SetDouble(MusicLevelSavedDataString, value);
}

void SoundManager::SetMainMixerGroupVolume(const std::string& name, float value) { SetLevel(mainMixer, name, value); }
void SoundManager::SetStoryMixerGroupVolume(const std::string& name, float value) { SetLevel(storyTimeMixer, name, value); }

void SoundManager::SetMixerVolumeStoryTime(float time, bool fadeIn, Callback onFinished, Progress onProgress) {
  start(Fade(time, fadeIn, std::move(onFinished), std::move(onProgress)));
}

void SoundManager::MixStory(float share) {
  // Reads the levels at each call, so a volume changed during a fade counts from the next step.
  // With a music level of 0.8 and a share of 0.25, the game's music gets about 0.6.
  SetMainMixerGroupVolume(kMusic, glm::mix(MusicLevel(), kOff, share));
  SetStoryMixerGroupVolume(kSounds, glm::mix(kOff, SoundsLevel(), share));
  SetStoryMixerGroupVolume(kMusic, glm::mix(kOff, MusicLevel(), share));
}

Routine SoundManager::Fade(float time, bool fadeIn, Callback onFinished, Progress onProgress) {
  float elapsed = 0;
  do {
    if (time > 0) {
      elapsed += Time::delta();
      const float share = std::min(elapsed / time, 1.0f);
      // With a time of 1 s and frames of 0.4 s, `share` is 0.4, 0.8 and 1; for `fadeIn` the mix
      // runs 0.6, 0.2 and 0.
      MixStory(fadeIn ? 1 - share : share);
      if (onProgress) onProgress(elapsed / time);
    }
    // The last step does not wait, so the end state and the callbacks follow in the same frame. A
    // time of 0 waits one frame and then jumps to the end state.
    if (elapsed < time || time <= 0) co_await nextFrame();
  } while (elapsed < time);
  MixStory(fadeIn ? 0 : 1);
  if (onProgress) onProgress(1);
  if (onFinished) onFinished();
}

void SoundManager::describe(Type<SoundManager>& type) {
  type.field("manager", &SoundManager::manager)
      .field("audioTemplate", &SoundManager::audioTemplate)
      .field("mainMixer", &SoundManager::mainMixer)
      .field("storyTimeMixer", &SoundManager::storyTimeMixer);
}

}  // namespace nibbets
