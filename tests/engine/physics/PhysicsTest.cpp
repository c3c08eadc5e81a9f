#include "engine/core/Engine.h"
#include "engine/draw/Camera.h"
#include "engine/draw/MeshRenderer.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/input/Screen.h"
#include "engine/physics/Joints2D.h"
#include "engine/physics/PairNotices.h"
#include "engine/physics/Physics2D.h"
#include "engine/physics/Physics3D.h"
#include "engine/physics/TriggerEvent.h"
#include "engine/testkit/GameTest.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Image.h"

namespace engine {
namespace {

using glm::vec2;
using glm::vec3;

std::vector<std::string>* heard = nullptr;

class Listener : public Component {
 public:
  void onContactEnter(const Contact& c) override { hear("contact enter", c); }
  void onContactStay(const Contact& c) override { hear("contact stay", c); }
  void onContactExit(const Contact& c) override { hear("contact exit", c); }
  void onTriggerEnter(const Contact& c) override { hear("trigger enter", c); }
  void onTriggerStay(const Contact& c) override { hear("trigger stay", c); }
  void onTriggerExit(const Contact& c) override { hear("trigger exit", c); }
  void hear(const std::string& what, const Contact& c) {
    heard->push_back(object->name + ": " + what + " " + (c.object ? c.object->name : "-"));
    if (c.object && reaction) std::exchange(reaction, nullptr)(c);
  }
  void onPressed(glm::vec2) override { heard->push_back(object->name + ": pressed"); }
  void onTapped() override { heard->push_back(object->name + ": tapped"); }
  std::function<void(const Contact&)> reaction;
};

class PhysicsTest : public GameTest {
 protected:
  PhysicsTest() { heard = &notes; }
  template <class Shape>
  Ref<Shape> thing(const std::string& name, vec3 place) {
    const auto object = SceneObject::create(name);
    object->transform->setPosition(place);
    object->add<Listener>();
    return object->add<Shape>();
  }
  Ref<BoxCollider2D> box(const std::string& name, vec2 place, vec2 size = {1, 1}, float depth = 0) {
    const auto collider = thing<BoxCollider2D>(name, vec3(place, depth));
    collider->setSize(size);
    return collider;
  }
  Ref<Body2D> body(const Ref<Collider2D>& collider, BodyKind kind = BodyKind::Dynamic) {
    const auto made = collider->object->add<Body2D>();
    made->setKind(kind);
    return made;
  }
  void step(int steps = 1) { run(steps * 0.02, 0.02); }
  int count(const std::string& event) { return static_cast<int>(std::count(notes.begin(), notes.end(), event)); }
  static std::string names(const Physics2D::Hits& hits) {
    std::string text;
    for (auto& hit : hits) text += hit.object->name + " ";
    return text;
  }
};

// ---- Questions

TEST_F(PhysicsTest, QuestionsSeeEverythingAsItStandsNow) {
  const auto toy = box("toy", {0, 0});
  EXPECT_EQ(names(Physics2D::point({0, 0})), "toy ");
  toy->transform->setPosition({5, 0, 0});
  EXPECT_TRUE(Physics2D::point({0, 0}).empty());
  EXPECT_EQ(names(Physics2D::point({5, 0})), "toy ");
  toy->setEnabled(false);
  EXPECT_TRUE(Physics2D::point({5, 0}).empty());
  EXPECT_EQ(toy->bounds().lower, toy->bounds().upper);
  toy->setEnabled(true);
  const auto parent = SceneObject::create("room");
  toy->transform->setParent(parent->transform);
  parent->transform->setLocalScale({-2, 2, 1});
  EXPECT_EQ(names(Physics2D::point({-10.9f, 0.9f})), "toy ");
  parent->transform->setLocalScale({0, 1, 1});
  EXPECT_TRUE(Physics2D::point({0, 0}).empty());
  parent->transform->setLocalScale(1);
  parent->setActive(false);
  EXPECT_TRUE(Physics2D::point({5, 0}).empty());
  EXPECT_FLOAT_EQ(toy->bounds().lower.x, 4.5f);  // things in hidden rooms still have bounds
  parent->setActive(true);
  destroy(Ref<SceneObject>(toy->object));
  EXPECT_TRUE(Physics2D::point({5, 0}).empty());
}

TEST_F(PhysicsTest, QuestionsAnswerInTheirOrder) {
  box("far", {0, 0}, {4, 4}, 2);
  box("near", {0, 0}, {4, 4}, -1);
  box("nearer by age", {0, 0}, {4, 4}, -1);
  box("hidden", {0, 0}, {4, 4}, -5)->object->layer = 2;
  EXPECT_EQ(names(Physics2D::point({0, 0})), "nearer by age near far ");
  EXPECT_EQ(names(Physics2D::point({0, 0}, Layers::kAll, 1)), "hidden ");

  box("first", {10, 0});
  box("second", {13, 0});
  const auto hits = Physics2D::rayAll({10, 0}, {5, 0}, 10);
  EXPECT_EQ(names(hits), "first second ");
  EXPECT_EQ(hits[0].distance, 0);
  EXPECT_FLOAT_EQ(hits[1].distance, 2.5f);
  EXPECT_FALSE(Physics2D::ray({0, 50}, {1, 0}, 5));
  const auto unlimited = Physics2D::rayAll({10, 0}, {1, 0}, std::numeric_limits<float>::infinity());
  ASSERT_EQ(names(unlimited), "first second ");
  EXPECT_EQ(unlimited[0].distance, 0);
  EXPECT_NEAR(unlimited[1].distance, 2.5f, 1e-2);
  const auto cast = Physics2D::circleCast({10, 3}, 0.5f, {0, -1}, 10);
  ASSERT_EQ(names(cast), "first ");
  EXPECT_NEAR(cast[0].center.y, 1.0f, 0.05f);
  EXPECT_EQ(Physics2D::overlapBox({11.5f, 0}, {2.4f, 1}).size(), 2u);
  EXPECT_EQ(Physics2D::overlapBox({11.5f, 0}, {1.8f, 1}).size(), 0u);
}

TEST_F(PhysicsTest, PolygonsOfAnyShape) {
  const struct {
    const char* what;
    std::vector<vec2> path;
    vec2 inside, outside;
  } cases[] = {{"L", {{0, 0}, {3, 0}, {3, 1}, {1, 1}, {1, 3}, {0, 3}}, {0.5f, 2.5f}, {2, 2}},
               {"clockwise L", {{0, 3}, {1, 3}, {1, 1}, {3, 1}, {3, 0}, {0, 0}}, {2.5f, 0.5f}, {2, 2}},
               {"bow-tie", {{0, 0}, {0, 2}, {2, 0}, {2, 2}}, {1, 1}, {3, 1}},
               {"twelve corners",
                {{2, 0}, {1.7f, 1}, {1, 1.7f}, {0, 2}, {-1, 1.7f}, {-1.7f, 1}, {-2, 0}, {-1.7f, -1}, {-1, -1.7f}, {0, -2}, {1, -1.7f}, {1.7f, -1}},
                {1.8f, 0.1f},
                {1.7f, 1.7f}}};
  for (auto& c : cases) {
    const auto polygon = thing<PolygonCollider2D>("polygon", {});
    polygon->setPath(c.path);
    EXPECT_TRUE(polygon->contains(vec3(c.inside, 0))) << c.what;
    EXPECT_FALSE(polygon->contains(vec3(c.outside, 0))) << c.what;
    EXPECT_EQ(Physics2D::point(c.inside).size(), 1u) << c.what;
    destroyNow(Ref<SceneObject>(polygon->object));
  }
  const auto flat = thing<PolygonCollider2D>("flat", {});
  flat->setPath({{0, 0}, {2, 0}, {4, 0}});
  EXPECT_FALSE(flat->contains({1, 0, 0}));
  EXPECT_FLOAT_EQ(flat->bounds().upper.x, 4);
  EXPECT_EQ(box("b", {10, 0}, {2, 2})->closestPoint({15, 0.5f}), vec2(11, 0.5f));
}

TEST_F(PhysicsTest, ABoxIsAsLargeAsItsSpriteAlsoBeforeItLives) {
  const auto item = SceneObject::create("item");
  item->setActive(false);
  const auto renderer = item->add<SpriteRenderer>();
  renderer->sprite = std::make_shared<Sprite>(std::make_shared<Texture>(300, 200), Rect{0, 0, 300, 200}, vec2(0.5f, 0));
  const auto collider = item->add<BoxCollider2D>();
  for (bool lives : {false, true}) {
    item->setActive(lives);
    EXPECT_EQ(collider->size(), vec2(3, 2));
    EXPECT_EQ(collider->offset(), vec2(0, 1));
    EXPECT_EQ(collider->bounds().upper, vec3(1.5f, 2, 0));
  }
  EXPECT_EQ(instantiate(collider)->bounds().upper, vec3(1.5f, 2, 0));
}

// ---- Notices

TEST_F(PhysicsTest, ThingsMovedByCodeMeetOnceThenStay) {
  for (bool reversed : {false, true}) {
    PairNotices::tellSecondFirst(reversed);
    notes.clear();
    const auto a = box("a", {0, 0}), b = box("b", {5, 0});
    for (auto& collider : {a, b}) body(collider, BodyKind::Kinematic);
    b->setTrigger(true);
    step();
    EXPECT_TRUE(notes.empty());
    b->transform->setPosition({0.5f, 0, 0});
    step();
    std::vector<std::string> expected{"a: trigger enter b", "b: trigger enter a"};
    if (reversed) std::swap(expected[0], expected[1]);
    EXPECT_EQ(takeNotes(), expected);
    step(3);
    EXPECT_EQ(count("a: trigger stay b"), 3);
    EXPECT_EQ(notes.size(), 6u);
    takeNotes();
    b->setTrigger(false);
    step();
    EXPECT_EQ(count("a: trigger exit b") + count("a: contact enter b"), 2);
    takeNotes();
    destroy(Ref<SceneObject>(b->object));
    step(2);
    EXPECT_EQ(notes, std::vector<std::string>{"a: contact exit -"});
    destroy(Ref<SceneObject>(a->object));
    step();
  }
  PairNotices::tellSecondFirst(false);
}

TEST_F(PhysicsTest, WhatIsThrownUpLandsOnlyWhenItComesDown) {
  box("floor", {0, -1}, {20, 2});
  const Ref<Collider2D> things[] = {box("crate", {0, 0.52f}), thing<CircleCollider2D>("ball", {5, 0.52f, 0})};
  for (auto& collider : things) {
    const auto thrown = body(collider);
    const auto name = collider->object->name;
    step(50);
    EXPECT_EQ(count(name + ": contact enter floor"), 1);
    EXPECT_NEAR(collider->transform->position().y, 0.5f, 0.03f);
    takeNotes();
    thrown->velocity = {0, 3};
    step(10);
    EXPECT_EQ(count(name + ": contact enter floor") + count(name + ": contact stay floor"), 0);
    EXPECT_EQ(count(name + ": contact exit floor"), 1);
    step(60);
    EXPECT_EQ(count(name + ": contact enter floor"), 1);
  }
}

TEST_F(PhysicsTest, TheFlatWorldHasNoDepth) {
  const auto gate = box("gate", {5, 0}, {1, 4}, 5);
  gate->setTrigger(true);
  const auto traveller = box("traveller", {0, 0});
  body(traveller, BodyKind::Kinematic)->velocity = {5, 0};
  box("floor", {0, -9}, {20, 2}, 5);
  const auto ball = thing<CircleCollider2D>("ball", {0, -6, 0});
  ball->setBounciness(0.5f);
  body(ball);
  step(100);
  EXPECT_EQ(count("gate: trigger enter traveller"), 1);
  EXPECT_EQ(count("traveller: trigger exit gate"), 1);
  EXPECT_LE(count("ball: contact enter floor"), 5) << "once a bounce";
  EXPECT_GE(count("ball: contact stay floor"), 10);
}

TEST_F(PhysicsTest, SwitchedOnAgainItTouchesAnew) {
  const auto a = box("a", {0, 0}), b = box("b", {0.5f, 0});
  body(a, BodyKind::Kinematic);
  step(2);
  takeNotes();
  b->setEnabled(false);
  b->setEnabled(true);
  step();
  EXPECT_EQ(notes, (std::vector<std::string>{"a: contact exit b", "b: contact exit a", "a: contact enter b", "b: contact enter a"}));
}

TEST_F(PhysicsTest, AHandlerMayDoAnything) {
  const std::function<void(const Contact&)> reactions[] = {
      [](const Contact& c) { destroy(c.object); }, [](const Contact& c) { destroyNow(c.object); },
      [](const Contact& c) { c.object->transform->setLocalScale(0); }, [](const Contact& c) { c.object->setActive(false); },
      [](const Contact& c) { c.object->transform->setParent(SceneObject::create("new parent")->transform); }};
  for (auto& reaction : reactions) {
    notes.clear();
    const auto a = box("a", {0, 0}), b = box("b", {0.5f, 0});
    body(a, BodyKind::Kinematic);
    a->object->get<Listener>()->reaction = reaction;
    b->object->get<Listener>()->reaction = [a](const Contact&) { a->setTrigger(true); };
    step(4);
    EXPECT_EQ(notes.front(), "a: contact enter b");
    if (a) destroy(Ref<SceneObject>(a->object));
    if (b) destroy(Ref<SceneObject>(b->object));
    step();
  }
}

// Several steps may follow each other within a long frame, and a destroyed thing is only removed at the end of the frame.
TEST_F(PhysicsTest, WhatIsDestroyedMeetsNobodyInTheSameFrame) {
  const auto coin = box("coin", {0, 0});
  body(coin);
  step();
  destroy(Ref<SceneObject>(coin->object));
  const auto toy = box("toy", {0.2f, 0});
  body(toy);
  step(2);
  EXPECT_TRUE(notes.empty());
  destroy(Ref<SceneObject>(toy->object));
  step();
}

TEST_F(PhysicsTest, AContactTellsHowHardTheyMetAndAllComponentsOfTheBody) {
  box("floor", {0, -1}, {20, 2});
  const auto crate = SceneObject::create("crate");
  crate->transform->setPosition({0, 1.5f, 0});
  crate->add<Listener>();
  const auto side = box("side", {0, 1.5f});
  side->transform->setParent(crate->transform);
  const auto falling = crate->add<Body2D>();
  falling->setMass(2);
  falling->velocity = {0, -4};
  Contact met;
  side->object->get<Listener>()->reaction = [&](const Contact& contact) { met = contact; };
  step(20);
  EXPECT_EQ(count("side: contact enter floor"), 1);
  EXPECT_EQ(count("crate: contact enter floor"), 1);
  EXPECT_GT(met.relativeVelocity.y, 4) << "the floor comes towards the crate";
  ASSERT_FALSE(met.points.empty());
  float impulse = 0;
  for (auto& point : met.points) {
    impulse += point.impulse;
    EXPECT_NEAR(point.position.y, 0, 0.1f);
    EXPECT_GT(point.normal.y, 0.9f);
  }
  EXPECT_NEAR(impulse, 2 * met.relativeVelocity.y, 1);
}

// However a body lands, its first contact is reported together with the points where it touches.
TEST_F(PhysicsTest, ABeginningIsToldWithItsPoints) {
  box("floor", {0, -1}, {600, 2});
  int told = 0;
  for (int i = 0; i < 100; ++i) {
    const auto stone = box("stone", {3 * static_cast<float>(i) - 150, 1 + 0.037f * static_cast<float>(i)});
    body(stone);
    stone->object->get<Listener>()->reaction = [&](const Contact& contact) {
      ++told;
      EXPECT_FALSE(contact.points.empty());
    };
  }
  step(100);
  EXPECT_EQ(told, 100);
}

TEST_F(PhysicsTest, ADiscWithAngularDragComesToRest) {
  box("floor", {0, -1}, {600, 2});
  const auto disc = thing<CircleCollider2D>("disc", {0, 0.5f, 0});
  const auto rolling = body(disc);
  rolling->velocity = {3, 0};
  step(200);
  EXPECT_GT(rolling->velocity.x, 1);
  rolling->angularDrag = 6;
  step(200);
  EXPECT_LT(std::abs(rolling->velocity.x), 0.01f);
}

class Pit : public Component {
 public:
  void fallIn() { heard->push_back("fell in"); }
  static void describe(Type<Pit>& type) { type.method("fallIn", &Pit::fallIn); }
};

TEST_F(PhysicsTest, ATriggerCallsWhatASceneHasBoundToIt) {
  Types::add<Pit>("Pit");
  const auto pit = box("pit", {0, 0}, {4, 1});
  pit->setTrigger(true);
  pit->object->add<Pit>();
  const auto event = pit->object->add<TriggerEvent>();
  event->tag = "Ball";
  event->onEntered.rows = {{Ref<Mortal>(pit->object), "fallIn", {}}};
  for (const auto* tag : {"Stone", "Ball"}) {
    const auto thing = body(box(tag, {0, 2}));
    thing->object->tag = tag;
  }
  step(60);
  EXPECT_EQ(count("fell in"), 1);
}

// The 3D version: a creature that is dragged down to the floor and let go there still counts as touching it.
TEST_F(PhysicsTest, WhatIsLetGoOnTheFloorGoesOnTouchingIt) {
  const auto floor = thing<BoxCollider3D>("floor", {0, -0.5f, 0});
  floor->setSize({20, 1, 20});
  const auto pet = thing<BoxCollider3D>("pet", {0, 3, 0});
  const auto dragged = pet->object->add<Body3D>();
  dragged->setKinematic(true);
  step();
  pet->transform->setPosition({0, 0.5f, 0});
  step(2);
  EXPECT_EQ(count("pet: contact enter floor"), 1);
  takeNotes();
  dragged->setKinematic(false);
  step();
  EXPECT_EQ(takeNotes(), (std::vector<std::string>{"floor: contact stay pet", "pet: contact stay floor"}));
  step(100);
  EXPECT_EQ(count("pet: contact stay floor"), 100) << "whatever rests does not fall asleep";
}

TEST_F(PhysicsTest, AFingerReachesTheNearestColliderThatNoButtonCovers) {
  Screen::setSize(100, 100);
  const auto camera = SceneObject::create("camera")->add<Camera>();
  camera->transform->setPosition({0, 0, -10});
  box("picture", {0, 0}, {8, 8}, 1);
  thing<BoxCollider3D>("toy", {0, 0, 0});
  const auto touch = [&](vec2 down, vec2 up) {
    hand.drag(down, up);
    return takeNotes();
  };
  using Notes = std::vector<std::string>;
  EXPECT_EQ(touch({50, 50}, {50, 50}), (Notes{"toy: pressed", "toy: tapped"}));
  EXPECT_EQ(touch({50, 50}, {70, 50}), (Notes{"toy: pressed"}));
  EXPECT_EQ(touch({70, 50}, {70, 52}), (Notes{"picture: pressed", "picture: tapped"}));
  SceneObject::create("events")->add<EventSystem>();
  const auto canvas = SceneObject::create("canvas")->add<Canvas>();
  SceneObject::create("button", canvas->transform)->add<Image>();
  frame();
  EXPECT_EQ(touch({50, 50}, {50, 50}), Notes());
}

// ---- Movement

TEST_F(PhysicsTest, ACopyOfAnInactiveBodyFalls) {
  const auto original = body(box("original", {0, 0}));
  original->object->setActive(false);
  const auto copy = instantiate(Ref<SceneObject>(original->object));
  copy->setActive(true);
  step(10);
  EXPECT_LT(copy->transform->position().y, -0.1f);
}

TEST_F(PhysicsTest, KinematicBodiesPushAndStayWhereCodePutsThem) {
  const auto ball = thing<CircleCollider2D>("ball", {2, 0, 3});
  const auto rolling = body(ball);
  rolling->gravityScale = 0;
  const auto dozer = box("dozer", {0, 0});
  body(dozer, BodyKind::Kinematic);
  float x = 0;
  for (int i = 0; i < 40; ++i) {
    x += 0.0637f;
    dozer->transform->setPosition({x, 0, 0});
    step();
    ASSERT_EQ(dozer->transform->position().x, x);
  }
  EXPECT_GT(ball->transform->position().x, x + 0.9f);
  EXPECT_EQ(ball->transform->position().z, 3);
  EXPECT_GT(rolling->velocity.x, 2);
}

TEST_F(PhysicsTest, SmallFastBodiesStopAtThinWalls) {
  box("wall", {5, 0}, {0.05f, 4});
  const auto ball = thing<CircleCollider2D>("ball", {0, 0, 0});
  ball->setRadius(0.1f);
  const auto shot = body(ball);
  shot->gravityScale = 0;
  shot->velocity = {90, 0};
  step(10);
  EXPECT_LT(ball->transform->position().x, 5);
  EXPECT_EQ(count("ball: contact enter wall"), 1);
}

TEST_F(PhysicsTest, OnlyWhatIsFastHitsThinThingsThatCanMoveThemselves) {
  for (bool fast : {false, true}) {
    const auto pane = body(box("pane", {5, 0}, {0.05f, 4}));
    const auto shot = body(box("shot", {0, 0}, {0.2f, 0.2f}));
    for (auto& thing : {pane, shot}) thing->gravityScale = 0;
    shot->setFast(fast);
    shot->velocity = {90, 0};
    step(10);
    EXPECT_EQ(shot->transform->position().x < pane->transform->position().x, fast);
    for (auto& thing : {pane, shot}) destroyNow(Ref<SceneObject>(thing->object));
  }
}

TEST_F(PhysicsTest, MovePositionArrivesAndLeavesNoSpeed) {
  const auto mover = body(box("mover", {0, 0}));
  mover->movePosition({1, 0.5f});
  step();
  EXPECT_NEAR(mover->transform->position().x, 1, 1e-4);
  EXPECT_NEAR(mover->transform->position().y, 0.5f, 1e-4);
  EXPECT_EQ(mover->velocity, vec2(0));
}

TEST_F(PhysicsTest, GravityIsOneForAllScenes) {
  Physics2D::setGravity({0, 9.81f});
  const auto balloon = body(box("balloon", {0, 0}));
  step(10);
  EXPECT_GT(balloon->transform->position().y, 0.1f);
}

TEST_F(PhysicsTest, JointsHoldAndMotorsDrive) {
  const auto door = body(box("door", {1, 0}, {2, 0.2f}));
  const auto hinge = door->object->add<HingeJoint2D>();
  hinge->anchor = {-1, 0};
  hinge->hasLimits = true;
  hinge->minimumAngle = -30;
  hinge->maximumAngle = 30;
  const auto lift = body(box("lift", {10, 0}));
  const auto slider = lift->object->add<SliderJoint2D>();
  slider->connectedAnchor = {10, 0};
  slider->axis = 90;
  slider->hasMotor = true;
  slider->motorSpeed = 1;
  step(100);
  const auto turned = door->transform->euler().z;
  EXPECT_NEAR(turned, 330, 2);
  EXPECT_NEAR(lift->transform->position().y, 2, 0.1f);
  EXPECT_NEAR(lift->transform->position().x, 10, 0.01f);
}

TEST_F(PhysicsTest, SpringsSwingAndTorqueTurns) {
  const auto bell = body(box("bell", {0, -2}));
  const auto spring = bell->object->add<SpringJoint2D>();
  spring->frequency = 2;
  step();
  float lowest = 0;
  for (int i = 0; i < 100; ++i) {
    step();
    lowest = std::min(lowest, bell->transform->position().y);
  }
  EXPECT_LT(lowest, -2.05f);
  EXPECT_GT(lowest, -2.3f);
  spring->frequency = 0;
  step(5);
  const float held = bell->transform->position().y;
  step(50);
  EXPECT_NEAR(bell->transform->position().y, held, 0.02f) << "a rod does not give";

  const auto wheel = body(box("wheel", {10, 0}));
  wheel->gravityScale = 0;
  wheel->addTorque(1, TorqueKind::Impulse);
  step();
  const float speed = wheel->angularVelocity;  // a torque also turns a body that was only just added
  EXPECT_GT(speed, 10);
  step(5);
  EXPECT_FLOAT_EQ(wheel->angularVelocity, speed);
}

// ---- With depth

TEST_F(PhysicsTest, WhatCodeMovesPushesThingsOfTheHouse) {
  const auto ball = thing<SphereCollider3D>("ball", {1.2f, 0, 0});
  const auto hand = thing<BoxCollider3D>("hand", {0, 0, 0});
  const auto pushed = ball->object->add<Body3D>();
  pushed->usesGravity = false;
  hand->object->add<Body3D>()->setKinematic(true);
  step();
  for (int i = 1; i <= 20; ++i) {
    hand->transform->setPosition({i * 0.05f, 0, 0});
    step();
  }
  EXPECT_GT(ball->transform->position().x, 1.9f);
  EXPECT_NEAR(pushed->velocity.x, 2.5f, 0.5f);
}

TEST_F(PhysicsTest, AThrownRewardComesToRestOnTheTiltedFloor) {
  const auto floor = thing<BoxCollider3D>("floor", {0, 0, 0});
  floor->setSize({40, 1, 40});
  floor->setCenter({0, -0.5f, 0});
  floor->transform->setEuler({-20, 0, 0});
  const auto star = thing<BoxCollider3D>("star", {0, 2, 0});
  const auto thrown = star->object->add<Body3D>();
  thrown->velocity = {2, 3, 0};
  step(150);
  const auto place = star->transform->position();
  step(500);
  EXPECT_LT(glm::distance(place, star->transform->position()), 0.01f);
  EXPECT_EQ(count("star: contact enter floor") > 0, true);
  EXPECT_GT(place.x, 0.3f);
}

TEST_F(PhysicsTest, WhatCodeMovesArrivesExactly) {
  const auto pet = thing<SphereCollider3D>("pet", {0, 0, 0})->object;
  const auto moving = pet->add<Body3D>();
  moving->usesGravity = false;
  const vec3 target(1.2345678f, 0.1f, 3.3f);
  for (int i = 1; i <= 20; ++i) {
    pet->transform->setPosition(glm::mix(vec3(0), target, static_cast<float>(i) / 20));
    step();
  }
  EXPECT_EQ(pet->transform->position(), target);
}

TEST_F(PhysicsTest, DeepQuestionsAndIgnoredPairs) {
  const auto shelf = thing<BoxCollider3D>("shelf", {0, 0, 5}), pet = thing<BoxCollider3D>("pet", {0, 0, 2});
  pet->setTrigger(true);
  const auto hits = Physics3D::rayAll({0, 0, -20}, {0, 0, 1}, 50);
  ASSERT_EQ(hits.size(), 2u);
  EXPECT_EQ(hits[0].object->name, "pet");
  EXPECT_NEAR(hits[0].distance, 21.5f, 1e-3);
  EXPECT_EQ(Physics3D::ray({0, 0, -20}, {0, 0, 1}, Physics3D::kUnlimited, Layers::kAll, Triggers::Skip)->object->name, "shelf");
  EXPECT_FALSE(Physics3D::ray({0, 9, -20}, {0, 0, 1}));
  EXPECT_TRUE(Physics3D::checkBox({0.9f, 0, 5}, vec3(0.5f)));
  EXPECT_FALSE(Physics3D::checkBox({1.1f, 0, 5}, vec3(0.5f)));
  EXPECT_NEAR(Physics3D::sphereCast({0, 4, 5}, 0.5f, {0, -1, 0}, 10)->distance, 3, 0.05f);

  pet->object->add<Body3D>()->setKinematic(true);
  pet->transform->setPosition({0, 0, 5});
  step();
  EXPECT_EQ(takeNotes().size(), 2u);
  Physics3D::ignorePair(*shelf, *pet);
  step(2);
  EXPECT_EQ(count("pet: trigger exit shelf"), 1);
  EXPECT_EQ(notes.size(), 2u);
}

TEST_F(PhysicsTest, WhatRestsOnAThingFallsThroughItOnceTheTwoIgnoreEachOther) {
  const auto shelf = thing<BoxCollider3D>("shelf", {0, 0, 0}), pet = thing<BoxCollider3D>("pet", {0, 1, 0});
  pet->object->add<Body3D>();
  step(50);
  ASSERT_NEAR(pet->transform->position().y, 1, 0.05f);
  Physics3D::ignorePair(*shelf, *pet);
  step(50);
  EXPECT_LT(pet->transform->position().y, -1);
}

TEST_F(PhysicsTest, ABodyTakesInWhatBecomesOfItsColliders) {
  const auto floor = thing<BoxCollider3D>("floor", {0, -0.5f, 0});
  floor->setSize({40, 1, 40});
  const auto first = thing<BoxCollider3D>("first", {0, 0.5f, 0}), second = thing<BoxCollider3D>("second", {10, 0.5f, 0});
  for (auto& pet : {first, second}) pet->object->add<Body3D>();
  const auto hat = thing<BoxCollider3D>("hat", {0, 1.5f, 0});
  hat->transform->setParent(first->transform);
  step(5);
  first->setSize({1, 3, 1});
  step(100);
  EXPECT_NEAR(first->transform->position().y, 1.5f, 0.05f) << "it grew";

  second->transform->setPosition({10, 2, 0});
  hat->transform->setParent(second->transform);
  hat->transform->setLocalPosition({0, -1, 0});
  step(100);
  EXPECT_NEAR(second->transform->position().y, 1.5f, 0.05f) << "it stands on the hat";
  destroy(Ref<SceneObject>(hat->object));
  step(100);
  EXPECT_NEAR(second->transform->position().y, 0.5f, 0.05f);
}

TEST_F(PhysicsTest, LayersThatIgnoreEachOtherPassThrough) {
  const auto lower = thing<BoxCollider3D>("lower", {0, 0, 0}), upper = thing<BoxCollider3D>("upper", {0, 1.2f, 0});
  upper->object->add<Body3D>();
  for (auto& pet : {lower, upper}) pet->object->layer = Layers::number("Animal");
  Physics3D::ignoreLayers(lower->object->layer, upper->object->layer);
  step(40);
  EXPECT_LT(upper->transform->position().y, 0);
  EXPECT_TRUE(notes.empty());
  EXPECT_TRUE(Physics3D::checkBox({0, 0, 0}, vec3(0.1f)));
}

TEST_F(PhysicsTest, AMeshIsFoundWhereItIsAfterItsRebuild) {
  const auto wall = SceneObject::create("wall")->add<MeshRenderer>();
  wall->object->add<MeshCollider3D>();
  EXPECT_TRUE(Physics3D::ray({0, 0.4f, -5}, {0, 0, 1}));
  EXPECT_FALSE(Physics3D::ray({0, 2, -5}, {0, 0, 1}));
  for (auto& corner : wall->corners)
    if (corner.position.y > 0) corner.position.y = 3;
  wall->rebuild();
  EXPECT_TRUE(Physics3D::ray({0, 2, -5}, {0, 0, 1}));
}

}  // namespace
}  // namespace engine
