#include "game/progression/ProgressionTypes.h"

#include "game/progression/ActionHintManager.h"
#include "game/progression/ClickableUIHint.h"
#include "game/progression/AnimalTimer.h"
#include "game/progression/Egg.h"
#include "game/progression/EggBox.h"
#include "game/progression/EggSkipUI.h"
#include "game/progression/EggUI.h"
#include "game/progression/HatchingUI.h"
#include "game/progression/HintManager.h"
#include "game/progression/NewPetHint.h"
#include "game/progression/PetsCollectionHint.h"
#include "game/progression/PetsCollectionUI.h"
#include "game/progression/PetsHint.h"
#include "game/progression/SlotHint.h"
#include "game/progression/StickerBookPopUp.h"
#include "game/progression/StickerBox.h"
#include "game/progression/StickerObjectManager.h"
#include "game/progression/StickerParameterSO.h"
#include "game/progression/StickerPreview.h"
#include "game/progression/StickerUI.h"
#include "game/progression/TutorialAIS.h"
#include "game/progression/TutorialManager.h"

namespace nibbets {

void registerProgression() {
  Types::add<AnimalTimer>("AnimalTimer");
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
  Types::enumeration<UnlockRequirement>("UnlockRequirement",
                                        {{"Animal", UnlockRequirement::Animal}, {"StoryTime", UnlockRequirement::StoryTime}, {"Ad", UnlockRequirement::Ad}});
  Types::enumeration<StickerState>("StickerState", {{"Empty", StickerState::Empty},
                                                    {"Collected", StickerState::Collected},
                                                    {"Waiting", StickerState::Waiting},
                                                    {"Viewed", StickerState::Viewed}});
}

}  // namespace nibbets
