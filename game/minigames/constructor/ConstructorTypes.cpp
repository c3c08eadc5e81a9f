/*
 * Registers the minigame's shapes, data and components with the engine under fixed names. The
 * shapes come first as pairs of name and value, then the classes, one call for each. `BlockInHand`
 * and `ConstructorTouchController` are not listed: they have no `describe` and take constructor
 * arguments.
 */
#include "game/minigames/constructor/ConstructorTypes.h"

#include "game/minigames/constructor/Bulldozer.h"
#include "game/minigames/constructor/ConstructorInventory.h"
#include "game/minigames/constructor/ConstructorWinUI.h"
#include "game/minigames/constructor/Dumpster.h"
#include "game/minigames/constructor/GameManager.h"
#include "game/minigames/constructor/LevelEditorUI.h"
#include "game/minigames/constructor/LevelMapManager.h"

namespace nibbets::ConstructorMinigame {

void registerConstructor() {
  // The table repeats `BlockType` by hand: a new shape needs an entry here and a higher
  // `kBlockTypes`, which is 10 like the number of entries now.
  Types::enumeration<BlockType>("ConstructorMinigame.BlockType", {{"Square", BlockType::Square},
                                                                  {"Rectangle", BlockType::Rectangle},
                                                                  {"Triangle", BlockType::Triangle},
                                                                  {"Arch", BlockType::Arch},
                                                                  {"Trapezoid", BlockType::Trapezoid},
                                                                  {"Trapezoid2", BlockType::Trapezoid2},
                                                                  {"Triangle2", BlockType::Triangle2},
                                                                  {"Circle", BlockType::Circle},
                                                                  {"HalfCircle", BlockType::HalfCircle},
                                                                  {"Rectangle2", BlockType::Rectangle2}});
  // The names are plain strings, so renaming a class in C++ leaves its registered name as it was.
  // The first two go without the prefix that the other classes carry.
  Types::add<ConstructorBlockScriptableObject>("ConstructorBlockScriptableObject");
  Types::add<LevelData>("LevelData");
  Types::add<GameManager>("ConstructorMinigame.GameManager");
  Types::add<Block>("ConstructorMinigame.Block");
  // `TargetBlock`, `MapLevel`, `LevelEditor` and `LevelSaveSlot` have no header of their own name
  // above and come in through the others, so check for them before dropping an include.
  Types::add<TargetBlock>("ConstructorMinigame.TargetBlock");
  Types::add<BlockUI>("ConstructorMinigame.BlockUI");
  Types::add<ConstructorInventory>("ConstructorMinigame.ConstructorInventory");
  Types::add<Dumpster>("ConstructorMinigame.Dumpster");
  Types::add<Bulldozer>("ConstructorMinigame.Bulldozer");
  Types::add<LevelMapManager>("ConstructorMinigame.LevelMapManager");
  Types::add<MapLevel>("ConstructorMinigame.MapLevel");
  Types::add<ConstructorWinUI>("ConstructorMinigame.ConstructorWinUI");
  Types::add<LevelEditor>("ConstructorMinigame.LevelEditor");
  Types::add<LevelEditorUI>("ConstructorMinigame.LevelEditorUI");
  Types::add<LevelSaveSlot>("ConstructorMinigame.LevelSaveSlot");
}

}  // namespace nibbets::ConstructorMinigame
