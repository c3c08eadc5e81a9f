#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "framework/Prelude.h"

namespace nibbets {

// The console's page of tools that belong to no other tab: the frame rate, and where the game's buttons can be hit.
// `Init` runs with the console, before the page is first shown.
class ContentGeneral : public Component {
 public:
  static constexpr const char* SAVED_DATA_KEY = "kivo_perfomance_monitor_enabled";
  static constexpr const char *TEXT_ENABLED = "Disable Pop Up", *TEXT_DISABLED = "Enable Pop Up";

  Ref<Button> performanceMonitorEnableButton;
  Ref<Label> performanceMonitorEnableButtonText;
  Ref<SceneObject> popUpPrefab, hitboxAreaPrefab;

  static bool PopUpEnabled();
  static void SetPopUpEnabled(bool enabled);

  void Init();
  void EnablePopUp(const std::string& = "");
  void DisablePopUp();
  void TryShowAllButtonsClickArea();
  void RemoveAllHitboxes();

  void onEnabled() override;
  void onDisabled() override;
  static void describe(Type<ContentGeneral>& type);

 private:
  void OnSwitchClicked();
  void ShowSwitch();
  Ref<SceneObject> popUp;
  std::vector<Ref<SceneObject>> hitboxes;
};

}  // namespace nibbets
