#include "engine/navigation/NavAgent.h"
#include "engine/navigation/NavMesh.h"
#include "engine/physics/Physics3D.h"
#include "game/creatures/Kid.h"
#include "game/creatures/growing/AnimalManager.h"
#include "game/house/HouseController.h"
#include "tests/game/backbone/PlayingTest.h"

using namespace nibbets;

// Where creatures can walk in the real house.
class HouseFloorTest : public PlayingTest {
 protected:
  static HouseController& house() { return *HouseController::Instance; }
  static glm::vec3 floorAt(float x, float z) { return {x, HouseController::GetFloorYFromZStatic(z), z}; }
};

// The game finds a place to walk to by a ray straight down from high above the house.
TEST_F(HouseFloorTest, WhatIsSeenFromAboveCanBeWalkedOn) {
  play("House");
  const auto floors = Layers::mask({"Background"});
  for (float x = -59; x < 60; x += 4.3f)
    for (float z : {-7.7f, -4.0f, 0.0f, 2.0f, 4.8f}) {
      const auto hit = Physics3D::ray({x, 50, z}, {0, -1, 0}, 100, floors);
      ASSERT_TRUE(hit) << x << " " << z;
      EXPECT_EQ(hit->object->tag, "Floor") << x << " " << z;
      EXPECT_NEAR(hit->point.y, floorAt(x, z).y, 0.01f) << x << " " << z;
      EXPECT_TRUE(NavMesh::sample(hit->point, 0.25f, 1)) << x << " " << z;
    }
}

// The floor of closed rooms is walkable, since stories need it. `HouseAreas` keeps creatures from going there by themselves.
TEST_F(HouseFloorTest, AKidWalksAcrossTheOpenRooms) {
  play("House");
  AnimalManager::Instance->FakeUnlockAnimal("dog", AnimalManager::Kid);
  const auto area = house().activeAreaConfinerController->Bounds();
  const auto from = floorAt(area.lower.x + 1.5f, -7), to = floorAt(area.upper.x - 1.5f, 4);
  const auto dog = house().SpawnKid("dog", from).as<GrownAnimal>();
  dog->behaviourState = GrownAnimal::ANIMAL_BEHAVIOUR_STATE::AI;
  EXPECT_TRUE(house().CheckHouseAreaAccessibility(dog, to));
  EXPECT_FALSE(house().CheckHouseAreaAccessibility(dog, floorAt(-40, 0)));

  const auto agent = SceneObject::create("walker")->add<NavAgent>();
  ASSERT_TRUE(agent->warp(from));
  NavPath path;
  ASSERT_TRUE(agent->calcPath(to, path));
  ASSERT_EQ(path.status, NavPathStatus::Complete);
  ASSERT_TRUE(agent->setPath(path));
  EXPECT_TRUE(runUntil([&] { return glm::length(agent->transform->position() - to) < 0.2f; }, 30));
}
