#pragma once

#include "game/backbone/sounds/SoundItem.h"
#include "game/creative/decorating/DecoratableButton.h"
#include "game/creative/decorating/DecorateModePopUp.h"
#include "game/creative/decorating/DecorationChoices.h"
#include "game/creative/decorating/DecorationDraggable.h"

namespace nibbets {

// Lets the player give the walls and floors of the house new patterns, and saves them. A tap on a pattern puts it on the chosen
// surface. A pattern that is pulled out of the window goes to the surface on which it is dropped; meanwhile all surfaces that can
// take it shine.
class DecorationController : public Component {
 public:
  static constexpr const char* SAVEDATA_KEY = "DecorateModeData";
  static constexpr float RAYCAST_DIST = 40;  // from the pulled pattern to behind the rooms
  static inline Single<DecorationController> Instance;

  std::shared_ptr<Sprite> wallButtonSprite, wallButtonSelectedSprite, floorButtonSprite, floorButtonSelectedSprite;
  Ref<DecoratableButton> surfaceButtonTemplate;
  std::vector<Ref<DecorationParameterSO>> allParameters;  // if the scene names none, all patterns for walls and floors
  glm::vec4 overlayColor{1}, selectedOverlayColor{1};     // for surfaces that can take the pulled pattern, and for the one below it
  float overlaySpeed = 4, selectedOverlaySpeed = 7;       // radians a second
  float transitionDuration = 0.75f;
  SoundItem clickSound, applicationSound;
  Ref<DecorateModePopUp> popUpWindow;
  Ref<DecorationDraggable> draggable;

  DecorationChoices DecorationSaveData;
  std::vector<Ref<IDecoratable>> decoratables;
  Ref<DecoratableButton> selectedButton;

  void RegisterDecoratable(Ref<IDecoratable> surface);
  void ChangeDecoratableInstant(const std::string& surfaceTag, const std::string& patternTag);

  // ---- The buttons on the surfaces
  void EnableDecoratableButtons(bool enable);
  void SelectDecoratableButton(Ref<DecoratableButton> button);

  // ---- A pattern is tapped: it goes to the surface whose button is shown as chosen
  void OnPressDecorationOptionButton(Ref<DecorationParameterSO> parameters);
  bool TryChangeSelectedDecoratable();

  // ---- A pattern is pulled: taps on others do nothing meanwhile
  void StartPull(Ref<DecorationParameterSO> parameters, glm::vec2 place);
  bool TryChangeDecoratable(glm::vec2 startPoint);  // drops it on the surface below
  void StopPull();
  void ResetOverlays();

  void onCreated() override;
  void onStarted() override;
  void onFrame() override;
  static void describe(Type<DecorationController>& type);

 private:
  void ChooseWhatIsSeen();
  bool Takes(const IDecoratable& surface) const;  // true if `selectedParameters` fit the surface
  std::vector<Ref<IDecoratable>> SurfacesBelowDraggable() const;
  bool Change(IDecoratable& surface, glm::vec2 startPoint);
  void LoadData();
  void SaveData() const;
  void AdjustToResolution();

  Ref<DecorationParameterSO> selectedParameters;
  Ref<IDecoratable> hoveredDecoratable;
  bool decorateModeActive = false;
  bool started = false;
  float overlayAlpha = 0, hoveredOverlayAlpha = 0;  // phases of the pulsing, in radians
};

}  // namespace nibbets
