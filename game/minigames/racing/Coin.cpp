/*
 * Pays the player once for a star and shows it with the picture of the currency earned in the
 * race.
 */
#include "game/minigames/racing/Coin.h"

#include "game/backbone/sounds/SoundManager.h"
#include "game/minigames/racing/GameManager.h"

namespace nibbets::PetsRacing {

void Coin::SetPlatform(Ref<Platform> platform) {
  PlatformItem::SetPlatform(platform);
  spriteRend->sprite = GameManager::Instance->EarnCurrency.Icon();
}

void Coin::OnTouched(Nibbet& nibbet) {
  auto* player = dynamic_cast<PlayerNibbet*>(&nibbet);
  if (!player || collected) return;
  // The star stays for another second, and must not pay again.
  collected = true;
  SoundManager::Play(&pickUpSound);
  player->OnPickUpCoin();
  animator->setBool("Destroy", true);
  destroy(object, 1);
}

}  // namespace nibbets::PetsRacing
