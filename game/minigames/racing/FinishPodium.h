#pragma once

#include "engine/camera/VirtualCamera.h"
#include "engine/physics/Collider2D.h"
#include "game/minigames/racing/CurrencyAmount.h"
#include "game/minigames/racing/PlayerNibbet.h"

namespace nibbets::PetsRacing {

// The end of the course: a landing stage, and behind it the podium. Everybody who arrives climbs it and dances; the race
// is over for the player once their own creature does.
class FinishPodium : public Component {
 public:
  // ---- Settings, for each place from the first on
  std::vector<CurrencyAmountList> winCurrencies;
  std::vector<Ref<Transform>> podiumPlaces, prizePlaces;

  std::vector<SoundItem> runningSounds;
  SoundItem winAudioClip;
  Ref<SceneObject> prizePrefab, winPopUp;
  Ref<Collider2D> jumpOnPlatformCollider;  // the landing stage
  Ref<Collider2D> jumpOnPodiumCollider;    // where they take off for the podium
  Ref<VirtualCamera> vCam;
  Ref<Transform> winnerPodium;

  void OnFinish(Ref<Nibbet> nibbet);
  int GetFinishPlace() const { return static_cast<int>(finishedNibbets.size()); }
  void ActivateCam(bool active, Ref<PlayerNibbet> winner);
  void SpawnPrizes();

  void onCreated() override;
  void onStarted() override;
  void onFrame() override;
  static void describe(Type<FinishPodium>& type);

 private:
  struct FinishedNibbet {
    Ref<Nibbet> nibbet;
    bool isRunning = false;  // along the landing stage
  };
  void JumpOnFinishPlatform(std::size_t place);
  void StartRunning(std::size_t place);
  void JumpOnFinishPodium(std::size_t place);
  void Celebrate(std::size_t place);
  void WaitForNextButton();

  std::vector<FinishedNibbet> finishedNibbets;  // the winner first
  Ref<PlayerNibbet> player;                     // once it has arrived
};

}  // namespace nibbets::PetsRacing
