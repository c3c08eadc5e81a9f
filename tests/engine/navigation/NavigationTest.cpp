#include <cmath>

#include "engine/navigation/NavAgent.h"
#include "engine/navigation/NavMesh.h"
#include "engine/navigation/NavObstacle.h"
#include "engine/navigation/WalkableFloor.h"
#include "engine/scene/Scenes.h"
#include "engine/testkit/GameTest.h"

namespace engine {
namespace {

constexpr float kSlope = 0.36397025f;  // the floor of the house rises by 20 degrees

glm::vec3 onHouseFloor(float x, float z) { return {x, z * kSlope, z}; }

// A house 100 units wide, in which one may walk from z -7.75 to 4.9.
class NavigationTest : public GameTest {
 protected:
  NavigationTest() {
    floor = SceneObject::create("floor")->add<WalkableFloor>();
    floor->centre = {0, 0, -1.425f / std::cos(glm::radians(20.0f))};
    floor->size = {101.25f, 13.85f / std::cos(glm::radians(20.0f))};
    floor->transform->setEuler({-20, 0, 0});
  }

  Ref<NavAgent> agentAt(float x, float z) {
    auto agent = SceneObject::create("agent")->add<NavAgent>();
    agent->stoppingDistance = 0.5f;
    agent->speed = 5;
    EXPECT_TRUE(agent->warp(onHouseFloor(x, z)));
    return agent;
  }
  Ref<NavObstacle> obstacleAt(float x, float z, glm::vec3 size) {
    auto object = SceneObject::create("obstacle");
    object->setActive(false);
    auto obstacle = object->add<NavObstacle>();
    obstacle->transform->setPosition(onHouseFloor(x, z));
    obstacle->size = size;
    object->setActive(true);
    return obstacle;
  }
  static bool send(NavAgent& agent, glm::vec3 to) {
    NavPath path;
    return agent.calcPath(to, path) && agent.setPath(path);
  }
  // The same question that the game's walking creatures ask.
  static bool isThere(const NavAgent& agent) {
    const auto way = agent.transform->position() - agent.destination();
    return std::abs(way.x) < agent.stoppingDistance && std::abs(way.z) < agent.stoppingDistance;
  }

  Ref<WalkableFloor> floor;
};

TEST_F(NavigationTest, TheMeshCoversTheFloorAtItsExactHeight) {
  for (float x = -50; x <= 50; x += 3.7f)
    for (float z : {-7.75f, -7.0f, -3.3f, 0.0f, 2.1f, 4.9f}) {
      const auto found = NavMesh::sample(onHouseFloor(x, z), 0.2f, 1);
      ASSERT_TRUE(found) << x << " " << z;
      EXPECT_LT(found->distance, 0.02f) << x << " " << z;
    }
  EXPECT_FALSE(NavMesh::sample(onHouseFloor(0, 6), 0.5f));
  EXPECT_NEAR(NavMesh::sample({3, 20, 0}, 25)->distance, 20, 0.01f);
  EXPECT_FALSE(NavMesh::sample({3, 20, 0}, 19));
}

// The scene lists the creature before the floor, and still the creature finds the floor.
TEST_F(NavigationTest, EachSceneHasItsOwnMesh) {
  destroyNow(floor->object);
  Scenes::open("hut", Json::parse(R"({"objects": [
    {"name": "cat", "position": [300, 1, 0], "components": [{"type": "NavAgent"}]},
    {"name": "floor", "position": [300, 0, 0], "components": [{"type": "WalkableFloor", "size": [8, 6]}]}]})"));
  EXPECT_NEAR(findObject("cat")->transform->position().y, 0, 1e-5f);
  const auto version = NavMesh::version();
  frame();
  EXPECT_EQ(NavMesh::version(), version);
  Scenes::open("nowhere", Json::parse(R"({"objects": []})"));
  EXPECT_FALSE(NavMesh::sample({300, 0, 0}, 5));
}

TEST_F(NavigationTest, FloorsBelongToAreas) {
  floor->area = 3;
  NavMesh::floorsChanged();
  EXPECT_FALSE(NavMesh::sample({0, 0, 0}, 1, 1));
  EXPECT_TRUE(NavMesh::sample({0, 0, 0}, 1, 8));
  EXPECT_TRUE(NavMesh::sample({0, 0, 0}, 1));
}

TEST_F(NavigationTest, AWalkerThatIsNudgedArrivesAndRests) {
  auto agent = agentAt(-40, 4);
  ASSERT_TRUE(send(*agent, onHouseFloor(30, -7.75f)));
  EXPECT_NEAR(agent->remaining(), 71, 1);
  for (int second = 0; second < 15; ++second) {
    EXPECT_FALSE(isThere(*agent)) << second;
    run(1);
    agent->transform->setPosition(agent->transform->position() + glm::vec3(0, 0, -0.01f));
  }
  run(0.7);
  EXPECT_TRUE(isThere(*agent));
  EXPECT_EQ(agent->velocity(), glm::vec3(0));
  const auto rest = agent->transform->position();
  EXPECT_NEAR(rest.y, rest.z * kSlope, 0.02f);
  run(1);
  EXPECT_EQ(agent->transform->position(), rest);
}

TEST_F(NavigationTest, WalkersAccelerateKeepTheirSpeedAndBrake) {
  auto agent = agentAt(0, 0);
  send(*agent, onHouseFloor(20, 0));
  run(0.25);
  EXPECT_NEAR(glm::length(agent->velocity()), 2, 0.2f);
  run(1.75);
  EXPECT_NEAR(agent->velocity().x, 5, 0.01f);
  EXPECT_GT(agent->steeringTarget().x, agent->transform->position().x);
  float fastest = 0;
  for (auto x = agent->transform->position().x; !isThere(*agent); x = agent->transform->position().x) {
    frame();
    fastest = std::max(fastest, agent->transform->position().x - x);
  }
  EXPECT_LE(fastest, 5.0f / 60 + 1e-3f);
  EXPECT_LT(glm::length(agent->velocity()), 3);
}

TEST_F(NavigationTest, AnAgentStandsWhereItIsSwitchedOn) {
  auto agent = agentAt(0, 0);
  send(*agent, onHouseFloor(-20, 0));
  run(0.5);
  agent->setEnabled(false);
  EXPECT_EQ(agent->remaining(), 0);
  EXPECT_FALSE(agent->warp({0, 0, 0}));
  NavPath path;
  EXPECT_THROW(agent->calcPath({0, 0, 0}, path), std::logic_error);
  agent->transform->setPosition(onHouseFloor(5, 1) + glm::vec3(0, 1, 0));
  agent->setEnabled(true);
  EXPECT_LT(glm::distance(agent->transform->position(), onHouseFloor(5, 1)), 0.02f);
  run(1);
  EXPECT_LT(glm::distance(agent->transform->position(), onHouseFloor(5, 1)), 0.02f);

  agent->setEnabled(false);
  agent->transform->setPosition({0, 9, 0});
  agent->setEnabled(true);
  EXPECT_EQ(agent->transform->position(), glm::vec3(0, 9, 0));
  EXPECT_FALSE(agent->isOnMesh());
  EXPECT_THROW(agent->calcPath({0, 0, 0}, path), std::logic_error);
}

TEST_F(NavigationTest, AnAgentWithoutAPathIsAtItsDestination) {
  auto agent = agentAt(7, 1);
  EXPECT_EQ(agent->pathStatus(), NavPathStatus::Complete);
  EXPECT_EQ(agent->remaining(), 0);
  EXPECT_EQ(agent->destination(), agent->transform->position());
  EXPECT_FALSE(agent->warp(onHouseFloor(7, 8)));
  const auto place = onHouseFloor(3, 2) + glm::vec3(0, 0.1f, 0);
  EXPECT_TRUE(agent->warp(place));
  EXPECT_EQ(agent->transform->position(), place);
  NavPath away{NavPathStatus::Complete, {onHouseFloor(20, 0), onHouseFloor(25, 0)}};
  EXPECT_FALSE(agent->setPath(away));
}

TEST_F(NavigationTest, TwoWalkersToOneSpotBothArrive) {
  auto a = agentAt(-10, 0), b = agentAt(-11, 0), c = agentAt(9, 0);
  a->setPriority(1000);
  EXPECT_EQ(a->priority(), 99);
  for (auto& agent : {a, b, c}) send(*agent, onHouseFloor(0, 0));
  run(8);
  for (auto& agent : {a, b, c}) EXPECT_TRUE(isThere(*agent));
}

TEST_F(NavigationTest, WalkersGoRoundAnObstacle) {
  auto mat = obstacleAt(0, -1, {6, 1, 6});
  EXPECT_FALSE(NavMesh::sample(onHouseFloor(0, -1), 1));
  auto agent = agentAt(-10, -1);
  ASSERT_TRUE(send(*agent, onHouseFloor(10, -1)));
  float widest = 0;
  for (int i = 0; i < 600; ++i) {
    frame();
    const auto place = agent->transform->position();
    if (std::abs(place.x) < 3) widest = std::max(widest, std::abs(place.z + 1));
    EXPECT_FALSE(std::abs(place.x) < 3 && std::abs(place.z + 1) < 3);
  }
  EXPECT_GT(widest, 3);
  EXPECT_TRUE(isThere(*agent));

  mat->transform->setPosition(onHouseFloor(30, -1));
  EXPECT_TRUE(NavMesh::sample(onHouseFloor(0, -1), 0.1f));
  EXPECT_FALSE(NavMesh::sample(onHouseFloor(30, -1), 1));
  mat->setEnabled(false);
  EXPECT_TRUE(NavMesh::sample(onHouseFloor(30, -1), 0.1f));
}

TEST_F(NavigationTest, AWayThatClosesMidwayEndsBeforeTheObstacle) {
  auto agent = agentAt(-10, 0);
  send(*agent, onHouseFloor(10, 0));
  run(1);
  obstacleAt(0, 0, {2, 10, 40});
  run(8);
  EXPECT_EQ(agent->pathStatus(), NavPathStatus::Partial);
  EXPECT_TRUE(isThere(*agent));
  EXPECT_LT(agent->transform->position().x, -1);

  NavPath path;
  EXPECT_TRUE(agent->calcPath(onHouseFloor(10, 0), path));
  EXPECT_EQ(path.status, NavPathStatus::Partial);
  EXPECT_FALSE(agent->setPath(path));
  EXPECT_FALSE(agent->calcPath({0, 50, 0}, path));
}

TEST_F(NavigationTest, AnAgentInsideAnObstacleWaitsOffTheMesh) {
  auto agent = agentAt(0, 0);
  send(*agent, onHouseFloor(20, 0));
  run(0.5);
  auto box = obstacleAt(1, 0, {6, 1, 6});
  frame();
  EXPECT_FALSE(agent->isOnMesh());
  EXPECT_NE(agent->pathStatus(), NavPathStatus::Complete);
  destroy(box->object);
  run(8);
  EXPECT_TRUE(isThere(*agent));
}

}  // namespace
}  // namespace engine
