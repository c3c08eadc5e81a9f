/*
 * Registers the furniture classes, and one enum of Bed, under the text names by which data can
 * refer to them. It is a flat list that keeps no state of its own. Each text repeats the class
 * name without its namespace, but the compiler does not check that the two agree.
 */
#include "game/furniture/FurnitureTypes.h"

#include "game/furniture/AnimationSequence.h"
#include "game/furniture/bathroom/Bath.h"
#include "game/furniture/bathroom/BathSponge.h"
#include "game/furniture/bathroom/BathroomDuck.h"
#include "game/furniture/bathroom/BathroomPlant.h"
#include "game/furniture/bathroom/BathroomWindow.h"
#include "game/furniture/bathroom/Sink.h"
#include "game/furniture/bathroom/Toilet.h"
#include "game/furniture/beds/Armchair.h"
#include "game/furniture/beds/Bed.h"
#include "game/furniture/beds/BenchHall.h"
#include "game/furniture/beds/NurseryBed.h"
#include "game/furniture/food/BabyFoodMachineClickable.h"
#include "game/furniture/food/Food.h"
#include "game/furniture/food/FoodItemSlot.h"
#include "game/furniture/food/Fridge.h"
#include "game/furniture/machines/AnimatedDoorHorizontal.h"
#include "game/furniture/machines/AnimatedDoorVertical.h"
#include "game/furniture/machines/BubbleMachine.h"
#include "game/furniture/machines/MachineTimer.h"
#include "game/furniture/machines/MassageChair.h"
#include "game/furniture/machines/PiggyBank.h"
#include "game/furniture/machines/QPMManager.h"
#include "game/furniture/machines/WashingMachine.h"
#include "game/furniture/toys/BabyGym.h"
#include "game/furniture/toys/Ballpit.h"
#include "game/furniture/toys/BearToy.h"
#include "game/furniture/toys/Bookshelf.h"
#include "game/furniture/toys/Lamp.h"
#include "game/furniture/toys/NurseryPlant.h"
#include "game/furniture/toys/Piano.h"
#include "game/furniture/toys/Stroller.h"
#include "game/furniture/toys/ToyAirplane.h"

namespace nibbets {

// A new class needs its own line here. FoodMaker has none: its EndPeriod is pure virtual, so only
// classes derived from it can be created.
void registerFurniture() {
  // The pairs are written by hand, so a new enumerator has no text name until it is added here.
  Types::enumeration<Bed::ClickAnimationType>(
      "ClickAnimationType", {{"ITEM_BOUNCE", Bed::ClickAnimationType::ITEM_BOUNCE}, {"PILLOW_BOUNCES", Bed::ClickAnimationType::PILLOW_BOUNCES}});
  Types::add<Food>("Food");
  Types::add<BearToy>("BearToy");
  Types::add<NurseryPlant>("NurseryPlant");
  Types::add<Armchair>("Armchair");
  Types::add<BabyGym>("BabyGym");
  Types::add<Ballpit>("Ballpit");
  // Written with a capital P, unlike Ballpit above; the text has to keep the same spelling as the
  // data that uses it.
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
  // No include above carries this name; the class comes in through one of the other headers, as do
  // FridgeDoorClick, Bubble and BallPitAnimalCollider. Removing an include that seems unneeded can
  // therefore break this list.
  Types::add<BabyFoodMachine>("BabyFoodMachine");
  Types::add<BabyFoodMachineClickable>("BabyFoodMachineClickable");
  Types::add<Fridge>("Fridge");
  Types::add<FridgeDoorClick>("FridgeDoorClick");
  Types::add<FoodItemSlot>("FoodItemSlot");
  // The text leaves out the inner namespace AnimationSequencing, so a class of the same name
  // elsewhere would need another text.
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
