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
  // `draggedOnMesh`: it was pushed along the floor and drops straight down; else it keeps the speed of the throw.
  void StartFall(bool draggedOnMesh, Callback onComplete);
  void EndFall();
  void StartFlightInto(glm::vec3 target, std::function<void(bool)> callback, float speed);

  // Not instant: when it has landed, or has found a place and left it again.
  void InterruptFall(bool instant, Callback callback);
  void InterruptDrag(bool instant, Callback callback);

  void Hang();  // in the player's hand: touches others, and does not fall
  void Rest();  // where it was put: others pass through it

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
  Callback interruption;  // somebody waits for the landing, which then has no other consequences
  glm::vec3 flightTarget{0};
  float flightSpeed = 0;
  std::function<void(bool)> flightCallback;
};

}  // namespace nibbets
