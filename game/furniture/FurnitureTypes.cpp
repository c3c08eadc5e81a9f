#include "game/furniture/FurnitureTypes.h"

#include "game/furniture/AnimatedDoorHorizontal.h"
#include "game/furniture/AnimatedDoorVertical.h"
#include "game/furniture/AnimationSequence.h"
#include "game/furniture/Armchair.h"
#include "game/furniture/BabyFoodMachineClickable.h"
#include "game/furniture/BabyGym.h"
#include "game/furniture/Ballpit.h"
#include "game/furniture/Bath.h"
#include "game/furniture/BathSponge.h"
#include "game/furniture/BathroomDuck.h"
#include "game/furniture/BathroomPlant.h"
#include "game/furniture/BathroomWindow.h"
#include "game/furniture/BearToy.h"
#include "game/furniture/Bed.h"
#include "game/furniture/BenchHall.h"
#include "game/furniture/Bookshelf.h"
#include "game/furniture/BubbleMachine.h"
#include "game/furniture/Food.h"
#include "game/furniture/FoodItemSlot.h"
#include "game/furniture/Fridge.h"
#include "game/furniture/Lamp.h"
#include "game/furniture/MachineTimer.h"
#include "game/furniture/MassageChair.h"
#include "game/furniture/NurseryBed.h"
#include "game/furniture/NurseryPlant.h"
#include "game/furniture/Piano.h"
#include "game/furniture/PiggyBank.h"
#include "game/furniture/QPMManager.h"
#include "game/furniture/Sink.h"
#include "game/furniture/Stroller.h"
#include "game/furniture/Toilet.h"
#include "game/furniture/ToyAirplane.h"
#include "game/furniture/WashingMachine.h"

namespace nibbets {

void registerFurniture() {
  Types::enumeration<Bed::ClickAnimationType>("ClickAnimationType", {{"ITEM_BOUNCE", Bed::ClickAnimationType::ITEM_BOUNCE},
                                                                     {"PILLOW_BOUNCES", Bed::ClickAnimationType::PILLOW_BOUNCES}});
  Types::add<Food>("Food");
  Types::add<BearToy>("BearToy");
  Types::add<NurseryPlant>("NurseryPlant");
  Types::add<Armchair>("Armchair");
  Types::add<BabyGym>("BabyGym");
  Types::add<Ballpit>("Ballpit");
  Types::add<BallPitAnimalCollider>("BallPitAnimalCollider");
  Types::add<Lamp>("Lamp");
  Types::add<Stroller>("Stroller");
  Types::add<ToyAirplane>("ToyAirplane");
  Types::add<BenchHall>("BenchHall");
  Types::add<Bookshelf>("Bookshelf");
  Types::add<Piano>("Piano");
  Types::add<Bed>("Bed");
  Types::add<NurseryBed>("NurseryBed");
  Types::add<QPMManager>("QPMManager");
  Types::add<MachineTimer>("MachineTimer");
  Types::add<BabyFoodMachine>("BabyFoodMachine");
  Types::add<BabyFoodMachineClickable>("BabyFoodMachineClickable");
  Types::add<Fridge>("Fridge");
  Types::add<FridgeDoorClick>("FridgeDoorClick");
  Types::add<FoodItemSlot>("FoodItemSlot");
  Types::add<AnimationSequencing::AnimationSequenceScriptableObject>("AnimationSequenceScriptableObject");
  Types::add<PiggyBank>("PiggyBank");
  Types::add<BubbleMachine>("BubbleMachine");
  Types::add<Bubble>("Bubble");
  Types::add<WashingMachine>("WashingMachine");
  Types::add<MassageChair>("MassageChair");
  Types::add<AnimatedDoorHorizontal>("AnimatedDoorHorizontal");
  Types::add<AnimatedDoorVertical>("AnimatedDoorVertical");
  Types::add<Toilet>("Toilet");
  Types::add<Bath>("Bath");
  Types::add<BathSponge>("BathSponge");
  Types::add<BathroomDuck>("BathroomDuck");
  Types::add<BathroomPlant>("BathroomPlant");
  Types::add<BathroomWindow>("BathroomWindow");
  Types::add<Sink>("Sink");
}

}  // namespace nibbets
