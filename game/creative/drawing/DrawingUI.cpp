/*
 * Builds the buttons of the drawing game at start and turns taps on them into calls to the single
 * ColoringController, which holds the selection. A tap on a picture leads through ClickPicture to
 * OpenPicture, a tap on the palette through OnClickPaletteItem to Choose. Locked entries take a
 * detour through a rewarded advertisement, whose callback then resumes the same path. The palette
 * buttons have to exist before the first Choose, and in the order of the palettes, because the
 * mark finds its button by counting entries.
 */
#include "game/creative/drawing/DrawingUI.h"

#include <algorithm>
#include <numeric>

#include "engine/input/Screen.h"
#include "engine/ui/Canvas.h"
#include "game/backbone/RewardedAd.h"
#include "game/backbone/sounds/SoundManager.h"
#include "game/creative/drawing/ColoringController.h"
#include "services/ads_analytics/AdServices.h"

namespace nibbets {
namespace {

ColoringController& Game() { return *ColoringController::Instance; }

// Adds up the sizes of the groups in front of `group`, which itself is not counted; group 0 gives
// 0. `group` must not exceed the number of groups, or the range runs past the end.
template <class Groups, class Size>
int ItemsBefore(const Groups& groups, int group, Size size) {
  return std::accumulate(groups.begin(), groups.begin() + group, 0, [&](int sum, auto& each) { return sum + static_cast<int>(size(each)); });
}

}  // namespace

void DrawingUI::onStarted() {
  // Comes first, since Choose below looks up the button of colour 0 in group 0 and throws if there
  // is none.
  SetUpPalette();
  clickedBrush = -1;
  OnClickBrush(ColoringController::Large);
  Choose(PaletteType::Color, 0, 0, true);
  GameUI->setActive(false);
  SelectionUI->setActive(true);
}

// ---- Choosing a picture

void DrawingUI::SetUpPictureButtons(const std::vector<int>& templates) {
  // `place` counts the buttons in the grid while `index` points into the list of all templates, so
  // for templates {4, 7} the second button has place 1 and index 7.
  for (int place = 0; place < static_cast<int>(templates.size()); ++place) {
    const int index = templates[static_cast<std::size_t>(place)];
    const auto& offered = Game().templatesSO->templates.at(static_cast<std::size_t>(index));
    const auto button = instantiate(pictureButtonTemplate, Ref<Transform>(gridLayoutGroup->transform));
    button->transform->setLocalScale(1);
    button->transform->child(0)->object->get<Image>()->setSprite(offered.Get()->get<Picture>()->pictureFrame);
    // The second child marks a picture that costs an advertisement. It stays hidden when no
    // rewarded ads are available, as ClickPicture then opens the picture directly.
    button->transform->child(1)->object->setActive(offered.adLocked && AdServices::RewardedAdsEnabled());
    button->get<Button>()->onClick.add([this, place, index] { ClickPicture(place, index); });
  }
}

void DrawingUI::ClickPicture(int index, int index2) {
  // May run long after the tap, once the advertisement has ended. By then this object may be gone
  // or another picture may already be open, so both are checked before anything is touched.
  const auto open = [self = Ref<DrawingUI>(this), index, index2] {
    if (!self || Game().isGamePlay) return;
    SoundManager::Play(&self->ButtonClick);
    self->OpenPicture(index, index2);
    Game().OpenPicture(index2, true);
  };
  if (!Game().templatesSO->templates.at(static_cast<std::size_t>(index2)).adLocked || !AdServices::RewardedAdsEnabled()) return open();
  RewardedAd::Watch(AdLocation::KEYWORD_DRAWING_ITEM, "get_drawing_template", [open](bool completed) {
    if (completed) open();
  });
}

void DrawingUI::OpenPicture(int index, int index2) {
  pictureIndex = index;
  SetUpPaletteButtons(Game().templatesSO->templates.at(static_cast<std::size_t>(index2)).needsFrame);
  GameUI->setActive(true);
  SelectionUI->setActive(false);
  // Starts each picture with the first colour, so that a pattern or frame chosen for the previous
  // one is not carried over.
  Choose(PaletteType::Color, 0, 0, true);
}

// The camera size is half the height of the view. For a picture of 10 by 6 units, a screen aspect
// of 2 and a PicturePlace half as wide as the screen, the width needs 10 / 2 * 0.5 / 0.5 = 5 and
// the height 6 * 0.5 = 3, so the size becomes 5: the view is 20 units wide, and the picture fills
// half of it.
glm::vec3 DrawingUI::CalculatePicturePos(glm::vec2 size) {
  // The widths and the position read below are only right once the layout is up to date, and
  // GameUI may have been switched on just before.
  Canvas::updateAll();
  const float share = PicturePlace->width() / rectTransform->width();
  const float fitsWidth = size.x / Screen::aspect() * 0.5f / share;
  Game().SetGameCameraSize(std::max(fitsWidth, size.y * 0.5f));
  // Has to follow the change of the camera size, on which the conversion to world units depends.
  return Game().gameCamera->screenToWorld(PicturePlace->transform->position());
}

// ---- The palette

void DrawingUI::SetUpPalette() {
  SetUpColors();
  SetUpEffects();
  SetUpFrames();
  ActivateButton(0, false);
}

// Adds the buttons group by group in the order of the asset, which GetPaletteIndex relies on. A
// locked group gets a single cover, on its last button, but the lock applies to the whole group.
void DrawingUI::SetUpColors() {
  const auto& groups = Game().colorPalette->colors;
  for (std::size_t group = 0; group < groups.size(); ++group)
    for (std::size_t item = 0; item < groups[group].colors.size(); ++item) {
      const auto button = AddPaletteButton(PaletteType::Color, static_cast<int>(group), static_cast<int>(item));
      button->setColour(groups[group].colors[item]);
      colorButtonTransforms.push_back(button);
      if (groups[group].adLocked && item + 1 == groups[group].colors.size())
        AddAdCover(button, PaletteType::Color, static_cast<int>(group), static_cast<int>(item));
    }
}

void DrawingUI::SetUpEffects() {
  constexpr float wholePattern = 100;  // texture scale at which a button shows the whole pattern once
  const auto& groups = Game().effectsPalette->effects;
  for (std::size_t group = 0; group < groups.size(); ++group)
    for (std::size_t item = 0; item < groups[group].effects.size(); ++item) {
      const auto button = AddPaletteButton(PaletteType::Effect, static_cast<int>(group), static_cast<int>(item));
      // Works on a copy, because the changes for the button would otherwise alter the material in
      // the palette itself.
      const auto material = groups[group].effects[item]->copy();
      material->setTextureScale("_TiledTex", glm::vec2(wholePattern));
      material->setNumber("_IsImageStatic", 1);
      button->setMaterial(material);
      effectsButtonTransforms.push_back(button);
      if (groups[group].adLocked && item + 1 == groups[group].effects.size())
        AddAdCover(button, PaletteType::Effect, static_cast<int>(group), static_cast<int>(item));
    }
}

void DrawingUI::SetUpFrames() {
  const auto& frames = Game().framesPalette->frames;
  for (std::size_t frame = 0; frame < frames.size(); ++frame) {
    const int index = static_cast<int>(frame);
    // A frame has no group, so its index serves as both group and item. That way a lock, which is
    // looked up by group, concerns just this one frame.
    const auto button = AddPaletteButton(PaletteType::Frame, index, index);
    button->setSprite(frames[frame].previewSprite);
    framesButtonTransforms.push_back(button);
    if (frames[frame].adLocked) AddAdCover(button, PaletteType::Frame, index, index);
  }
}

Ref<Image> DrawingUI::AddPaletteButton(PaletteType type, int group, int item) {
  const auto button = instantiate(colorButtonTemplate, Ref<Transform>(ButtonsHolder.at(static_cast<std::size_t>(type))->transform));
  // Frames pass false for the mark, which only ever sits on colours and patterns.
  button->get<Button>()->onClick.add([this, type, group, item] { OnClickPaletteItem(type, group, item, type != PaletteType::Frame); });
  return button->get<Image>();
}

void DrawingUI::AddAdCover(Ref<Image> button, PaletteType type, int group, int item) {
  // Without rewarded ads no cover is recorded, so IsAdLocked finds none and the group can be used
  // freely.
  if (!AdServices::RewardedAdsEnabled()) return;
  const bool isFrame = type == PaletteType::Frame;
  const auto cover = instantiate(adCoverTemplate, Ref<Transform>(button->transform));
  cover->transform->setLocalPosition(isFrame ? glm::vec3(0) : glm::vec3(-60, 57, 0));
  if (isFrame) UiRect::of(cover.get())->setSize({250, 230});
  // Remembers the place in the list rather than a reference, which would dangle when the vector
  // grows. Covers are never taken out of the list, so the place stays valid.
  cover->get<Button>()->onClick.add([this, index = adCoverInfos.size()] { OnClickAdCover(index); });
  adCoverInfos.push_back({true, type, cover, group, item});
}

void DrawingUI::OnClickAdCover(std::size_t index) {
  SoundManager::Play(&ButtonClick);
  const bool isFrame = adCoverInfos.at(index).type == PaletteType::Frame;
  RewardedAd::Watch(AdLocation::KEYWORD_DRAWING_COLOR, isFrame ? "get_drawing_frame" : "get_drawing_textures",
                    [self = Ref<DrawingUI>(this), index](bool completed) {
                      if (!completed || !self) return;
                      auto& cover = self->adCoverInfos.at(index);
                      // Must be cleared before the item is chosen below, or OnClickPaletteItem
                      // would still see the lock and return.
                      cover.adActive = false;
                      cover.adCover->setActive(false);
                      self->OnClickPaletteItem(cover.type, cover.itemGroupIndex, cover.itemIndex, cover.type != PaletteType::Frame);
                    });
}

// The item is ignored, since groups are locked as a whole. A group without a cover counts as open.
bool DrawingUI::IsAdLocked(PaletteType type, int group, int) const {
  const auto cover =
      std::find_if(adCoverInfos.begin(), adCoverInfos.end(), [&](auto& info) { return info.type == type && info.itemGroupIndex == group; });
  return cover != adCoverInfos.end() && cover->adActive;
}

// Turns group and item into a place in the flat list of buttons. With groups of 3 and 4 colours,
// item 2 of group 1 is at 3 + 2 = 5. Frames have no use for this and get 0.
int DrawingUI::GetPaletteIndex(PaletteType type, int group, int item) const {
  if (type == PaletteType::Color) return ItemsBefore(Game().colorPalette->colors, group, [](auto& each) { return each.colors.size(); }) + item;
  if (type == PaletteType::Effect) return ItemsBefore(Game().effectsPalette->effects, group, [](auto& each) { return each.effects.size(); }) + item;
  return 0;
}

void DrawingUI::SetUpPaletteButtons(bool frameActive) {
  PaletteButtons.at(static_cast<std::size_t>(PaletteType::Frame))->object->setActive(frameActive);
}

// PaletteButtons and ButtonsHolder run in parallel in the order of PaletteType, so there must be a
// tab for each holder.
void DrawingUI::ActivateButton(int type, bool playSound) {
  for (std::size_t tab = 0; tab < ButtonsHolder.size(); ++tab) {
    const bool isOpen = static_cast<int>(tab) == type;
    PaletteButtons.at(tab)->setSprite(isOpen ? OnButton : OffButton);
    ButtonsHolder[tab]->setActive(isOpen);
  }
  if (playSound) SoundManager::Play(&ButtonClick);
}

// ---- What is painted with

void DrawingUI::OnClickBrush(int index) {
  clickedBrush = index;
  brushMark->object->setActive(index >= 0);
  // Leaves before the lookup, as -1 has no button; the mark has already been hidden.
  if (index < 0) return;
  brushMark->setParent(Ref<Transform>(brushButtonGO.at(static_cast<std::size_t>(index))->transform), false);
  brushMark->setLocalPosition(glm::vec3(0));
  brushMark->moveToFront();
  if (GameUI->isActiveInHierarchy()) SoundManager::Play(&ButtonClick);
}

void DrawingUI::OnClickPaletteItem(PaletteType type, int itemListIndex, int itemIndex, bool setMarkParent) {
  // The only place where the lock is checked. Choose does not look at it, so whoever calls that
  // directly must pass an open item.
  if (IsAdLocked(type, itemListIndex, itemIndex)) return;
  Choose(type, itemListIndex, itemIndex, setMarkParent);
  SoundManager::Play(&ButtonClick);
}

void DrawingUI::Choose(PaletteType type, int group, int item, bool setMarkParent) {
  auto& game = Game();
  // Stored before the controller is told, since OnSetEffect receives no arguments.
  game.selectedPaletteType = type;
  game.selectedDrawingItemGroupIndex = group;
  game.selectedDrawingItemIndex = item;
  // Returns before the mark is moved, which therefore stays on the last colour or pattern.
  if (type == PaletteType::Frame) return game.SetFrame(item);
  const auto& buttons = type == PaletteType::Color ? colorButtonTransforms : effectsButtonTransforms;
  if (setMarkParent)
    paletteMark->setParent(Ref<Transform>(buttons.at(static_cast<std::size_t>(GetPaletteIndex(type, group, item)))->transform), false);
  paletteMark->setLocalScale(paletteMarkSizeMulti);
  paletteMark->setLocalPosition(glm::vec3(0));
  if (type == PaletteType::Effect) return game.OnSetEffect();
  const auto color = game.colorPalette->colors.at(static_cast<std::size_t>(group)).colors.at(static_cast<std::size_t>(item));
  game.SetDrawColor(color);
  ShowEffectsIn(color);
}

// Gives the buttons of the patterns the chosen colour, since patterns are painted in it, too.
void DrawingUI::ShowEffectsIn(glm::vec4 color) {
  for (auto& button : effectsButtonTransforms) button->setColour(color);
}

void DrawingUI::describe(Type<DrawingUI>& type) {
  using Self = DrawingUI;
  type.base<UserInterfaceBase>()
      .field("SelectionUI", &Self::SelectionUI)
      .field("GameUI", &Self::GameUI)
      .field("adCoverTemplate", &Self::adCoverTemplate);
  type.field("colorButtonTemplate", &Self::colorButtonTemplate).field("pictureButtonTemplate", &Self::pictureButtonTemplate);
  type.field("paletteMark", &Self::paletteMark).field("brushMark", &Self::brushMark).field("brushButtonGO", &Self::brushButtonGO);
  type.field("gridLayoutGroup", &Self::gridLayoutGroup).field("OnButton", &Self::OnButton).field("OffButton", &Self::OffButton);
  type.field("PaletteButtons", &Self::PaletteButtons).field("ButtonsHolder", &Self::ButtonsHolder).field("PicturePlace", &Self::PicturePlace);
  type.field("ButtonClick", &Self::ButtonClick).field("paletteMarkSizeMulti", &Self::paletteMarkSizeMulti);
  // Only the handlers of brushes and tabs are registered, as the buttons made in this class get
  // their callbacks when they are created.
  type.method("OnClickBrush", &Self::OnClickBrush).method("OnClickTopButton", &Self::OnClickTopButton);
}

}  // namespace nibbets
