#pragma once

#include "engine/draw/Camera.h"
#include "engine/input/Input.h"
#include "engine/testkit/Hand.h"
#include "engine/testkit/SteppedGame.h"
#include "game/backbone/SceneTransitionManager.h"
#include "game/minigames/constructor/Bulldozer.h"
#include "game/minigames/constructor/ConstructorInventory.h"
#include "game/minigames/constructor/GameManager.h"

namespace nibbets {

// Builds on the building site as a child does: turns the column until a block looks right, drags the block over its
// outline and lets go. Blocks that are not needed go into the bin.
class SiteBuilder {
 public:
  enum class Way { Over, Through };  // the smallest children drag straight to the goal, until something stops the block

  explicit SiteBuilder(engine::SteppedGame& game, Way way = Way::Over) : game(game), hand(game), way(way) {}

  int laid = 0;   // blocks that were laid
  int swept = 0;  // how often the site was cleared

  // Lays the missing blocks from the bottom up; false when the child gives up.
  bool build(int mostBlocks = 100) {
    int inVain = 0;  // blocks in a row that did not reach an outline
    for (int tries = 0; tries < 150; ++tries) {
      if (site().minigameState != ConstructorMinigame::MinigameState::InProgress) return true;
      const auto* next = lowestMissing();
      if (!next) {
        game.run(0.2);
        continue;
      }
      if (mostBlocks == 0) return true;
      const auto before = missing();
      if (!lay(*next)) continue;
      --mostBlocks;
      inVain = missing() < before ? 0 : inVain + 1;
      if (inVain == 4) sweep();  // another block must be in the way
    }
    return false;
  }

  // Picks up the block at `from` and carries it to `to`; both are points of the world.
  void drag(glm::vec2 from, glm::vec2 to) {
    press(from);
    carry(to);
    lift();
  }

 private:
  using Game = ConstructorMinigame::GameManager;
  static constexpr float kClear = 7.6f;  // above all buildings
  static constexpr float kAhead = 1.5f;  // how far the finger goes beyond the goal when the block does not follow
  static constexpr float kNear = 0.35f;  // from here a block fits its outline
  static constexpr glm::vec2 kBin{-8.3f, 1.2f};

  static Game& site() { return *Game::Instance; }
  static auto& column() { return *site().inventory; }
  static glm::vec2 onScreen(glm::vec2 place) { return engine::Camera::main()->worldToScreen({place, 0}); }

  static const ConstructorMinigame::TargetBlock* lowestMissing() {
    const ConstructorMinigame::TargetBlock* lowest = nullptr;
    for (auto& target : site().targetBlocks) {
      if (!target->object->isActiveItself() || target->Completed) continue;
      if (!lowest || target->transform->position().y < lowest->transform->position().y - 0.01f) lowest = target.get();
    }
    return lowest;
  }

  static std::ptrdiff_t missing() {
    return std::ranges::count_if(site().targetBlocks, [](auto& target) { return target->object->isActiveItself() && !target->Completed; });
  }

  // Taps the bulldozer, which clears the site.
  void sweep() {
    ++swept;
    hand.tap(*engine::findObject("Bulldozer button"));
    game.run(1);
    game.runUntil([] { return !site().bulldozer->IsDriving() && !SceneTransitionManager::Instance->IsTransitionActive(); }, 30);
    game.run(1);
  }

  bool lay(const ConstructorMinigame::TargetBlock& target) {
    const auto& pictures = column().Pictures();
    const auto found =
        std::ranges::find_if(pictures, [&](auto& picture) { return picture->object->isActiveItself() && picture->Type() == target.blockType; });
    if (found == pictures.end()) {
      drag(pictures.front()->transform->position(), kBin);
      game.run(0.5);
      return false;
    }
    const auto picture = *found;
    const auto isTurned = [&] {
      return Game::TurnBetween(picture->transform->localEuler().z, target.transform->euler().z, picture->GetShapeRepetitionRotation()) < 5;
    };
    for (int turns = 0; turns < 8 && !isTurned(); ++turns) {
      hand.tap(*engine::findObject("Turn button"));
      game.run(0.3);
    }
    const glm::vec2 goal(target.transform->position());
    press(picture->transform->position());
    const auto above = goal + glm::vec2(0, 0.1f);
    if (way == Way::Over || !(carry(above) || isHeldNear(goal))) {
      carry({goal.x, std::max(kClear, goal.y)});
      carry(above);
    }
    lift();
    ++laid;
    game.run(1.2);
    waitForRest();
    return true;
  }

  // While the building sways, the blocks that stand where they belong count as missing.
  void waitForRest() {
    game.runUntil([] { return std::ranges::all_of(site().activeBlocks, [](auto& block) { return block->IsIdle(); }); }, 3);
  }

  void press(glm::vec2 place) {
    finger = place;
    engine::Input::fingerDown(0, onScreen(finger));
    game.frame();
    game.frame();
    held = site().activeBlocks.empty() ? engine::Ref<ConstructorMinigame::Block>() : site().activeBlocks.back();
  }
  // Moves the finger so that the block, which follows with a delay, reaches the goal. False when something stops the
  // block.
  bool carry(glm::vec2 goal) {
    for (int i = 0; i < 200 && held; ++i) {
      const auto way = goal - glm::vec2(held->transform->position());
      if (glm::length(way) < 0.03f) return true;
      const auto next = finger + way * std::min(1.0f, 0.25f / glm::length(way)) * 0.8f;
      if (glm::distance(next, goal) < std::max(kAhead, glm::distance(finger, goal))) finger = next;
      engine::Input::fingerMove(0, onScreen(finger));
      game.frame();
    }
    return !held;
  }
  // A neighbour that stands a little beside its own outline stops the block just before the goal, where it fits as well.
  bool isHeldNear(glm::vec2 goal) const { return held && glm::distance(glm::vec2(held->transform->position()), goal) < kNear; }
  void lift() {
    engine::Input::fingerUp(0, onScreen(finger));
    game.frame();
  }

  engine::SteppedGame& game;
  engine::Hand hand;
  Way way;
  glm::vec2 finger{0};
  engine::Ref<ConstructorMinigame::Block> held;
};

}  // namespace nibbets
