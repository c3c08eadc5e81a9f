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

  // With the story's key. Those of the second loading pass come after the load event, so that whoever sets itself up
  // then hears of every story.
  static inline StaticEvent<std::string> OnStoryTimeFinished, OnStoryTimeStarted, OnStoryTimeUnlocked, OnStoryTimeLocked;
  static inline StaticEvent<> OnStoryTimeManagerLoad;
  static inline Single<StoryTimeManager> Instance;  // from its start on

  Ref<StoryTimeManagerData> manager;
  Ref<Transform> storyTimeObjectHolder;  // below it is what stories find in the house, each called "ST_" and a name
  Ref<EmptyAction> emptyAction;          // what the cast does by itself
  std::shared_ptr<PreloadableStoryTimeContainer> storyTimePrefabs;
  Keys ActiveStoryTimes;    // can be opened
  Keys InactiveStoryTimes;  // wait for something to happen
  Keys FinishedStoryTimes;  // those that only wait for time may be in none of the three
  bool isStoryTimeStarting = false;
  bool isStoryTimePlaying = false;

  // Also where there are no stories at all.
  static bool IsPlaying() { return Instance && Instance->isStoryTimePlaying; }
  static bool IsPlayingOrStarting() { return IsPlaying() || (Instance && Instance->isStoryTimeStarting); }

  // ---- Progress
  static int ParseStoryNumberFromKey(const std::string& key);  // 0 for what is no story
  static std::string GetStoryFromNumber(int number);           // counted from 0; "NULL" when no story has it
  bool IsStoryTimeFinished(const std::string& key);
  Keys GetFinishedStoryTimes() const;
  void StoryTimeGotShown(const std::string& stKey);
  void GetShownAndNotShownStoryTimes(Keys& shown, Keys& notShown);

  // ---- Requirements. Asking for a story that has to wait begins its wait.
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
  // With a star that opens its hint.
  void StartStoryTimeAnimated(const std::string& stKey, Ref<StoryTimeScriptableObject> story);
  // Behind a cover, which the story itself opens. One that cannot begin gives everything back. A test fetches the cast that
  // it needs.
  void InitStoryTime(const std::string& stKey, Ref<StoryTimeScriptableObject> story, bool isTest);
  void InitTestStoryTime(const std::string& stKey) { InitStoryTime(stKey, {}, true); }
  void SetupAnimals(const std::vector<Ref<Animal>>& animals, Action onComplete);
  void EndStoryTime(const std::vector<Ref<Animal>>& animals);
  void EndSoon();  // a skipped story that does not come to its end by itself is ended
  void SetStoryTimeAsFinished(const std::string& stKey, bool giveStickerImmediately);
  void EnableLetterBox(bool state, Action onComplete = {});
  glm::vec3 GetCurrentStoryTimeHintPos() const { return currentStoryTimePlaying ? currentStoryTimePlaying->hintPos : glm::vec3(0); }
  Ref<FlowMachine> activeFlowMachine;
  void AddStoryTimeToPreloader(const std::string& stKey, LoadPriority priority);

  // ---- Drawings that the player gives for the coming story
  int GetRequiredDrawingsAmount(const std::string& stKey) const;
  bool AddDrawing(int id);  // false when it is there already
  void ClearDrawingsList() { drawingIds.clear(); }
  // One of them as a thing of the story; for a number that has none, a drawing that somebody has left in the house.
  Ref<SceneObject> InstantiateFakePicture(glm::vec3 position, glm::vec3 rotation, int index);
  // Hangs it in a frame of the house, for good; in a room that the story opens, as soon as it is over. Without it the frame is
  // at least open to the player from then on.
  void AddDrawingToSlot(int drawingIndex, int slotIndex);

  void onStarted() override;
  void onPaused(bool paused) override;
  static void describe(Type<StoryTimeManager>& type);

 private:
  static constexpr int kFinished = 1;
  static constexpr int kShown = 2;  // its hint, at least once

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
  std::vector<Ref<Animal>> cast;  // those that were called
  std::vector<Ref<SceneObject>> hiddenBoxes;
  RoutineHandle opening, activeCoroutine;  // the latter fades the bars above and below the picture
  std::vector<int> drawingIds;
  std::map<int, int> stillToHang;  // frames, and the drawings for them
};

}  // namespace nibbets
