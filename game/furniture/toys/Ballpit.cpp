/*
 * Fills the pit with balls, keeps them inside and lets grown-ups bounce among them. `onCreated`
 * makes the balls at once or, if the pit is inactive, leaves it until its hatching is reported.
 * From then on `onFrame` switches the bodies off when no place has been taken for a while, and
 * fetches back balls that have strayed. A visit runs from `ActivateBallpit` through the landing
 * and the bounces to `End`, and the collider follows the creature all that way.
 */
#include "game/furniture/toys/Ballpit.h"

#include "game/backbone/sounds/SoundManager.h"
#include "game/creatures/Animal.h"
#include "game/house/HouseCreatures.h"
#include "game/progression/eggs/HatchingUI.h"

namespace nibbets {
namespace {
constexpr const char* kBounce = "ActivateBallpit";
}  // namespace

void Ballpit::onCreated() {
  SlotItem::onCreated();
  Offer(kBounce, ballpitSlots);
  if (!animalCollider) animalCollider = object->getInChildren<BallPitAnimalCollider>(Inactive::Include);
  if (object->isActiveInHierarchy())
    CreateBalls();
  else
    HatchingUI::OnHatchingComplete.add(this, &Ballpit::OnItemHatched);
}

void Ballpit::describe(Type<Ballpit>& type) {
  using B = Ballpit;
  type.base<SlotItem>().field("ballpitSlots", &B::ballpitSlots).field("ballCount", &B::ballCount).field("ballPrefab", &B::ballPrefab);
  type.field("ballParent", &B::ballParent).field("animalCollider", &B::animalCollider).field("ballMaterials", &B::ballMaterials);
  type.field("ballSound", &B::ballSound).method(kBounce, &B::ActivateBallpit);
}

// ---- The balls

void Ballpit::OnItemHatched(const std::string& key) {
  // The event carries the key of the hatched item, so other keys are ignored. After its own key
  // the pit stops listening, and the balls are created only once.
  if (key != itemTag) return;
  HatchingUI::OnHatchingComplete.remove(this, &Ballpit::OnItemHatched);
  CreateBalls();
}

// Creates the balls in rows above each other. Each is a little askew, so that they fall instead of staying stacked.
void Ballpit::CreateBalls() {
  constexpr int kInARow = 7;
  constexpr float kApart = 0.425f, kAskew = 0.2f;
  const auto corner = ballParent->position() + glm::vec3(-1, 0, 0.3f);
  for (int i = 0; static_cast<int>(balls.size()) < ballCount; ++i) {
    const auto ball = instantiate(ballPrefab, ballParent);
    const glm::vec3 askew(0, 0, Random::range(-kAskew, kAskew));
    // Ball 9 gets column 2 and row 1, so it starts 0.85 along x from the corner and 0.425 above
    // it.
    ball->transform->setPosition(corner + askew + kApart * glm::vec3(i % kInARow, i / kInARow, 0));
    const auto picture = ball->get<Renderer>();
    if (!ballMaterials.empty()) picture->setSharedMaterial(Random::choice(ballMaterials));
    balls.push_back(picture);
  }
  calm = 0;
  ballsRest = false;
}

void Ballpit::onFrame() {
  constexpr float kFarthest = 4;
  SlotItem::onFrame();
  // Comes before the check, so that balls woken in this frame are looked after at once.
  LetBallsRest();
  if (ballsRest) return;
  for (auto& ball : balls)
    if (ball && glm::distance(ball->transform->position(), transform->position()) > kFarthest) BringBack(*ball->transform);
}

void Ballpit::BringBack(Transform& ball) const {
  ball.setPosition(ballParent->position() + glm::vec3(0, 0.15f, 0.75f));
  // A ball that kept its speed could fly straight out again.
  ball.object->get<Body3D>()->velocity = {};
}

// Balls that nobody has pushed for a while need no physics.
void Ballpit::LetBallsRest() {
  constexpr float kUntilTheyLie = 4;  // seconds
  const bool isUsed = std::any_of(ballpitSlots.begin(), ballpitSlots.end(), [](const Slot& place) { return !place.IsEmpty(); });
  // One taken place sets the time back to 0, so the balls wake in the same frame.
  calm = isUsed ? 0 : calm + Time::delta();
  const bool rest = calm > kUntilTheyLie;
  if (rest == ballsRest) return;
  ballsRest = rest;
  for (auto& ball : balls)
    if (ball) ball->object->get<Body3D>()->setEnabled(!rest);
}

// ---- Bouncing

bool Ballpit::Suits(const Slot&, const Animal& animal, const std::string&) { return animal.IsAdult(); }
bool Ballpit::InvitesCarried() const { return HouseCreatures::Instance->isAdultBeingDragged; }

SlotItem::Way Ballpit::WayInto(const Slot& slot) const {
  auto way = SlotItem::WayInto(slot);
  way.stepOut = 1;
  way.movesThing = false;
  way.landInSound = "N2-pet-land-on-floor";
  way.jumpOutSound = "N2-pet-jump-from floor";
  return way;
}

void Ballpit::ActivateBallpit(Ref<GrownAnimal> animal, Slot::Completed onComplete) {
  constexpr int kFewest = 3, kMost = 7;
  constexpr float kPause = 0.5f;  // seconds between two bounces
  Receive(FirstPlace(animal, kBounce, false), animal, std::move(onComplete), [this](const Stay& stay) {
    // Starts before `Enter`, so that the collider already moves with the creature when it lands
    // among the balls.
    animalCollider->StartFollow(stay.Animal().skeletonAnimation);
    Enter(stay, [this](const Stay& inside) {
      const auto rustle = [this] { SoundManager::Play(transform, &ballSound); };
      rustle();
      // The upper bound is left out of the range, hence the + 1: 3 to 7 bounces.
      Bounce(inside, Random::range(kFewest, kMost + 1), kPause, {}, rustle);
    });
  });
}

void Ballpit::End(const Stay& stay, bool success) {
  // A stay that is over must not stop the collider, which may follow another creature by now.
  if (stay.IsOver()) return;
  animalCollider->StopFollow();
  SlotItem::End(stay, success);
}

}  // namespace nibbets
