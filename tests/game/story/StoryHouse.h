/*
 * Builds a house in code, without a scene file, for tests of the story manager. The constructor
 * prepares the saved values and two tables, and a test then adds its stories and stickers. After
 * that, enterHouse creates the managers and hands them these tables, and place tells in which of
 * the manager's lists a story is.
 */
#pragma once

#include "engine/testkit/GameTest.h"
#include "framework/saving/SavedData.h"
#include "game/Game.h"
#include "game/backbone/TimerManager.h"
#include "game/backbone/touches/TouchControls.h"
#include "game/creatures/Baby.h"
#include "game/creatures/growing/AnimalManager.h"
#include "game/furniture/beds/NurseryBed.h"
#include "game/house/HouseController.h"
#include "game/house/HouseManager.h"
#include "game/house/things/ItemManager.h"
#include "game/progression/TutorialManager.h"
#include "game/progression/albums/StickerBookPopUp.h"
#include "game/story/StoryTimeManager.h"

namespace nibbets {

// A small house with only the things that stories need, and a player who has been there before.
class StoryHouse : public GameTest {
 protected:
  using Ask = StoryTimeRequirementType;
  using Keys = StoryTimeManager::Keys;

  // The saved values describe a player whose first visit and tutorial are behind him. They are
  // written here so that they exist before enterHouse creates the managers. The four animals have
  // default data, and a test that needs another animal has to add it to the table.
  StoryHouse() {
    registerGame();
    SavedData::Init();
    SavedData::SetInt(HouseController::FIRST_TIME_PLAYING_STRING, 0);
    SavedData::SetInt("Completed_Tutorial", TutorialManager::CollectableRewardCompleted);
    SavedData::first_run = false;
    SavedData::SetInt("ST_con", StoryTimeDataConverter::CURRENT_VERSION);
    stories = asset<StoryTimeManagerData>("StoryTimeManagerData", "stories");
    creatures = asset<AnimalManagerData>("AnimalManagerData", "creatures");
    for (auto* key : {"cat", "dog", "owl", "bear"}) creatures->animalDict.emplace_back(key, AnimalData());
    add<TouchControls>();
    add<TimerManager>();
  }

  template <class T>
  static Ref<T> asset(const std::string& type, const std::string& name) {
    // Only the type and the name are given, so every other field keeps its default until the test
    // sets it.
    auto json = Json::object();
    json.set("type", type);
    json.set("name", name);
    return DataAssets::add(json).template as<T>();
  }
  // Creates an object with one component and sets its fields before its hooks run.
  template <class T>
  static Ref<T> add(const std::function<void(T&)>& set = {}) {
    const auto object = SceneObject::create(typeOf<T>().name);
    // The hooks wait as long as the object is inactive. If it were active here, they would run
    // before set has filled the fields.
    object->setActive(false);
    const auto component = object->template add<T>();
    if (set) set(*component);
    object->setActive(true);
    return component;
  }

  // The key serves both as the name of the asset and as the key in the table. Stories are live
  // unless a test says otherwise.
  Ref<StoryTimeScriptableObject> story(const std::string& key, std::vector<StoryTimeRequirement> requirements, bool live = true) {
    auto made = asset<StoryTimeScriptableObject>("StoryTimeScriptableObject", key);
    made->requirements = std::move(requirements);
    made->isLive = live;
    stories->AddItem(key, made);
    return made;
  }

  // Creates the managers and then the house, in the order of the real scenes.
  void enterHouse() {
    // A test may have created this manager earlier, for instance to call grow or unlock before the
    // house exists. That one is kept, with the data it was given.
    if (!AnimalManager::Instance) add<AnimalManager>([&](AnimalManager& manager) { manager.data = creatures; });
    add<HouseManager>();
    add<TutorialManager>();
    // One empty object stands in for all four templates.
    const auto body = SceneObject::create("somebody");
    house = add<HouseController>([&](HouseController& made) { made.eggTemplate = made.babyTemplate = made.kidTemplate = made.adultTemplate = body; });
    items = add<ItemManager>([&](ItemManager& manager) { manager.stickerList = stickers; });
    // Two slots, so layInBed takes place 0 or 1, and it can be called only after this line has
    // run.
    bed = add<NurseryBed>([](NurseryBed& nursery) { nursery.bedSlots.resize(2); });
    house->nurseryBed = bed;
    add<StickerBookPopUp>();
    manager = add<StoryTimeManager>([&](StoryTimeManager& made) { made.manager = stories; });
    frame();
  }

  void grow(const std::string& animal, AnimalManager::AnimalStage stage) { AnimalManager::Instance->SetAnimalStage(animal, stage); }
  void unlock(const std::string& animal, AnimalManager::AnimalStage stage) { AnimalManager::Instance->UnlockAnimal(animal, stage); }
  void layInBed(std::size_t place, const std::string& animal) {
    bed->bedSlots[place].activeBabyAnimal = add<Baby>([&](Baby& baby) { baby.animalKey = animal; });
  }
  // The list that holds the story: "A" for active, "I" for inactive, "F" for finished, or "-" for none.
  std::string place(const std::string& key) const {
    std::string places;
    // The letter is repeated for each time the key occurs. A story that is twice in the active
    // list and once in the finished one gives "AAF", so a test that expects "A" also notices
    // duplicates.
    const auto look = [&](const Keys& keys, const char* name) { places += std::string(std::count(keys.begin(), keys.end(), key), *name); };
    look(manager->ActiveStoryTimes, "A");
    look(manager->InactiveStoryTimes, "I");
    look(manager->FinishedStoryTimes, "F");
    return places.empty() ? "-" : places;
  }

  Ref<StoryTimeManagerData> stories;
  Ref<AnimalManagerData> creatures;
  std::vector<Ref<StickerParameterSO>> stickers;
  // This and the fields below it are null until enterHouse has run.
  Ref<HouseController> house;
  Ref<ItemManager> items;
  Ref<NurseryBed> bed;
  Ref<StoryTimeManager> manager;
};

}  // namespace nibbets
