/*
 * Takes creatures from the finish line to the podium. Each goes through a chain of steps: a jump
 * onto the landing stage, a run that `onFrame` moves along, a jump onto the podium and the
 * celebration. The index in `finishedNibbets` is the creature's place and is handed from step to
 * step, so entries may only be added at the end and never removed or sorted. `ActivateCam` has to
 * name the player's creature before it celebrates, since that celebration alone leads to the win
 * window.
 */
#include "game/minigames/racing/FinishPodium.h"

#include "engine/camera/CameraFraming.h"
#include "engine/draw/SpriteRenderer.h"
#include "game/backbone/sounds/SoundManager.h"
#include "game/minigames/racing/GameManager.h"

namespace nibbets::PetsRacing {
namespace {

constexpr float kBetweenPrizes = 0.7f;
constexpr float kThere = 0.05f;
constexpr float kApart = 0.8f;  // units between two creatures that run to the podium
constexpr float kBehindTheWinner = 0.4f;
constexpr float kSecondsOfJoy = 2;  // time on the podium before the win window opens

}  // namespace

void FinishPodium::onCreated() {
  vCam->object->setActive(false);
  winPopUp->setActive(false);
}

void FinishPodium::onStarted() { SpawnPrizes(); }

// There are prizes only for as many places as creatures take part in the race.
void FinishPodium::SpawnPrizes() {
  // With rewards and spots for three places but a single rival, this gives min(3, 3, 2) = 2. The
  // rivals do not exist yet at this time, so `GetEnemyCount` tells how many there will be.
  const auto places = std::min({winCurrencies.size(), prizePlaces.size(), static_cast<std::size_t>(GameManager::Instance->GetEnemyCount()) + 1});
  for (std::size_t place = 0; place < places; ++place) {
    // Counts across all currencies of the place, so that they share one row: amounts of 2 and 1
    // stand at 0, 0.7 and 1.4 units.
    int count = 0;
    for (auto& [currency, amount] : winCurrencies[place].currencies)
      for (int i = 0; i < amount; ++i) {
        const auto prize = instantiate(prizePrefab, Ref<Transform>(transform));
        prize->transform->setPosition(prizePlaces[place]->position() + glm::vec3(kBetweenPrizes * static_cast<float>(count++), 0, 0));
        prize->get<SpriteRenderer>()->sprite = currency.Icon();
      }
  }
}

void FinishPodium::ActivateCam(bool active, Ref<PlayerNibbet> winner) {
  player = winner;
  vCam->follow = winner->transform;
  vCam->object->setActive(active);
}

// ---- On the way to the podium

void FinishPodium::OnFinish(Ref<Nibbet> nibbet) {
  finishedNibbets.push_back({nibbet});
  // The steps get an index and not a reference, which would dangle when the list grows while a
  // creature is still in the air.
  JumpOnFinishPlatform(finishedNibbets.size() - 1);
}

void FinishPodium::JumpOnFinishPlatform(std::size_t place) {
  auto& nibbet = *finishedNibbets[place].nibbet;
  if (nibbet.currentPlatform) nibbet.currentPlatform->SetSpeed(nibbet.currentPlatform->GetPlatformSpeed() / 2, false);
  nibbet.startLine = nullptr;
  nibbet.RemoveFromPlatform();
  auto& body = *nibbet.GetAnimationsController();
  body.EnableUpdate(false);
  // A race won by the debug command skips the jump here and the run in `onFrame`.
  if (GameManager::Instance->debugWin) {
    nibbet.transform->setPosition(transform->position());
    return StartRunning(place);
  }
  const auto landing = jumpOnPlatformCollider->closestPoint(nibbet.transform->position());
  body.JumpTo({landing, -1}, JumpLandingType::Instant, false, [this, place](bool) { StartRunning(place); }, {});
}

void FinishPodium::StartRunning(std::size_t place) {
  finishedNibbets[place].isRunning = true;
  auto& body = *finishedNibbets[place].nibbet->GetAnimationsController();
  body.SetWalkSpeed(2, 2);
  body.UpdateWalking();
}

// Creatures that finish together land on the same spot; each one lets those before it run ahead, so that all are seen.
bool FinishPodium::HasToWait(std::size_t place) const {
  const glm::vec2 here(finishedNibbets[place].nibbet->transform->position());
  // Looks only at better places. The first creature therefore never waits, and two creatures
  // cannot wait for each other. One that has stopped running no longer holds anybody up.
  return std::any_of(finishedNibbets.begin(), finishedNibbets.begin() + static_cast<std::ptrdiff_t>(place), [here](auto& before) {
    return before.isRunning && before.nibbet && glm::distance(glm::vec2(before.nibbet->transform->position()), here) < kApart;
  });
}

void FinishPodium::onFrame() {
  for (std::size_t place = 0; place < finishedNibbets.size(); ++place) {
    auto& [nibbet, isRunning] = finishedNibbets[place];
    if (!isRunning || !nibbet || HasToWait(place)) continue;
    const auto here = nibbet->transform->position();
    const glm::vec3 way = glm::vec3(jumpOnPodiumCollider->closestPoint(here), here.z) - here;
    const float step = Nibbet::kSpeedOnLand * Time::delta();
    // A creature less than one step away counts as there, otherwise a long frame would carry it
    // past the goal and back again. With a step of 0.2, a way of 0.15 is the end of the run.
    if (glm::length(way) > std::max(kThere, step) && !GameManager::Instance->debugWin) {
      nibbet->transform->setPosition(here + glm::normalize(way) * step);
    } else {
      // Cleared before the jump, or the next frame would start the jump again.
      isRunning = false;
      JumpOnFinishPodium(place);
    }
  }
}

void FinishPodium::JumpOnFinishPodium(std::size_t place) {
  auto& nibbet = *finishedNibbets[place].nibbet;
  nibbet.finishPodium = this;
  auto& body = *nibbet.GetAnimationsController();
  body.SetWalkSpeed(0, 0);
  // Creatures beyond the last spot share it: with three spots, place 3 gets index 2. There must be
  // at least one spot.
  const auto to = podiumPlaces[std::min(place, podiumPlaces.size() - 1)]->position();
  body.JumpTo(to, JumpLandingType::Instant, false, [this, place](bool) { Celebrate(place); }, {});
}

// ---- On the podium

void FinishPodium::Celebrate(std::size_t place) {
  auto& nibbet = *finishedNibbets[place].nibbet;
  auto& body = *nibbet.GetAnimationsController();
  body.SetEmotion(Emotion::Positive);
  body.PlayWinAnimation(static_cast<int>(place));
  // The others move back a little and end here; the camera, the music and the win window belong to
  // the player's creature.
  if (!player || Ref<Nibbet>(player) != finishedNibbets[place].nibbet) {
    nibbet.transform->setPosition(nibbet.transform->position() + glm::vec3(0, 0, kBehindTheWinner));
    return;
  }
  vCam->follow = vCam->lookAt = winnerPodium;
  if (const auto framing = vCam->object->get<CameraFraming>()) framing->trackedOffset = {0, 1.1f, 0};
  SoundManager::Play(&winAudioClip);
  // This sign is for a victory, while the win window follows for any place.
  if (place == 0) winPopUp->setActive(true);
  WaitForNextButton();
}

void FinishPodium::WaitForNextButton() {
  // Only asks for the window. `GameManager` opens it once the prize wheel is not in use.
  after(kSecondsOfJoy, [] { GameManager::Instance->ShowGameWinPopUp(); });
}

void FinishPodium::describe(Type<FinishPodium>& type) {
  using Self = FinishPodium;
  type.field("winCurrencies", &Self::winCurrencies).field("podiumPlaces", &Self::podiumPlaces).field("prizePlaces", &Self::prizePlaces);
  type.field("runningSounds", &Self::runningSounds).field("winAudioClip", &Self::winAudioClip).field("prizePrefab", &Self::prizePrefab);
  type.field("winPopUp", &Self::winPopUp).field("jumpOnPlatformCollider", &Self::jumpOnPlatformCollider);
  type.field("jumpOnPodiumCollider", &Self::jumpOnPodiumCollider).field("vCam", &Self::vCam).field("winnerPodium", &Self::winnerPodium);
}

}  // namespace nibbets::PetsRacing
