#pragma once

#include "game/house/windows/GenericPurchasePopUp.h"

namespace nibbets {

class EggBox;
class ItemBox;
class MinigamePanelUI;

// Opens beside a box or story that the player cannot pay for yet, and offers ways to earn the missing currency. Once the player
// has earned it, the bubble closes and the purchase continues by itself.
class ItemPurchasePopUp : public GenericPurchasePopUp {
 public:
  using Answer = std::function<void(bool bought)>;

  static constexpr int STARS_FOR_AD = 25;
  static inline Single<ItemPurchasePopUp> Instance;

  std::vector<Ref<MinigamePanelUI>> minigamePanels;
  Ref<UiRect> gridLayoutGroup;
  Ref<SceneObject> adButton;
  float widthOfGame = 0;  // by which the bubble gets wider for each game after the first
  SoundItem newDrawingClickSound;

  // Opens the bubble at `position` in the world, for a box, an egg or a story. `onPurchase` may be called with false and later
  // with true.
  void Open(glm::vec2 position, Ref<ItemBox> itemBox, Ref<EggBox> eggBox, const std::string& stKey, Answer onPurchase);
  void Close() override { CloseWindow(); }
  void CloseWindow();
  void OnPressAdButton();
  void OnClickMinigame(int minigameID);
  void OnClickMinigameWindowButton();

  void onCreated() override;
  void onStarted() override;
  void onEnabled() override;
  void onDisabled() override;
  static void describe(Type<ItemPurchasePopUp>& type);

 private:
  void OfferGames();
  void Place();
  std::string KeyOfPurchase() const;  // tag of the thing, or key of the creature or story
  void OnTouchBegan(Ref<TouchInput> touch);
  void OnCurrencyUpdated(const std::string& currency, int amount);

  Answer onPurchase;
  Ref<ItemBox> currentItemBox;
  Ref<EggBox> currentEggBox;
  std::string currentStoryKey;
  glm::vec3 currentPosition{0};  // in the picture, from 0 to 1
  float narrowest = 0;           // width of the bubble with one game
  bool transitioning = false;    // an advertisement or a mini-game is starting; buttons are ignored
};

}  // namespace nibbets
