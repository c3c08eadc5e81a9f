#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "game/backbone/sounds/SoundItem.h"
#include "game/backbone/windows/UserInterfaceBase.h"
#include "game/creative/drawing/PaletteAsset.h"

namespace nibbets {

// What lies around the picture while the player paints: first the pictures to choose from, then brushes, colours, patterns and
// frames.
class DrawingUI : public UserInterfaceBase {
 public:
  // Covers a group of colours until the player has watched an advertisement.
  struct AdCoverInfo {
    bool adActive = true;
    PaletteType type;
    Ref<SceneObject> adCover;
    int itemGroupIndex, itemIndex;
  };

  // ---- Settings
  Ref<SceneObject> SelectionUI, GameUI;
  Ref<SceneObject> adCoverTemplate, colorButtonTemplate, pictureButtonTemplate;
  Ref<Transform> paletteMark, brushMark;
  std::vector<Ref<SceneObject>> brushButtonGO;
  Ref<UiRect> gridLayoutGroup;
  std::shared_ptr<Sprite> OnButton, OffButton;  // for the open tab, and for the others
  std::vector<Ref<Image>> PaletteButtons;       // the tabs
  std::vector<Ref<SceneObject>> ButtonsHolder;  // the buttons of each tab
  Ref<UiRect> PicturePlace;
  SoundItem ButtonClick;
  float paletteMarkSizeMulti = 1.9f;

  // ---- Choosing a picture
  void SetUpPictureButtons(const std::vector<int>& templates);
  void ClickPicture(int index, int index2);  // the picture's place in the grid, and its index in `TemplatesAsset`
  void OpenPicture(int index, int index2);
  // Returns where the picture has to be, and makes the game's camera show it as large as there is room for it.
  glm::vec3 CalculatePicturePos(glm::vec2 size);

  // ---- Painting
  void OnClickBrush(int index);  // -1 means none
  void ClearBrushes() { clickedBrush = -1; }
  void OnClickPaletteItem(PaletteType type, int itemListIndex, int itemIndex, bool setMarkParent);
  void OnClickAdCover(std::size_t cover);
  void OnClickTopButton(int type) { ActivateButton(type, true); }
  void ActivateButton(int type, bool playSound);
  void SetUpPaletteButtons(bool frameActive);
  int GetPaletteIndex(PaletteType type, int group, int item) const;
  bool IsAdLocked(PaletteType type, int group, int item) const;
  void SetGameUIActive(bool active) { GameUI->setActive(active); }

  void onStarted() override;
  static void describe(Type<DrawingUI>& type);

 private:
  void SetUpPalette();
  void SetUpColors();
  void SetUpEffects();
  void SetUpFrames();
  Ref<Image> AddPaletteButton(PaletteType type, int group, int item);
  void AddAdCover(Ref<Image> button, PaletteType type, int group, int item);
  void Choose(PaletteType type, int group, int item, bool setMarkParent);  // without a sound
  void ShowEffectsIn(glm::vec4 color);

  std::vector<Ref<Image>> colorButtonTransforms, effectsButtonTransforms, framesButtonTransforms;
  std::vector<AdCoverInfo> adCoverInfos;
  int pictureIndex = 0;
  int clickedBrush = -1;
};

}  // namespace nibbets
