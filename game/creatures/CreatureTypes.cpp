#include "game/creatures/CreatureTypes.h"

#include "game/creatures/Adult.h"
#include "game/creatures/AnimalManager.h"
#include "game/creatures/AnimalManagerData.h"
#include "game/creatures/Baby.h"
#include "game/creatures/HoldObjectController.h"
#include "game/creatures/Kid.h"
#include "game/creatures/ObjectOfInterest.h"

namespace nibbets {

void registerCreatures() {
  Types::add<AnimalManager>("AnimalManager");
  Types::add<AnimalManagerData>("AnimalManagerData");
  Types::add<Baby>("Baby");
  Types::add<Kid>("Kid");
  Types::add<Adult>("Adult");
  Types::add<HoldObjectController>("HoldObjectController");
  Types::add<ObjectOfInterest>("ObjectOfInterest");
  Types::enumeration<AnimalData::AnimalType>("AnimalType", {{"Animal", AnimalData::Animal}, {"Bird", AnimalData::Bird}});
  Types::enumeration<ANIMAL_NEEDS>("ANIMAL_NEEDS", {{"ENERGY", ENERGY}, {"FUN", FUN}, {"SOCIAL", SOCIAL}, {"HUNGER", HUNGER}});
  Types::enumeration<ANIMAL_PARAMS>(
      "ANIMAL_PARAMS",
      {{"LAZY_ACTIVE", LAZY_ACTIVE}, {"SLOW_FAST", SLOW_FAST}, {"SHORTTEMPER_CALM", SHORTTEMPER_CALM}, {"SOLITARY_SOCIAL", SOLITARY_SOCIAL}});
}

}  // namespace nibbets
