/*
 * Drifts a raft along x and settles what happens when it touches another raft or a life vest.
 * `moveSpeed` ties this together: onFrame moves by it, and the trigger callbacks change it on both
 * rafts. A first contact goes through HitPlatform and SwitchSpeed to a push or an exchange; while
 * the contact lasts, StayPlatform goes on correcting the speeds. The creatures are kept in
 * boarding order, from which their index and the one before them are read.
 */
#include "game/minigames/racing/Platform.h"

#include "game/backbone/sounds/SoundManager.h"
#include "game/minigames/racing/GameManager.h"
#include "game/minigames/racing/LevelGenerator.h"

namespace nibbets::PetsRacing {
namespace {

// Added or taken once per StayPlatform call and not scaled by time, so the effect grows with the
// number of contact reports.
constexpr float kPushPerStep = 0.008f;
constexpr float kPaddlePush = 1.1f;

Ref<Platform> PlatformOf(const Contact& contact) {
  return contact.object && contact.object->tag == Platform::TAG ? contact.object->get<Platform>() : Ref<Platform>();
}

}  // namespace

// ---- Drifting

void Platform::SetSpeed(float speed, bool catchUp) {
  moveSpeed = std::max(0.f, speed);
  catchingUp = catchUp;
}

void Platform::onFrame() {
  if (!isMoving) return;
  transform->setPosition(transform->position() + glm::vec3(Time::delta() * moveSpeed, 0, 0));
  // Twice the half length is the whole walkable length: with a half length of 3, the raft has
  // finished once its x is within 6 of the level's length. The flag is not reset.
  if (LevelGenerator::Instance->GetLevelLength() <= X() + 2 * GetWalkableExtents()) finishedLevel = true;
}

// ---- Creatures on the raft

void Platform::OnNibbetAttached(bool attach, Ref<Nibbet> nibbet) {
  // Removing first keeps a creature from being listed twice; one that boards again goes to the
  // end. Destroyed creatures are dropped as well.
  std::erase_if(nibbets, [&](auto& each) { return !each || each == nibbet; });
  if (attach) {
    nibbets.push_back(nibbet);
    if (nibbet.as<PlayerNibbet>()) SoundManager::PlayRandom(jumpOnSounds);
  } else {
    // Those who boarded later have moved up by one index, so their places change.
    FindPlacesAnew();
  }
}

void Platform::PutSpring() {
  hasSpring = true;
  FindPlacesAnew();
}

void Platform::FindPlacesAnew() {
  for (auto& nibbet : nibbets)
    if (nibbet) nibbet->SetAtTheEnd(false);
}

int Platform::NibbetsAttached() const {
  return static_cast<int>(std::count_if(nibbets.begin(), nibbets.end(), [](auto& each) { return static_cast<bool>(each); }));
}

int Platform::AttachedIndex(const Nibbet& nibbet) const {
  int index = 0;
  for (auto& each : nibbets) {
    if (each.get() == &nibbet) return index;
    // Destroyed creatures take no index: in the list A, destroyed, C, the index of C is 1.
    if (each) ++index;
  }
  return -1;
}

Ref<Nibbet> Platform::BoardedBefore(const Nibbet& nibbet) const {
  Ref<Nibbet> before;
  for (auto& each : nibbets) {
    if (each.get() == &nibbet) return before;
    if (each) before = each;
  }
  return {};
}

// ---- Contacts between rafts: both rafts are told

void Platform::onTriggerEnter(const Contact& contact) {
  if (const auto other = PlatformOf(contact)) {
    HitPlatform(other);
    SoundManager::Play(Ref<Transform>(transform), &GameManager::Instance->raftsMeetSound);
  } else if (contact.object && contact.object->tag == LIFE_VEST_TAG) {
    moveSpeed = 0;
    // While this is set, HitPlatform and StayPlatform also hold any raft that touches this one at
    // 0.
    isStatic = true;
  }
}

void Platform::onTriggerStay(const Contact& contact) {
  if (const auto other = PlatformOf(contact)) StayPlatform(other);
}

// Forgets the other raft, so that the two exchange their speeds again when they meet the next time. A raft that a life vest has stopped
// can drift again when the creature is out of the water.
void Platform::onTriggerExit(const Contact& contact) {
  if (contact.object && contact.object->tag == LIFE_VEST_TAG) isStatic = false;
  const auto other = PlatformOf(contact);
  if (!switched || (other && switched == other)) switched = nullptr;
}

void Platform::HitPlatform(Ref<Platform> other) {
  if (!other) return;
  if (isStatic || other->isStatic) moveSpeed = other->moveSpeed = 0;
  // A raft that carries a creature and has finished does not start an exchange; the other raft's
  // own call still may.
  if (!IsNibbetOn() || !finishedLevel) SwitchSpeed(other);
}

bool Platform::IsPushedByPaddle(const Platform& other) const {
  const auto& game = *GameManager::Instance;
  const auto player = game.GetPlayerNibbet();
  if (!player || !player->currentPlatform || !game.boosterController->IsBoosterActive(Boosters::Paddle)) return false;
  const int playersLane = player->currentPlatform->lane;
  return playersLane == lane || playersLane == other.lane;
}

void Platform::Remember(Platform& other) {
  switched = &other;
  // Both rafts get a call for the same meeting. Since both remember it, the second call does not
  // exchange the speeds again.
  other.switched = this;
}

void Platform::SwitchSpeed(Ref<Platform> other) {
  if (!other) return;
  if (IsPushedByPaddle(*other)) {
    // Only the raft behind pushes. When the raft in front gets its call, it leaves the speeds
    // alone.
    if (X() < other->X()) Push(*other);
    return;
  }
  if (switched != other) ExchangeSpeeds(*other);
  // ExchangeSpeeds clears the flag of one raft, so this applies only if the exchange was skipped
  // or both rafts were catching up.
  if (catchingUp)
    moveSpeed = catchUpSpeed;
  else if (other->catchingUp)
    other->moveSpeed = catchUpSpeed;
}

void Platform::Push(Platform& other) {
  other.SetSpeed(moveSpeed * kPaddlePush, false);
  Remember(other);
}

// Afterwards the raft in front must be the faster one; otherwise the two would stay together.
void Platform::ExchangeSpeeds(Platform& other) {
  // The catch-up speed must not pass to the other raft, so the raft catching up first drops to 1
  // below the other's speed.
  if (catchingUp)
    SetSpeed(other.moveSpeed - 1, false);
  else if (other.catchingUp)
    other.SetSpeed(moveSpeed - 1, false);
  Remember(other);
  std::swap(moveSpeed, other.moveSpeed);
  // Only the front raft corrects the result. Say it drifts at 5 and is caught by one at 20: that
  // one drops to 4, the swap gives 4 in front and 5 behind, and the lines below turn this into 5.5
  // and 3.5.
  if (X() <= other.X() || moveSpeed >= other.moveSpeed) return;
  Log::warning("super change ?");
  std::swap(moveSpeed, other.moveSpeed);
  moveSpeed += 0.5f;
  other.SetSpeed(other.moveSpeed - 0.5f, other.catchingUp);
}

// Keeps two touching rafts from passing through each other: they drift apart slowly, and a raft that a creature paddles pushes the
// one ahead. If a third raft has made the one behind faster, the two exchange their speeds.
void Platform::StayPlatform(Ref<Platform> other) {
  if (!isMoving) return;
  const auto& game = *GameManager::Instance;
  const auto players = game.GetPlayerNibbet() ? game.GetPlayerNibbet()->currentPlatform : Ref<Platform>();
  const bool isPaddling = game.boosterController->IsBoosterActive(Boosters::Paddle) && (players == Ref<Platform>(this) || players == other);
  auto& ahead = X() >= other->X() ? *this : *other;
  auto& behind = X() >= other->X() ? *other : *this;
  const bool runsIn = behind.moveSpeed > ahead.moveSpeed;
  // This case comes first, so that even a paddled raft cannot push past a stopped one.
  if (isStatic || other->isStatic)
    moveSpeed = other->moveSpeed = 0;
  else if (isPaddling && runsIn)
    behind.Push(ahead);
  else if (isPaddling)
    ahead.SetSpeed(ahead.moveSpeed + kPushPerStep, ahead.catchingUp);
  else if (runsIn)
    std::swap(behind.moveSpeed, ahead.moveSpeed);
  else
    behind.moveSpeed = std::max(0.f, behind.moveSpeed - kPushPerStep);
}

void Platform::describe(Type<Platform>& type) {
  using Self = Platform;
  type.field("offset", &Self::offset).field("platformCollider", &Self::platformCollider).field("walkableCollider", &Self::walkableCollider);
  type.field("sortingGroup", &Self::sortingGroup).field("jumpOnSounds", &Self::jumpOnSounds).field("runningSounds", &Self::runningSounds);
}

}  // namespace nibbets::PetsRacing
