#include "game/minigames/constructor/Block.h"

#include <limits>

#include "engine/physics/Physics2D.h"
#include "game/backbone/sounds/SoundManager.h"
#include "game/minigames/constructor/GameManager.h"

namespace nibbets::ConstructorMinigame {
namespace {

constexpr int kHeldBlockLayer = 3;  // sorting order in front of everything else on the site
constexpr glm::vec2 kRoomAround{2, 2};
constexpr float kLeastProgress = 0.05f;  // units a physics step, below which a block that was let go counts as arrived

}  // namespace

void Block::onCreated() { rb = object->get<Body2D>(); }

void Block::onDestroyed() {
  if (GameManager::Instance) GameManager::Instance->RemoveBlock(this);
}

void Block::onFrame() {
  if (dragReleaseTimer > 0) dragReleaseTimer -= Time::delta();
  const auto speed = glm::abs(rb->velocity);
  isIdle = !beingDragged && !isGivenAway && dragReleaseTimer <= 0 && speed.x <= MaxIdleVelocity && speed.y <= MaxIdleVelocity;
}

// ---- Held by the player

void Block::Stop() {
  rb->velocity = {0, 0};
  rb->angularVelocity = 0;
}

void Block::Hold() {
  rb->setFreezesRotation(true);
  rb->setMass(HeldBlockMass);
  rb->gravityScale = 0;
  Stop();
  savedRotation = transform->rotation();
  SetLayerOrder(kHeldBlockLayer);
}

void Block::Release() {
  rb->setFreezesRotation(false);
  rb->setMass(DefaultMass);
  rb->gravityScale = 1;
  SetLayerOrder(0);
  transform->setRotation(savedRotation);
  SoundManager::Play(&blockReleaseSFX);
}

void Block::OnDragStart(glm::vec3) {
  Hold();
  beingDragged = true;
  isIdle = false;
  dragTargetPos.reset();
  restOfWay.reset();
}

// A quick finger is faster than a block that pushes others. The block then still moves on to where the finger has left it, or as far as
// other blocks let it.
void Block::LetGoAtMovePoint() {
  if (glm::distance(GetDragMovePoint(), glm::vec2(transform->position())) < kLeastProgress) return OnDragEnd({});
  restOfWay = std::numeric_limits<float>::max();
}

void Block::OnDragEnd(glm::vec3) {
  dragTargetPos.reset();
  restOfWay.reset();
  dragReleaseTimer = PostDragNonIdleTime;
  beingDragged = isIdle = false;
  Stop();
  Release();
}

// Where there is room, a dragged block is put right under the finger; near other blocks it moves there by physics and pushes.
void Block::onPhysicsStep() {
  if (!dragTargetPos) return;
  const glm::vec2 place(transform->position()), way = *dragTargetPos - place;
  const float length = glm::length(way);
  if (restOfWay && length > *restOfWay - kLeastProgress) return OnDragEnd({});
  if (restOfWay) restOfWay = length;
  if (IsFree(*dragTargetPos)) {
    Stop();
    transform->setPosition({*dragTargetPos, transform->position().z});
  } else {
    rb->movePosition(length > kLongestPush ? place + way * (kLongestPush / length) : *dragTargetPos);
  }
}

bool Block::IsFree(glm::vec2 place) const {
  const auto there = Physics2D::overlapBox(place, kRoomAround);
  return std::all_of(there.begin(), there.end(), [this](auto& collider) { return collider->object == object || collider->isTrigger(); });
}

// ---- On the site

void Block::SetStatic(bool changeColor) {
  rb->setKind(BodyKind::Kinematic);
  Stop();
  SetLayerOrder(0);
  if (changeColor) renderer->setColour(staticBlockColor);
  isStatic = true;
}

void Block::GiveAway() {
  dragTargetPos.reset();
  isGivenAway = true;
  isIdle = false;
  rb->setSimulated(false);
}

void Block::onContactEnter(const Contact& contact) {
  const bool falls = glm::length(contact.relativeVelocity) > minHitSFXVelocity;
  if (falls && contact.object && transform->position().y > contact.object->transform->position().y) SoundManager::Play(&floorHitSFX);
}

bool Block::IsInterruptible(bool) {
  Log::error("Block - nobody but the player can take it");
  return false;
}

int Block::GetPriority() {
  Log::error("Block - the nearest one is taken, whatever it is");
  return 0;
}

void Block::describe(engine::Type<Block>& type) {
  type.base<BaseBlock>().field("staticBlockColor", &Block::staticBlockColor).field("minHitSFXVelocity", &Block::minHitSFXVelocity);
  type.field("blockReleaseSFX", &Block::blockReleaseSFX).field("floorHitSFX", &Block::floorHitSFX).field("renderer", &Block::renderer);
}

}  // namespace nibbets::ConstructorMinigame
