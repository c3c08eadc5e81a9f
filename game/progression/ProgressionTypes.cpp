/*
 * Enters the classes and enumerations of eggs, boxes, hints, stickers and the tutorial into the
 * type registry. One function does it all: a Types::add call for each class, then two enumerations
 * whose values are listed one by one. Unlike most names of the race, these carry no prefix, and
 * each class is registered under its bare C++ name.
 */
#include "game/progression/ProgressionTypes.h"

#include "game/progression/TutorialAIS.h"
#include "game/progression/TutorialManager.h"
#include "game/progression/albums/PetsCollectionUI.h"
#include "game/progression/albums/StickerBookPopUp.h"
#include "game/progression/albums/StickerObjectManager.h"
#include "game/progression/albums/StickerParameterSO.h"
#include "game/progression/albums/StickerPreview.h"
#include "game/progression/albums/StickerUI.h"
#include "game/progression/boxes/EggBox.h"
#include "game/progression/boxes/StickerBox.h"
#include "game/progression/eggs/AnimalTimer.h"
#include "game/progression/eggs/Egg.h"
#include "game/progression/eggs/EggSkipUI.h"
#include "game/progression/eggs/EggUI.h"
#include "game/progression/eggs/HatchingUI.h"
#include "game/progression/hints/ActionHintManager.h"
#include "game/progression/hints/ClickableUIHint.h"
#include "game/progression/hints/HintManager.h"
#include "game/progression/hints/NewPetHint.h"
#include "game/progression/hints/PetsCollectionHint.h"
#include "game/progression/hints/PetsHint.h"
#include "game/progression/hints/SlotHint.h"

namespace nibbets {

void registerProgression() {
  Types::add<AnimalTimer>("AnimalTimer");
  // Only the class and its name are given here. The base class is stated by Egg itself, whose
  // describe calls type.base<BabyAnimal>().
  Types::add<Egg>("Egg");
  Types::add<EggSkipUI>("EggSkipUI");
  Types::add<HatchingUI>("HatchingUI");
  Types::add<PetsCollectionUI>("PetsCollectionUI");
  Types::add<EggUI>("EggUI");
  Types::add<PetsHint>("PetsHint");
  Types::add<NewPetHint>("NewPetHint");
  Types::add<StickerBookPopUp>("StickerBookPopUp");
  Types::add<StickerUI>("StickerUI");
  Types::add<StickerPreview>("StickerPreview");
  Types::add<StickerObjectManager>("StickerObjectManager");
  Types::add<EggBox>("EggBox");
  Types::add<StickerBox>("StickerBox");
  Types::add<StickerParameterSO>("StickerParameterSO");
  // No include above is named after ActionHint, and the same holds for ItemHint, StorytimeHint and
  // TutorialStoryTimeHint. Their declarations arrive through the other headers, so removing an
  // include that seems unneeded can break these lines.
  Types::add<ActionHint>("ActionHint");
  Types::add<ActionHintManager>("ActionHintManager");
  Types::add<ClickableUIHint>("ClickableUIHint");
  Types::add<HintManager>("HintManager");
  Types::add<ItemHint>("ItemHint");
  Types::add<PetsCollectionHint>("PetsCollectionHint");
  Types::add<SlotHint>("SlotHint");
  Types::add<TutorialAIS>("TutorialAIS");
  Types::add<StorytimeHint>("StorytimeHint");
  Types::add<TutorialStoryTimeHint>("TutorialStoryTimeHint");
  Types::add<TutorialManager>("TutorialManager");
  // The texts are keys independent of the numbers: reordering UnlockRequirement leaves "StoryTime"
  // leading to the same enumerator, whereas editing a text here changes the key.
  Types::enumeration<UnlockRequirement>(
      "UnlockRequirement", {{"Animal", UnlockRequirement::Animal}, {"StoryTime", UnlockRequirement::StoryTime}, {"Ad", UnlockRequirement::Ad}});
  // A further state would need its own pair here, or no text would lead to it.
  Types::enumeration<StickerState>(
      "StickerState",
      {{"Empty", StickerState::Empty}, {"Collected", StickerState::Collected}, {"Waiting", StickerState::Waiting}, {"Viewed", StickerState::Viewed}});
}

}  // namespace nibbets
