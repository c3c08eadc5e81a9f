/*
 * Asks in each frame whether the player's creature can reach a raft above or below, and shows the
 * buttons to match. After the first hop it shows all buttons for good and switches itself off.
 */
#include "game/minigames/racing/FirstHop.h"

#include "engine/input/Input.h"
#include "engine/ui/UiRect.h"
#include "game/minigames/racing/GameManager.h"

namespace nibbets::PetsRacing {
namespace {

constexpr float kSecondsBetweenHints = 4;

bool IsPressed(const Ref<SceneObject>& button) {
  const auto rect = UiRect::of(button.get());
  // A hidden button never counts as pressed, so a finger can keep a button visible but not bring
  // it up.
  return button->isActiveItself() && std::ranges::any_of(Input::touches(), [&](auto& touch) { return rect->contains(touch.position); });
}

}  // namespace

void FirstHop::onFrame() {
  const auto& game = *GameManager::Instance;
  if (game.playerHasHopped) {
    Show(true, true);
    setEnabled(false);
    return;
  }
  const auto& player = *game.GetPlayerNibbet();
  const bool canHop = game.gameStarted && !game.gamePaused;
  const bool upwards = canHop && player.CanReachRaft(JumpDirection::UP), downwards = canHop && player.CanReachRaft(JumpDirection::DOWN);
  Show(upwards, downwards);
  const bool wasInReach = isInReach;
  isInReach = upwards || downwards;
  sinceHint += Time::delta();
  // The first hint comes as soon as a raft is in reach, later ones every four seconds: a raft in
  // reach for nine seconds gives three.
  if (!isInReach || (wasInReach && sinceHint < kSecondsBetweenHints)) return;
  sinceHint = 0;
  OnRaftInReach();
}

void FirstHop::Show(bool upwards, bool downwards) {
  for (auto& button : up) button->setActive(upwards || IsPressed(button));
  for (auto& button : down) button->setActive(downwards || IsPressed(button));
}

void FirstHop::describe(Type<FirstHop>& type) {
  type.field("OnRaftInReach", &FirstHop::OnRaftInReach).field("up", &FirstHop::up).field("down", &FirstHop::down);
}

}  // namespace nibbets::PetsRacing
