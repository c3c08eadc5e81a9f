#pragma once

#include "engine/physics/Body3D.h"
#include "engine/physics/Collider3D.h"
#include "engine/physics/Contact.h"
#include "framework/Prelude.h"

namespace nibbets {

class GrownAnimal;

// Moves a creature that no longer walks: lets it fall out of the player's hand, or fly straight into a place.
class AnimalMotor : public Component {
 public:
  using Callback = std::function<void()>;
  enum class MOTOR_STATE { Idle = 0, Fall = 1, Fly = 2 };
  MOTOR_STATE state = MOTOR_STATE::Idle;
  Ref<Body3D> rb;
  Ref<Collider3D> collider;

  void ManualUpdate();  // once a frame while it is carried or falls
  // With `draggedOnMesh` the player has pushed the creature along the floor, and it drops straight down. Otherwise it keeps
  // the speed with which it was thrown.
  void StartFall(bool draggedOnMesh, Callback onComplete);
  void EndFall();
  void StartFlightInto(glm::vec3 target, std::function<void(bool)> callback, float speed);

  // Without `instant` the callback comes when the creature has landed, or has reached a place and left it again.
  void InterruptFall(bool instant, Callback callback);
  void InterruptDrag(bool instant, Callback callback);

  void Hang();  // while the player holds the creature: it collides with others, but does not fall
  void Rest();  // while the creature stays where it is: others pass through it

  void onCreated() override;
  void onContactEnter(const Contact& contact) override { onContactStay(contact); }
  void onContactStay(const Contact& contact) override;

 private:
  void StopAtOnce(Callback callback);
  void Fall();
  void Fly();
  void PushOthersBack();

  Ref<GrownAnimal> animal;
  Callback fallCallback;
  Callback interruption;  // called at the landing in place of `fallCallback`, or after a flight
  glm::vec3 flightTarget{0};
  float flightSpeed = 0;
  std::function<void(bool)> flightCallback;
};

}  // namespace nibbets
