#include "game/backbone/BackboneTypes.h"

#include "game/backbone/AudioReferences.h"
#include "game/backbone/GameManager.h"
#include "game/backbone/SavedInfoManager.h"
#include "game/backbone/SceneTransitionManager.h"
#include "game/backbone/SoundManager.h"
#include "game/backbone/TimerManager.h"
#include "game/backbone/TouchControls.h"

namespace nibbets {
namespace {

void registerManagers() {
  Types::add<GameManager>("GameManager");
  Types::add<SceneTransitionManager>("SceneTransitionManager");
  Types::add<TimerManager>("TimerManager");
  Types::add<SavedInfoManager>("SavedInfoManager");
  Types::add<TouchControls>("TouchControls");
  Types::add<JumperDropEventSO>("JumperDropEventSO");
}

void registerSounds() {
  Types::add<SoundManager>("SoundManager");
  Types::add<SoundManagerData>("SoundManagerData");
  Types::add<SoundObject>("SoundObject");
  Types::add<DestroySelf>("DestroySelf");
  Types::add<AudioReferences>("AudioReferences");
  Types::add<AudioController>("AudioController");
}

}  // namespace

void registerBackbone() {
  registerManagers();
  registerSounds();
}

}  // namespace nibbets
