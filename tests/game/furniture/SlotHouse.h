#pragma once

#include "engine/physics/Collider2D.h"
#include "game/creatures/GrownAnimal.h"
#include "game/creatures/behaviour/ObjectOfInterest.h"
#include "game/furniture/beds/Bed.h"
#include "game/furniture/beds/NurseryBed.h"
#include "game/house/places/HouseFloor.h"
#include "tests/game/creatures/CreatureHouse.h"

namespace nibbets {

// Creatures that use the furniture of the real house, and how often each reported success or failure.
class SlotHouse : public CreatureHouse {
 protected:
  struct Reports {
    int good = 0, bad = 0;
    int all() const { return good + bad; }
    void count(bool success) {
      good += success;
      bad += !success;
    }
  };

  SlotHouse() : bed(thing("Bed").get<Bed>()), nursery(house().nurseryBed) {}

  void layBaby(const std::string& key) {
    creatures().FakeUnlockAnimal(key, Stage::Baby);
    nursery->AddToSlotSpawnDebug(key, false);
  }
  // Uses the thing as its `ObjectOfInterest` does, with a creature that chooses nothing by itself.
  template <class Thing, class Activate>
  void use(const Ref<Thing>& thing, Activate activate, const Ref<GrownAnimal>& animal) {
    animal->behaviourState = GrownAnimal::ANIMAL_BEHAVIOUR_STATE::Manual;
    ((*thing).*activate)(animal, [this](Ref<GrownAnimal> who, bool success) {
      reports[who].count(success);
      who->animalAI->FinishActionSequence(success);
    });
  }
  // The place on the floor in front of the thing.
  static glm::vec3 before(const Component& thing, float x = 0) {
    const auto place = thing.transform->position();
    return {place.x + x, HouseFloor::GetFloorYFromZStatic(place.z - 2.5f), place.z - 2.5f};
  }
  static float heightAboveFloor(const Ref<GrownAnimal>& animal) {
    const auto place = animal->transform->position();
    return place.y - HouseFloor::GetFloorYFromZStatic(place.z);
  }
  bool awaitReport(const Ref<GrownAnimal>& animal, float limit = 120) {
    return runUntil([&] { return reports[animal].all() > 0; }, limit);
  }

  Ref<Bed> bed;
  Ref<NurseryBed> nursery;
  std::map<Ref<GrownAnimal>, Reports> reports;
};

}  // namespace nibbets
