/*
 * Switches the buttons of the house on and off together, keeps the star bar beside the sticker
 * book's button, and flies a picture to the thing being paid for. Events of the window manager,
 * the settings menu and the camera drive the buttons and the layout, while calls about the bar's
 * value go straight on to CurrencySlider. A purchase continues through the callbacks of the
 * flight, so these have to run even when no picture can be shown.
 */
#include "game/house/windows/HouseUI.h"

#include "engine/draw/SpriteRenderer.h"
#include "engine/motion/TweenMaker.h"
#include "engine/ui/Canvas.h"
#include "game/backbone/GameManager.h"
#include "game/backbone/camera/CameraController.h"
#include "game/backbone/sounds/SoundManager.h"
#include "game/backbone/windows/RectTransformExtensions.h"
#include "game/backbone/windows/SettingsPopUpUI.h"
#include "game/backbone/windows/UIManager.h"
#include "game/house/windows/CurrencySlider.h"
#include "game/minigames/MinigamePopUpUI.h"
#include "game/progression/TutorialManager.h"
#include "game/progression/albums/PetsCollectionUI.h"
#include "game/progression/albums/StickerBookPopUp.h"
#include "game/progression/eggs/HatchingUI.h"

namespace nibbets {
namespace {

constexpr float kGapBesideBar = 0.25f;
constexpr int kOverHatchingView = 30;
constexpr float kHeightOfFurniture = 3.9f;  // hints at the edges stay above it, so that they cover no furniture

Rect WorldRectOf(const Ref<SceneObject>& element) { return RectTransformExtensions::GetWorldRect(*UiRect::of(element.get())); }

}  // namespace

void HouseUI::onCreated() {
  Instance.claim(this, Duplicate::NewestReplaces);
  UIManager::OnShowUI.add(this, &HouseUI::EnableUI);
  SettingsPopUpUI::OnToggled.add(this, &HouseUI::OnOpenSettingsMenu);
}

void HouseUI::onStarted() {
  EnableUI(true);
  // EnableUI leaves this button alone; it appears and disappears with the settings menu.
  backToStartButton->setActive(false);
  TryAdjustCurrencyBarOverlap();
  CameraController::OnAspectRatioChange.add(this, &HouseUI::TryAdjustCurrencyBarOverlap);
  CameraController::OnAspectRatioChange.add(this, &HouseUI::UpdatePadding);
}

// Closes the window before the buttons change: some windows show all buttons again when they close.
void HouseUI::EnableUI(bool enable) {
  if (UIManager::Instance && UIManager::Instance->GetActiveWindow()) UIManager::Instance->GetActiveWindow()->Close();
  // The stages are compared by order, so a stage inserted into the enumeration can change when
  // these two buttons appear. With `enable` false both are hidden at any stage.
  const auto stage = TutorialManager::Instance->tutorialStage;
  eggsButton->setActive(enable);
  minigamesButton->setActive(enable && stage >= TutorialManager::FirstStoryCompleted);
  decorateButton->setActive(enable && stage >= TutorialManager::PlayFirstMinigame);
  StickerBookPopUp::Instance->TrySetActiveStickerBookButton(enable);
  settingsButton->setActive(enable);
  shopButton->setActive(enable);
  CurrencySlider::Instance->object->setActive(enable);
}

// ---- The star bar

Ref<UiRect> HouseUI::GetCurrencyPos() const { return CurrencySlider::Instance->mainCurrencyRect; }
void HouseUI::UpdateSliderEndPoint() { CurrencySlider::Instance->UpdateSliderEndPoint(); }
void HouseUI::SetCurrencyBarValue(float value) { CurrencySlider::Instance->SetCurrencyBarValue(value); }
void HouseUI::SetCurrencyBarMaxValue(float value) { CurrencySlider::Instance->SetCurrencyBarMaxValue(value); }
void HouseUI::AnimateCurrencyBarValue() { CurrencySlider::Instance->AnimateCurrencyBarValue(); }

void HouseUI::TryAdjustCurrencyBarOverlap() {
  const auto bar = UiRect::of(currencySlider->object);
  // The first call stores the position from the layout, and later calls return to it before
  // measuring. Otherwise the shifts would add up with each change of the aspect ratio.
  if (originalCurrencySliderAnchoredPosition)
    bar->setAnchoredPosition(*originalCurrencySliderAnchoredPosition);
  else
    originalCurrencySliderAnchoredPosition = bar->anchoredPosition();
  const float overlap = WorldRectOf(stickerBookButton).upper().x - RectTransformExtensions::GetWorldRect(*bar).x;
  // If the button ends at x = -5 and the bar begins at -5.5, the overlap is 0.5 and the bar moves
  // by 0.75, which leaves the gap of 0.25.
  if (overlap > 0) bar->transform->setPosition(bar->transform->position() + glm::vec3(overlap + kGapBesideBar, 0, 0));
}

void HouseUI::UpdatePadding() {
  // The rectangles read below have to belong to the new aspect ratio, so the layout is brought up
  // to date first.
  Canvas::updateAll();
  // x is the lowest y and y the highest. With the bottom of the view at -5 and the settings button
  // starting at 8, the range is 3.9 to 8. Both ranges are zero until this method has run once.
  yRight = {std::max(CameraExtentions::BoundsMin(Camera::main()).y, kHeightOfFurniture), WorldRectOf(settingsButton).y};
  yLeft = {std::max(WorldRectOf(backToStartButton).upper().y, kHeightOfFurniture), WorldRectOf(eggsButton).y};
}

// ---- Pictures that fly from the bar to what the player pays for

void HouseUI::VisualItemMove(std::shared_ptr<Sprite> sprite, glm::vec2 fromPos, glm::vec3 toPos, glm::vec3 starScale, Callback OnComplete,
                             Callback OnCompleteBeforeSpin, bool spin) {
  const auto picture = currencyImageTemplate ? instantiate(currencyImageTemplate, safeAreaRect->transform) : Ref<SceneObject>();
  if (!picture) {  // the purchase goes on in these callbacks
    if (OnCompleteBeforeSpin) OnCompleteBeforeSpin();
    if (OnComplete) OnComplete();
    return;
  }
  picture->transform->setPosition({fromPos, 0});
  // Starts at nothing, so that the first tween makes the picture pop up at `fromPos`.
  picture->transform->setLocalScale(0);
  if (const auto renderer = picture->get<SpriteRenderer>()) {
    renderer->sprite = sprite;
    if (HatchingUI::IsOpen()) renderer->sortingOrder = kOverHatchingView;
  }

  // Growing takes 0.1 s and the flight 0.7 s, so OnCompleteBeforeSpin runs after about 0.8 s,
  // OnComplete after 1.3 s, and the picture is gone after 1.8 s. The lambdas copy their values
  // because they run long after this method has returned.
  tween(picture).scaleTo(starScale, 0.1f).ease(Ease::InExpo).onComplete([=, this] {
    // The roll happens whatever `spin` says; that flag only decides whether Land turns the picture
    // upright. It also lasts 0.3 s longer than the flight.
    tween(picture).rollBy(-360, 1);
    tween(picture).moveTo({glm::vec2(toPos), toPos.z - 0.1f}, 0.7f).ease(Ease::InOutSine).onComplete([=, this] {
      Land(picture, toPos, OnComplete, OnCompleteBeforeSpin, spin);
    });
  });
}

void HouseUI::Land(Ref<SceneObject> picture, glm::vec3 place, Callback OnComplete, const Callback& OnCompleteBeforeSpin, bool spin) {
  if (!HatchingUI::IsOpen() && currencySlotFilledParticle)
    destroy(instantiate(currencySlotFilledParticle, place + glm::vec3(0, 0, 0.01f), glm::quat(1, 0, 0, 0)), 1);
  // Called at once, so a reference is enough, whereas OnComplete is moved into the tween that
  // calls it half a second later.
  if (OnCompleteBeforeSpin) OnCompleteBeforeSpin();
  if (spin) tween(picture).turnTo(0, 0.5f);
  // The picture swells to 3 whatever its `starScale` was. OnComplete runs at that peak, before the
  // picture shrinks and is destroyed.
  tween(picture).scaleTo(3, 0.5f).ease(Ease::InBack).onComplete([picture, OnComplete = std::move(OnComplete)] {
    if (OnComplete) OnComplete();
    tween(picture).scaleTo(0, 0.5f).ease(Ease::InBack).onComplete([picture] { destroy(picture); });
  });
}

// ---- Buttons

void HouseUI::TweenButton(Ref<SceneObject> button, glm::vec2 size, float waitTime, Callback OnCompleteActived, Callback OnCompleteDeactived,
                          Ease tweenType) {
  // A size of zero means hiding, and only the callback for the chosen direction runs; either may
  // be empty. The button becomes active only at the end, so a caller that wants to show it growing
  // has to activate it first, as OnOpenSettingsMenu does.
  const bool shows = size != glm::vec2(0);
  tween(button).scaleTo({size, 0}, waitTime).ease(tweenType).onComplete([=] {
    button->setActive(shows);
    const auto& done = shows ? OnCompleteActived : OnCompleteDeactived;
    if (done) done();
  });
}

void HouseUI::OnOpenSettingsMenu(bool open) {
  if (open) {
    backToStartButton->transform->moveToBack();  // drawn last, so that the window's dark veil does not cover the button
    // Set before the button becomes active, so that it does not flash up at its old size.
    backToStartButton->transform->setLocalScale(0);
    backToStartButton->setActive(true);
  }
  TweenButton(backToStartButton, glm::vec2(open ? 1 : 0), 0.15f, {}, {}, Ease::InCirc);
}

void HouseUI::PlayUIClickSound() { SoundManager::Play(&uiClickSound); }
void HouseUI::StartScene() { GameManager::Instance->ChangeScene("_StartScene"); }
// The search includes inactive objects because a closed window may be inactive. The result is used
// directly, so the scene has to contain the window.
void HouseUI::OpenEggWindow() { find<PetsCollectionUI>(Inactive::Include)->Open(); }
void HouseUI::OpenMinigameWindow() { find<MinigamePopUpUI>(Inactive::Include)->Open(); }

void HouseUI::describe(Type<HouseUI>& type) {
  using Self = HouseUI;
  // The names are strings of their own: renaming a member in C++ does not change the name it is
  // registered under.
  type.field("eggsButton", &Self::eggsButton).field("minigamesButton", &Self::minigamesButton).field("settingsButton", &Self::settingsButton);
  type.field("backToStartButton", &Self::backToStartButton).field("shopButton", &Self::shopButton).field("decorateButton", &Self::decorateButton);
  type.field("stickerBookButton", &Self::stickerBookButton).field("currencySlotFilledParticle", &Self::currencySlotFilledParticle);
  type.field("uiClickSound", &Self::uiClickSound).field("safeAreaRect", &Self::safeAreaRect);
  type.field("currencyImageTemplate", &Self::currencyImageTemplate).field("currencySlider", &Self::currencySlider).field("canvas", &Self::canvas);
  type.method("OpenEggWindow", &Self::OpenEggWindow).method("OpenMinigameWindow", &Self::OpenMinigameWindow);
  type.method("StartScene", &Self::StartScene).method("PlayUIClickSound", &Self::PlayUIClickSound).method("EnableUI", &Self::EnableUI);
  type.order(Hook::Started, -10);
}

}  // namespace nibbets
