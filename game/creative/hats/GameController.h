#pragma once

#include "engine/draw/SpriteRenderer.h"
#include "game/creative/hats/HatUI.h"
#include "game/creative/hats/HatsAsset.h"
#include "game/creative/hats/Save.h"
#include "game/creative/hats/Sticker.h"
#include "game/creative/hats/StickerUI.h"
#include "game/creative/hats/StickersAsset.h"
#include "game/creative/hats/Wearer.h"

namespace nibbets::HatDecoration {

// Decorating a hat for a friend. The player takes a hat and pulls stickers onto it. When the hat is sent, the creature that came
// along puts it on, and keeps it in the house.
class GameController : public Component {
 public:
  static constexpr int MAX_STAMPS = 50;
  static inline Single<GameController> Instance;

  // ---- Settings
  Ref<Camera> gameCam;
  Ref<Save> save;
  Ref<Wearer> wearer;
  Ref<SpriteRenderer> displayHat;  // the hat that is decorated
  Ref<HatsAsset> hatSO;
  Ref<StickersAsset> stickerSO;
  Ref<SceneObject> hatButtonTemplate, stickerUITemplate, stickerTemplate;
  Ref<Transform> stickersUIHolder, stickersHolder;
  int decorationSortingOrder = 3;
  Ref<SceneObject> doneButton;
  CurrencyItem rewardCurrency;
  int rewardAmmount = 5;
  SoundItem ButtonClick;

  // ---- The hat
  void OnClickHat(int index);
  int GetActiveHatIndex() const { return activeHat; }
  const HatInfo& ActiveHat() const { return hatSO->hats.at(static_cast<std::size_t>(activeHat)); }
  void DisplayHetSetActive(bool active) { displayHat->object->setActive(active); }

  // ---- Its stickers
  std::vector<Ref<StickerUI>> stickers;      // in the list
  std::vector<Ref<Sticker>> activeStickers;  // on the hat; the last one is in front
  void OnClickSticker(int index, glm::vec3 screenPosition);
  void CreateStamp(int index, glm::vec3 screenPosition);
  void SortStamps(Ref<Sticker> stamp);  // brings the sticker to the front
  void Clear();

  // ---- Leaving
  bool MayLeave() const;
  bool CanSend() const;
  void BackButtonClick();
  void Done();
  void OnDoneCallBack();
  void Leave();

  void onCreated() override;
  void onStarted() override;
  void onFrame() override;
  void onDestroyed() override;
  static void describe(Type<GameController>& type);

 private:
  void SetUpHats();
  void SetUpStickers();
  void BlinkWhenEnoughIsDone();
  Routine LeaveAfter(float seconds);

  Ref<HatUI> hatUI;
  int activeHat = 0;
  int usedItems = 0;
  float gameTimer = 0;
  bool isGamePlay = false;  // a hat has been chosen
  bool doneButtonBlinking = false;
  bool isLeaving = false;
};

}  // namespace nibbets::HatDecoration
