#pragma once

#include "game/backbone/sounds/SoundItem.h"
#include "game/progression/hints/ItemHint.h"
#include "game/progression/hints/StorytimeHint.h"
#include "game/story/StoryTimeScriptableObject.h"

namespace nibbets {

// Manages the hints in the house, which show what the player can do next. A hint that is out of sight has a marker at the edge of
// the picture. Also decides how many stories are offered at a time, and opens the story whose hint is pressed.
class HintManager : public Component {
 public:
  static constexpr int NEW_HINT_MIN_AMOUNT = 1, NEW_HINT_MAX_AMOUNT = 3;
  static inline Single<HintManager> Instance;
  static inline StaticEvent<> OnHintManagerLoad;

  // Templates
  Ref<SceneObject> storyTimeHintPrefab, tutorialHintPrefab, hintMarkerPrefab;
  Ref<SceneObject> itemHintPrefab, itemHintMarkerPrefab;
  Ref<SceneObject> StoryBoxPrefab, StoryBoxParticlePrefab, buyableParticlesPrefab;
  SoundItem starGoesIntoLockSound, storyBoxOpenSound;
  Ref<Transform> markerParent;

  void ShowAllHints();
  void HideAllHints();
  bool CanShowHints() const { return canShowHints; }

  Ref<ItemHint> ShowItemHint(glm::vec3 position, Ref<HatchableBox> box, PressableHint::Interaction onHintPress);
  void AddHintToList(Ref<SceneObject> marker, Ref<PressableHint> hint);
  void RemoveHint(Ref<PressableHint> hint);  // destroys the hint and its marker
  Ref<StorytimeHint> GetStoryHint(const std::string& stKey) const;
  // A star flies into the hint's lock, a present appears and opens, and the story begins.
  void OpenStoryInstantly(const std::string& stKey, Ref<StoryTimeScriptableObject> story);
  void UpdateMarkerPositions();

  void onCreated() override;
  static void describe(Type<HintManager>& type);

 private:
  // A hint and its marker come and go together.
  struct MarkedHint {
    Ref<PressableHint> hint;
    Ref<SceneObject> marker;
  };

  void StoriesLoaded();
  void HouseLoaded();
  void IntroCurrencyPickedUp();
  void SetUp();
  bool IsBehindAnotherBox(const Ref<ItemHint>& hint, float view, float half) const;
  Ref<SceneObject> MakeMarker(Ref<SceneObject> prefab, const std::string& name, glm::vec3 scrollToPos) const;

  int MostNewHints() const;
  bool HasRoomForStory() const;
  bool CreateStoryHint(const std::string& stKey);
  void OnStoryHintPressed(const std::string& stKey, const PressableHint::Completed& completed);
  void OnStoryTimeLocked(const std::string& stKey);
  void TopUpStoryHints();

  void UnlockStory(const std::string& stKey, Ref<StoryTimeScriptableObject> story);
  void OpenStoryBox(const std::string& stKey, Ref<StoryTimeScriptableObject> story);
  void PayForStory(const std::string& stKey, Ref<StoryTimeScriptableObject> story);

  std::vector<MarkedHint> activeHints;
  bool canShowHints = false;
};

}  // namespace nibbets
