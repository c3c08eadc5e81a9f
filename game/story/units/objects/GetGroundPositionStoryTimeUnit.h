/*
 * Keeps x and z of the given place and takes the height from the floor, which is looked up by z
 * alone.
 */
#pragma once

#include "game/house/places/HouseFloor.h"
#include "game/story/BaseUnit.h"

namespace nibbets {

// Moves a place up or down onto the floor.
class GetGroundPositionStoryTimeUnit : public BaseUnit {
 public:
  void define() override {
    BaseUnit::define();
    Ground = valueOutput<glm::vec3>("Position");
    Position = valueInput<glm::vec3>("Position");
  }

 private:
  const ControlOutput* Enter(Flow& flow) override {
    const auto place = Position(flow);
    // The incoming height is dropped: (2, 5, 3) becomes 2, the floor's height at z = 3, and 3.
    Ground.set(flow, {place.x, HouseFloor::GetFloorYFromZStatic(place.z), place.z});
    return OnComplete;
  }
  ValueOutput<glm::vec3> Ground;
  ValueInput<glm::vec3> Position;
};

}  // namespace nibbets
