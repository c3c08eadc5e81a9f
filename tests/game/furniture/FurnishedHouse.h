/*
 * Sets up a house in which a test starts furniture interactions by hand. The constructor furnishes
 * the scene, and uses() then supplies a table whose entries pair a label and the kind of creature
 * with a starter. A test makes a creature that suits forKid and calls start with itself as the
 * fixture; the starter looks the thing up in the scene and hands it to use(). isPartOfThing() and
 * loopingSounds() read the scene afterwards, to tell whether the creature has left its thing.
 */
#pragma once

#include "game/backbone/sounds/SoundObject.h"
#include "game/creative/whiteboard/Whiteboard.h"
#include "game/furniture/bathroom/Bath.h"
#include "game/furniture/bathroom/Sink.h"
#include "game/furniture/bathroom/Toilet.h"
#include "game/furniture/beds/Armchair.h"
#include "game/furniture/beds/BenchHall.h"
#include "game/furniture/toys/BabyGym.h"
#include "game/furniture/toys/Ballpit.h"
#include "game/furniture/toys/BearToy.h"
#include "game/furniture/toys/Bookshelf.h"
#include "game/furniture/toys/Lamp.h"
#include "game/furniture/toys/NurseryPlant.h"
#include "game/furniture/toys/Piano.h"
#include "game/furniture/toys/Stroller.h"
#include "game/furniture/toys/ToyAirplane.h"
#include "game/house/HouseAreas.h"
#include "tests/game/furniture/SlotHouse.h"

namespace nibbets {

// The house with all rooms open and all boxes unpacked. Nothing attracts creatures by itself, so that they only use what a test
// tells them to.
class FurnishedHouse : public SlotHouse {
 protected:
  struct Use {
    const char* name;
    bool forKid;
    // Takes the fixture as an argument, because the static table belongs to no particular test.
    std::function<void(FurnishedHouse&, const Ref<GrownAnimal>&)> start;
  };

  FurnishedHouse() { furnish(); }
  void furnish() {
    for (auto& room : HouseAreas::Instance->rooms) HouseAreas::Instance->SetRoomActive(room->GetRoomKey());
    for (auto& item : findAll<ItemBase>(Inactive::Include)) item->object->setActive(true);
    // Inactive ones get the flag too, so something that is activated later still attracts nobody.
    for (auto& use : findAll<ObjectOfInterest>(Inactive::Include)) use->manualDisable = true;
    HouseAreas::Instance->RecalculateActiveArea();
    run(0.2);
  }

  template <class Thing, class Activate>
  static Use of(const char* name, bool forKid, Activate activate) {
    // Copies activate but searches for the thing only when start is called, so building the table
    // touches nothing in the scene.
    return {name, forKid,
            [activate](FurnishedHouse& test, const Ref<GrownAnimal>& animal) { test.use(find<Thing>(Inactive::Include), activate, animal); }};
  }
  // All uses of the furniture that need only one creature.
  static std::vector<Use> uses() {
    return {of<Piano>("piano", false, &Piano::ActivatePiano),
            of<Bookshelf>("hanging from the shelf", true, &Bookshelf::ActivateHanging),
            of<Bookshelf>("dusting the shelf", false, &Bookshelf::ActivateDusting),
            of<NurseryPlant>("watering", false, &NurseryPlant::ActivateWatering),
            of<BenchHall>("in the bench", true, &BenchHall::ActivateHideInside),
            of<BenchHall>("behind the bench", false, &BenchHall::ActivateHideBehind),
            of<BenchHall>("on the bench", false, &BenchHall::ActivateSleep),
            of<Armchair>("in the armchair", false, &Armchair::ActivateSleep),
            of<BearToy>("at the bear's belly", true, &BearToy::ActivateSleep),
            of<BearToy>("telling the bear", false, &BearToy::ActivatePoke),
            of<Lamp>("lamp", false, &Lamp::FlipLampSwitch),
            of<Stroller>("in the stroller", true, &Stroller::ActivateSleep),
            of<BabyGym>("play mat", true, &BabyGym::ActivateKidInteraction),
            of<ToyAirplane>("airplane", true, &ToyAirplane::ActivateAirplane),
            of<Ballpit>("ball pit", false, &Ballpit::ActivateBallpit),
            of<Whiteboard>("whiteboard", true, &Whiteboard::ActivateDrawing),
            of<Sink>("sink", false, &Sink::ActivateSink),
            of<Toilet>("toilet", false, &Toilet::ActivateQPM)};
  }

  // The search starts at the parent, so the creature's own object is not looked at; a creature
  // without a parent gives false.
  static bool isPartOfThing(const GrownAnimal& animal) {
    const auto parent = animal.transform->parent();
    return parent && parent->object->getInParents<SlotItem>();
  }
  // A sound counts only if its source is set to loop and is playing now. Compare the result with
  // an earlier count, as the house may have loops of its own.
  static int loopingSounds() {
    const auto all = findAll<SoundObject>();
    return static_cast<int>(
        std::ranges::count_if(all, [](auto& sound) { return sound->source && sound->source->loop && sound->source->isPlaying(); }));
  }
};

}  // namespace nibbets
