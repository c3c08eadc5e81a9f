#pragma once

#include "engine/camera/VirtualCamera.h"
#include "engine/physics/Collider2D.h"
#include "game/minigames/racing/CurrencyAmount.h"
#include "game/minigames/racing/PlayerNibbet.h"

namespace nibbets::PetsRacing {

// The end of the course: a landing stage with the podium behind it. Creatures that finish climb the podium and dance there. The
// win window opens after the player's creature has got there.
class FinishPodium : public Component {
 public:
  // ---- Settings; the lists begin with the first place
  std::vector<CurrencyAmountList> winCurrencies;
  std::vector<Ref<Transform>> podiumPlaces, prizePlaces;

  std::vector<SoundItem> runningSounds;
  SoundItem winAudioClip;
  Ref<SceneObject> prizePrefab, winPopUp;
  Ref<Collider2D> jumpOnPlatformCollider;  // the landing stage
  Ref<Collider2D> jumpOnPodiumCollider;    // from here the creatures jump onto the podium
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
    bool isRunning = false;  // whether the creature runs along the landing stage
  };
  void JumpOnFinishPlatform(std::size_t place);
  void StartRunning(std::size_t place);
  bool HasToWait(std::size_t place) const;
  void JumpOnFinishPodium(std::size_t place);
  void Celebrate(std::size_t place);
  void WaitForNextButton();

  std::vector<FinishedNibbet> finishedNibbets;  // the winner first
  Ref<PlayerNibbet> player;                     // set when the player's creature has finished
};

}  // namespace nibbets::PetsRacing
