#pragma once

#include "engine/skeleton/SkeletonRenderer.h"
#include "game/backbone/sounds/SoundItem.h"
#include "game/backbone/sounds/SoundObject.h"

namespace nibbets {

class GrownAnimal;

// The wheel that a creature turns to drive a thing of the house. It is a part of the thing's skeleton, hums while it turns,
// and has lamps that show how fast the creature runs.
class Wheel {
 public:
  SoundItem wheelActive, wheelStopping;
  static void describe(Type<Wheel>& type);

 protected:
  // The tracks of the wheel and of its lamps, and the name of the wheel. They are parts of the names of the movements: "track 8
  // wheel active", "track 8 wheel off", "track 7 Nibbet power 3".
  struct Look {
    int track;
    std::string name;
    int powerTrack;
  };
  explicit Wheel(Look look) : look(std::move(look)) {}
  ~Wheel() = default;

  void Turn(const Ref<SkeletonRenderer>& thing, const GrownAnimal& runner);
  void RunOut(const Ref<SkeletonRenderer>& thing);

 private:
  const Look look;
  Ref<SoundObject> wheelActiveSO;
};

}  // namespace nibbets
