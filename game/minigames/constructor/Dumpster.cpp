/*
 * Opens the mouth for near blocks and swallows one that is dropped there. `DumpBlock` switches the
 * block's physics off, shrinks it into the mouth and has `GameManager` destroy it when the time
 * for the tweens is over. `OpenFor` gets only the held blocks, so it also looks at `meal`;
 * otherwise the mouth would close on a block that no finger holds any more.
 */
#include "game/minigames/constructor/Dumpster.h"

#include "engine/motion/TweenMaker.h"
#include "game/backbone/sounds/SoundManager.h"
#include "game/minigames/constructor/GameManager.h"

namespace nibbets::ConstructorMinigame {
namespace {

constexpr float kSwallowing = 0.25f;  // seconds
constexpr int kEatenBlockLayer = 1;   // sorting order between the lips of the mouth

}  // namespace

bool Dumpster::CheckWithinDistance(glm::vec2 point) const { return glm::distance(point, glm::vec2(transform->position())) < blockDistanceToAppear; }

void Dumpster::OpenFor(const std::vector<glm::vec2>& heldBlocks) {
  animator->setBool("appear", meal || std::ranges::any_of(heldBlocks, [this](auto& place) { return CheckWithinDistance(place); }));
}

void Dumpster::onDisabled() {
  if (animator) animator->setBool("appear", false);
}

void Dumpster::DumpBlock(Ref<Block> block) {
  meal = block;
  // Comes before the tweens, or physics and tween would both move the block.
  block->GiveAway();
  block->SetLayerOrder(kEatenBlockLayer);
  tween(block->object).scaleTo(0, kSwallowing).ease(Ease::InQuad);
  tween(block->object).moveTo(dumpsterChild, kSwallowing);
  animator->setTrigger("eatBlock");
  SoundManager::Play(&dumpsterSFX);
  after(kSwallowing, [block] {
    // Checked again, since the block may be destroyed in another way while the tweens run.
    if (block) GameManager::Instance->DestroyBlock(block);
  });
}

void Dumpster::EatBlockAnimatorTrigger() { particles->play(); }

void Dumpster::describe(Type<Dumpster>& type) {
  using Self = Dumpster;
  type.field("blockDistanceToAppear", &Self::blockDistanceToAppear).field("dumpsterChild", &Self::dumpsterChild).field("particles", &Self::particles);
  type.field("animator", &Self::animator).field("dumpsterSFX", &Self::dumpsterSFX).method("EatBlockAnimatorTrigger", &Self::EatBlockAnimatorTrigger);
}

}  // namespace nibbets::ConstructorMinigame
