#pragma once

#include "engine/camera/VirtualCamera.h"
#include "framework/Prelude.h"
#include "game/backbone/sounds/SoundItem.h"

namespace nibbets::PetsRacing {

class EnemyNibbet;
class Nibbet;
class PlayerNibbet;

// The bridge from which the creatures hop onto their first rafts: first the player's creature, then the others.
class StartLine : public Component {
 public:
  std::vector<Ref<Transform>> startingPositions;  // the player's creature takes the second one
  Ref<VirtualCamera> vCam;
  std::vector<SoundItem> runningSounds;

  void SetPlayerNibbet(Ref<PlayerNibbet> nibbet, int startingIndex);
  void SetEnemyNibbet(Ref<EnemyNibbet> nibbet, int startingIndex);
  void StartRunning();
  Ref<Transform> GetPosition(int index) const { return startingPositions.at(static_cast<std::size_t>(index)); }
  void ActivateCam(bool activate) { vCam->object->setActive(activate); }

  void onFrame() override;
  static void describe(Type<StartLine>& type);

 private:
  struct Runner {
    Ref<Nibbet> nibbet;
    Ref<Transform> place;
  };
  void Add(Ref<Nibbet> nibbet, int startingIndex);
  void Arrive(Nibbet& nibbet);

  std::vector<Runner> nibbets;
  bool started = false;
};

}  // namespace nibbets::PetsRacing
