#pragma once

#include <typeinfo>

#include "game/backbone/ConfinerController.h"
#include "game/backbone/SoundItem.h"
#include "game/creatures/AnimalManager.h"
#include "game/creatures/EmoticonItem.h"
#include "game/house/CollectibleData.h"
#include "game/house/CurrencyItem.h"
#include "game/house/HouseItemManagerData.h"
#include "game/house/RoomData.h"
#include "game/minigames/JumperDropEventSO.h"

namespace nibbets {

class Animal;
class BabyFoodMachine;
class CollectibleReward;
class DoorLoadMinigame;
class Food;
class GrownAnimal;
class ItemBase;
class ItemBox;
class NurseryBed;
class ObjectOfInterest;
class PetsCollectionHint;
class PetsCollectionUI;
class SlotHint;

// Leads the house. It sets the house up when the player comes in, and then knows everything that changes in it: the
// creatures, the rooms that are open, what lies on the floor, and how far the player may look around.
//
// The floor rises towards the back: a place on it is x and a depth, and the depth gives its height.
class HouseController : public Component {
 public:
  static constexpr const char* FirstAnimalKey = "cat";
  static constexpr const char* FIRST_TIME_PLAYING_STRING = "FirstTimePlaying";
  static constexpr const char* analytics_EggCurrencyKey = "egg";
  static constexpr int ITEM_HINT_INITIAL_SPAWN_COUNT = 3;
  static constexpr std::size_t MOST_FOOD = 100;  // pieces on the floor whose places are kept up to date

  static constexpr float Y_POS_MULTIPLIER_VALUE = 0.36397022f;
  static constexpr float Z_POS_MULTIPLIER_VALUE = 2.7474775f;
  static constexpr float LIMIT_BOUNDS_FRONT_Z = -7.75f, LIMIT_BOUNDS_BACK_Z = 4.9f;  // of a creature
  static constexpr float LIMIT_DRAG_FRONT_Z = -7.75f, LIMIT_DRAG_BACK_Z = 0.95f;     // of what is carried

  static constexpr float CAMERA_CONFINER_BUFFER_X = 2;
  static constexpr float CAMERA_CONFINER_ST_HINT_BUFFER_X = 2.5f;
  static constexpr int BOX_COUNT_AFFECTING_CONFINER = 2;

  static inline Single<HouseController> Instance;
  static inline Static<int> priority{50};  // of the next creature that walks; nobody yields to a younger one
  static inline Static<glm::vec3> defaultAnimalSpawnPos;

  using AnimalStage = AnimalManager::AnimalStage;
  static inline StaticEvent<std::string, AnimalStage> OnLoadAnimal;   // the house is set up: whoever places it, do so now
  static inline StaticEvent<std::string, AnimalStage> OnSpawnAnimal;  // it has its place
  static inline StaticEvent<> OnCollectiblesSpawned;
  static inline StaticEvent<> OnHouseControllerLoad;
  static inline StaticEvent<> OnIntroCurrencyPickedUp;  // no reward lies on the floor any more

  // ---- Settings
  CurrencyItem rewardCurrency{"reward"}, rewardStarCurrency{"star"};
  SoundItem backgroundMusic;
  Ref<SceneObject> eggTemplate, babyTemplate, kidTemplate, adultTemplate;
  Ref<SceneObject> collectableTemplate, foodTemplate, slotHintTemplate, itemBoxTemplate, paddingTemplate;
  Ref<ActiveAreaConfinerController> activeAreaConfinerController;  // around what the player can reach
  Ref<ConfinerController> totalAreaConfinerController;             // around all rooms
  EmoticonItem sleepEmoticon, hungerEmoticonKid, hungerEmoticonAdult;
  std::shared_ptr<Sprite> defaultDrawing;
  std::vector<std::shared_ptr<Sprite>> itemBoxSprites;  // by BoxType
  Ref<PetsCollectionHint> petsCollectionHint;
  Ref<PetsCollectionUI> petsCollectionUI;
  Ref<JumperDropEventSO> openedHouseEventSO, purchasedItemEventSO;
  float Y_POS_MULTIPLIER = 0.36397025f;
  glm::vec3 firstAnimalPlace{-48.56f, Y_POS_MULTIPLIER * -0.812f, -2.22f};  // becomes defaultAnimalSpawnPos; lies in a room that is always open

  // ---- What is in the house
  std::vector<Ref<RoomData>> rooms;  // also those that are not shown yet
  std::map<std::string, Ref<SceneObject>> animalList;
  std::vector<Ref<CollectibleReward>> collectibleRewards;
  std::vector<Ref<Food>> foodItems;
  std::vector<Ref<SlotHint>> slotHints;
  std::vector<Ref<DoorLoadMinigame>> minigameDoors;
  std::vector<Ref<GrownAnimal>> draggedAnimals;
  Ref<NurseryBed> nurseryBed;
  Ref<BabyFoodMachine> babyFoodMachine;

  // What kinds of creature the player is dragging.
  bool isNibbetBeingDragged = false;
  bool isKidBeingDragged = false;
  bool isAdultBeingDragged = false;
  bool isAnimalBeingDragged = false;
  bool isBirdBeingDragged = false;

  static bool IsFirstTimePlaying();  // until the first egg has hatched
  void CheckForCompletedGame();
  bool IsMilkMachineUnlocked() const;
  void TrackAnimalDrag(Ref<GrownAnimal> animal);
  bool DraggedAnimalsWantToSleep() const;
  Ref<SlotHint> GetItemHint();
  void HideHints(Ref<Transform> targetTransform);

  // ---- The floor
  float GetFloorYFromZ(float zPos) const { return zPos * Y_POS_MULTIPLIER; }
  static float GetFloorYFromZStatic(float zPos) { return zPos * Y_POS_MULTIPLIER_VALUE; }
  static float GetFloorZFromYStatic(float yPos) { return glm::clamp(yPos, -2.8f, 2.1f) * Z_POS_MULTIPLIER_VALUE; }
  static glm::vec3 GetRandomPosFromPoint(glm::vec3 rewardPos);
  static glm::vec3 CalculateVelocityTowardsPoint(glm::vec3 start, glm::vec3 target);  // of a high throw

  // ---- Creatures: one object for each, of its present age
  Ref<SceneObject> GetAnimalObject(const std::string& animalKey) const;
  void ChangeAnimalObject(const std::string& animalKey, Ref<SceneObject> animalObject, bool destroyExisting);
  Ref<Animal> SpawnEgg(const std::string& animalKey, glm::vec3 pos);
  Ref<Animal> SpawnBaby(const std::string& animalKey, glm::vec3 pos);
  Ref<Animal> SpawnKid(const std::string& animalKey, glm::vec3 pos);
  Ref<Animal> SpawnAdult(const std::string& animalKey, glm::vec3 pos);
  Ref<Animal> SpawnAnimal(const std::string& name, AnimalStage stage, glm::vec3 pos);

  // ---- How far the player may look around
  void RecalculateActiveArea();
  void RecalculateTotalArea();
  void AddVerticalPadding();
  float GetRoomHeigthMiddle() const { return activeAreaConfinerController->Bounds().center().y; }
  bool CheckHouseAreaAccessibility(Ref<GrownAnimal> animal, glm::vec3 target);

  // ---- Rooms and things
  Ref<RoomData> GetRoomDataOfItem(Ref<ItemBase> item) const;
  void EnableRoom(const std::string& roomKey);     // it can be seen
  void SetRoomActive(const std::string& roomKey);  // and belongs to the player
  void RegisterMinigameDoor(Ref<DoorLoadMinigame> door);
  Ref<ItemBase> GetItemAtPos(glm::vec3 pos, const std::type_info& desiredType) const;
  Ref<ObjectOfInterest> GetClosestObjectOfInterest(glm::vec3 targetPos) const;
  Ref<ItemBox> SpawnItemBox(BoxType variant);

  // ---- What lies on the floor
  Ref<CollectibleReward> SpawnCollectableReward(glm::vec3 pos, const std::string& currencyName, int amount, bool startInvisible, glm::vec3 dropForce,
                                                bool showHintIfNotPickedUp, const std::string& id, bool expires, bool dropAnimated);
  void UpdateCollectablesData();
  void DeleteCollectable(Ref<CollectibleReward> reward) { std::erase(collectibleRewards, reward); }
  void DeleteAllCollectables();
  bool CheckIfCollectibleExists(const std::string& id) const;
  void CheckForIntroCurrency();
  Ref<Transform> GetBabyFoodOnGround() const;

  void onCreated() override;
  void onStarted() override;
  void onFrame() override;
  void onDestroyed() override;
  static void describe(Type<HouseController>& type);

 private:
  struct Range;  // of x

  void PlayStartAnimation();
  void DropStartingCollectables();
  void PreparePetsCollectionHint();
  Ref<SlotHint> SpawnNewHint();

  void LoadAnimals();
  void OnLoadAnimalHouse(const std::string& animalKey, AnimalStage stage);
  Ref<Animal> Place(Ref<SceneObject> animalTemplate, const std::string& animalKey, const char* suffix, glm::vec3 pos);
  void PlaceSaved(const std::string& animalKey, AnimalStage stage);

  void CalculateSTBounds(const std::string& storyKey);
  Bounds AreaOf(const Range& range, const ConfinerController& area) const;
  void IncludeReachable(Range& range);
  void StopBeforeNextRoom(Range& range);

  void SpawnCollectables();

  void OnAnimalStateChanged(const std::string& animalKey, AnimalStage stage);
  void OnStoryTimeFinished(const std::string& name);
  void StoryTimeManager_OnStoryTimeStarted(const std::string& storyKey);
  void StoryTimeManager_OnStoryTimeUnlocked(const std::string& name);
  void OnRoomUnlock(const std::string& roomKey);
  void OnCurrencyUpdated(const std::string& currency, int amount);
};

}  // namespace nibbets
