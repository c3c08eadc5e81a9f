/*
 * Runs the hat game from the choice of a hat to the way back to the house. `onStarted` fills the
 * lists of hats and stickers; `OnClickHat` then starts the decorating, and `CreateStamp` puts
 * stickers on the hat. `activeStickers` holds them from back to front, and `SortStamps` derives
 * their depth from that order. Sending goes from `Done` through the rendering in `Save` to
 * `OnDoneCallBack`, which gives the reward and leaves. Once `isLeaving` is set it stays set, and
 * hats, stickers and buttons no longer react.
 */
#include "game/creative/hats/GameController.h"

#include <algorithm>

#include "engine/input/Input.h"
#include "engine/motion/TweenMaker.h"
#include "engine/text/NumberText.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "framework/analytics/GoogleAnalytics.h"
#include "framework/saving/SavedData.h"
#include "game/backbone/GameManager.h"
#include "game/backbone/SceneTransitionManager.h"
#include "game/backbone/sounds/SoundManager.h"
#include "game/backbone/touches/TouchControls.h"
#include "game/creative/hats/StampControls.h"
#include "game/minigames/MinigameManager.h"

namespace nibbets::HatDecoration {
namespace {

// Distance between neighbouring stickers. With `MAX_STAMPS` of them the front one lies at -0.5.
constexpr float kDepthOfStamp = 0.01f;
constexpr float kJoy = 1.6f;  // seconds in which the friend shows the new hat

// Shows a sticker in the list in its own size, or smaller if it would be too high.
void Show(Image& image, std::shared_ptr<Sprite> sprite) {
  // Width and height shrink together: a sticker of 100 by 384 becomes 50 by 192. Lower ones keep
  // their size.
  constexpr float highest = 192;
  image.setSprite(std::move(sprite));
  image.setNativeSize();
  const auto size = image.contentSize();
  if (size.y > highest) UiRect::of(image.object)->setSize(size * highest / size.y);
}

}  // namespace

void GameController::onCreated() { Instance.claim(this, Duplicate::NewestWins); }

void GameController::onStarted() {
  // Must be set before the hats are set up, which reads the cell width from it.
  hatUI = HatUI::Instance;
  TouchControls::Instance->SetInterface(std::make_shared<StampControls>());
  // Applies to this scene only; `LeaveAfter` and `onDestroyed` both turn it on again.
  Input::setMultiTouch(false);
  SetUpHats();
  SetUpStickers();
  hatUI->HatSelectionStart();
  auto& minigames = *MinigameManager::Instance;
  // The game counts as played once it has been opened, even if no hat is finished.
  if (!minigames.IsMinigameBeenPlayed(Minigame::HatDecoration)) minigames.SetMinigameIsPlayed(Minigame::HatDecoration, true);
  GoogleAnalytics::TrackPageview("Hats Decoration");
}

void GameController::onDestroyed() { Input::setMultiTouch(true); }

// ---- The hat

void GameController::SetUpHats() {
  const float width = hatUI->hatSelectionContent->object->get<GridLayout>()->cell->x;
  for (int i = 0; i < static_cast<int>(hatSO->hats.size()); ++i) {
    const auto button = instantiate(hatButtonTemplate, Ref<Transform>(hatUI->hatSelectionContent->transform));
    const auto image = button->transform->child(0)->object->get<Image>();
    image->setSprite(hatSO->hats[static_cast<std::size_t>(i)].sprite);
    const auto place = UiRect::of(image->object);
    place->setSize({width, place->height()});
    button->get<Button>()->onClick.add([this, i] { OnClickHat(i); });
  }
}

void GameController::OnClickHat(int index) {
  if (isLeaving) return;
  SoundManager::Play(&ButtonClick);
  activeHat = index;
  displayHat->sprite = ActiveHat().sprite;
  // The collider is made anew after the sprite has been set. The old one goes at once, so that the
  // hat does not have two of them.
  if (const auto old = displayHat->object->get<PolygonCollider2D>()) destroyNow(old);
  displayHat->object->add<PolygonCollider2D>();
  hatUI->GameplayStart();
  const auto position = displayHat->transform->position();
  wearer->StandUnder(position, ActiveHat().offset);
  // The picture gets a margin by adding 0.2 to the scale: a sprite of 400 by 300 at scale 1 gives
  // 480 by 360.
  const auto size = displayHat->sprite->rect.size() * (glm::vec2(displayHat->transform->localScale()) + 0.2f);
  save->CameraSetup(static_cast<int>(NumberText::roundToEven(size.x)), static_cast<int>(NumberText::roundToEven(size.y)), position);
  isGamePlay = true;
  usedItems = 0;
  gameTimer = 0;
}

void GameController::onFrame() {
  if (!isGamePlay) return;
  gameTimer += Time::delta();
  BlinkWhenEnoughIsDone();
}

void GameController::BlinkWhenEnoughIsDone() {
  // Ten seconds count as much as one sticker. Without stickers the button blinks after 150
  // seconds, with ten stickers after 50.
  constexpr float enough = 15;
  if (doneButtonBlinking || gameTimer / 10 + static_cast<float>(usedItems) <= enough) return;
  // The tween goes on by itself, so the flag makes sure that it is started only once.
  doneButtonBlinking = true;
  tween(doneButton).scaleTo(doneButton->transform->localScale() * 1.2f, 0.8f).ease(Ease::InOutSine).thereAndBack();
}

// ---- Its stickers

void GameController::SetUpStickers() {
  // The entries are added in the order of the asset, so one index serves both `stickers` and
  // `stickerSO`. `OnClickSticker` and `CreateStamp` depend on this.
  for (int i = 0; i < static_cast<int>(stickerSO->stickers.size()); ++i) {
    const auto& offered = stickerSO->stickers[static_cast<std::size_t>(i)];
    const auto entry = instantiate(stickerUITemplate, stickersUIHolder)->get<StickerUI>();
    entry->SetIndex(i);
    Show(*entry->transform->child(0)->object->get<Image>(), offered.sprite);
    entry->Lock(offered.adLocked);
    stickers.push_back(entry);
  }
}

void GameController::OnClickSticker(int index, glm::vec3 screenPosition) {
  if (!stickers.at(static_cast<std::size_t>(index))->IsLocked()) CreateStamp(index, screenPosition);
}

// The touch that pulled the sticker out of the list goes on to drag it. If that touch is already over, the sticker counts as
// dropped where it is.
void GameController::CreateStamp(int index, glm::vec3 screenPosition) {
  // At the limit the pull is ignored without a message.
  if (activeStickers.size() >= MAX_STAMPS || isLeaving) return;
  const glm::vec2 onScreen(screenPosition);
  // The depth of -6 is only a start; `SortStamps` replaces it a few lines below.
  const auto stamp =
      instantiate(stickerTemplate, glm::vec3(glm::vec2(gameCam->screenToWorld({onScreen, 0})), -6), glm::quat(1, 0, 0, 0), stickersHolder)
          ->get<Sticker>();
  const auto picture = stamp->object->get<SpriteRenderer>();
  picture->sprite = stickerSO->stickers.at(static_cast<std::size_t>(index)).sprite;
  picture->sortingOrder = decorationSortingOrder;
  stamp->myCollider = stamp->object->add<PolygonCollider2D>();
  activeStickers.push_back(stamp);
  SortStamps(stamp);
  // Switching the list off stops its motion, and switching it on again leaves it ready for the
  // next sticker.
  hatUI->DisableScroll();
  hatUI->EnableScroll();
  SoundManager::Play(&ButtonClick);
  ++usedItems;
  const auto touch = TouchControls::Instance->GetClosestTouch(onScreen);
  // A touch that already drags something else is not taken over; the new sticker is then dropped
  // at once.
  if (touch && !touch->dragObject)
    TouchControls::Instance->AssignDragObjectToTouch(*touch, Ref<Transform>(stamp->transform));
  else
    stamp->OnDragEnd(screenPosition);
}

void GameController::SortStamps(Ref<Sticker> stamp) {
  std::erase(activeStickers, stamp);
  activeStickers.push_back(stamp);
  stamp->transform->moveToBack();
  // Depths are dealt out afresh each time: three stickers get -0.01, -0.02 and -0.03, the last
  // being the one just brought forward.
  float depth = 0;
  for (auto& each : activeStickers) {
    depth -= kDepthOfStamp;
    each->forceZ = depth;
    const auto place = each->transform->position();
    each->transform->setPosition({place.x, place.y, each->forceZ});
  }
}

void GameController::Clear() {
  for (auto& stamp : activeStickers) stamp->ApplyStamp();
  activeStickers.clear();
}

// ---- Leaving

bool GameController::MayLeave() const { return !isLeaving && !SceneTransitionManager::Instance->IsTransitionActive(); }

bool GameController::CanSend() const {
  for (auto& stamp : activeStickers) {
    // A sticker still held by a finger has no final place yet, so the hat cannot be sent.
    if (!stamp->IsDragging()) continue;
    Log::info("_stamp " + stamp->object->name + " has touch _canSend = false");
    return false;
  }
  return true;
}

// Goes back to the choice of hats, not to the house. The stickers placed so far are cleared on the
// way.
void GameController::BackButtonClick() {
  if (!MayLeave()) return;
  SoundManager::Play(&ButtonClick);
  hatUI->HatSelectionStart();
}

void GameController::Done() {
  // Set before the rendering, so that no sticker or other hat gets in while the picture is made.
  isLeaving = true;
  save->RenderImage();
}

// Called when the hat has been saved. Saves the reward before leaving, so that both are kept even if the game ends on the way
// to the house.
void GameController::OnDoneCallBack() {
  // The stickers may go only now, since the picture has been taken with them.
  Clear();
  DisplayHetSetActive(false);
  MinigameManager::Instance->AddReceivedAward(rewardCurrency.name, rewardAmmount);
  SavedData::Save();
  start(LeaveAfter(kJoy));
}

void GameController::Leave() {
  isLeaving = true;
  start(LeaveAfter(0));
}

Routine GameController::LeaveAfter(float wait) {
  if (wait > 0) co_await seconds(wait);
  // The scene change can be refused, so it is asked for again in each frame until it is accepted.
  Input::setMultiTouch(true);
  while (!GameManager::Instance->ChangeScene(SceneTransitionManager::HOUSE_SCENE_NAME)) co_await nextFrame();
}

void GameController::describe(Type<GameController>& type) {
  using Self = GameController;
  type.field("gameCam", &Self::gameCam).field("save", &Self::save).field("wearer", &Self::wearer).field("displayHat", &Self::displayHat);
  type.field("hatSO", &Self::hatSO).field("stickerSO", &Self::stickerSO).field("hatButtonTemplate", &Self::hatButtonTemplate);
  type.field("stickerUITemplate", &Self::stickerUITemplate).field("stickerTemplate", &Self::stickerTemplate);
  type.field("stickersUIHolder", &Self::stickersUIHolder).field("stickersHolder", &Self::stickersHolder);
  type.field("decorationSortingOrder", &Self::decorationSortingOrder).field("doneButton", &Self::doneButton);
  type.field("rewardCurrency", &Self::rewardCurrency).field("rewardAmmount", &Self::rewardAmmount).field("ButtonClick", &Self::ButtonClick);
  type.method("BackButtonClick", &Self::BackButtonClick);
}

}  // namespace nibbets::HatDecoration
