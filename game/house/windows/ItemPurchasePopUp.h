#pragma once

#include "game/house/windows/GenericPurchasePopUp.h"

namespace nibbets {

class EggBox;
class ItemBox;
class MinigamePanelUI;

// Opens beside a box, or a story, that the player cannot pay for yet, and offers ways to earn what is missing. Once it
// has come, the bubble closes and what was tapped goes on by itself.
class ItemPurchasePopUp : public GenericPurchasePopUp {
 public:
  using Answer = std::function<void(bool bought)>;

  static constexpr int STARS_FOR_AD = 25;
  static inline Single<ItemPurchasePopUp> Instance;

  std::vector<Ref<MinigamePanelUI>> minigamePanels;
  Ref<UiRect> gridLayoutGroup;
  Ref<SceneObject> adButton;
  float widthOfGame = 0;  // by so much the bubble grows with each game after the first
  SoundItem newDrawingClickSound;

  // At a place in the world, for a box, an egg or a story. The answer may be false and then true.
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
  void OnTouchBegan(Ref<TouchInput> touch);
  void OnCurrencyUpdated(const std::string& currency, int amount);

  Answer onPurchase;
  Ref<ItemBox> currentItemBox;
  Ref<EggBox> currentEggBox;
  std::string currentStoryKey;
  glm::vec3 currentPosition{0};  // in the picture
  float narrowest = 0;           // with one game
  bool transitioning = false;    // an advert or a mini-game begins
};

}  // namespace nibbets
