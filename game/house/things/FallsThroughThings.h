#pragma once

#include "engine/physics/Body3D.h"
#include "engine/physics/Collider3D.h"
#include "engine/physics/Contact.h"
#include "framework/Prelude.h"

namespace nibbets {

// Lets falling creatures, food and stars reach the floor of the house. Things with the tag `CollisionIgnore` never hold them up,
// and other things only for a moment.
class FallsThroughThings : public Component {
 public:
  bool piles = false;  // may rest on other objects that pile, too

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
  bool isHeldUp = false;  // something has held the object up in this physics step
  float heldFor = 0;      // seconds
};

}  // namespace nibbets
