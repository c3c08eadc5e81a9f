/*
 * Registers the enumerations and components of the jumping game under fixed text names that begin
 * with `JumperV3.`. Scene files refer to these names, so renaming a C++ class leaves them valid,
 * while changing a text here breaks the scenes that use it. A new component of this game needs its
 * own entry before a scene can name it.
 */
#include "game/minigames/jumper/JumperTypes.h"

#include "game/minigames/jumper/AdItem.h"
#include "game/minigames/jumper/BackgroundGeneration.h"
#include "game/minigames/jumper/BoosterItem.h"
#include "game/minigames/jumper/BoosterRewardUI.h"
#include "game/minigames/jumper/BoosterTokenItem.h"
#include "game/minigames/jumper/CollapsingFastPlatform.h"
#include "game/minigames/jumper/CollapsingPlatform.h"
#include "game/minigames/jumper/CurrencyItem.h"
#include "game/minigames/jumper/GameManager.h"
#include "game/minigames/jumper/ItemCollider.h"
#include "game/minigames/jumper/Jetpack.h"
#include "game/minigames/jumper/JumperCoinGenerator.h"
#include "game/minigames/jumper/JumperUI.h"
#include "game/minigames/jumper/LevelGenerator.h"
#include "game/minigames/jumper/NormalPlatform.h"
#include "game/minigames/jumper/OnOffPlatform.h"
#include "game/minigames/jumper/RewardsMagnet.h"
#include "game/minigames/jumper/UIArrowButtonController.h"
#include "game/minigames/jumper/VisibleEvents.h"
#include "game/minigames/jumper/WatchAdItemUI.h"
#include "game/minigames/jumper/WinGameUI.h"

namespace nibbets::JumperV3 {

void registerJumper() {
  // Each text is paired with its enumerator, so the order of the list does not matter. Saved
  // booster amounts are different: `GameManager` finds them by the enumerator's number, so those
  // numbers must stay the same.
  Types::enumeration<Booster>("JumperV3.Booster",
                              {{"JetPack", Booster::JetPack}, {"Magnet", Booster::Magnet}, {"CoinsGenerator", Booster::CoinsGenerator}});
  Types::enumeration<PlatformType>("JumperV3.PlatformType", {{"Normal", PlatformType::Normal},
                                                             {"Collapsing", PlatformType::Collapsing},
                                                             {"OnOff", PlatformType::OnOff},
                                                             {"CollapsingFast", PlatformType::CollapsingFast},
                                                             {"Finish", PlatformType::Finish}});
  // `GameManager` stores these values as plain numbers in `savedPlatformItem`, next to the special
  // value `NO_ITEM`.
  Types::enumeration<PlatformItemType>("JumperV3.PlatformItemType", {{"Currency", PlatformItemType::Currency},
                                                                     {"Booster", PlatformItemType::Booster},
                                                                     {"AdForBooster", PlatformItemType::AdForBooster},
                                                                     {"BoosterToken", PlatformItemType::BoosterToken}});
  using Background = BackgroundObjectType;
  // The spelling of each text is part of the name, as in `ForeGrondHill1`; a scene file that uses
  // it has to match it.
  Types::enumeration<Background>("JumperV3.BackgroundObjectType", {{"Stalk", Background::Stalk},
                                                                   {"Trunk", Background::Trunk},
                                                                   {"BackgroundStalk1", Background::BackgroundStalk1},
                                                                   {"BackgroundStalk2", Background::BackgroundStalk2},
                                                                   {"BackgroundHill", Background::BackgroundHill},
                                                                   {"ForeGrondHill1", Background::ForeGrondHill1},
                                                                   {"ForeGrondHill2", Background::ForeGrondHill2},
                                                                   {"Ending", Background::Ending},
                                                                   {"EndingLine", Background::EndingLine}});
  Types::add<GameManager>("JumperV3.GameManager");
  Types::add<LevelGenerator>("JumperV3.LevelGenerator");
  Types::add<BackgroundGeneration>("JumperV3.BackgroundGeneration");
  Types::add<PlayerController>("JumperV3.PlayerController");
  Types::add<NormalPlatform>("JumperV3.NormalPlatform");
  // `FinishPlatform` has no header of its own name in the list above; its declaration comes in
  // through one of the others.
  Types::add<FinishPlatform>("JumperV3.FinishPlatform");
  Types::add<OnOffPlatform>("JumperV3.OnOffPlatform");
  Types::add<CollapsingPlatform>("JumperV3.CollapsingPlatform");
  Types::add<CollapsingFastPlatform>("JumperV3.CollapsingFastPlatform");
  Types::add<VisibleEvents>("JumperV3.VisibleEvents");
  // Inside this namespace the name means the item on a leaf, not `nibbets::CurrencyItem`, which
  // `GameManager` uses for `finalReward`. The prefix keeps the two apart in scene files as well.
  Types::add<CurrencyItem>("JumperV3.CurrencyItem");
  Types::add<BoosterItem>("JumperV3.BoosterItem");
  Types::add<BoosterTokenItem>("JumperV3.BoosterTokenItem");
  Types::add<AdItem>("JumperV3.AdItem");
  // `JumperUI` holds references to this component and the next two, and calls their `Use` when a
  // booster button is pressed.
  Types::add<Jetpack>("JumperV3.Jetpack");
  Types::add<RewardsMagnet>("JumperV3.RewardsMagnet");
  Types::add<JumperCoinGenerator>("JumperV3.JumperCoinGenerator");
  // The two concrete colliders are registered, but not their base `ItemCollider`, which is
  // abstract and cannot be created.
  Types::add<JetpackCollider>("JumperV3.JetpackCollider");
  Types::add<MagnetCollider>("JumperV3.MagnetCollider");
  Types::add<JumperUI>("JumperV3.JumperUI");
  Types::add<UIArrowButtonController>("JumperV3.UIArrowButtonController");
  Types::add<BoosterRewardUI>("JumperV3.BoosterRewardUI");
  Types::add<WinGameUI>("JumperV3.WinGameUI");
  Types::add<WatchAdItemUI>("JumperV3.WatchAdItemUI");
}

}  // namespace nibbets::JumperV3
