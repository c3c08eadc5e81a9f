/*
 * Moves three-dimensional bodies with Bullet and answers questions about single colliders. Changes
 * of colliders arrive through shapeIsNew, hasMoved and isGone, which keep a collision object for
 * each collider and place walls in the world. A step rebuilds the bodies marked as different,
 * hands the game's positions and speeds to Bullet, advances the world once and writes the results
 * back. Meetings are judged by the contacts of the step, or by a separate test of the two
 * colliders where it gave none. Bodies use the shapes of their colliders by pointer, so a body
 * must be dropped before such a shape is destroyed.
 */
#include "engine/physics/Space3D.h"

#include <btBulletDynamicsCommon.h>

#include <algorithm>

#include "engine/core/Static.h"
#include "engine/physics/Body3D.h"

namespace engine {
namespace {

constexpr float kParting = 0.05f;   // units a second: colliders that part more slowly rest on each other
constexpr float kSkin = 0.02f;      // solid colliders that are this near touch
constexpr float kSmallest = 1e-3f;  // thinner shapes take no part in physics
constexpr float kSettled = 1e-4f;   // units a second: the solver stops when less than this is left to correct

btVector3 bt(glm::vec3 v) { return {v.x, v.y, v.z}; }
// Bullet's constructor takes w last and glm's takes it first, so the order changes here and in the
// conversion back.
btQuaternion bt(glm::quat q) { return {q.x, q.y, q.z, q.w}; }
glm::vec3 vec(const btVector3& v) { return {v.x(), v.y(), v.z()}; }
glm::quat quat(const btQuaternion& q) { return {q.w(), q.x(), q.y(), q.z()}; }
// Scale is left out, because makeShape works it into the measurements of the shape.
btTransform placeOf(const Transform& transform) { return btTransform(bt(transform.rotation()), bt(transform.position())); }
// Bullet centres boxes and spheres on the origin of their object, so an offset centre has to go
// into the position. A mesh carries any offset in its corners.
btTransform placeOf(const Collider3D& collider) {
  glm::vec3 center(0);
  if (auto* box = dynamic_cast<const BoxCollider3D*>(&collider)) center = box->center();
  if (auto* sphere = dynamic_cast<const SphereCollider3D*>(&collider)) center = sphere->center();
  return btTransform(bt(collider.transform->rotation()), bt(collider.transform->toWorld(center)));
}
btTransform at(glm::vec3 point, glm::quat rotation = {1, 0, 0, 0}) { return btTransform(bt(rotation), bt(point)); }

}  // namespace

// What Bullet holds of the game's colliders and bodies. Each collider has a collision object of its own for queries.
// Solid colliders without a body also stand in the world as walls; those with a body are combined in its shape.
class Space3D::Library {
 public:
  // Bullet keeps raw pointers to the object and its shape, so this state must stay at its address
  // while the collider is a wall or part of a body.
  struct ColliderState {
    // Declared before the shape, which refers to it and is therefore destroyed first.
    std::unique_ptr<btTriangleMesh> mesh;
    std::unique_ptr<btCollisionShape> shape;  // null when the collider is too thin
    btCollisionObject object;
    // The world scale for which the shape was made; hasMoved compares it to tell whether the shape
    // still fits.
    glm::vec3 scale{0};
    bool isWall = false;
  };
  struct BodyState {
    btCompoundShape shape;
    // In the order of the compound's child shapes: take looks up part i for child i.
    std::vector<Collider3D*> parts;
    std::unique_ptr<btRigidBody> body;
    // Where the last step or build left the body. What differs from it at the next step was moved
    // from outside the simulation.
    glm::vec3 position{0};
    // The movement before Bullet resolves collisions, kept because a bounce has already changed
    // the velocity when meet asks for it.
    glm::vec3 speedBefore{0};
    // Starts as true, so that the first step builds the body.
    bool different = true;
  };

  explicit Library(Space3D& space) : dispatcher(&configuration), world(&dispatcher, &broadphase, &solver, &configuration) {
    self = &space;
    dispatcher.setNearCallback(&nearCallback);
    world.setForceUpdateAllAabbs(false);  // `hasMoved` updates the boxes of walls that have moved; the others need no update in each step
    // Bullet compares squared residuals, hence the square: 1e-4 becomes 1e-8.
    world.getSolverInfo().m_leastSquaresResidualThreshold = kSettled * kSettled;
    world.getSolverInfo().m_warmstartingFactor = 1;  // the solver starts from the forces of the last step, so that resting objects settle at once
  }

  static void nearCallback(btBroadphasePair& pair, btCollisionDispatcher& dispatcher, const btDispatcherInfo& info);
  template <class Is>
  static bool anyPart(const btCollisionObject& object, Is is);
  void makeShape(const Collider3D& collider, ColliderState& state);
  void build(Body3D& body, BodyState& state);
  void take(const PhysicsBody& body, BodyState& state);
  // True when the collider belongs to a body. The body then checks its shape, or is built anew if the collider is
  // new.
  bool isPart(const Collider3D& collider, bool isNew);
  void leaveBody(const Collider3D& collider);
  void prepare(Body3D& body, BodyState& state, float seconds);
  void writeBack(Body3D& body, BodyState& state);
  glm::vec3 speedBefore(const Entry& entry) const;
  btCollisionObject* standInFor(const Entry& entry);
  void takeContacts(const Entry& a, const Entry& b, std::vector<ContactPoint>& points);
  bool findContacts(Collider& a, Collider& b, float skin, std::vector<ContactPoint>& points);

  // Bullet takes the near callback as a plain function without a context, which leaves a static
  // pointer as the way to the ignored pairs.
  static inline Space3D* self = nullptr;
  // These four are declared ahead of the world because its constructor receives pointers to them.
  btDefaultCollisionConfiguration configuration;
  btCollisionDispatcher dispatcher;
  btDbvtBroadphase broadphase;
  btSequentialImpulseConstraintSolver solver;
  btDiscreteDynamicsWorld world;
  std::unordered_map<const Collider3D*, std::unique_ptr<ColliderState>> colliders;
  std::unordered_map<const PhysicsBody*, std::unique_ptr<BodyState>> bodies;
  // The map has no defined order; this list makes each step handle the bodies in the order in
  // which they were added.
  std::vector<Body3D*> bodyOrder;
  btManifoldArray manifolds;  // kept between calls to reuse its memory
};

// ---- Shapes

void Space3D::Library::makeShape(const Collider3D& collider, ColliderState& state) {
  const auto scale = collider.transform->worldScale();
  state.scale = scale;
  // The shape goes before the mesh it refers to.
  state.shape.reset();
  state.mesh.reset();
  if (auto* box = dynamic_cast<const BoxCollider3D*>(&collider)) {
    // Bullet wants half the edge lengths, and the absolute value allows for mirrored objects: a
    // size of 2 at a scale of -3 gives a half of 3.
    const auto half = glm::abs(box->size() * scale) / 2.0f;
    // The thinnest side decides. The limit applies to the half, so each edge must be longer than
    // 0.002.
    if (std::min({half.x, half.y, half.z}) > kSmallest) state.shape = std::make_unique<btBoxShape>(bt(half));
  } else if (auto* sphere = dynamic_cast<const SphereCollider3D*>(&collider)) {
    if (sphere->worldRadius() > kSmallest) state.shape = std::make_unique<btSphereShape>(sphere->worldRadius());
  } else if (auto* mesh = dynamic_cast<const MeshCollider3D*>(&collider)) {
    const auto corners = mesh->triangles();
    // Returning here leaves the shape null, which keeps the collider out of bodies, walls and
    // contact tests.
    if (corners.empty() || scale.x == 0 || scale.y == 0) return;
    state.mesh = std::make_unique<btTriangleMesh>();
    // Three corners in a row make a triangle, so 6 corners give 2. The scale is multiplied into
    // the corners, since the mesh shape is given none of its own.
    for (std::size_t i = 0; i < corners.size(); i += 3)
      state.mesh->addTriangle(bt(corners[i] * scale), bt(corners[i + 1] * scale), bt(corners[i + 2] * scale));
    // The shape reads its triangles from the mesh instead of copying them, so the mesh has to live
    // as long. The second argument asks for a compressed tree of boxes.
    state.shape = std::make_unique<btBvhTriangleMeshShape>(state.mesh.get(), true);
  }
}

// Also serves hasMoved when the old shape no longer fits. The order matters: the wall leaves the
// world and leaveBody drops the body before makeShape destroys the shape they use.
void Space3D::shapeIsNew(Collider& collider) {
  auto& own = static_cast<Collider3D&>(collider);
  auto& entry = library_->colliders[&own];
  if (!entry) entry = std::make_unique<Library::ColliderState>();
  auto& state = *entry;
  // Clearing the flag at the same time matters for a collider that has since become a trigger or
  // joined a body, because it is not made a wall again below.
  if (std::exchange(state.isWall, false)) library_->world.removeCollisionObject(&state.object);
  library_->leaveBody(own);
  library_->makeShape(own, state);

  state.object.setWorldTransform(placeOf(own));
  state.object.setCollisionShape(state.shape.get());
  state.object.setUserPointer(&own);
  // Frictions of 0.4 and 0.9 multiply to a root of 0.36, which is 0.6.
  state.object.setFriction(std::sqrt(own.friction()));  // Bullet multiplies the frictions of both colliders; of their roots, this gives the mean
  state.object.setRestitution(own.bounciness());
  if (!state.shape) return;

  // The body is now marked and takes the collider in when it is next built. Triggers below a body
  // also end here and stay out of the world.
  if (library_->isPart(own, true)) return;
  if (!own.isTrigger()) {
    state.isWall = true;
    state.object.forceActivationState(ISLAND_SLEEPING);  // a wall that sleeps is not visited in each step
    // The mask takes the static bit out of all groups, so Bullet does not pair walls with each
    // other.
    library_->world.addCollisionObject(&state.object, btBroadphaseProxy::StaticFilter,
                                       btBroadphaseProxy::AllFilter ^ btBroadphaseProxy::StaticFilter);
  }
}

// Keeps the collider's shape, unless its scale has changed.
void Space3D::hasMoved(Collider& collider) {
  auto& own = static_cast<Collider3D&>(collider);
  const auto known = library_->colliders.find(&own);
  // A collider that is unknown or has no shape also goes the long way, as there is nothing to move
  // yet and a new scale may make it thick enough.
  if (known == library_->colliders.end() || !known->second->shape || known->second->scale != own.transform->worldScale()) return shapeIsNew(collider);
  auto& state = *known->second;
  state.object.setWorldTransform(placeOf(own));
  if (state.isWall) library_->world.updateSingleAabb(&state.object);
  library_->isPart(own, false);
}

void Space3D::isGone(Collider& collider) {
  const auto known = library_->colliders.find(static_cast<Collider3D*>(&collider));
  if (known == library_->colliders.end()) return;
  // The world and the body must let go of the object and its shape before the erase destroys both.
  if (known->second->isWall) library_->world.removeCollisionObject(&known->second->object);
  library_->leaveBody(*known->first);
  library_->colliders.erase(known);
}

// ---- Bodies

// Must be called before the collider's shape is destroyed: the body that uses the shape is dropped here and built
// anew without it.
void Space3D::Library::leaveBody(const Collider3D& collider) {
  // Searches the recorded parts and does not ask the collider for its body, so it finds the body
  // that still holds the shape even when the collider now belongs to another one.
  for (auto& [body, state] : bodies) {
    if (std::find(state->parts.begin(), state->parts.end(), &collider) == state->parts.end()) continue;
    state->different = true;
    if (state->body) world.removeRigidBody(state->body.get());
    state->body.reset();
    state->parts.clear();
  }
}

bool Space3D::Library::isPart(const Collider3D& collider, bool isNew) {
  const auto body = collider.body();
  // The cast gives null both for no body and for a body of another kind; the collider then counts
  // as standing alone.
  if (!dynamic_cast<Body3D*>(body.get())) return false;
  const auto known = bodies.find(body.get());
  // The body has not been added yet. The collider still must not become a wall, since build will
  // find it among the body's children.
  if (known == bodies.end()) return true;
  auto& state = *known->second;
  if (isNew) state.different = true;
  // Only for unmarked bodies: leaveBody empties the parts but leaves the compound's children, so
  // take would read past the end of the list.
  if (!state.different) take(*body, state);
  return true;
}

// Checks whether all parts still have the same place relative to the body; a body that only moves keeps its shape.
void Space3D::Library::take(const PhysicsBody& body, BodyState& state) {
  const auto place = placeOf(*body.transform);
  for (int i = 0; i < state.shape.getNumChildShapes(); ++i) {
    const auto known = colliders.find(state.parts[static_cast<std::size_t>(i)]);
    // The addresses are only compared. A different one means that the collider has received a new
    // shape, which the compound does not hold.
    if (known == colliders.end() || state.shape.getChildShape(i) != known->second->shape.get()) {
      state.different = true;
      return;
    }
    // The part as seen from the body: without rotation, a body at x = 5 and a part at x = 7 give
    // 2, and still 2 after both have moved by 3.
    const auto relative = place.inverse() * known->second->object.getWorldTransform();
    const auto& before = state.shape.getChildTransform(i);
    // The distance is squared, so 1e-8 stands for a shift of 0.0001 units; the angle is in
    // radians. Smaller differences do not cause a rebuild.
    if ((relative.getOrigin() - before.getOrigin()).length2() > 1e-8f || relative.getRotation().angleShortestPath(before.getRotation()) > 1e-3f)
      state.different = true;
  }
}

void Space3D::Library::build(Body3D& body, BodyState& state) {
  // The old body leaves the world first, because it uses the compound that is emptied next.
  if (state.body) world.removeRigidBody(state.body.get());
  state.body.reset();
  while (state.shape.getNumChildShapes() > 0) state.shape.removeChildShapeByIndex(0);
  state.parts.clear();
  state.different = false;
  const auto place = placeOf(*body.transform);
  float friction = 0, bounciness = 0;
  for (auto& part : body.object->getAllInChildren<Collider3D>()) {
    const auto known = colliders.find(part.get());
    // Children that report another body belong to that one, so a nested body keeps its own parts.
    if (known == colliders.end() || !known->second->shape || part->isTrigger() || part->body() != Ref<PhysicsBody>(&body)) continue;
    state.shape.addChildShape(place.inverse() * known->second->object.getWorldTransform(), known->second->shape.get());
    state.parts.push_back(part.get());
    // The object's friction is already the root taken in shapeIsNew. The highest value among the
    // parts counts for the whole body.
    friction = std::max(friction, known->second->object.getFriction());
    bounciness = std::max(bounciness, part->bounciness());
  }
  const bool moves = !body.isKinematic();
  btVector3 inertia(0, 0, 0);
  // Without parts there is no extent to calculate from. The inertia then stays 0, which Bullet
  // takes as a body that forces cannot turn.
  if (moves && !state.parts.empty()) state.shape.calculateLocalInertia(1, inertia);
  btCollisionShape* shape = &state.shape;
  // A single part without an offset is quicker on its own than as a compound.
  if (state.parts.size() == 1 && state.shape.getChildTransform(0) == btTransform::getIdentity()) shape = state.shape.getChildShape(0);
  // Bodies that move all have a mass of 1, whatever their size. Bullet requires 0 for those that
  // forces must not move.
  btRigidBody::btRigidBodyConstructionInfo info(moves ? 1 : 0, nullptr, shape, inertia);
  info.m_startWorldTransform = place;
  info.m_friction = friction;
  info.m_restitution = bounciness;
  state.body = std::make_unique<btRigidBody>(info);
  // Points to the list inside the state, not to a collider as for walls; anyPart depends on this
  // difference.
  state.body->setUserPointer(&state.parts);
  // Bullet skips sleeping bodies when it moves things, so a body at rest would not react to a
  // velocity that the game sets later.
  state.body->setActivationState(DISABLE_DEACTIVATION);
  // Contacts then cannot turn the body, and writeBack leaves its rotation alone.
  if (body.freezesRotation()) state.body->setAngularFactor(0);
  // Must come before the body is added, because Bullet then chooses the collision filter by this
  // flag: kinematic bodies are paired neither with walls nor with each other.
  if (!moves) state.body->setCollisionFlags(state.body->getCollisionFlags() | btCollisionObject::CF_KINEMATIC_OBJECT);
  world.addRigidBody(state.body.get());
  // prepare compares with this right after building, so a new body starts with a carried speed of
  // 0.
  state.position = body.transform->position();
}

void Space3D::Library::prepare(Body3D& body, BodyState& state, float seconds) {
  if (state.different || !state.body) build(body, state);
  const auto position = body.transform->position();
  // The speed at which something other than the simulation has moved the body: from x = 2 to 2.1
  // within 0.02 seconds is 5 units a second. The step must be longer than 0.
  body.carried_ = (position - state.position) / seconds;
  state.position = position;
  if (body.isKinematic()) {
    // Kinematic bodies are moved here and not by Bullet. Remembering the new place keeps this
    // movement from counting as carried in the next step.
    state.position += body.velocity * seconds;
    body.transform->setPosition(state.position);
  } else {
    // A drag of 3 over 0.02 seconds leaves 0.94 of the velocity. The clamp stops the body where a
    // large drag would turn it around: 60 would give -0.2.
    body.velocity *= std::clamp(1 - body.drag * seconds, 0.0f, 1.0f);
  }
  auto& own = *state.body;
  own.setWorldTransform(placeOf(*body.transform));
  // A kinematic body keeps its former interpolation transform, since Bullet derives its speed from
  // the way between that and the new place.
  if (!body.isKinematic()) {
    own.setInterpolationWorldTransform(own.getWorldTransform());
    own.setLinearVelocity(bt(body.velocity));
    // Set in each step, because adding a body to the world gives it the world's gravity and
    // `usesGravity` can change without a rebuild.
    own.setGravity(body.usesGravity ? world.getGravity() : btVector3(0, 0, 0));
  }
  // Read last, when drag and carried speed are in place and the step has not yet changed the
  // velocity.
  state.speedBefore = body.movement();
}

void Space3D::Library::writeBack(Body3D& body, BodyState& state) {
  // prepare has already placed the kinematic bodies.
  if (!state.body || body.isKinematic()) return;
  const auto& place = state.body->getWorldTransform();
  body.velocity = vec(state.body->getLinearVelocity());
  // The position passes through Bullet unchanged while the body rests, so the exact comparison
  // spares resting bodies a write.
  if (vec(place.getOrigin()) != state.position) body.transform->setPosition(vec(place.getOrigin()));
  if (!body.freezesRotation()) body.transform->setRotation(quat(place.getRotation()));
  // Read back from the transform, so that rounding there does not appear as carried movement in
  // the next step.
  state.position = body.transform->position();
}

void Space3D::addBody(Body3D& body) {
  // The Bullet body is not made until the next step, when prepare finds the state marked as
  // different.
  library_->bodies[&body] = std::make_unique<Library::BodyState>();
  library_->bodyOrder.push_back(&body);
  bodyChanged(body);
}

void Space3D::removeBody(Body3D& body) {
  const auto known = library_->bodies.find(&body);
  if (known == library_->bodies.end()) return;
  if (known->second->body) library_->world.removeRigidBody(known->second->body.get());
  library_->bodies.erase(known);
  std::erase(library_->bodyOrder, &body);
  bodyChanged(body);
}

// Only marks the body, so several changes between two steps cost a single rebuild.
void Space3D::bodyIsDifferent(Body3D& body) {
  if (const auto known = library_->bodies.find(&body); known != library_->bodies.end()) known->second->different = true;
}

void Space3D::simulate(float seconds) {
  // The loops run over a copy, so a body added while transforms are being written does not
  // invalidate them; it joins in the next step.
  const auto bodies = library_->bodyOrder;
  for (auto* body : bodies) library_->prepare(*body, *library_->bodies[body], seconds);
  // With 0 substeps, Bullet advances once by exactly `seconds` and not in fixed steps of its own.
  // All bodies must be prepared by now, as they can push each other.
  library_->world.stepSimulation(seconds, 0);
  for (auto* body : bodies) library_->writeBack(*body, *library_->bodies[body]);
}

// ---- Ignored pairs

void Space3D::ignoreLayers(int a, int b) { ignoredLayers_.insert(std::minmax(a, b)); }
// Sorting the ids makes the order of the arguments irrelevant: 7 and 3 are stored as 3 and 7, and
// isIgnored sorts in the same way.
void Space3D::ignorePair(const Collider& a, const Collider& b) { ignoredPairs_.insert(std::minmax(a.id(), b.id())); }

bool Space3D::isIgnored(const Collider& a, const Collider& b) const {
  return ignoredLayers_.contains(std::minmax(a.object->layer, b.object->layer)) || ignoredPairs_.contains(std::minmax(a.id(), b.id()));
}

// Asks `is` about the colliders behind a Bullet object until one answers true. The upcast gives
// null for a wall, whose user pointer is a single collider; that of a rigid body leads to its
// parts. A body without parts gives false.
template <class Is>
bool Space3D::Library::anyPart(const btCollisionObject& object, Is is) {
  if (!btRigidBody::upcast(&object)) return is(*static_cast<Collider3D*>(object.getUserPointer()));
  const auto& parts = *static_cast<std::vector<Collider3D*>*>(object.getUserPointer());
  return std::any_of(parts.begin(), parts.end(), [&](auto* part) { return is(*part); });
}

// Bullet calls this for pairs whose boxes overlap. One combination of parts that is not ignored
// lets the whole pair through: if a wall ignores part A but not part B of a body, the two still
// collide.
void Space3D::Library::nearCallback(btBroadphasePair& pair, btCollisionDispatcher& dispatcher, const btDispatcherInfo& info) {
  const auto& first = *static_cast<btCollisionObject*>(pair.m_pProxy0->m_clientObject);
  const auto& second = *static_cast<btCollisionObject*>(pair.m_pProxy1->m_clientObject);
  const bool meet = anyPart(first, [&](auto& a) { return anyPart(second, [&](auto& b) { return !self->isIgnored(a, b); }); });
  if (meet) return btCollisionDispatcher::defaultNearCallback(pair, dispatcher, info);
  // Drops the pair's old contacts: objects that ignore each other from now on would otherwise still push each other
  // by them.
  if (pair.m_algorithm) self->library_->world.getPairCache()->cleanOverlappingPair(pair, &dispatcher);
}

// ---- Contacts

glm::vec3 Space3D::Library::speedBefore(const Entry& entry) const {
  const auto known = bodies.find(entry.body.get());
  // A collider without a known body counts as standing still.
  return known == bodies.end() ? glm::vec3(0) : known->second->speedBefore;
}

namespace {

// Collects every reported point within the skin instead of only the nearest. Distances are
// negative where shapes overlap, so a skin of 0 accepts touching and overlapping shapes only.
struct Contacts : btCollisionWorld::ContactResultCallback {
  std::vector<ContactPoint>& points;
  Contacts(std::vector<ContactPoint>& points, float skin) : points(points) { m_closestDistanceThreshold = skin; }
  btScalar addSingleResult(btManifoldPoint& point, const btCollisionObjectWrapper*, int, int, const btCollisionObjectWrapper*, int, int) override {
    if (point.getDistance() <= m_closestDistanceThreshold) points.push_back({vec(point.getPositionWorldOnB()), vec(point.m_normalWorldOnB)});
    return 0;
  }
};

}  // namespace

// The object by which Bullet moves or blocks with this collider alone: its body or its wall. Null when the body
// combines several colliders, and for triggers without a body.
btCollisionObject* Space3D::Library::standInFor(const Entry& entry) {
  const auto body = bodies.find(entry.body.get());
  // Contacts of a compound are not sorted by collider, so null makes meet test the two colliders
  // by themselves. A dropped body has no parts and gives null as well.
  if (body != bodies.end()) return body->second->parts.size() == 1 ? body->second->body.get() : nullptr;
  const auto wall = colliders.find(static_cast<Collider3D*>(entry.collider));
  return wall != colliders.end() && wall->second->isWall ? &wall->second->object : nullptr;
}

// Adds the contacts that the step has found; contacts that only arose from the step's movements are missing.
void Space3D::Library::takeContacts(const Entry& a, const Entry& b, std::vector<ContactPoint>& points) {
  const auto *first = standInFor(a), *second = standInFor(b);
  if (!first || !second) return;
  const auto* pair = world.getPairCache()->findPair(const_cast<btBroadphaseProxy*>(first->getBroadphaseHandle()),
                                                    const_cast<btBroadphaseProxy*>(second->getBroadphaseHandle()));
  // There is no pair when the boxes do not overlap, and no algorithm when nearCallback has held
  // the pair back.
  if (!pair || !pair->m_algorithm) return;
  manifolds.resize(0);
  pair->m_algorithm->getAllContactManifolds(manifolds);
  for (int i = 0; i < manifolds.size(); ++i) {
    auto& manifold = *manifolds[i];
    // The objects have moved since Bullet found these points; this measures the distances at their
    // present places and drops points that have come apart.
    manifold.refreshContactPoints(manifold.getBody0()->getWorldTransform(), manifold.getBody1()->getWorldTransform());
    // Bullet chooses which object is body 0, and its normal points from body 1 to body 0. The sign
    // turns it so that it points from b to a.
    const float side = manifold.getBody0() == first ? 1 : -1;
    for (int k = 0; k < manifold.getNumContacts(); ++k) {
      const auto& point = manifold.getContactPoint(k);
      // A manifold can also hold points that are still further apart.
      if (point.getDistance() <= kSkin)
        points.push_back({vec(point.getPositionWorldOnB()), side * vec(point.m_normalWorldOnB), point.getAppliedImpulse()});
    }
  }
}

// Tests the objects that belong to the colliders alone, so it also works for triggers and for
// parts of a compound. `points` must come in empty, because the answer is read from it.
bool Space3D::Library::findContacts(Collider& a, Collider& b, float skin, std::vector<ContactPoint>& points) {
  const auto first = colliders.find(static_cast<Collider3D*>(&a)), second = colliders.find(static_cast<Collider3D*>(&b));
  if (first == colliders.end() || second == colliders.end() || !first->second->shape || !second->second->shape) return false;
  Contacts contacts(points, skin);
  world.contactPairTest(&first->second->object, &second->second->object, contacts);
  return !points.empty();
}

bool Space3D::meet(const Entry& a, const Entry& b, Meeting& meeting) {
  const bool trigger = a.collider->isTrigger() || b.collider->isTrigger();
  // Triggers are neither walls nor parts, so the step has no contacts for them.
  if (!trigger) library_->takeContacts(a, b, meeting.points);
  if (meeting.points.empty() && !library_->findContacts(*a.collider, *b.collider, trigger ? 0 : kSkin, meeting.points)) return false;
  meeting.relativeVelocity = library_->speedBefore(b) - library_->speedBefore(a);
  if (trigger) return true;
  // Points from b to a, so a positive product below means that b moves towards a. If b falls at 5
  // onto a resting a, velocity and normal both point down and give 5.
  const auto towardsA = meeting.points.front().normal;
  const bool bounced = glm::dot(meeting.relativeVelocity, towardsA) > kParting;  // the two came together in this step and bounced off
  // Otherwise the speeds after the step decide: b lifting off at 0.03 still touches, while at 1 it
  // has parted.
  return bounced || glm::dot(b.movement() - a.movement(), towardsA) > -kParting;
}

// ---- Questions about one collider

std::optional<Space3D::RayHit> Space3D::ray(const Collider3D& collider, glm::vec3 from, glm::vec3 to) {
  refresh();
  // Inside the collider there is no surface to report, so the ray hits at once with a zero normal.
  if (collider.contains(from)) return RayHit{0, from, glm::vec3(0)};
  const auto known = library_->colliders.find(&collider);
  if (known == library_->colliders.end() || !known->second->shape) return std::nullopt;
  auto& object = known->second->object;
  btCollisionWorld::ClosestRayResultCallback result(bt(from), bt(to));
  // Tests this one object without the world and its filters, so triggers can be hit too.
  btCollisionWorld::rayTestSingle(at(from), at(to), &object, known->second->shape.get(), object.getWorldTransform(), result);
  if (!result.hasHit()) return std::nullopt;
  // The fraction is the share of the way: from x = 0 to 10 with a hit at 4, it is 0.4.
  return RayHit{result.m_closestHitFraction, vec(result.m_hitPointWorld), vec(result.m_hitNormalWorld)};
}

std::optional<Space3D::RayHit> Space3D::sphereCast(const Collider3D& collider, glm::vec3 from, glm::vec3 to, float radius) {
  refresh();
  const auto known = library_->colliders.find(&collider);
  if (known == library_->colliders.end() || !known->second->shape) return std::nullopt;
  btSphereShape ball(radius);
  // The ball never enters the world, so it may end with this call.
  btCollisionObject start;
  start.setCollisionShape(&ball);
  start.setWorldTransform(at(from));
  auto& object = known->second->object;
  std::vector<ContactPoint> points;
  Contacts contacts(points, 0);
  library_->world.contactPairTest(&start, &object, contacts);
  // A ball that already touches at the start hits at 0 with a zero normal, before any sweep is
  // made.
  if (!points.empty()) return RayHit{0, from, glm::vec3(0)};
  btCollisionWorld::ClosestConvexResultCallback result(bt(from), bt(to));
  btCollisionWorld::objectQuerySingle(&ball, at(from), at(to), &object, known->second->shape.get(), object.getWorldTransform(), result, 0);
  if (!result.hasHit()) return std::nullopt;
  // The fraction belongs to the ball's centre, but the point lies on the surface: a ball of radius
  // 1 going from x = 0 to 10 meets a wall face at 5 with a fraction of 0.4 and a point at x = 5.
  return RayHit{result.m_closestHitFraction, vec(result.m_hitPointWorld), vec(result.m_hitNormalWorld)};
}

bool Space3D::overlapsBox(const Collider3D& collider, glm::vec3 center, glm::vec3 halfSize, glm::quat rotation) {
  refresh();
  const auto known = library_->colliders.find(&collider);
  if (known == library_->colliders.end() || !known->second->shape) return false;
  // A flat box is given a little thickness: a half size of 0 becomes 0.001, so that it can still
  // be tested.
  btBoxShape box(bt(glm::max(halfSize, glm::vec3(kSmallest))));
  btCollisionObject asking;
  asking.setCollisionShape(&box);
  asking.setWorldTransform(at(center, rotation));
  std::vector<ContactPoint> points;
  Contacts contacts(points, 0);
  library_->world.contactPairTest(&asking, &known->second->object, contacts);
  return !points.empty();
}

// ---- The current space

namespace {
Static<std::unique_ptr<Space3D>> space;
}

Space3D& Space3D::current() {
  // Created at the first call; later calls return the same space.
  if (!*space) *space = std::make_unique<Space3D>();
  return **space;
}

Space3D::Space3D() : library_(std::make_unique<Library>(*this)) { library_->world.setGravity({0, -9.81f, 0}); }
// Defined where `Library` is complete, which deleting it through the pointer requires.
Space3D::~Space3D() = default;

}  // namespace engine
