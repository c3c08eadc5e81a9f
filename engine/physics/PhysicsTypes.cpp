/*
 * Connects physics with the rest of the engine: it registers the component types by name, hooks
 * the physics step into the engine and lets pointer notices run in the agents phase. Both worlds
 * advance by the same fixed time in each step.
 */
#include "engine/physics/PhysicsTypes.h"

#include "engine/core/Engine.h"
#include "engine/core/Time.h"
#include "engine/physics/Body3D.h"
#include "engine/physics/Joints2D.h"
#include "engine/physics/PointerNotices.h"
#include "engine/physics/Space2D.h"
#include "engine/physics/Space3D.h"
#include "engine/physics/TriggerEvent.h"
#include "engine/types/Type.h"

namespace engine {
namespace {

void registerTypes() {
  // These names and those below are the keys under which the types are registered, so renaming one
  // breaks data that uses it.
  Types::enumeration<BodyKind>("BodyKind", {{"dynamic", BodyKind::Dynamic}, {"kinematic", BodyKind::Kinematic}, {"static", BodyKind::Static}});
  Types::add<Body2D>("Body2D");
  Types::add<BoxCollider2D>("BoxCollider2D");
  Types::add<CircleCollider2D>("CircleCollider2D");
  Types::add<PolygonCollider2D>("PolygonCollider2D");
  Types::add<HingeJoint2D>("HingeJoint2D");
  Types::add<SliderJoint2D>("SliderJoint2D");
  Types::add<SpringJoint2D>("SpringJoint2D");
  Types::add<Body3D>("Body3D");
  Types::add<BoxCollider3D>("BoxCollider3D");
  Types::add<SphereCollider3D>("SphereCollider3D");
  Types::add<MeshCollider3D>("MeshCollider3D");
  Types::add<TriggerEvent>("TriggerEvent");
}

// Both spaces finish their step before either delivers notices, so a hook that looks at the other
// space finds it at the same moment in time.
void step() {
  Space3D::current().step(Time::kPhysicsStep);
  Space2D::current().step(Time::kPhysicsStep);
  Space3D::current().deliver();
  Space2D::current().deliver();
}

}  // namespace

void installPhysics() {
  registerTypes();
  Engine::onPhysicsStep(step);
  Engine::on(Phase::Agents, PointerNotices::follow);
}

}  // namespace engine
