#include "game/progression/albums/PetsCollectionUI.h"

#include "engine/ui/Button.h"
#include "framework/analytics/GoogleAnalytics.h"
#include "game/backbone/camera/CameraController.h"
#include "game/backbone/sounds/SoundManager.h"
#include "game/house/HouseCreatures.h"
#include "game/progression/eggs/EggUI.h"

namespace nibbets {
namespace {
constexpr float kLayoutTime = 0.1f, kTimeToCreature = 1.5f;
}

void PetsCollectionUI::onCreated() {
  Instance.claim(this, Duplicate::NewestWins);
  UserInterfaceBase::onCreated();
}

// The window's object has to start active, otherwise `Instance` would not be set. Its scale hides it until `Settle`.
void PetsCollectionUI::onStarted() {
  transform->setLocalScale({0, 0, 1});
  MakeEggs();
  after(kLayoutTime, [this] { Settle(); });
}

void PetsCollectionUI::MakeEggs() {
  for (auto& row : AnimalManager::Instance->Data()->animalDict) {
    const auto key = row.Key;
    const auto tile = instantiate(eggPrefab, content->transform);
    tile->name = "Tile " + key;
    const auto egg = tile->get<EggUI>();
    egg->animalKey = key;
    egg->lockedEggColor = lockedEggColor;
    egg->UpdateEggSprite();
    animalEggs[key] = egg;
    tile->get<Button>()->onClick.add(this, [this, key] { OnEggClick(key); });
  }
}

// Switches the layout off once it has placed the tiles, so that a tile can grow without pushing the others away.
void PetsCollectionUI::Settle() {
  if (contentSizeFitter) contentSizeFitter->setEnabled(false);
  if (gridLayout) gridLayout->setEnabled(false);
  if (!isOpen() && !isMoving()) object->setActive(false);
}

void PetsCollectionUI::Open() {
  if (isMoving()) return;
  if (isOpen()) {
    OnClose();
    TweenClose();
    GoogleAnalytics::TrackPageview("House");
  } else {
    GoogleAnalytics::TrackPageview("Pets Collection");
    OnOpen();
    TweenOpen();
  }
  for (auto& [key, egg] : animalEggs) egg->UpdateEggSprite();
}

void PetsCollectionUI::Close() {
  UserInterfaceBase::Close();
  OnClose();
  GoogleAnalytics::TrackPageview("House");
}

void PetsCollectionUI::UpdateEgg(const std::string& animalKey) {
  if (const auto egg = animalEggs.find(animalKey); egg != animalEggs.end()) egg->second->UpdateEggSprite();
}

// Closes the window before the camera moves: closing enables touches in the house, which `ScrollTo` disables until the camera has
// arrived.
void PetsCollectionUI::OnEggClick(const std::string& animalKey) {
  PlayUIClickSound();
  const auto creature = HouseCreatures::Instance->GetAnimalObject(animalKey);
  if (!creature || isMoving()) return;
  Close();
  CameraController::Instance->ScrollTo(Ref<Transform>(creature->transform), {}, kTimeToCreature);
}

void PetsCollectionUI::PlayUIClickSound() { SoundManager::Play(&uiClickSound); }

void PetsCollectionUI::describe(Type<PetsCollectionUI>& type) {
  using Self = PetsCollectionUI;
  type.base<UserInterfaceBase>().field("eggPrefab", &Self::eggPrefab).field("lockedEggColor", &Self::lockedEggColor);
  type.field("content", &Self::content).field("contentSizeFitter", &Self::contentSizeFitter).field("gridLayout", &Self::gridLayout);
  type.field("uiClickSound", &Self::uiClickSound).method("PlayUIClickSound", &Self::PlayUIClickSound);
}

}  // namespace nibbets
