#include "game/minigames/racing/PlayerNibbet.h"

#include "engine/input/Input.h"
#include "engine/input/Screen.h"
#include "game/minigames/racing/GameManager.h"
#include "game/minigames/racing/LevelGenerator.h"

namespace nibbets::PetsRacing {
namespace {

constexpr float kLessSpeed = 0.4f;
constexpr float kShortestSwipe = 60, kShareOfHeight = 1.f / 12;  // pixels, and as a part of a low picture's height

}  // namespace

void PlayerNibbet::onCreated() {
  HandleImageGO = findObject("HandlePlayer");
  Nibbet::onCreated();
  Listen("UpArrow", JumpDirection::UP);
  Listen("UpClickableArea", JumpDirection::UP);
  Listen("DownArrow", JumpDirection::DOWN);
  Listen("DownClickableArea", JumpDirection::DOWN);
  GameManager::Instance->GetVirtualCamera()->follow = transform;
}

void PlayerNibbet::Listen(const char* button, JumpDirection direction) {
  if (const auto found = findObject(button)) found->get<Button>()->onClick.add(this, [this, direction] { OnPressButton(direction); });
}

void PlayerNibbet::onStarted() {
  Nibbet::onStarted();
  animationsController->SetEmotion(Emotion::Positive);
}

bool PlayerNibbet::IsRacing() const {
  const auto& game = *GameManager::Instance;
  return game.gameStarted && !game.gamePaused && !gameEnded && !IsFinished();
}

void PlayerNibbet::onFrame() {
  Nibbet::onFrame();
  if (!IsRacing()) {
    swipeStarts.clear();
    return;
  }
  if (IsAtTheEndOfPlatform()) SlowDown();
  ReadSwipes();
  animationsController->LookAt(transform->position() + glm::vec3(3, 0, 0));
}

// Friends who have fallen into the water may hold up the rafts, so that one who never hops would never arrive. They come out when the
// player's raft stands still.
void PlayerNibbet::SlowDown() {
  jumpTimer += Time::delta();
  if (jumpTimer < timeToHelp || !currentPlatform) return;
  jumpTimer = 0;
  if (currentPlatform->GetPlatformSpeed() == 0) LevelGenerator::Instance->RestartEnemies();
  currentPlatform->SetSpeed(currentPlatform->GetPlatformSpeed() - kLessSpeed, false);
}

// ---- Player input

// A swipe may begin while the creature is still in the air. The creature must only be able to hop when the swipe ends.
void PlayerNibbet::ReadSwipes() {
  for (auto& touch : Input::touches()) {
    if (touch.phase == TouchPhase::Began) swipeStarts[touch.finger] = touch.position;
    if (touch.phase != TouchPhase::Ended && touch.phase != TouchPhase::Canceled) continue;
    const auto start = swipeStarts.extract(touch.finger);
    if (!start.empty() && touch.phase == TouchPhase::Ended && CanJump()) EndSwipe(touch.position.y - start.mapped().y);
  }
}

void PlayerNibbet::EndSwipe(float upwards) {
  const float way = Screen::fingerWay(upwards), height = Screen::fingerWay(static_cast<float>(Screen::height()));
  const float shortest = std::min(kShortestSwipe, height * kShareOfHeight);
  if (way > shortest) swipeRegisteredJump = JumpDirection::UP;
  if (way < -shortest) swipeRegisteredJump = JumpDirection::DOWN;
}

void PlayerNibbet::OnPressButton(JumpDirection direction) {
  if (IsRacing() && CanJump()) buttonRegisteredJump = direction;
}

// A swipe that ends on a button also presses that button; the direction of the swipe then counts.
void PlayerNibbet::onLate() {
  const auto button = std::exchange(buttonRegisteredJump, JumpDirection::NONE);
  const auto swipe = std::exchange(swipeRegisteredJump, JumpDirection::NONE);
  const auto direction = swipe != JumpDirection::NONE ? swipe : button;
  if (direction != JumpDirection::NONE)
    Hop(direction);
  else if (firstHop != JumpDirection::NONE)
    Hop(firstHop);
  if (Input::isPressed(Key::Up))
    OnPressButton(JumpDirection::UP);
  else if (Input::isPressed(Key::Down))
    OnPressButton(JumpDirection::DOWN);
}

// The hand that shows a new player how to hop goes on while the raft that it was shown for drifts by. A player who copies the hand
// late would begin in the water; a first hop therefore waits until a raft comes within reach.
void PlayerNibbet::Hop(JumpDirection direction) {
  auto& game = *GameManager::Instance;
  if (!IsRacing() || !CanJump()) return;
  const bool mustWait = !game.playerHasHopped && !CanReachRaft(direction);
  firstHop = mustWait ? direction : JumpDirection::NONE;
  if (mustWait) return;
  jumpTimer = 0;
  game.OnPlayerJump();
  TryJump(direction);
}

// ---- Results of the race

bool PlayerNibbet::IsPaddling() const { return GameManager::Instance->boosterController->IsBoosterActive(Boosters::Paddle); }
void PlayerNibbet::OnTakeOff() { GameManager::Instance->boosterController->DisableActiveBooster(Boosters::Paddle); }
void PlayerNibbet::OnPickUpCoin() { GameManager::Instance->OnPickUpCoin(); }

void PlayerNibbet::OnNibbetLose() {
  Log::info("PLAYER Nibbet Lost");
  GameManager::Instance->EndGame(false);
}

void PlayerNibbet::OnNibbetWin() {
  Nibbet::OnNibbetWin();
  GameManager::Instance->EndGame(true);
  LevelGenerator::Instance->SpeedUpEnemies();
}

void PlayerNibbet::Restart(Ref<Platform> platform) {
  LeaveWater();
  jumpTimer = 0;
  AttachToPlatform(platform, {0, platform->GetYOffset()}, true, JumpDirection::DOWN);
  animationsController->PlayIdle();
  GetShadow()->ShowShadow(true);
  LevelGenerator::Instance->RestartEnemies();
}

}  // namespace nibbets::PetsRacing
