#pragma once

#include "engine/scene/Single.h"
#include "game/backbone/saving/SaveDataContainer.h"

namespace nibbets {

enum class Setting { Sounds = 0, Music = 1, Ads = 2 };

// Keeps the player's settings and changes scenes for all screens. It lives from the first scene to the end of the game.
class GameManager : public Component {
 public:
  static constexpr const char* TAG_COLLISION_IGNORE = "CollisionIgnore";
  static constexpr const char* SETTINGS_SAVED_DATA_STRING = "Toggle_Settings";
  static constexpr glm::vec3 INVALID_CAMERA_POSITION{0, 0, -255};
  static inline Single<GameManager> Instance;

  bool GetSettingState(Setting setting) { return settingsData->GetValue(static_cast<int>(setting)) != 0; }
  void SetSettingState(Setting setting, bool state) { settingsData->SetValue(static_cast<int>(setting), state); }
  // False while another scene change is under way.
  bool ChangeScene(const std::string& sceneName);
  // The position of the camera when the player last left the house. Each saved position is returned only once.
  bool GetSavedCameraPosition(glm::vec3& cameraPosition);

  void onCreated() override;
  void onStarted() override;

 private:
  std::optional<SaveDataContainer<int>> settingsData;
  glm::vec3 savedCameraPosition = INVALID_CAMERA_POSITION;
};

}  // namespace nibbets
