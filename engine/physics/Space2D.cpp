/*
 * Runs flat physics on a Box2D world that mirrors the game's bodies, colliders and joints. Changes
 * just mark the mirrored state, and the next `simulate` matches bodies, fixtures, masses and
 * joints in that order, steps the world and writes places and velocities back. Contacts that Box2D
 * reports during the step are collected in `metInStep` and merged into the meetings that the base
 * class finds afterwards. Queries do not ask the Box2D world but test the shapes kept for each
 * collider, so they work between steps too.
 */
#include "engine/physics/Space2D.h"

#include <box2d/b2_distance.h>
#include <box2d/box2d.h>

#include <algorithm>
#include <array>
#include <limits>
#include <tuple>

#include "engine/core/Static.h"
#include "engine/physics/Body2D.h"
#include "engine/physics/Joints2D.h"
#include "engine/physics/PolygonPieces.h"

namespace engine {
namespace {

constexpr float kParting = 0.05f;   // units a second: colliders that part more slowly rest on each other
constexpr float kLongestPush = 2;   // units a step: a body that code moves further jumps there without pushing
constexpr float kSmallest = 1e-3f;  // thinner shapes take no part in physics
constexpr float kLongWay = 0.1f;    // units a step: a fast body that moves less is treated like any other

b2Vec2 flat(glm::vec2 v) { return {v.x, v.y}; }
glm::vec2 vec(b2Vec2 v) { return {v.x, v.y}; }
glm::vec3 deep(b2Vec2 v) { return {v.x, v.y, 0}; }

// Measures where the object's right side points within the picture, so a tilt out of the plane
// does not disturb the angle.
float angleOf(const Transform& transform) {
  const auto right = transform.right();
  return std::atan2(right.y, right.x);
}

b2Transform placeOf(const Transform& transform) {
  b2Transform place(flat(transform.position()), b2Rot(0));
  auto right = flat(transform.right());
  // `Normalize` returns 0 for a vector without length, as when the right side points straight into
  // the depth. The rotation then stays 0. Setting cosine and sine directly avoids a detour over
  // the angle.
  if (right.Normalize() > 0) {
    place.q.c = right.x;
    place.q.s = right.y;
  }
  return place;
}

// The pose of an object without its position and rotation: how it is scaled, mirrored or tilted.
glm::mat2 stretchOf(const Transform& transform, b2Rot turn) {
  // The columns are the images of the x and y axes, turned back by the object's rotation. An
  // object scaled by (2, 1) and turned by 90 degrees has the columns (0, 2) and (-1, 0), which
  // become (2, 0) and (0, 1).
  const auto& matrix = transform.worldMatrix();
  return {vec(b2MulT(turn, flat(matrix[0]))), vec(b2MulT(turn, flat(matrix[1])))};
}

// The tolerance grows with the value, 6e-6 for a 2, so that the rounding left over from turning
// back does not count as a new stretch.
bool isSame(const glm::mat2& a, const glm::mat2& b) {
  for (int i = 0; i < 2; ++i)
    if (glm::any(glm::greaterThan(glm::abs(a[i] - b[i]), 2e-6f * (1.0f + glm::abs(a[i]))))) return false;
  return true;
}

b2BodyType typeOf(BodyKind kind) {
  if (kind == BodyKind::Dynamic) return b2_dynamicBody;
  return kind == BodyKind::Kinematic ? b2_kinematicBody : b2_staticBody;
}

}  // namespace

// The shape of a collider without its position and rotation, cut into convex pieces.
struct Space2D::Form {
  struct Disc {
    b2Vec2 middle{0, 0};
    float radius = 0;
  };
  std::vector<std::unique_ptr<b2Shape>> pieces;
  std::vector<Disc> around;        // a disc around each piece, to tell quickly which pieces are far apart
  std::vector<glm::vec2> corners;  // the outline that the pieces were cut from
  float radius = 0;
  // Kept so that `hasMoved` can tell a mere move or turn from a change of the form.
  glm::mat2 stretch{1};

  Form(const Collider2D& collider, b2Rot turn);
  // An exact comparison works here because the corners were rounded when the form was made.
  bool sameAs(const Form& other) const { return corners == other.corners && radius == other.radius; }
  // Separate from the constructor, so that a form can be compared with the old one before the
  // costly cutting.
  void cut();
};

// A collider's form and place, as Box2D needs them.
struct Space2D::Shape {
  // Shared and constant: copying a shape is cheap, and a copy keeps its form when the collider
  // gets a new one.
  std::shared_ptr<const Form> form;
  b2Transform place;
  const std::vector<std::unique_ptr<b2Shape>>& pieces() const { return form->pieces; }

  static Shape of(const Collider2D& collider) {
    const auto place = placeOf(*collider.transform);
    auto form = std::make_shared<Form>(collider, place.q);
    form->cut();
    return {form, place};
  }
};

Space2D::Form::Form(const Collider2D& collider, b2Rot turn) : stretch(stretchOf(*collider.transform, turn)) {
  const auto outline = collider.outline();
  for (auto& point : outline.points) {
    const auto turned = stretch * point;
    corners.push_back(glm::round(turned * 1e5f) / 1e5f);  // rounded, so that a collider that only turned does not get a new shape
  }
  const auto scale = glm::abs(collider.transform->worldScale());
  // A circle stays a circle under uneven scale and takes the larger factor: radius 0.5 at scale
  // (2, 3) becomes 1.5.
  radius = outline.radius * std::max(scale.x, scale.y);
}

void Space2D::Form::cut() {
  // One corner with a radius is a circle. `convexPieces` returns nothing for fewer than three
  // corners, so the loop below adds no second piece.
  if (corners.size() == 1 && radius > kSmallest) {
    auto circle = std::make_unique<b2CircleShape>();
    circle->m_p = flat(corners.front());
    circle->m_radius = radius;
    pieces.push_back(std::move(circle));
  }
  for (auto& piece : convexPieces(corners)) {
    std::vector<b2Vec2> points;
    for (auto& point : piece) points.push_back(flat(point));
    auto polygon = std::make_unique<b2PolygonShape>();
    polygon->Set(points.data(), static_cast<int>(points.size()));
    pieces.push_back(std::move(polygon));
  }
  for (auto& piece : pieces) {
    b2AABB box;
    piece->ComputeAABB(&box, b2Transform(b2Vec2_zero, b2Rot(0)), 0);
    // The extents are half the size of the box, so their length reaches its corners. A square
    // piece with sides of 2 gets a radius of about 1.41.
    around.push_back({box.GetCenter(), box.GetExtents().Length()});
  }
}

// The Box2D world, and what it holds of each body, collider and joint of the game.
class Space2D::Library : public b2ContactListener {
 public:
  struct BodyState {
    b2Body* body = nullptr;
    glm::vec3 position{0};  // position of the body's object after the last step
    float angle = 0;
    std::uint32_t version = 0;  // version of the object's transform after the last step
    // Asks `matchBody` to build the Box2D body anew, for changes that are not carried over step by
    // step.
    bool different = true;
    // Set before the step and read after it, because the target itself is cleared as soon as it is
    // used.
    bool hasTarget = false;
  };
  struct ColliderState {
    Shape shape;
    Ref<Body2D> owner;
    b2Body* on = nullptr;   // the body that holds the fixtures
    b2Body* own = nullptr;  // a fixed body for a collider without one
    std::vector<b2Fixture*> fixtures;
    b2Transform relative;  // the collider's place relative to `on`
    // The place, owner or form may have changed, so `matchCollider` has to look at this collider
    // again.
    bool stale = true;
    // The fixtures must be rebuilt even if the collider still sits at the same place on its body.
    bool different = true;
  };
  struct JointState {
    b2Joint* joint = nullptr;
    // The settings with which the joint was made. A difference from the present ones means that it
    // must be replaced.
    std::vector<float> values;
    b2Body* to = nullptr;
  };
  struct Met {
    Ref<Collider> first, second;
    glm::vec3 relativeVelocity{0};
    std::array<ContactPoint, b2_maxManifoldPoints> places;
    // Stays 0 until Box2D has solved the contact, which is how a contact that has merely begun is
    // recognised.
    int count = 0;
    // Set when the meeting was already in the list, so that it is not added a second time.
    bool isTold = false;
    std::vector<ContactPoint> points() const { return {places.begin(), places.begin() + count}; }
  };

  Library() : world({0, -9.81f}) {
    const b2BodyDef fixed;
    // A fixed body at the origin, to which joints without a connected body are attached.
    ground = world.CreateBody(&fixed);
    // Without sleep, contacts between resting bodies are solved, and reported to `PostSolve`, in
    // each step as well.
    world.SetAllowSleeping(false);
    world.SetContactListener(this);
  }

  void matchBody(Body2D& body, BodyState& state, float seconds);
  void makeBody(Body2D& body, BodyState& state);
  void moveByCode(Body2D& body, BodyState& state, float seconds);
  static void matchMass(Body2D& body, b2Body& own);
  static void turn(Body2D& body, b2Body& own);
  void matchCollider(const Collider2D& collider, ColliderState& state);
  void makeFixtures(const Collider2D& collider, ColliderState& state, b2Body* on);
  void dropFixtures(ColliderState& state);
  void matchJoint(Joint2D& joint, JointState& state);
  void writeBack(Body2D& body, BodyState& state, float seconds);
  void destroyBody(BodyState& state);
  b2Body* bodyOf(const Ref<Body2D>& body);

  void BeginContact(b2Contact* contact) override;
  void PostSolve(b2Contact* contact, const b2ContactImpulse* impulse) override;
  Met* met(b2Contact& contact);

  b2World world;
  b2Body* ground;
  std::unordered_map<Body2D*, BodyState> bodies;
  // Keeps the order of adding, since the order of a hash map is arbitrary and would influence the
  // simulation. The pointers stay valid because an unordered_map does not move its elements.
  std::vector<std::pair<Body2D*, BodyState*>> bodyOrder;
  std::unordered_map<const Collider2D*, ColliderState> colliders;
  std::vector<std::pair<const Collider2D*, ColliderState*>> colliderOrder;
  std::vector<std::pair<Joint2D*, JointState>> joints;
  PairTable<Met> metInStep;
};

// ---- Bodies

void Space2D::Library::makeBody(Body2D& body, BodyState& state) {
  // Also removes the fixtures and joints of the old body. They come back later in the same step,
  // when colliders and joints are matched.
  destroyBody(state);
  b2BodyDef definition;
  definition.type = typeOf(body.kind());
  definition.position = flat(body.transform->position());
  definition.angle = angleOf(*body.transform);
  definition.fixedRotation = body.freezesRotation();
  state.body = world.CreateBody(&definition);
  state.position = body.transform->position();
  state.angle = definition.angle;
  state.version = body.transform->version();
  state.different = false;
  // The colliders of this body need fixtures on the new one, even though their own form and place
  // have not changed.
  for (auto& [collider, colliderState] : colliders)
    if (colliderState.owner == Ref<Body2D>(&body)) colliderState.stale = colliderState.different = true;
}

void Space2D::Library::destroyBody(BodyState& state) {
  if (!state.body) return;
  // Box2D frees the fixtures and joints of a body together with it. The pointers to them must be
  // dropped first, or later matching would use freed memory. An emptied joint state makes
  // `matchJoint` create the joint again.
  for (auto& [collider, colliderState] : colliders)
    if (colliderState.on == state.body) dropFixtures(colliderState);
  for (auto& [joint, jointState] : joints)
    if (jointState.joint && (jointState.joint->GetBodyA() == state.body || jointState.joint->GetBodyB() == state.body)) jointState = {};
  world.DestroyBody(std::exchange(state.body, nullptr));
}

// A kinematic body that code has moved travels to its new place within the step, so that it pushes what is in front
// of it.
void Space2D::Library::moveByCode(Body2D& body, BodyState& state, float seconds) {
  // Reset first, so that a body which code has left alone reports no carried movement.
  body.carried_ = {0, 0};
  // The version was noted after the last write-back, so a difference means that something else has
  // changed the transform since.
  if (state.version == body.transform->version()) return;
  const auto position = body.transform->position();
  const float angle = angleOf(*body.transform);
  const auto way = glm::vec2(position - state.position);
  // Takes the shorter way round: from 170 to -170 degrees the difference is -340, which becomes a
  // turn of 20.
  const float turn = std::remainder(angle - state.angle, 2 * b2_pi);
  const bool pushes = body.kind() == BodyKind::Kinematic && glm::length(way) < kLongestPush;
  body.carried_ = way / seconds;
  if (pushes) {
    // Starts from the old place with the speed that covers the way in one step. A way of 0.1 in
    // 0.02 seconds adds 5 units a second to the body's own velocity.
    state.body->SetTransform(flat(state.position), state.angle);
    state.body->SetLinearVelocity(flat(body.velocity + way / seconds));
    state.body->SetAngularVelocity(glm::radians(body.angularVelocity) + turn / seconds);
  } else if (position != state.position || turn != 0) {
    state.body->SetTransform(flat(position), angle);
  }
  // Already holds the place that code asked for. `writeBack` continues from here for kinematic
  // bodies, so the way is not added twice.
  state.position = position;
  state.angle = angle;
}

void Space2D::Library::matchBody(Body2D& body, BodyState& state, float seconds) {
  // A body that takes no part loses its Box2D body. It is made again as soon as it is simulated.
  if (!body.isSimulated()) return destroyBody(state);
  if (state.different || !state.body) makeBody(body, state);
  auto& own = *state.body;
  // The game's values lead: velocity, damping and gravity scale are handed over before each step,
  // so code can change them freely in between.
  own.SetLinearVelocity(flat(body.velocity));
  // Only while the body really moves far: the continuous test that this turns on ignores joints, and let a ball that
  // lay on a spring sink through it.
  own.SetBullet(body.isFast() && glm::length(body.velocity) * seconds > kLongWay);
  own.SetAngularVelocity(glm::radians(body.angularVelocity));
  own.SetLinearDamping(body.drag);
  own.SetAngularDamping(body.angularDrag);
  own.SetGravityScale(body.gravityScale);
  // Comes after the velocities above, because it replaces them for a body that is to push.
  moveByCode(body, state, seconds);
  state.hasTarget = body.target_.has_value();
  if (state.hasTarget) {
    // The speed that reaches the target in exactly one step. Gravity is switched off, as it would
    // pull the body off this way; the next step sets the body's own gravity scale again.
    own.SetLinearVelocity(flat((*body.target_ - glm::vec2(state.position)) / seconds));
    own.SetGravityScale(0);
    body.target_.reset();
  }
}

// Needs the fixtures in place, since `ResetMassData` calculates mass and inertia from them.
// Comparing first saves this work in most steps where nothing changed.
void Space2D::Library::matchMass(Body2D& body, b2Body& own) {
  if (std::abs(own.GetMass() - body.mass()) < 1e-5f) return;
  own.ResetMassData();
  b2MassData mass;
  own.GetMassData(&mass);
  // Inertia is scaled like the mass. Fixtures have density 1, so an area of 4 weighs 4, and for a
  // wanted mass of 2 the inertia is halved. Without a mass to divide by, it stays as it is.
  mass.I *= mass.mass > 0 ? body.mass() / mass.mass : 1;
  mass.mass = body.mass();
  own.SetMassData(&mass);
}

// Must come after `matchMass`, since the effect of a torque depends on the mass.
void Space2D::Library::turn(Body2D& body, b2Body& own) {
  // Both requests are cleared as they are handed over, so they act in one step and must be given
  // again to last.
  own.ApplyTorque(std::exchange(body.torque_, 0.0f), true);
  own.ApplyAngularImpulse(std::exchange(body.torqueImpulse_, 0.0f), true);
}

void Space2D::Library::writeBack(Body2D& body, BodyState& state, float seconds) {
  // Static bodies are not moved by the simulation, so their transforms are left alone.
  if (!state.body || body.kind() == BodyKind::Static) return;
  auto& own = *state.body;
  if (body.kind() == BodyKind::Dynamic) {
    // The velocity towards a target is just a means to get there. Keeping it would let the body
    // fly on in the next step.
    body.velocity = state.hasTarget ? glm::vec2(0) : vec(own.GetLinearVelocity());
    body.angularVelocity = glm::degrees(own.GetAngularVelocity());
  }
  glm::vec2 place = vec(own.GetPosition());
  float angle = own.GetAngle();
  if (body.kind() == BodyKind::Kinematic && !state.hasTarget) {  // kinematic bodies are moved here, without the rounding of Box2D
    // Starts from the place that code last asked for, not from where Box2D arrived, and puts the
    // Box2D body there as well.
    place = glm::vec2(state.position) + body.velocity * seconds;
    angle = state.angle + glm::radians(body.angularVelocity) * seconds;
    own.SetTransform(flat(place), angle);
  }
  // Writes only what has changed, and keeps the depth, which Box2D does not know.
  if (place != glm::vec2(state.position)) body.transform->setPosition({place, state.position.z});
  // Adds the turn about z to the present rotation, so a tilt of the object survives.
  if (angle != state.angle) body.transform->setRotation(glm::angleAxis(angle - state.angle, glm::vec3(0, 0, 1)) * body.transform->rotation());
  // Read back after writing, together with the version. Otherwise the next step would take this
  // write for a move by code.
  state.position = body.transform->position();
  state.angle = angle;
  state.version = body.transform->version();
}

// ---- Colliders

void Space2D::Library::dropFixtures(ColliderState& state) {
  // Without fixtures `on` may be null, since the loop then does not run. Clearing `on` makes
  // `matchCollider` build fixtures the next time it needs them.
  for (auto* fixture : std::exchange(state.fixtures, {})) state.on->DestroyFixture(fixture);
  state.on = nullptr;
}

void Space2D::Library::makeFixtures(const Collider2D& collider, ColliderState& state, b2Body* on) {
  dropFixtures(state);
  state.on = on;
  for (auto& piece : state.shape.pieces()) {
    std::unique_ptr<b2Shape> moved;
    if (piece->GetType() == b2Shape::e_circle) {
      // The form is shared and constant, so a copy is moved. Fixtures need their corners relative
      // to the body, which can lie elsewhere than the collider.
      auto circle = std::make_unique<b2CircleShape>(static_cast<const b2CircleShape&>(*piece));
      circle->m_p = b2Mul(state.relative, circle->m_p);
      moved = std::move(circle);
    } else {
      auto polygon = std::make_unique<b2PolygonShape>(static_cast<const b2PolygonShape&>(*piece));
      for (int i = 0; i < polygon->m_count; ++i) {
        polygon->m_vertices[i] = b2Mul(state.relative, polygon->m_vertices[i]);
        // Normals are directions, so they are turned but not shifted.
        polygon->m_normals[i] = b2Mul(state.relative.q, polygon->m_normals[i]);
      }
      polygon->m_centroid = b2Mul(state.relative, polygon->m_centroid);
      moved = std::move(polygon);
    }
    b2FixtureDef definition;
    // `CreateFixture` makes its own copy of the shape, so `moved` may end with this round of the
    // loop.
    definition.shape = moved.get();
    // A provisional density. For dynamic bodies `matchMass` afterwards sets the mass that the game
    // wants.
    definition.density = 1;
    definition.friction = collider.friction();
    definition.restitution = collider.bounciness();
    // `met` turns this back into a Collider2D pointer, so exactly that type must be stored.
    definition.userData.pointer = reinterpret_cast<std::uintptr_t>(&collider);
    state.fixtures.push_back(on->CreateFixture(&definition));
  }
}

// Triggers get no fixtures, since they push nothing.
void Space2D::Library::matchCollider(const Collider2D& collider, ColliderState& state) {
  if (!state.stale) return;
  state.stale = false;
  auto* body = state.owner.get();
  // Also drops the fixtures of a collider that has just become a trigger, lost its form or belongs
  // to a body that is not simulated.
  if (collider.isTrigger() || (body && !body->isSimulated()) || state.shape.pieces().empty()) return dropFixtures(state);
  b2Body* on = body ? bodies[body].body : state.own;
  if (!on) {
    b2BodyDef definition;
    on = state.own = world.CreateBody(&definition);
  }
  // The fixed body itself takes the collider's place, so the relative place stays the same when
  // the collider moves and its fixtures can remain.
  if (!body) on->SetTransform(state.shape.place.p, state.shape.place.q.GetAngle());
  const auto relative = b2MulT(on->GetTransform(), state.shape.place);
  const bool sits = (relative.p - state.relative.p).Length() < 1e-4f && std::abs(relative.q.s - state.relative.q.s) < 1e-4f;
  // Keeping the fixtures matters for more than speed: destroying them would end their contacts,
  // and resting colliders would begin new ones.
  if (state.on == on && !state.different && sits) return;
  state.different = false;
  state.relative = relative;
  makeFixtures(collider, state, on);
}

// ---- Joints

b2Body* Space2D::Library::bodyOf(const Ref<Body2D>& body) {
  // Returns null for a body that is unknown here or that has no Box2D body at present, such as one
  // that is not simulated.
  const auto known = body ? bodies.find(body.get()) : bodies.end();
  return known == bodies.end() ? nullptr : known->second.body;
}

void Space2D::Library::matchJoint(Joint2D& joint, JointState& state) {
  const auto owner = joint.object->getInParents<Body2D>();
  auto* own = bodyOf(owner);
  auto* other = joint.connectedBody ? bodyOf(joint.connectedBody) : ground;
  // All settings are gathered as plain numbers, so that one comparison finds any change. A new
  // setting of a joint must be added here too, or changing it will have no effect on an existing
  // joint.
  std::vector<float> values{joint.anchor.x, joint.anchor.y, joint.connectedAnchor.x, joint.connectedAnchor.y};
  const auto add = [&](std::initializer_list<float> more) { values.insert(values.end(), more); };
  auto* hinge = dynamic_cast<HingeJoint2D*>(&joint);
  auto* slider = dynamic_cast<SliderJoint2D*>(&joint);
  auto* spring = dynamic_cast<SpringJoint2D*>(&joint);
  if (hinge) add({hinge->hasLimits ? 1.0f : 0.0f, hinge->minimumAngle, hinge->maximumAngle});
  if (slider) add({slider->axis, slider->hasMotor ? 1.0f : 0.0f, slider->motorSpeed, slider->maximumForce});
  if (spring) add({spring->frequency, spring->damping});
  // A joint that could not be made yet has no pointer and passes this test, so it is tried again
  // in each step.
  if (state.joint && state.values == values && state.to == other) return;

  float angleBefore = 0;
  // A replaced hinge keeps its reference angle. If limits change while it stands at 30 degrees,
  // they still count from the original pose and not from those 30 degrees.
  if (state.joint && hinge)
    angleBefore = static_cast<b2RevoluteJoint*>(state.joint)->GetReferenceAngle();
  else if (own && other)
    angleBefore = own->GetAngle() - other->GetAngle();
  // A replaced spring likewise keeps its rest length instead of taking the length to which it is
  // stretched now. The -1 means that there is none to keep.
  const float lengthBefore = state.joint && spring ? static_cast<b2DistanceJoint*>(state.joint)->GetLength() : -1;
  if (state.joint) world.DestroyJoint(std::exchange(state.joint, nullptr));
  // Box2D needs two different bodies for a joint. The old joint is already gone here, so a joint
  // that lost a body does not linger.
  if (!own || !other || own == other) return;
  // Box2D bodies have no scale, so it goes into the anchors: (0.5, 0) on an object scaled by 2
  // becomes (1, 0). The ground has scale 1 and lies at the origin, so an anchor on it is a point
  // in the world.
  const auto ownScale = glm::vec2(owner->transform->worldScale());
  const auto otherScale = joint.connectedBody ? glm::vec2(joint.connectedBody->transform->worldScale()) : glm::vec2(1);
  const auto ownAnchor = flat(joint.anchor * ownScale), otherAnchor = flat(joint.connectedAnchor * otherScale);
  // Box2D measures body B against body A, a joint here its own body against the other one.
  const auto begin = [&](auto& definition) {
    definition.bodyA = other;
    definition.bodyB = own;
    definition.localAnchorA = otherAnchor;
    definition.localAnchorB = ownAnchor;
  };
  if (hinge) {
    b2RevoluteJointDef definition;
    begin(definition);
    definition.referenceAngle = angleBefore;
    definition.enableLimit = hinge->hasLimits;
    // Limits may be given in either order, but Box2D wants the lower one first, and in radians.
    definition.lowerAngle = glm::radians(std::min(hinge->minimumAngle, hinge->maximumAngle));
    definition.upperAngle = glm::radians(std::max(hinge->minimumAngle, hinge->maximumAngle));
    state.joint = world.CreateJoint(&definition);
  } else if (slider) {
    b2PrismaticJointDef definition;
    begin(definition);
    // The axis is given as an angle in the world and Box2D wants it relative to body A. An axis of
    // 90 degrees on a body turned by 90 degrees becomes (1, 0).
    definition.localAxisA = b2MulT(other->GetTransform().q, b2Vec2(std::cos(glm::radians(slider->axis)), std::sin(glm::radians(slider->axis))));
    definition.referenceAngle = own->GetAngle() - other->GetAngle();
    definition.enableMotor = slider->hasMotor;
    definition.motorSpeed = slider->motorSpeed;
    definition.maxMotorForce = slider->maximumForce;
    state.joint = world.CreateJoint(&definition);
  } else if (spring) {
    b2DistanceJointDef definition;
    begin(definition);
    // A new spring is at rest at the distance that the anchors have now.
    const auto gap = own->GetWorldPoint(ownAnchor) - other->GetWorldPoint(otherAnchor);
    definition.length = lengthBefore >= 0 ? lengthBefore : gap.Length();
    if (spring->frequency > 0) {
      definition.minLength = 0;
      definition.maxLength = b2_maxFloat;
      // Stiffness is worked out from the masses of both bodies, which is why masses are matched
      // before joints.
      b2LinearStiffness(definition.stiffness, definition.damping, spring->frequency, spring->damping, other, own);
    } else {
      // Without a frequency the joint is a stiff rod of fixed length.
      definition.minLength = definition.maxLength = definition.length;
    }
    state.joint = world.CreateJoint(&definition);
  }
  state.values = std::move(values);
  state.to = other;
}

// ---- Meetings within a step

// Returns none for a thing that was destroyed, but is only removed at the end of the frame. An exception from here would leave the
// library in the middle of its step, and the next change of a body would end the program.
Space2D::Library::Met* Space2D::Library::met(b2Contact& contact) {
  Ref<Collider> a(reinterpret_cast<Collider2D*>(contact.GetFixtureA()->GetUserData().pointer));
  Ref<Collider> b(reinterpret_cast<Collider2D*>(contact.GetFixtureB()->GetUserData().pointer));
  if (!a || !b) return nullptr;
  // The same order as in `findMeetings`, so that `addMetWithinStep` finds the entry under the same
  // key.
  if (a->object->id() > b->object->id()) std::swap(a, b);
  // Contacts between different pieces of the same two colliders share one entry.
  auto& entry = *metInStep.make({a.id(), b.id()}).first;
  entry.first = a;
  entry.second = b;
  return &entry;
}

void Space2D::Library::BeginContact(b2Contact* contact) {
  auto* known = met(*contact);
  if (!known) return;
  auto& entry = *known;
  b2WorldManifold manifold;
  contact->GetWorldManifold(&manifold);
  const auto* bodyA = contact->GetFixtureA()->GetBody();
  const auto* bodyB = contact->GetFixtureB()->GetBody();
  // The speed of B as seen from A at the first contact point, with the turning of the bodies
  // included. It is taken before the contact is solved and therefore still shows the impact.
  const auto speed = bodyB->GetLinearVelocityFromWorldPoint(manifold.points[0]) - bodyA->GetLinearVelocityFromWorldPoint(manifold.points[0]);
  const bool inOrder = contact->GetFixtureA()->GetUserData().pointer == reinterpret_cast<std::uintptr_t>(static_cast<Collider2D*>(entry.first.get()));
  // Brought into the form that `meet` uses, the second collider's movement minus the first's,
  // whichever of them Box2D calls A.
  entry.relativeVelocity = deep(inOrder ? speed : -speed);
}

void Space2D::Library::PostSolve(b2Contact* contact, const b2ContactImpulse* impulse) {
  auto* known = met(*contact);
  if (!known) return;
  auto& entry = *known;
  b2WorldManifold manifold;
  contact->GetWorldManifold(&manifold);
  const bool inOrder = contact->GetFixtureA()->GetUserData().pointer == reinterpret_cast<std::uintptr_t>(static_cast<Collider2D*>(entry.first.get()));
  // The normal of Box2D points from A to B. After this it points from the second collider towards
  // the first in both cases.
  const auto normal = deep(inOrder ? -manifold.normal : manifold.normal);
  // A later report for the same pair replaces the earlier one, so points and impulses come from
  // the contact solved last.
  entry.count = impulse->count;
  for (int i = 0; i < impulse->count; ++i) entry.places[i] = {deep(manifold.points[i]), normal, impulse->normalImpulses[i]};
}

// ---- Space

namespace {
Static<std::unique_ptr<Space2D>> space;
}

// The space is created at the first use, so no separate start-up call is needed.
Space2D& Space2D::current() {
  if (!*space) *space = std::make_unique<Space2D>();
  return **space;
}

Space2D::Space2D() : library_(std::make_unique<Library>()) {}
Space2D::~Space2D() = default;

void Space2D::addBody(Body2D& body) {
  // The Box2D body is not made here but by `matchBody` in the next step, when all settings are
  // known.
  library_->bodyOrder.push_back({&body, &library_->bodies[&body]});
  // Colliders on and below the object may now belong to this body, so they are looked at again.
  bodyChanged(body);
}

void Space2D::removeBody(Body2D& body) {
  const auto known = library_->bodies.find(&body);
  if (known == library_->bodies.end()) return;
  // Comes before erasing the state, because it clears the pointers that colliders and joints hold
  // to the Box2D body.
  library_->destroyBody(known->second);
  library_->bodies.erase(known);
  std::erase_if(library_->bodyOrder, [&](auto& entry) { return entry.first == &body; });
  bodyChanged(body);
}

void Space2D::bodyIsDifferent(Body2D& body) {
  const auto known = library_->bodies.find(&body);
  if (known == library_->bodies.end()) return;
  known->second.different = true;
  bodyChanged(body);
}

void Space2D::addJoint(Joint2D& joint) { library_->joints.push_back({&joint, {}}); }

void Space2D::removeJoint(Joint2D& joint) {
  std::erase_if(library_->joints, [&](auto& entry) {
    if (entry.first != &joint) return false;
    // The pointer is null if the joint was not made yet or went away with one of its bodies.
    if (entry.second.joint) library_->world.DestroyJoint(entry.second.joint);
    return true;
  });
}

glm::vec2 Space2D::gravity() const { return vec(library_->world.GetGravity()); }
void Space2D::setGravity(glm::vec2 gravity) { library_->world.SetGravity(flat(gravity)); }

// Called for new colliders and for those whose form or body may have changed. The owner and place
// are taken over in any case, while the form is replaced only if it really differs.
void Space2D::shapeIsNew(Collider& collider) {
  auto& own = static_cast<Collider2D&>(collider);
  auto [entry, isNew] = library_->colliders.try_emplace(&own);
  if (isNew) library_->colliderOrder.push_back({&own, &entry->second});
  auto& state = entry->second;
  state.stale = true;
  state.owner = own.body().as<Body2D>();
  state.shape.place = placeOf(*own.transform);
  const auto form = std::make_shared<Form>(own, state.shape.place.q);
  // Keeping the old form spares cutting and, if the collider still sits at the same place on its
  // body, leaves its fixtures and contacts untouched.
  if (state.shape.form && state.shape.form->sameAs(*form)) return;
  form->cut();
  state.shape.form = form;
  state.different = true;
}

void Space2D::hasMoved(Collider& collider) {
  const auto known = library_->colliders.find(static_cast<Collider2D*>(&collider));
  if (known == library_->colliders.end()) return shapeIsNew(collider);
  auto& state = known->second;
  const auto place = placeOf(*collider.transform);
  // Scaling, mirroring or tilting changes the corners, so the form must be made anew. After a
  // plain move or turn the new place is enough.
  if (!isSame(state.shape.form->stretch, stretchOf(*collider.transform, place.q))) return shapeIsNew(collider);
  state.shape.place = place;
  state.stale = true;
}

void Space2D::isGone(Collider& collider) {
  const auto known = library_->colliders.find(static_cast<Collider2D*>(&collider));
  if (known == library_->colliders.end()) return;
  library_->dropFixtures(known->second);
  if (known->second.own) library_->world.DestroyBody(known->second.own);
  // The predicate still reads `known`, so the map entry has to be erased after this line.
  std::erase_if(library_->colliderOrder, [&](auto& entry) { return entry.first == known->first; });
  library_->colliders.erase(known);
}

// Throws for an unknown collider. `update` asks after `shapeIsNew` or `hasMoved`, which make the
// entry. A new form is placed inside the same Shape, so the address remains right.
const void* Space2D::knownShape(const Collider& collider) const { return &library_->colliders.at(static_cast<const Collider2D*>(&collider)).shape; }

// The flat world ignores depth: objects that overlap on the picture touch, however far one lies behind the other.
Bounds Space2D::reachOf(const Collider& collider) const {
  auto reach = collider.bounds();
  reach.lower.z = -std::numeric_limits<float>::infinity();
  reach.upper.z = std::numeric_limits<float>::infinity();
  return reach;
}

void Space2D::simulate(float seconds) {
  auto& own = *library_;
  own.metInStep.clear();
  const auto bodies = own.bodyOrder;
  // The order counts: fixtures need their bodies, masses are worked out from fixtures, and the
  // stiffness of springs depends on the masses.
  for (auto& [body, state] : bodies) own.matchBody(*body, *state, seconds);
  for (auto& [collider, state] : own.colliderOrder) own.matchCollider(*collider, *state);
  for (auto& [body, state] : bodies) {
    auto* made = state->body;
    // Mass and torque have an effect on dynamic bodies only.
    if (!made || body->kind() != BodyKind::Dynamic) continue;
    own.matchMass(*body, *made);
    own.turn(*body, *made);
  }
  for (auto& [joint, state] : own.joints) own.matchJoint(*joint, state);
  // 8 rounds for velocities and 3 for positions: more would make stacks and joints firmer, but
  // slower.
  own.world.Step(seconds, 8, 3);
  for (auto& [body, state] : bodies) own.writeBack(*body, *state, seconds);
}

// True for solid colliders that touch for the first time but that Box2D has not pushed apart yet. Their meeting is
// told after the next step, when the contact points and the impulse are known.
bool Space2D::isAboutToMeet(const Meeting& meeting) const {
  if (meeting.first->isTrigger() || meeting.second->isTrigger() || notices().touched(*meeting.first, *meeting.second)) return false;
  // Box2D solves a contact only if a dynamic body takes part. Without one, the meeting would wait
  // for contact points that do not come, so it is told at once.
  const auto falls = [](const Ref<Collider>& collider) {
    const auto body = collider->body().as<Body2D>();
    return body && body->kind() == BodyKind::Dynamic;
  };
  return falls(meeting.first) || falls(meeting.second);
}

void Space2D::addMetWithinStep(std::vector<Meeting>& meetings) {
  std::erase_if(meetings, [this](auto& meeting) {
    auto* met = library_->metInStep.find({meeting.first.id(), meeting.second.id()});
    // Held back for now: there is no solved contact yet, so points and impulse would be missing.
    if ((!met || met->count == 0) && isAboutToMeet(meeting)) return true;
    // Triggers and pairs without a dynamic body keep what `meet` filled in.
    if (!met) return false;
    meeting.relativeVelocity = met->relativeVelocity;
    meeting.points = met->points();
    met->isTold = true;
    return false;
  });
  // Adds pairs that met and parted within the step, in the order in which the colliders were created.
  const auto known = static_cast<std::ptrdiff_t>(meetings.size());
  for (auto& [key, met] : library_->metInStep)
    if (!met.isTold && met.count > 0 && met.first && met.second && !notices().touched(*met.first, *met.second))
      meetings.push_back({met.first, met.second, met.relativeVelocity, met.points()});
  // Sorts just the added tail, so that its order does not depend on the table, and leaves the
  // meetings found before in their places.
  std::sort(meetings.begin() + known, meetings.end(), [](auto& a, auto& b) { return std::tie(a.first, a.second) < std::tie(b.first, b.second); });
}

// ---- Questions about one collider

Space2D::Shape Space2D::shapeOf(const Collider2D& collider) {
  // Takes over recent moves first, so the answer fits the transforms as they are now. A collider
  // that the space does not hold gets a shape made for this one question.
  refresh();
  const auto known = library_->colliders.find(&collider);
  return known == library_->colliders.end() ? Shape::of(collider) : known->second.shape;
}

namespace {

b2DistanceOutput distance(const b2Shape& a, const b2Transform& placeA, const b2Shape& b, const b2Transform& placeB, bool useRadii) {
  b2DistanceInput input;
  input.proxyA.Set(&a, 0);
  input.proxyB.Set(&b, 0);
  input.transformA = placeA;
  input.transformB = placeB;
  // Without radii the distance is measured between the bare corners and middles, and callers must
  // allow for the radii themselves.
  input.useRadii = useRadii;
  b2SimplexCache cache;
  // An empty cache makes the search start afresh. Its other fields may then stay unset.
  cache.count = 0;
  b2DistanceOutput output;
  b2Distance(&output, &cache, &input);
  return output;
}

b2CircleShape circle(float radius) {
  b2CircleShape shape;
  shape.m_radius = radius;
  return shape;
}

b2Transform at(glm::vec2 point, float angle = 0) { return {flat(point), b2Rot(angle)}; }

}  // namespace

bool Space2D::contains(const Collider2D& collider, glm::vec2 point) {
  const auto shape = shapeOf(collider);
  return std::any_of(shape.pieces().begin(), shape.pieces().end(), [&](auto& piece) { return piece->TestPoint(shape.place, flat(point)); });
}

glm::vec2 Space2D::closestPoint(const Collider2D& collider, glm::vec2 point) {
  if (contains(collider, point)) return point;
  const auto shape = shapeOf(collider);
  // A circle of radius 0 stands for the point. A collider without pieces gives the asked point
  // back.
  const auto dot = circle(0);
  glm::vec2 closest = point;
  float shortest = b2_maxFloat;
  for (auto& piece : shape.pieces()) {
    const bool isCircle = piece->GetType() == b2Shape::e_circle;  // the radius of polygons is only the library's skin
    const auto gap = distance(*piece, shape.place, dot, at(point), isCircle);
    if (gap.distance >= shortest) continue;
    shortest = gap.distance;
    closest = vec(gap.pointA);
  }
  return closest;
}

// The vector between the nearest points of two touching shapes, 0 when they overlap deeply. Empty when they do not
// touch.
std::optional<glm::vec2> Space2D::touchingGap(const Shape& a, const Shape& b) {
  const auto bInA = b2MulT(a.place, b.place);
  for (std::size_t i = 0; i < a.pieces().size(); ++i)
    for (std::size_t k = 0; k < b.pieces().size(); ++k) {
      const auto &near = a.form->around[i], &far = b.form->around[k];
      // If even the discs are further apart than this, the pieces cannot touch. Comparing squares
      // saves the root, and most pairs end here before the exact test.
      const float reach = near.radius + far.radius + kSmallest;
      if (b2DistanceSquared(near.middle, b2Mul(bInA, far.middle)) > reach * reach) continue;
      const auto &piece = *a.pieces()[i], &other = *b.pieces()[k];
      const auto gap = distance(piece, a.place, other, b.place, false);
      // The radii include the skin that Box2D keeps around polygons, so polygons resting on each
      // other count as touching. The first touching pair of pieces decides, which need not be the
      // closest one.
      if (gap.distance < piece.m_radius + other.m_radius + 10 * b2_epsilon) return vec(gap.pointB - gap.pointA);
    }
  return std::nullopt;
}

bool Space2D::touch(const Collider2D& a, const Collider2D& b) { return touchingGap(shapeOf(a), shapeOf(b)).has_value(); }

bool Space2D::meet(const Entry& a, const Entry& b, Meeting& meeting) {
  // The pointers come from `knownShape`, so many pairs can be compared without a look-up for each.
  const auto gap = touchingGap(*static_cast<const Shape*>(a.shape), *static_cast<const Shape*>(b.shape));
  if (!gap) return false;
  meeting.relativeVelocity = b.movement() - a.movement();
  if (a.collider->isTrigger() || b.collider->isTrigger()) return true;
  // Solid colliders that are moving apart do not touch any more.
  const float length = glm::length(*gap);
  // The gap points from a to b, so the product divided by the length is the speed of parting. With
  // a gap of (0, 0.01) and a relative velocity of (0, 1) that speed is 1, above 0.05, and the pair
  // is let go. A gap near 0 has no usable direction and counts as touching.
  return length < 1e-5f || glm::dot(glm::vec2(meeting.relativeVelocity), *gap) < kParting * length;
}

std::optional<Space2D::RayHit> Space2D::ray(const Collider2D& collider, glm::vec2 from, glm::vec2 to) {
  // Box2D reports no hit for a ray that starts inside a shape. Here it counts as a hit at the
  // start, with no normal.
  if (contains(collider, from)) return RayHit{0, from, {0, 0}};
  const auto shape = shapeOf(collider);
  std::optional<RayHit> nearest;
  const b2RayCastInput input{flat(from), flat(to), 1};
  for (auto& piece : shape.pieces()) {
    b2RayCastOutput output;
    if (!piece->RayCast(&output, input, shape.place, 0) || (nearest && nearest->share <= output.fraction)) continue;
    // The fraction runs from 0 at `from` to 1 at `to`, and gives the point by mixing the two.
    nearest = {output.fraction, glm::mix(from, to, output.fraction), vec(output.normal)};
  }
  return nearest;
}

std::optional<Space2D::RayHit> Space2D::circleCast(const Collider2D& collider, glm::vec2 from, glm::vec2 to, float radius) {
  const auto shape = shapeOf(collider);
  const auto ball = circle(radius);
  std::optional<RayHit> nearest;
  for (auto& piece : shape.pieces()) {
    // A ball that overlaps at the start is a hit with share 0, and no other piece could be nearer.
    if (b2TestOverlap(piece.get(), 0, &ball, 0, shape.place, at(from))) return RayHit{0, from, {0, 0}};
    b2ShapeCastInput input;
    input.proxyA.Set(piece.get(), 0);
    input.proxyB.Set(&ball, 0);
    input.transformA = shape.place;
    input.transformB = at(from);
    // The piece stands still while the ball travels the whole way, so `lambda` is the share of
    // that way.
    input.translationB = flat(to - from);
    b2ShapeCastOutput output;
    // Without a way there is nothing to cast, and the overlap test above has already given the
    // answer.
    if (from == to || !b2ShapeCast(&output, &input) || (nearest && nearest->share <= output.lambda)) continue;
    nearest = {output.lambda, vec(output.point), vec(output.normal)};
  }
  return nearest;
}

bool Space2D::overlapsBox(const Collider2D& collider, glm::vec2 center, glm::vec2 size, float angle) {
  const auto shape = shapeOf(collider);
  b2PolygonShape box;
  // `SetAsBox` takes half the size. The lower limit keeps a box without width or height a valid
  // polygon: a size of 0 becomes a half size of 0.001.
  box.SetAsBox(std::max(size.x / 2, kSmallest), std::max(size.y / 2, kSmallest));
  return std::any_of(shape.pieces().begin(), shape.pieces().end(),
                     [&](auto& piece) { return b2TestOverlap(piece.get(), 0, &box, 0, shape.place, at(center, glm::radians(angle))); });
}

}  // namespace engine
