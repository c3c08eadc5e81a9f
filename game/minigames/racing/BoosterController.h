#pragma once

#include <map>

#include "engine/ui/Image.h"
#include "game/backbone/saving/SaveDataContainer.h"
#include "game/minigames/racing/Boosters.h"
#include "game/minigames/racing/IRacingBooster.h"
#include "game/minigames/racing/Platform.h"

namespace nibbets::PetsRacing {

// Keeps how many of each booster the player owns, and the tokens: four of them open the prize wheel, which gives a booster.
class BoosterController : public Component {
 public:
  static constexpr int BOOSTER_TOKENS_REQUIRED = 4;
  static constexpr const char* BOOSTER_TOKEN_SAVEDATA_KEY = "Racing Booster Tokens";
  static constexpr const char* BOOSTERS_SAVEDATA_CONTAINER_KEY = "Racing Boosters Collected";

  // ---- Settings
  Ref<SceneObject> boosterTokenPrefab;
  Ref<Image> boosterFillImage;
  std::vector<BoosterWheelPart> wheelPartData;
  float tokenSpawnChance = 0.1f;  // chance of a token on each raft without a star

  // ---- Using boosters
  void UsePaddleBooster() { Use(Boosters::Paddle); }
  void UseSpringBooster() { Use(Boosters::Spring); }
  void UseCoinGeneratorBooster() { Use(Boosters::CoinGenerator); }
  bool IsBoosterActive(Boosters booster) const;
  void DisableActiveBooster(Boosters booster);
  void ExpireBooster(Boosters booster);
  void RegisterBooster(Boosters booster, Ref<IRacingBooster> object) { boosters[booster] = object; }

  // ---- Owned boosters and tokens
  int GetBoosterAmount(Boosters booster);
  int ChangeBoosterAmount(Boosters booster, int amount);
  void TrySpawnBoosterToken(Ref<Platform> platform);
  void CollectBoosterToken();
  bool IsSetComplete() const { return boosterTokenCount >= BOOSTER_TOKENS_REQUIRED; }
  void SpendSet();  // call it once the player has the prize
  Ref<Image> GetBoosterProgressBar() const { return boosterFillImage; }

  void onCreated() override;
  static void describe(Type<BoosterController>& type);

 private:
  void Use(Boosters booster);
  void SetTokens(int count);
  void RefreshBoosterUIFill();

  std::optional<SaveDataContainer<int>> boostersSavedData;
  std::map<Boosters, Ref<IRacingBooster>> boosters;
  std::optional<Boosters> justUsed;  // by the last tap that counted
  int boosterTokenCount = 0;
};

}  // namespace nibbets::PetsRacing
