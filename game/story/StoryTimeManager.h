#pragma once

#include "game/backbone/saving/SaveDataContainer.h"
#include "game/creatures/behaviour/EmptyAction.h"
#include "game/creatures/growing/AnimalStage.h"
#include "game/story/PreloadableStoryTimeContainer.h"
#include "game/story/StoryStage.h"
#include "game/story/StoryTimeDataConverter.h"
#include "game/story/StoryTimeManagerData.h"

namespace engine {
class FlowMachine;
}

namespace nibbets {

class Animal;

enum class StoryTimeState { Locked = 0, TimeOut = 1, Unlocked = 2 };

// Knows which stories the player has seen, which can be opened now, and what the others wait for, and plays them. There is
// one in the house.
class StoryTimeManager : public StoryStage {
 public:
  using Keys = std::vector<std::string>;
  using Requirements = std::vector<StoryTimeRequirement>;
  using TimeOutAction = std::function<void(bool done, float secondsLeft)>;

  // Raised with the story's key. `Initialize` loads the stories a second time after `OnStoryTimeManagerLoad`, so that a component
  // that only subscribes then still hears of each story that is unlocked or locked.
  static inline StaticEvent<std::string> OnStoryTimeFinished, OnStoryTimeStarted, OnStoryTimeUnlocked, OnStoryTimeLocked;
  static inline StaticEvent<> OnStoryTimeManagerLoad;
  static inline Single<StoryTimeManager> Instance;  // only set once `AnimalManager` is loaded

  Ref<StoryTimeManagerData> manager;
  Ref<Transform> storyTimeObjectHolder;  // parent of the objects that stories find in the house; their names begin with "ST_"
  Ref<EmptyAction> emptyAction;          // keeps creatures from acting on their own during a story
  std::shared_ptr<PreloadableStoryTimeContainer> storyTimePrefabs;
  // A story that only waits for its time may be in none of these lists.
  Keys ActiveStoryTimes;    // can be opened
  Keys InactiveStoryTimes;  // some requirement is not met
  Keys FinishedStoryTimes;
  bool isStoryTimeStarting = false;
  bool isStoryTimePlaying = false;

  // Can be called without a `StoryTimeManager`, too.
  static bool IsPlaying() { return Instance && Instance->isStoryTimePlaying; }
  static bool IsPlayingOrStarting() { return IsPlaying() || (Instance && Instance->isStoryTimeStarting); }

  // ---- Progress
  static int ParseStoryNumberFromKey(const std::string& key);  // 0 if the key names no story
  static std::string GetStoryFromNumber(int number);           // counted from 0; "NULL" when no story has it
  bool IsStoryTimeFinished(const std::string& key);
  Keys GetFinishedStoryTimes() const;
  void StoryTimeGotShown(const std::string& stKey);
  void GetShownAndNotShownStoryTimes(Keys& shown, Keys& notShown);

  // ---- Requirements. Evaluating a story that only has to wait starts its timer.
  bool EvaluateStoryTime(const Requirements& requirements, const std::string& stKey, const Action& onLocked, const Action& onUnlocked,
                         const TimeOutAction& onTimeOut);
  StoryTimeState EvaluateAllRequirements(const Requirements& requirements, const std::string& stKey, int& timeOut) const;
  bool EvaluateRequirementStorytime(const std::string& stKey, const std::string& value) const;
  bool EvaluateRequirementAnimalSpecific(const std::string& stKey, const std::string& requirementValue, const std::string& animalKey) const;
  bool EvaluateRequirementAnimalAny(const std::string& stKey, const Requirements& notCheckedRequirements, Keys& takenAnimals) const;
  bool EvaluateRequirementItem(const std::string& requirementValue) const;
  static AnimalStages::AnimalStage GetAnimalStage(const std::string& value);
  static std::string GetAnimalKey(const std::string& value);

  // ---- The three lists
  void LoadStoryTimes();
  void SetStoryTimeAsActive(const std::string& stKey);
  void SetStoryTimeAsInactive(const std::string& stKey);
  void FinishStoryTime(const std::string& stKey);

  // ---- What happens in the house opens and closes stories
  void AnimalUnlocked(const std::string& animalKey);
  void AnimalStateChanged(const std::string& animalKey, AnimalStages::AnimalStage stage);
  void ItemUnlocked(const std::string& itemTag);
  void UnlockStoryBecauseOfStory(const std::string& finishedSt);
  bool UnlockStoryBecauseOfAnimal(const std::string& animalKey, AnimalStages::AnimalStage stage, int inactiveIndex);
  bool LockStoryBecauseOfAnimal(const std::string& animalKey, AnimalStages::AnimalStage stage, int activeIndex);
  bool UnlockStoryBecauseOfItem(const std::string& itemTag, int inactiveIndex);
  void DebugRemoveTimers();

  // ---- Playing a story (StoryTimePlaying.cpp)
  // Shows first how a star flies into the story's hint and opens it.
  void StartStoryTimeAnimated(const std::string& stKey, Ref<StoryTimeScriptableObject> story);
  // Closes the cover and starts the story, which opens the cover itself. If the story cannot start, the player gets back what it
  // cost. With `isTest`, missing creatures are brought into the house.
  void InitStoryTime(const std::string& stKey, Ref<StoryTimeScriptableObject> story, bool isTest);
  void InitTestStoryTime(const std::string& stKey) { InitStoryTime(stKey, {}, true); }
  void SetupAnimals(const std::vector<Ref<Animal>>& animals, Action onComplete);
  void EndStoryTime(const std::vector<Ref<Animal>>& animals);
  void EndSoon();  // ends a skipped story that does not end by itself within some seconds
  void SetStoryTimeAsFinished(const std::string& stKey, bool giveStickerImmediately);
  void EnableLetterBox(bool state, Action onComplete = {});
  glm::vec3 GetCurrentStoryTimeHintPos() const { return currentStoryTimePlaying ? currentStoryTimePlaying->hintPos : glm::vec3(0); }
  glm::vec3 GetCurrentStoryTimeRewardPos() const { return currentStoryTimePlaying ? currentStoryTimePlaying->rewardPos : glm::vec3(0); }
  Ref<FlowMachine> activeFlowMachine;
  void AddStoryTimeToPreloader(const std::string& stKey, LoadPriority priority);

  // ---- Drawings that the player gives for the coming story
  int GetRequiredDrawingsAmount(const std::string& stKey) const;
  bool AddDrawing(int id);  // false when the drawing was already added
  void ClearDrawingsList() { drawingIds.clear(); }
  // Creates an object that shows the drawing at `index`, or a default drawing if the player has given fewer.
  Ref<SceneObject> InstantiateFakePicture(glm::vec3 position, glm::vec3 rotation, int index);
  // Hangs a drawing in a frame of the house for good. If the frame is in a room that the story is about to open, that happens
  // after the story. If there is no such drawing, the frame is only unlocked for the player.
  void AddDrawingToSlot(int drawingIndex, int slotIndex);

  void onStarted() override;
  void onPaused(bool paused) override;
  static void describe(Type<StoryTimeManager>& type);

 private:
  static constexpr int kFinished = 1;
  static constexpr int kShown = 2;  // the story's hint has been in the house

  void Initialize();
  int Progress(const std::string& key);
  const Requirements& RequirementsOf(const std::string& key) const;
  bool EvaluateAndSort(const std::string& key, bool skipWait = false);
  void WaitFor(const std::string& key, float secondsLeft);
  int AvailableAnimals(AnimalStages::AnimalStage stage) const;

  std::optional<SaveDataContainer<int>> dataContainer;
  std::optional<StoryTimeDataConverter> converter;
  std::map<std::string, RoutineHandle> lockedStWaitCoroutines;

  Routine Open(std::string stKey, Ref<StoryTimeScriptableObject> story, bool isTest);
  bool StartStoryTime(Ref<SceneObject> flow, const std::string& storyKey, Ref<StoryTimeScriptableObject> story, bool isTest);
  void ClearHouse();
  void GiveHouseBack();
  Routine WatchTheDark();
  void EndWhatHangs(const std::string& complaint);
  void GiveBack(const std::string& stKey);
  void ReleaseCast(const std::vector<Ref<Animal>>& animals);
  std::optional<int> GivenDrawing(int index) const;
  void HangUpTheRest();
  void ConsumePayments(const StoryTimeScriptableObject& story);
  Routine FadeLetterBox(bool state, Action onComplete);

  std::string currentStoryTimePlayingName;
  Ref<StoryTimeScriptableObject> currentStoryTimePlaying;
  Ref<SceneObject> currentStoryTimeObject;
  std::vector<Ref<Animal>> cast;  // all creatures that `SetupAnimals` has called
  std::vector<Ref<SceneObject>> hiddenBoxes;
  RoutineHandle opening, activeCoroutine;  // `activeCoroutine` fades the bars above and below the picture
  std::vector<int> drawingIds;
  std::map<int, int> stillToHang;  // drawings that are hung up after the story, by the number of their frame
};

}  // namespace nibbets
