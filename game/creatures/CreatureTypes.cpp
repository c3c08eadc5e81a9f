#include "game/creatures/CreatureTypes.h"

#include "game/creatures/Adult.h"
#include "game/creatures/AnimalEditModeFlooring.h"
#include "game/creatures/AnimalManager.h"
#include "game/creatures/AnimationsAppender.h"
#include "game/creatures/Baby.h"
#include "game/creatures/DepthScaler.h"
#include "game/creatures/HoldObjectController.h"
#include "game/creatures/Kid.h"
#include "game/creatures/ShadowController.h"

namespace nibbets {
namespace {

void registerNames() {
  Types::enumeration<AnimalData::AnimalType>("AnimalType", {{"Animal", AnimalData::Animal}, {"Bird", AnimalData::Bird}});
  Types::enumeration<ANIMAL_NEEDS>("ANIMAL_NEEDS", {{"ENERGY", ENERGY}, {"FUN", FUN}, {"SOCIAL", SOCIAL}, {"HUNGER", HUNGER}});
  Types::enumeration<ANIMAL_PARAMS>("ANIMAL_PARAMS", {{"LAZY_ACTIVE", LAZY_ACTIVE}, {"SLOW_FAST", SLOW_FAST},
                                                      {"SHORTTEMPER_CALM", SHORTTEMPER_CALM}, {"SOLITARY_SOCIAL", SOLITARY_SOCIAL}});
  Types::enumeration<OOI_TYPE>("OOI_TYPE", {{"GENERIC", OOI_TYPE::GENERIC}, {"SLEEP", OOI_TYPE::SLEEP}, {"FOOD", OOI_TYPE::FOOD}});
}

void registerBodies() {
  Types::add<DialogController>("DialogController");
  Types::add<DialogBubble>("DialogBubble");
  Types::add<DialogClick>("DialogClick");
  Types::add<EyeController>("EyeController");
  Types::add<ShadowController>("ShadowController");
  Types::add<SleepController>("SleepController");
  Types::add<JumpingController>("JumpingController");
  Types::add<DepthScaler>("DepthScaler");
  Types::add<HoldObjectController>("HoldObjectController");
  Types::add<AnimalEditModeFlooring>("AnimalEditModeFlooring");
  Types::add<AnimationsAppender>("AnimationsAppender");
}

}  // namespace

void registerCreatures() {
  registerNames();
  Types::add<AnimalManager>("AnimalManager");
  Types::add<AnimalManagerData>("AnimalManagerData");
  Types::add<Baby>("Baby");
  Types::add<Kid>("Kid");
  Types::add<Adult>("Adult");
  Types::add<ObjectOfInterest>("ObjectOfInterest");
  registerBodies();
}

}  // namespace nibbets
