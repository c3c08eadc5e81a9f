#pragma once

#include <map>

#include "engine/ui/Image.h"
#include "game/backbone/saving/SaveDataContainer.h"
#include "game/minigames/racing/Boosters.h"
#include "game/minigames/racing/IRacingBooster.h"
#include "game/minigames/racing/Platform.h"

namespace nibbets::PetsRacing {

// What the player owns of each booster, and the tokens that lead to the next one: four of them bring the prize wheel.
class BoosterController : public Component {
 public:
  static constexpr int BOOSTER_TOKENS_REQUIRED = 4;
  static constexpr const char* BOOSTER_TOKEN_SAVEDATA_KEY = "Racing Booster Tokens";
  static constexpr const char* BOOSTERS_SAVEDATA_CONTAINER_KEY = "Racing Boosters Collected";

  // ---- Settings
  Ref<SceneObject> boosterTokenPrefab;
  Ref<Image> boosterFillImage;
  std::vector<BoosterWheelPart> wheelPartData;
  float tokenSpawnChance = 0.1f;  // for each raft without a star

  // ---- At work
  void UsePaddleBooster() { Use(Boosters::Paddle); }
  void UseSpringBooster() { Use(Boosters::Spring); }
  void UseCoinGeneratorBooster() { Use(Boosters::CoinGenerator); }
  bool IsBoosterActive(Boosters booster) const;
  void DisableActiveBooster(Boosters booster);
  void ExpireBooster(Boosters booster);
  void RegisterBooster(Boosters booster, Ref<IRacingBooster> object) { boosters[booster] = object; }

  // ---- What the player owns
  int GetBoosterAmount(Boosters booster);
  int ChangeBoosterAmount(Boosters booster, int amount);
  void TrySpawnBoosterToken(Ref<Platform> platform);
  void CollectBoosterToken();
  bool IsSetComplete() const { return boosterTokenCount >= BOOSTER_TOKENS_REQUIRED; }
  void SpendSet() { SetTokens(0); }  // the prize has been counted
  Ref<Image> GetBoosterProgressBar() const { return boosterFillImage; }

  void onCreated() override;
  static void describe(Type<BoosterController>& type);

 private:
  void Use(Boosters booster);
  void SetTokens(int count);
  void RefreshBoosterUIFill();

  std::optional<SaveDataContainer<int>> boostersSavedData;
  std::map<Boosters, Ref<IRacingBooster>> boosters;
  int boosterTokenCount = 0;
};

}  // namespace nibbets::PetsRacing
