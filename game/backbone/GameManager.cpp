/*
 * Owns the stored settings, applies the sound settings at the start and passes scene changes on to
 * SceneTransitionManager. On the way out of the house it remembers where the camera stood.
 */
#include "game/backbone/GameManager.h"

#include "engine/draw/Camera.h"
#include "engine/scene/Scenes.h"
#include "game/backbone/SceneTransitionManager.h"
#include "game/backbone/sounds/SoundManager.h"
#include "services/ads_analytics/analytics/AnalyticsWrapper.h"

namespace nibbets {

void GameManager::onCreated() {
  // A second manager stops here, before it would survive scene changes or open the settings.
  if (!Instance.claim(this)) return;
  object->surviveSceneChanges();
  // GetSettingState and SetSettingState use this without a check, so neither may be called
  // earlier.
  settingsData.emplace(SETTINGS_SAVED_DATA_STRING, 1, '|', true, true);
}

void GameManager::onStarted() {
  SoundManager::Instance->EnableSounds(GetSettingState(Setting::Sounds));
  SoundManager::Instance->EnableMusic(GetSettingState(Setting::Music));
  AnalyticsWrapper::TrackEventOnce("Started the game", "Started");
}

bool GameManager::ChangeScene(const std::string& sceneName) {
  // Stored before the request, so the position is kept even when the change is refused.
  if (const auto camera = Camera::main(); camera && Scenes::active() == SceneTransitionManager::HOUSE_SCENE_NAME)
    savedCameraPosition = camera->transform->position();
  if (SceneTransitionManager::Instance->LoadScene(sceneName)) return true;
  Log::warning("Cannot start loading scene " + sceneName + " because there is an ongoing transition");
  return false;
}

bool GameManager::GetSavedCameraPosition(glm::vec3& cameraPosition) {
  const bool known = savedCameraPosition != INVALID_CAMERA_POSITION;
  // Taking the position puts the invalid mark back; the next call returns false and a zero vector.
  cameraPosition = known ? std::exchange(savedCameraPosition, INVALID_CAMERA_POSITION) : glm::vec3(0);
  return known;
}

}  // namespace nibbets
