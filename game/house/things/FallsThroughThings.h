#pragma once

#include "engine/physics/Body3D.h"
#include "engine/physics/Collider3D.h"
#include "engine/physics/Contact.h"
#include "framework/Prelude.h"

namespace nibbets {

// Lets everything that falls in the house reach the floor: creatures, food and stars. Whatever is tagged as no obstacle never
// holds them up, and any other thing does so for a moment only.
class FallsThroughThings : public Component {
 public:
  bool piles = false;  // may lie on others that do

  void onCreated() override;
  void onPhysicsStep() override;
  void onContactEnter(const Contact& contact) override;
  void onContactStay(const Contact& contact) override;
  static void describe(Type<FallsThroughThings>& type) { type.field("piles", &FallsThroughThings::piles); }

 private:
  bool MayRestOn(const SceneObject& thing) const;
  void PassThrough(const Contact& contact) const;

  Ref<Body3D> body;
  Ref<Collider3D> collider;
  bool isHeldUp = false;  // in this step
  float heldFor = 0;      // seconds
};

}  // namespace nibbets
