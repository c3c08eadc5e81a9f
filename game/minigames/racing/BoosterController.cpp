#include "game/minigames/racing/BoosterController.h"

#include "engine/input/Input.h"
#include "game/backbone/saving/SavedDataHelper.h"
#include "game/minigames/racing/BoosterTokenItem.h"
#include "game/minigames/racing/GameManager.h"
#include "game/minigames/racing/PetsRacingUI.h"

namespace nibbets::PetsRacing {
namespace {

constexpr int kMostBoosters = 999;  // a larger saved amount of a booster is damaged
constexpr int kMostTokens = 99;     // a larger saved number of tokens is damaged

}  // namespace

void BoosterController::onCreated() {
  boosterTokenCount = SavedDataHelper::ReadStep(BOOSTER_TOKEN_SAVEDATA_KEY, kMostTokens, 0);
  boostersSavedData.emplace(BOOSTERS_SAVEDATA_CONTAINER_KEY, 0, '|', true, true);
  RefreshBoosterUIFill();
}

// ---- Using boosters

// The coin generator can be used again while it is active; the paddle and the spring cannot. Children who tap it twice mean one generator.
// A tap that came too early, such as before the start, does not count: children then tap on and on until the booster helps.
void BoosterController::Use(Boosters booster) {
  const bool isSecondTap = std::ranges::any_of(Input::touches(), [](auto& touch) { return touch.isOver() && touch.isSecondTap; });
  if (isSecondTap && justUsed == booster) return;
  justUsed.reset();
  const auto& game = *GameManager::Instance;
  if (!game.gameStarted || game.gamePaused || GetBoosterAmount(booster) < 1) return;
  if (booster != Boosters::CoinGenerator && IsBoosterActive(booster)) return;
  const auto found = boosters.find(booster);
  if (found == boosters.end() || !found->second || !found->second->Use()) return;
  justUsed = booster;
  GameManager::Instance->ChangeBoosterAmount(booster, -1);
}

bool BoosterController::IsBoosterActive(Boosters booster) const {
  const auto found = boosters.find(booster);
  return found != boosters.end() && found->second && found->second->IsBoosterActive();
}

void BoosterController::DisableActiveBooster(Boosters booster) {
  if (IsBoosterActive(booster)) boosters.at(booster)->Disable();
}

void BoosterController::ExpireBooster(Boosters booster) {
  if (IsBoosterActive(booster)) boosters.at(booster)->Expire();
}

// ---- Owned boosters and tokens

int BoosterController::GetBoosterAmount(Boosters booster) {
  return std::clamp(boostersSavedData->GetValue(static_cast<int>(booster)), 0, kMostBoosters);
}

int BoosterController::ChangeBoosterAmount(Boosters booster, int amount) {
  boostersSavedData->SetValue(static_cast<int>(booster), GetBoosterAmount(booster) + amount);
  return GetBoosterAmount(booster);
}

void BoosterController::TrySpawnBoosterToken(Ref<Platform> platform) {
  if (Random::range(0.f, 1.f) < tokenSpawnChance) instantiate(boosterTokenPrefab)->get<BoosterTokenItem>()->SetPlatform(platform);
}

// The four tokens are spent only when the prize is counted. If the player leaves before, the next race begins with the prize
// wheel. Tokens that arrive until then belong to the next set.
void BoosterController::CollectBoosterToken() {
  SetTokens(boosterTokenCount + 1);
  if (boosterTokenCount == BOOSTER_TOKENS_REQUIRED) GameManager::Instance->racingUI->OpenBoosterRewardUI();
}

void BoosterController::SpendSet() { SetTokens(std::max(boosterTokenCount - BOOSTER_TOKENS_REQUIRED, 0)); }

void BoosterController::SetTokens(int count) {
  boosterTokenCount = count;
  SavedData::SetInt(BOOSTER_TOKEN_SAVEDATA_KEY, count);
  RefreshBoosterUIFill();
}

void BoosterController::RefreshBoosterUIFill() { boosterFillImage->setFillAmount(static_cast<float>(boosterTokenCount) / BOOSTER_TOKENS_REQUIRED); }

void BoosterController::describe(Type<BoosterController>& type) {
  using Self = BoosterController;
  type.field("boosterTokenPrefab", &Self::boosterTokenPrefab).field("boosterFillImage", &Self::boosterFillImage);
  type.field("wheelPartData", &Self::wheelPartData).field("tokenSpawnChance", &Self::tokenSpawnChance);
  type.method("UsePaddleBooster", &Self::UsePaddleBooster).method("UseSpringBooster", &Self::UseSpringBooster);
  type.method("UseCoinGeneratorBooster", &Self::UseCoinGeneratorBooster);
}

}  // namespace nibbets::PetsRacing
