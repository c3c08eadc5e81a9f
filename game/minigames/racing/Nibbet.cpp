#include "game/minigames/racing/Nibbet.h"

#include "engine/skeleton/SkeletonRenderer.h"
#include "engine/ui/Image.h"
#include "game/backbone/sounds/SoundManager.h"
#include "game/creative/HatController.h"
#include "game/creatures/growing/AnimalManager.h"
#include "game/minigames/racing/FinishPodium.h"
#include "game/minigames/racing/GameManager.h"
#include "game/minigames/racing/LevelGenerator.h"
#include "game/minigames/racing/StartLine.h"

namespace nibbets::PetsRacing {
namespace {

constexpr float kInFront = -0.5f;    // z of a creature on its raft; negative is in front
constexpr float kLandsAhead = 0.2f;  // units that a creature lands ahead of the point where its jump met the raft
constexpr float kLeastApart = 0.8f;  // units between two creatures on one raft
constexpr float kRounding = 0.01f;
constexpr float kSecondsInWater = 1.5f;  // spent in the water before `OnNibbetLose` is called
constexpr float kSpringSecondsPerUnit = 0.05f;

unsigned WalkablePlatforms() { return Layers::mask({"WalkablePlatform"}); }

}  // namespace

// ---- Lifecycle

void Nibbet::onCreated() {
  SetHandleSprite();
  LifeVestGO->setActive(false);
  Shadow->ShowShadow(false);
}

void Nibbet::onStarted() { width = object->get<SkeletonRenderer>()->bounds().size().x / transform->worldScale().x; }

void Nibbet::onFrame() {
  if (!GameManager::Instance->gamePaused) Move();
  if (!didFinish) progression = std::max(0.f, transform->position().x);
}

void Nibbet::SetSkin(const std::string& skin) {
  auto& skeleton = *object->get<SkeletonRenderer>()->skeleton();
  skeleton.setSkin(skin);
  skeleton.setToSetUpPose();
  object->get<HatController>()->LoadHatOf(animalKey);
}

void Nibbet::SetHandleSprite() {
  if (HandleImageGO && !animalKey.empty()) HandleImageGO->get<Image>()->setSprite(AnimalManager::Instance->data->GetValue(animalKey).animalSprite);
}

float Nibbet::GetProgressionNormalized() const { return std::clamp(progression / LevelGenerator::Instance->GetLevelLength(), 0.f, 1.f); }

// ---- On a raft

void Nibbet::Move() {
  if (isJumping) return Fly();
  if (didFinish || gameEnded || !IsOnPlatform()) return;
  if (IsPaddling()) {
    animationsController->SetWalkSpeed(0, 0);
    animationsController->PlayPaddleAnimation();
  } else if (!atTheEnd) {
    RunOn();
  }
}

// Near the front end; the first creature on a raft stands foremost, and a spring there is run onto. Creatures differ in width, so that
// places which only depend on the own width might coincide: each creature also keeps its distance from the one that boarded before it,
// and leaves as much room on the raft for those behind it.
float Nibbet::StoppingPlace() const {
  if (IsPaddling()) return transform->localPosition().x;
  const auto& raft = *currentPlatform;
  const int index = raft.AttachedIndex(*this), behind = raft.NibbetsAttached() - 1 - index;
  const float room = width * transform->localScale().x * ((raft.HasSpring() ? 0.5f : 2) + static_cast<float>(index));
  float x = std::max(raft.GetWalkableExtents() - room, kLeastApart * static_cast<float>(behind) - raft.GetWalkableExtents());
  if (const auto before = raft.BoardedBefore(*this)) x = std::min(x, before->StoppingPlace() - kLeastApart);
  return NearestFreePlace(x);
}

// A creature that paddles stays wherever it was when it began, which may be where another one would stand, or so far back that nobody
// has room behind it. The others then make way for it.
float Nibbet::NearestFreePlace(float wanted) const {
  std::vector<float> taken, places{wanted};
  bool isBefore = true;
  for (auto& rider : currentPlatform->Riders()) {
    if (rider.get() == this) isBefore = false;
    if (!rider || rider.get() == this || !(isBefore || rider->IsPaddling())) continue;
    taken.push_back(rider->StoppingPlace());
    places.insert(places.end(), {taken.back() - kLeastApart, taken.back() + kLeastApart});
  }
  const auto isTaken = [&](float place) {
    const auto isNear = [place](float other) { return std::abs(place - other) < kLeastApart - kRounding; };
    return std::abs(place) > currentPlatform->GetWalkableExtents() + kRounding || std::ranges::any_of(taken, isNear);
  };
  std::erase_if(places, isTaken);
  const auto isNearer = [wanted](float one, float other) { return std::abs(one - wanted) < std::abs(other - wanted); };
  return places.empty() ? wanted : *std::ranges::min_element(places, isNearer);
}

void Nibbet::RunOn() {
  const glm::vec3 to{StoppingPlace(), currentPlatform->GetYOffset(), transform->localPosition().z};
  const auto here = transform->localPosition();
  const float way = to.x - here.x, step = 2 * runSpeed * Time::delta();
  atTheEnd = std::abs(way) <= step;
  transform->setLocalPosition(atTheEnd ? to : here + glm::vec3(std::copysign(step, way), 0, 0));
  const float pace = atTheEnd ? 0 : std::copysign(2.f, way);
  animationsController->SetWalkSpeed(pace, pace);
}

void Nibbet::AttachToPlatform(Ref<Platform> platform, glm::vec2 position, bool instant, JumpDirection direction) {
  if (currentPlatform) currentPlatform->OnNibbetAttached(false, this);
  OnJumpOnPlatform(currentPlatform, platform);
  currentPlatform = platform;
  platform->OnNibbetAttached(true, this);
  transform->setParent(platform->transform);
  SetLayer(platform->GetLayer());
  atTheEnd = false;
  const glm::vec3 place(position, kInFront);
  if (!instant) return TakeOff(place, jumpLength, jumpHeight, direction);
  isJumping = false;
  transform->setLocalPosition(place);
}

void Nibbet::RemoveFromPlatform() {
  animationsController->SetWalkSpeed(0, 0);
  if (currentPlatform) currentPlatform->OnNibbetAttached(false, this);
  transform->setParent({});
  SetLayer(0);
}

// ---- Hopping

void Nibbet::TakeOff(glm::vec3 to, float seconds, float arc, JumpDirection direction) {
  OnTakeOff();
  Shadow->ShowShadow(false);
  isJumping = true;
  jumpPos = to;
  jumpTime = seconds;
  height = arc;
  timer = 0;
  jumpStart = transform->localPosition();
  jumpStart.z = to.z;
  transform->setLocalPosition(jumpStart);
  animationsController->SetWalkSpeed(0, 0);
  animationsController->PlayJumpAnimation(direction);
}

void Nibbet::Fly() {
  timer += Time::delta();
  const float t = timer / jumpTime;
  if (t >= 1) return Land();
  transform->setLocalPosition(glm::mix(jumpStart, jumpPos, t) + glm::vec3(0, 4 * height * t * (1 - t), 0));
}

void Nibbet::Land() {
  isJumping = false;
  transform->setLocalPosition(jumpPos);
  animationsController->PlayIdle();
  if (!jumpingToWater) return Shadow->ShowShadow(true);
  if (!LastChance()) OnNibbetFail();
}

void Nibbet::TryJump(JumpDirection direction) {
  if (gameEnded) return;
  GameManager::Instance->boosterController->ExpireBooster(Boosters::CoinGenerator);
  const auto landing = LandingTowards(direction);
  SoundManager::Play(&jumpSound);
  if (landing.platform)
    AttachToPlatform(landing.platform, landing.place, false, direction);
  else
    JumpIntoWater(direction);
}

Nibbet::Landing Nibbet::LandingTowards(JumpDirection direction) const {
  const auto here = transform->position();
  const bool isUp = direction == JumpDirection::UP;
  const float size = jumpCircleCastSize;
  const glm::vec2 from(here.x, here.y + (isUp ? size / 2 + 0.1f : -size / 2));
  const float way = LevelGenerator::Instance->GetDistanceBetweenLanes();
  return FindLanding(Physics2D::circleCast(from, size, {1, isUp ? 1 : -1}, way, WalkablePlatforms()));
}

// Returns a place on the first raft in `hits` that lies in another lane than the creature's own raft.
Nibbet::Landing Nibbet::FindLanding(const Physics2D::Hits& hits) const {
  for (auto& hit : hits) {
    const auto platform = hit.object->getInParents<Platform>();
    if (!platform || platform == currentPlatform || (currentPlatform && platform->GetLane() == currentPlatform->GetLane())) continue;
    return {platform, {platform->transform->toLocal({hit.center, 0}).x + kLandsAhead, platform->GetYOffset()}};
  }
  return {};
}

void Nibbet::TryJumpForward() {
  if (gameEnded || isJumping || !currentPlatform) return;
  const auto target = LevelGenerator::Instance->GetPlatformAhead(*currentPlatform);
  if (!target) return;
  const float middle = target->GetWalkableCenter().x;
  const float way = middle - transform->position().x;
  SoundManager::Play(&jumpSound);
  AttachToPlatform(target, {target->transform->toLocal({middle, 0, 0}).x + kLandsAhead, target->GetYOffset()}, false, JumpDirection::DOWN);
  jumpTime = jumpLength + way * kSpringSecondsPerUnit;
  height = jumpSpringHeight;
}

// ---- Into the water

void Nibbet::JumpIntoWater(JumpDirection direction) {
  RemoveFromPlatform();
  const float lanes = LevelGenerator::Instance->GetDistanceBetweenLanes();
  const auto here = transform->position();
  gameEnded = jumpingToWater = true;
  TakeOff({here.x + 1, here.y + (direction == JumpDirection::UP ? lanes : -lanes), kInFront}, jumpLength, jumpHeight, direction);
}

// A raft may have drifted to the landing point during the jump; it then saves the creature from the water.
bool Nibbet::LastChance() {
  const auto here = transform->position();
  const auto landing = FindLanding(Physics2D::circleCast(here, jumpCircleCastSize, {0, 0}, 1, WalkablePlatforms()));
  if (!landing.platform) return false;
  gameEnded = jumpingToWater = false;
  Shadow->ShowShadow(true);
  AttachToPlatform(landing.platform, landing.place, true, JumpDirection::DOWN);
  if (crossedTheLine) FinishLevel();
  return true;
}

void Nibbet::OnNibbetFail() {
  jumpingToWater = false;
  isInWater = true;
  LifeVestGO->setActive(true);
  animationsController->PlaySwimAnimation();
  splash->play();
  SoundManager::Play(&FailSound);
  SoundManager::Play(&fallInWaterReactionSFX);
  giveUp = after(kSecondsInWater, [this] { OnNibbetLose(); });
}

void Nibbet::LeaveWater() {
  giveUp.stop();
  gameEnded = isInWater = jumpingToWater = isJumping = crossedTheLine = false;
  LifeVestGO->setActive(false);
}

// ---- The finish

void Nibbet::FinishLevel() {
  if (didFinish) return;
  crossedTheLine = true;
  if (jumpingToWater || isInWater) return;  // the creature must get out of the water first
  didFinish = atTheEnd = true;
  isJumping = false;
  animationsController->SetWalkSpeed(0, 0);
  animationsController->LookAt({0, 0, 0});
  animationsController->SetEmotion(Emotion::Empty);
  SetLayer(0);
  Shadow->ShowShadow(false);
  auto& podium = *GameManager::Instance->GetPodium();
  finishedPlace = podium.GetFinishPlace();
  podium.OnFinish(this);
  OnNibbetWin();
}

void Nibbet::describe(Type<Nibbet>& type) {
  using Self = Nibbet;
  type.field("runSpeed", &Self::runSpeed).field("jumpLength", &Self::jumpLength).field("jumpHeight", &Self::jumpHeight);
  type.field("jumpSpringHeight", &Self::jumpSpringHeight).field("jumpCircleCastSize", &Self::jumpCircleCastSize);
  type.field("animationsController", &Self::animationsController);
  type.field("LifeVestGO", &Self::LifeVestGO)
      .field("Shadow", &Self::Shadow)
      .field("sortingGroup", &Self::sortingGroup)
      .field("splash", &Self::splash);
  type.field("FailSound", &Self::FailSound).field("jumpSound", &Self::jumpSound).field("fallInWaterReactionSFX", &Self::fallInWaterReactionSFX);
}

}  // namespace nibbets::PetsRacing
