/*
 * Gives the waiting creature the player's skin, puts its head under the hat and lets it rejoice
 * once the hat is done.
 */
#include "game/creative/hats/Wearer.h"

#include "engine/skeleton/SkeletonRenderer.h"
#include "game/backbone/sounds/SoundManager.h"
#include "game/creatures/bodies/AnimationTrack.h"
#include "game/minigames/BaseMinigameController.h"

namespace nibbets::HatDecoration {

void Wearer::onStarted() {
  auto& skeleton = *object->get<SkeletonRenderer>()->skeleton();
  skeleton.setSkin(BaseMinigameController::PlayersSkin());
  skeleton.setToSetUpPose();
}

void Wearer::StandUnder(glm::vec3 hatPosition, glm::vec3 hatOffset) {
  // This is where the hat would sit now, and the whole creature is moved by what is lacking. If
  // that place is (1, 3) and the hat is at (0, 5), the creature moves by (-1, 2). Its own z is
  // kept, so its depth doesn't change.
  const auto itsPlace = hat->hatGO->transform->parent()->toWorld({hatOffset.x, hatOffset.y, 0});
  const auto way = hatPosition - itsPlace;
  transform->setPosition(transform->position() + glm::vec3(way.x, way.y, 0));
}

void Wearer::Wear(std::shared_ptr<CraftedHat> crafted) {
  hat->animalKey = BaseMinigameController::PlayersAnimal();
  hat->SetHat(std::move(crafted));
  object->get<SkeletonRenderer>()->state()->set(TrackBody, joy.animation, true);
  SoundManager::Play(&joySound);
}

void Wearer::describe(Type<Wearer>& type) {
  type.field("hat", &Wearer::hat).field("eyes", &Wearer::eyes).field("joy", &Wearer::joy).field("joySound", &Wearer::joySound);
}

}  // namespace nibbets::HatDecoration
