#include "tools/qa/cheats/StoryTimeTestItem.h"

#include "game/house/rooms/RoomUnlockManager.h"
#include "game/house/things/ItemManager.h"
#include "game/progression/eggs/HatchingUI.h"
#include "game/story/StoryTimeManager.h"

namespace nibbets {

void StoryTimeTestItem::describe(Type<StoryTimeTestItem>& type) {
  type.base<CheatRow>().field("startButton", &StoryTimeTestItem::startButton).field("finishedButton", &StoryTimeTestItem::finishedButton);
}

void StoryTimeTestItem::Init(const std::string& storyKey, bool isFinished, bool isLive) {
  storyTime = storyKey;
  ShowName(storyKey);
  const auto sticker =
      ItemManager::Instance ? ItemManager::Instance->GetStickerParameter(UnlockRequirement::StoryTime, storyKey) : Ref<StickerParameterSO>();
  ShowPicture(sticker ? sticker->sprite : nullptr);
  startButton->onClick.add(this, &StoryTimeTestItem::OnStart);
  finishedButton->onClick.add(this, &StoryTimeTestItem::OnFinished);
  finishedButton->setInteractable(!isFinished);
  if (!isFinished) StoryTimeManager::OnStoryTimeFinished.add(this, &StoryTimeTestItem::OnStoryTimeFinished);
  if (!isLive) titleBackground->setColour(kYellow);
}

// Does nothing if the player has left the house since the list was opened.
void StoryTimeTestItem::OnStart() {
  if (StoryTimeManager::Instance && NothingLiesOverIt()) StoryTimeManager::Instance->InitTestStoryTime(storyTime);
}

// Closes the view in which an egg or a box is being opened. The egg or box returns to its place and waits there until
// the story is over.
bool StoryTimeTestItem::NothingLiesOverIt() {
  const auto& view = HatchingUI::Instance;
  if (!view || view->isMoving()) return !view;
  view->Close();
  return !view->isOpen() || view->isMoving();
}

void StoryTimeTestItem::OnFinished() {
  if (!StoryTimeManager::Instance || !RoomUnlockManager::Instance) return;
  RoomUnlockManager::Instance->CheckForSceneUnlockDuringStorytime(storyTime);
  StoryTimeManager::Instance->SetStoryTimeAsFinished(storyTime, true);
  ShowNewButtons();
}

void StoryTimeTestItem::OnStoryTimeFinished(std::string key) {
  if (key == storyTime) finishedButton->setInteractable(false);
}

}  // namespace nibbets
