/*
 * Pairs each component of the cheat tab with its type name; CheatRow is only their shared base and
 * gets no entry.
 */
#include "tools/qa/cheats/CheatTypes.h"

#include "tools/qa/cheats/NibbetsDebugTab.h"

namespace nibbets {

void registerCheats() {
  Types::add<DebugTab>("DebugTab");
  Types::add<NibbetsDebugTab>("NibbetsDebugTab");
  Types::add<StoryTimeTestItem>("StoryTimeTestItem");
  Types::add<PetsTestItem>("PetsTestItem");
  Types::add<ItemsTestItem>("ItemsTestItem");
  Types::add<GolfLevelTestItem>("GolfLevelTestItem");
}

}  // namespace nibbets
