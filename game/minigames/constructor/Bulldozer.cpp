/*
 * Moves the bulldozer from `startPos` to `endPos` in physics steps and resets the level behind the
 * cover. `DriveBy` starts the run, `onPhysicsStep` asks `GameManager` for the cover on the way,
 * and the callback resets the level and parks the machine. `Stop` also ends a run that passes
 * `endPos` first.
 */
#include "game/minigames/constructor/Bulldozer.h"

#include "game/backbone/sounds/SoundManager.h"
#include "game/minigames/constructor/GameManager.h"

namespace nibbets::ConstructorMinigame {

void Bulldozer::DriveBy() {
  if (driving || !isActive()) return;
  transform->setPosition(startPos);
  rightWallCollider->setEnabled(false);
  SoundManager::Play(&driveBySFX);
  driving = true;
}

void Bulldozer::onPhysicsStep() {
  if (!driving) return;
  transform->setPosition(transform->position() + (endPos - startPos) * speed * Time::kPhysicsStep);
  for (auto& wheel : wheels) wheel->setLocalEuler({0, 0, wheel->localEuler().z - speed * wheelSpeed * Time::kPhysicsStep});
  // Measured along x alone, so `startPos` and `endPos` must differ in x. At a speed of 0.25 the
  // cover is due after about 1.6 seconds and the end after 4.
  const float progress = (transform->position().x - startPos.x) / (endPos.x - startPos.x);
  // `ChangeBehindCover` refuses while another scene change runs; the next physics step then tries again.
  if (progress > kCoversAt && !triggeredSceneTransition && GameManager::Instance->ChangeBehindCover([this] { OnTransitionOutDone(); })) {
    triggeredSceneTransition = true;
    SoundManager::PlayRandom(animalShoutSFX);
  }
  if (progress > 1) Stop();
}

void Bulldozer::OnTransitionOutDone() {
  GameManager::Instance->ResetLevel();
  Stop();
}

void Bulldozer::Stop() {
  // Clears both flags, so that the next drive can ask for the cover again.
  driving = triggeredSceneTransition = false;
  transform->setPosition(startPos);
  if (rightWallCollider) rightWallCollider->setEnabled(true);
}

void Bulldozer::describe(Type<Bulldozer>& type) {
  using Self = Bulldozer;
  type.field("startPos", &Self::startPos).field("endPos", &Self::endPos).field("speed", &Self::speed).field("wheelSpeed", &Self::wheelSpeed);
  type.field("wheels", &Self::wheels).field("rightWallCollider", &Self::rightWallCollider).field("driveBySFX", &Self::driveBySFX);
  type.field("animalShoutSFX", &Self::animalShoutSFX).method("DriveBy", &Self::DriveBy);
}

}  // namespace nibbets::ConstructorMinigame
