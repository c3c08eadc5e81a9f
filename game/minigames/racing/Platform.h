#pragma once

#include "engine/draw/SortingGroup.h"
#include "engine/physics/Collider2D.h"
#include "game/backbone/sounds/SoundItem.h"

namespace nibbets::PetsRacing {

class LevelGenerator;
class Nibbet;

// A raft that drifts along its lane with whoever stands on it. Where a faster one runs into a slower one they exchange
// their speeds, so that none passes through another.
//
// Everything that can meet something else in the race has a kinematic body of its own; else a raft would hear of what
// happens to the things lying on it, and take that for a meeting.
class Platform : public Component {
 public:
  static constexpr const char* TAG = "PetsRacingPlatform";
  static constexpr const char* LIFE_VEST_TAG = "PetsRacingLifeVest";
  static constexpr float catchUpSpeed = 20;

  // ---- Settings
  float offset = 0;  // how high above its middle creatures stand
  Ref<BoxCollider2D> platformCollider, walkableCollider;
  Ref<SortingGroup> sortingGroup;
  std::vector<SoundItem> jumpOnSounds, runningSounds;

  // ---- What it does now
  Ref<SceneObject> itemOnPlatform;
  bool isStatic = false;     // it has run against a life vest, and stops whatever it meets
  bool dontDestroy = false;  // somebody is about to land on it

  // To the right only: a push back makes a raft wait, not return.
  void SetSpeed(float speed, bool catchUp);
  float GetPlatformSpeed() const { return moveSpeed; }
  void SetMoving(bool moving) { isMoving = moving; }
  void SetLane(int newLane) { lane = newLane; }
  int GetLane() const { return lane; }
  void SetLayer(int layer) { sortingGroup->sortingOrder = layer; }
  int GetLayer() const { return sortingGroup->sortingOrder; }

  // Measured in its own space, and so right for a template too.
  float GetExtents() const { return platformCollider->size().x / 2; }
  float GetWalkableExtents() const { return walkableCollider->size().x / 2; }
  glm::vec3 GetWalkableCenter() const { return walkableCollider->transform->toWorld({walkableCollider->offset(), 0}); }
  float GetYOffset() const { return offset; }

  // ---- Who is on it
  void PutSpring();  // whoever stands here runs onto it
  bool HasSpring() const { return hasSpring; }
  void OnNibbetAttached(bool attach, Ref<Nibbet> nibbet);
  bool IsNibbetOn() const { return NibbetsAttached() > 0; }
  bool IsNeeded() const { return dontDestroy || IsNibbetOn(); }
  int NibbetsAttached() const;
  int AttachedIndex(const Nibbet& nibbet) const;  // in the order in which they came; -1 when it is not here
  Ref<Nibbet> BoardedBefore(const Nibbet& nibbet) const;  // none for the first one

  // ---- Meetings
  void HitPlatform(Ref<Platform> other);
  void StayPlatform(Ref<Platform> other);
  void SwitchSpeed(Ref<Platform> other);

  void onFrame() override;
  void onTriggerEnter(const Contact& contact) override;
  void onTriggerStay(const Contact& contact) override;
  void onTriggerExit(const Contact& contact) override;
  static void describe(Type<Platform>& type);

 private:
  bool IsPushedByPaddle(const Platform& other) const;
  void Push(Platform& other);
  void ExchangeSpeeds(Platform& other);
  void Remember(Platform& other);
  float X() const { return transform->position().x; }

  float moveSpeed = 0;  // units a second
  bool isMoving = false;
  bool catchingUp = false;
  bool finishedLevel = false;
  bool hasSpring = false;
  int lane = 0;
  Ref<Platform> switched;  // with which it has exchanged speeds, while they touch
  std::vector<Ref<Nibbet>> nibbets;
};

}  // namespace nibbets::PetsRacing
