/*
 * Binds a text name to each C++ type of the race, all within one function. The enumeration of
 * boosters comes first, then the classes, each through a Types::add call that takes the class as
 * template argument and the name as a string. The compiler does not compare the two, so a renamed
 * class still compiles with its old text, and a mistyped text compiles as well.
 */
#include "game/minigames/racing/RacingTypes.h"

#include "game/minigames/racing/BackgroundGeneration.h"
#include "game/minigames/racing/BoosterRewardUI.h"
#include "game/minigames/racing/BoosterTokenItem.h"
#include "game/minigames/racing/CameraOffset.h"
#include "game/minigames/racing/Coin.h"
#include "game/minigames/racing/FinishLine.h"
#include "game/minigames/racing/FirstHop.h"
#include "game/minigames/racing/GameManager.h"
#include "game/minigames/racing/LevelGenerator.h"
#include "game/minigames/racing/PetsRacingLoseUI.h"
#include "game/minigames/racing/PetsRacingUI.h"
#include "game/minigames/racing/PetsRacingWinUI.h"
#include "game/minigames/racing/RacingCoinGeneratorBooster.h"
#include "game/minigames/racing/RacingPaddleBooster.h"
#include "game/minigames/racing/RacingSpring.h"
#include "game/minigames/racing/RacingSpringBooster.h"

namespace nibbets::PetsRacing {

void registerRacing() {
  // Each pair links a text to an enumerator, so "Spring" leads to Boosters::Spring whatever number
  // that has. A new enumerator needs its own pair here to get a name.
  Types::enumeration<Boosters>("PetsRacing.Boosters",
                               {{"Paddle", Boosters::Paddle}, {"Spring", Boosters::Spring}, {"CoinGenerator", Boosters::CoinGenerator}});
  Types::add<GameManager>("PetsRacing.GameManager");
  Types::add<LevelGenerator>("PetsRacing.LevelGenerator");
  // This name has no "PetsRacing." prefix, unlike the others here. Adding one for uniformity would
  // change the key under which the type is registered.
  Types::add<LevelScriptableObject>("LevelScriptableObject");
  Types::add<Platform>("PetsRacing.Platform");
  Types::add<Nibbet>("PetsRacing.Nibbet");
  Types::add<PlayerNibbet>("PetsRacing.PlayerNibbet");
  Types::add<EnemyNibbet>("PetsRacing.EnemyNibbet");
  Types::add<NibbetAnimations>("PetsRacing.NibbetAnimations");
  Types::add<Shadow>("PetsRacing.Shadow");
  Types::add<StartLine>("PetsRacing.StartLine");
  Types::add<FinishLine>("PetsRacing.FinishLine");
  Types::add<FinishPodium>("PetsRacing.FinishPodium");
  Types::add<FirstHop>("PetsRacing.FirstHop");
  Types::add<BoosterController>("PetsRacing.BoosterController");
  Types::add<RacingPaddleBooster>("PetsRacing.RacingPaddleBooster");
  // Separate from the enumerator "Spring" above: this is the component that puts the spring on a
  // raft, and RacingSpring below is registered as a type of its own.
  Types::add<RacingSpringBooster>("PetsRacing.RacingSpringBooster");
  Types::add<RacingCoinGeneratorBooster>("PetsRacing.RacingCoinGeneratorBooster");
  Types::add<RacingSpring>("PetsRacing.RacingSpring");
  Types::add<Coin>("PetsRacing.Coin");
  Types::add<BoosterTokenItem>("PetsRacing.BoosterTokenItem");
  Types::add<PetsRacingUI>("PetsRacing.PetsRacingUI");
  Types::add<PetsRacingWinUI>("PetsRacing.PetsRacingWinUI");
  Types::add<PetsRacingLoseUI>("PetsRacing.PetsRacingLoseUI");
  Types::add<BoosterRewardUI>("PetsRacing.BoosterRewardUI");
  Types::add<BackgroundGeneration>("PetsRacing.BackgroundGeneration");
  Types::add<CameraOffset>("PetsRacing.CameraOffset");
}

}  // namespace nibbets::PetsRacing
