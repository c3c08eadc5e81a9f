/*
 * Registers the enumerations and component types of the golf game under string names, so that code
 * which knows only a name can refer to them.
 */
#include "game/minigames/golf/GolfTypes.h"

#include "game/minigames/golf/DoubleDoor.h"
#include "game/minigames/golf/Flipper.h"
#include "game/minigames/golf/GolfButton.h"
#include "game/minigames/golf/GolfLoseUI.h"
#include "game/minigames/golf/GolfWinUI.h"
#include "game/minigames/golf/InteractablesHandler.h"
#include "game/minigames/golf/LevelZone.h"
#include "game/minigames/golf/PlayerBall.h"
#include "game/minigames/golf/SlidingDoor.h"
#include "game/minigames/golf/Spring.h"

namespace nibbets::Golf {

void registerGolf() {
  Types::enumeration<InteractableColor>("InteractableColor", {{"NONE", InteractableColor::NONE},
                                                              {"YELLOW", InteractableColor::YELLOW},
                                                              {"GREEN", InteractableColor::GREEN},
                                                              {"RED", InteractableColor::RED},
                                                              {"BLUE", InteractableColor::BLUE}});
  // These names are paired with the enumerators by hand, so a new enumerator gets no name until it
  // is added here too. Stars have no kind of their own: a `Reward` keeps the default `Flipper`
  // unless its data sets another.
  Types::enumeration<InteractableType>("InteractableType", {{"Flipper", InteractableType::Flipper},
                                                            {"DoubleDoor", InteractableType::DoubleDoor},
                                                            {"SlidingDoor", InteractableType::SlidingDoor},
                                                            {"Spring", InteractableType::Spring}});
  Types::enumeration<FlipperSide>("FlipperSide", {{"Right", FlipperSide::Right}, {"Left", FlipperSide::Left}});
  // The strings are independent of the C++ names: some carry the prefix `Golf.`, others, such as
  // `PlayerBall` below, do not. When a class is renamed, its string has to stay as it is wherever
  // stored data uses it.
  Types::add<GameManager>("Golf.GameManager");
  Types::add<LevelManager>("LevelManager");
  Types::add<LevelZone>("Golf.LevelZone");
  Types::add<PlayerBall>("PlayerBall");
  Types::add<Reward>("Golf.Reward");
  Types::add<Flipper>("Golf.Flipper");
  Types::add<DoubleDoor>("Golf.DoubleDoor");
  Types::add<SlidingDoor>("Golf.SlidingDoor");
  Types::add<Spring>("Golf.Spring");
  Types::add<InteractablesHandler>("InteractablesHandler");
  Types::add<GolfButton>("GolfButton");
  Types::add<GolfWinUI>("GolfWinUI");
  Types::add<GolfLoseUI>("GolfLoseUI");
}

}  // namespace nibbets::Golf
