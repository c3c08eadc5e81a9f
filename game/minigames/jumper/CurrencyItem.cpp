/*
 * Lays one coin on an ordinary leaf or `finishAmount` coins at the finish, and books them when
 * collected. `Init` settles amount and currency, `SetCurrency` rebuilds the pictures to match, and
 * `Collect` credits those two values at once, without waiting for a picture to fly.
 */
#include "game/minigames/jumper/CurrencyItem.h"

#include "game/house/purse/CurrencyManagerData.h"
#include "game/minigames/MinigameManager.h"
#include "game/minigames/jumper/GameManager.h"

namespace nibbets::JumperV3 {

// Items are pooled: one that lay at the finish before must become an ordinary coin again.
void CurrencyItem::Init(Ref<GridTile> gridTile) {
  PlatformItem::Init(gridTile);
  // `SetCurrency` overwrites `currencyReward`, so the currency from the first set-up is remembered
  // here for later uses.
  if (usualCurrency.empty()) usualCurrency = currencyReward;
  auto& game = *GameManager::Instance;
  collectSound = &game.currencyCollectSound;
  const bool isAtTop = tile->Row() >= game.currentLevelHeight;
  immuneToMagnet = isAtTop;
  SetCurrency(isAtTop ? finishAmount : 1, usualCurrency);
}

void CurrencyItem::SetCurrency(int coins, const std::string& currency) {
  constexpr glm::vec3 kFirst{-0.3f, 0, 0}, kStep{0.3f, 0, 0.1f};
  // Goes through a copy, because destroying a child may change the list of children.
  for (auto* child : std::vector(transform->children())) destroyNow(child->object);
  currencyReward = currency;
  amount = coins;
  const auto* data = CurrencyManagerData::GetValue(currency);
  itemSprite = data ? data->sprite : nullptr;
  for (int i = 0; i < coins; ++i) {
    // Three coins stand at x -0.3, 0 and 0.3 with z 0, 0.1 and 0.2; a single coin stays in the
    // middle.
    const auto place = coins > 1 ? kFirst + kStep * static_cast<float>(i) : glm::vec3(0);
    const auto putAside = [place](const Ref<SpriteRenderer>& picture) {
      picture->transform->setLocalPosition({place.x, picture->transform->localPosition().y, place.z});
    };
    putAside(SpawnItemSprite());
    if (hasShadow) putAside(SpawnShadowSprite());
  }
}

bool CurrencyItem::Collect(bool) {
  auto& game = *GameManager::Instance;
  game.player->PlayCollectCurrencyParticle();
  MinigameManager::Instance->AddReceivedAward(currencyReward, amount);
  game.AddCollectedCurrency(currencyReward, amount);
  return true;
}

void CurrencyItem::describe(Type<CurrencyItem>& type) { type.base<PlatformItem>().field("currencyReward", &CurrencyItem::currencyReward); }

}  // namespace nibbets::JumperV3
