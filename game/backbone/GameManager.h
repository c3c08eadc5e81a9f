#pragma once

#include "engine/scene/Single.h"
#include "game/backbone/saving/SaveDataContainer.h"

namespace nibbets {

enum class Setting { Sounds = 0, Music = 1, Ads = 2 };

// Lives from the first scene to the end of the game: keeps the player's switches, and is the one door through which
// screens change the scene.
class GameManager : public Component {
 public:
  static constexpr const char* TAG_COLLISION_IGNORE = "CollisionIgnore";
  static constexpr const char* SETTINGS_SAVED_DATA_STRING = "Toggle_Settings";
  static constexpr glm::vec3 INVALID_CAMERA_POSITION{0, 0, -255};
  static inline Single<GameManager> Instance;

  bool GetSettingState(Setting setting) { return settingsData->GetValue(static_cast<int>(setting)) != 0; }
  void SetSettingState(Setting setting, bool state) { settingsData->SetValue(static_cast<int>(setting), state); }
  // False while another change is under way.
  bool ChangeScene(const std::string& sceneName);
  // Where the house was last seen; handed out once.
  bool GetSavedCameraPosition(glm::vec3& cameraPosition);

  void onCreated() override;
  void onStarted() override;
  void onDestroyed() override { Instance.release(this); }

 private:
  std::optional<SaveDataContainer<int>> settingsData;
  glm::vec3 savedCameraPosition = INVALID_CAMERA_POSITION;
};

}  // namespace nibbets
