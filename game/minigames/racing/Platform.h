#pragma once

#include "engine/draw/SortingGroup.h"
#include "engine/physics/Collider2D.h"
#include "game/backbone/sounds/SoundItem.h"

namespace nibbets::PetsRacing {

class LevelGenerator;
class Nibbet;

// A raft that drifts along its lane and carries creatures and items. When a faster raft runs into a slower one, the two exchange
// their speeds, so that no raft passes through another.
//
// Every object in the race with a trigger needs a kinematic body of its own. Otherwise the raft would get the contacts of the
// items on it, and take them for its own.
class Platform : public Component {
 public:
  static constexpr const char* TAG = "PetsRacingPlatform";
  static constexpr const char* LIFE_VEST_TAG = "PetsRacingLifeVest";
  static constexpr float catchUpSpeed = 20;

  // ---- Settings
  float offset = 0;  // height above the raft's middle at which creatures stand
  Ref<BoxCollider2D> platformCollider, walkableCollider;
  Ref<SortingGroup> sortingGroup;
  std::vector<SoundItem> jumpOnSounds, runningSounds;

  // ---- State
  Ref<SceneObject> itemOnPlatform;
  bool isStatic = false;     // the raft has run into a life vest; it stands still and stops other rafts
  bool dontDestroy = false;  // set while a creature is about to land on the raft

  // Rafts never drift to the left: a negative `speed` counts as 0.
  void SetSpeed(float speed, bool catchUp);
  float GetPlatformSpeed() const { return moveSpeed; }
  void SetMoving(bool moving) { isMoving = moving; }
  void SetLane(int newLane) { lane = newLane; }
  int GetLane() const { return lane; }
  void SetLayer(int layer) { sortingGroup->sortingOrder = layer; }
  int GetLayer() const { return sortingGroup->sortingOrder; }

  // Half lengths in the raft's local space; they can also be read from a template.
  float GetExtents() const { return platformCollider->size().x / 2; }
  float GetWalkableExtents() const { return walkableCollider->size().x / 2; }
  glm::vec3 GetWalkableCenter() const { return walkableCollider->transform->toWorld({walkableCollider->offset(), 0}); }
  float GetYOffset() const { return offset; }

  // ---- Creatures on the raft
  void PutSpring();
  void FindPlacesAnew();  // lets the creatures on the raft run to the places that they should have now
  bool HasSpring() const { return hasSpring; }
  void OnNibbetAttached(bool attach, Ref<Nibbet> nibbet);
  bool IsNibbetOn() const { return NibbetsAttached() > 0; }
  bool IsNeeded() const { return dontDestroy || IsNibbetOn(); }
  int NibbetsAttached() const;
  int AttachedIndex(const Nibbet& nibbet) const;                      // in the order of boarding; -1 if the creature is not on this raft
  Ref<Nibbet> BoardedBefore(const Nibbet& nibbet) const;              // none for the first one
  const std::vector<Ref<Nibbet>>& Riders() const { return nibbets; }  // in the order of boarding; some may be destroyed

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
  Ref<Platform> switched;  // the raft with which speeds were exchanged, while the two still touch
  std::vector<Ref<Nibbet>> nibbets;
};

}  // namespace nibbets::PetsRacing
