/*
 * Drops a star and a bear from above a table and expects both on the floor within three seconds.
 * The whole course runs twice, with a plain table and with one that carries the tag for ignored
 * collisions. `expectFall` does the waiting and measuring for both.
 */
#include "engine/physics/Collider3D.h"
#include "game/backbone/GameManager.h"
#include "game/creatures/Adult.h"
#include "game/creatures/GrownAnimal.h"
#include "game/furniture/food/Food.h"
#include "game/house/HouseCollectables.h"
#include "game/house/places/HouseFloor.h"
#include "game/house/purse/CollectibleReward.h"
#include "tests/game/creatures/CreatureHouse.h"

using namespace nibbets;

// Things and creatures that fall onto a table end up on the floor, where a child can reach them.
class FallingTest : public CreatureHouse {
 protected:
  static void putTable(const std::string& tag) {
    const auto table = SceneObject::create("table");
    table->tag = tag;
    // The box reaches from 4 to 8 in x and from -5.5 to -2.5 in z, so everything dropped at x 5.5
    // to 6.5 and z -4 starts above it.
    table->transform->setPosition({6, 1.5f, -4});
    table->add<BoxCollider3D>()->setSize({4, 0.5f, 3});
  }
  // The floor's height depends on z, so a thing is measured against the floor at its own depth.
  static float heightOf(const Ref<Transform>& thing) { return thing->position().y - HouseFloor::GetFloorYFromZStatic(thing->position().z); }
  // The second check notices a thing that sinks through the floor.
  void expectFall(const std::string& what, const Ref<Transform>& thing) {
    SCOPED_TRACE(what);
    run(3);
    EXPECT_NEAR(heightOf(thing), 0, 0.15f);
    run(1);
    EXPECT_NEAR(heightOf(thing), 0, 0.15f);
  }
};

TEST_F(FallingTest, NothingStaysOnTheFurniture) {
  float x = 5.5f;
  for (const char* tag : {"", GameManager::TAG_COLLISION_IGNORE}) {
    putTable(tag);
    const auto star = HouseCollectables::Instance->SpawnCollectableReward({x++, 4, -4}, "star", 1, false, {0, 0, 0}, false, "", false, true);
    star->StartDropAnimation();
    expectFall("star", star->transform);

    const auto bear = adult("bear", {6, 4, -4});
    bear->GetInterrupted(true, {});
    bear->behaviourState = GrownAnimal::ANIMAL_BEHAVIOUR_STATE::Manual;
    bear->transform->setPosition({6, 4, -4});
    bear->FallToFloor();
    expectFall("bear", bear->transform);
    destroy(Ref<SceneObject>(bear->object));
    // Otherwise the first table would still stand there in the second round.
    destroy(findObject("table"));
    run(0.1);
  }
}
