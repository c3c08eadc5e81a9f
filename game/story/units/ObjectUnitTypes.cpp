/*
 * Registers the units that work on things rather than creatures: objects, house items, doors,
 * particles, pictures and the television. They are divided over three categories, each with its
 * own StoryUnits chain, since a chain cannot change its category midway. The first two categories
 * also receive units from other files, and the texts have to be the same there for the units to
 * end up together.
 */
#include "game/story/units/StoryUnits.h"
#include "game/story/units/objects/ActivateObjectStoryTimeUnit.h"
#include "game/story/units/objects/AddDrawingToSlotStoryTimeUnit.h"
#include "game/story/units/objects/DespawnObjectStoryTimeUnit.h"
#include "game/story/units/objects/DespawnUnlockableItemStoryTimeUnit.h"
#include "game/story/units/objects/EnableNavMeshObstacleStoryTimeUnit.h"
#include "game/story/units/objects/GetGroundPositionStoryTimeUnit.h"
#include "game/story/units/objects/GetHouseItemObjectUnit.h"
#include "game/story/units/objects/GetSelectedPictureStoryTimeUnit.h"
#include "game/story/units/objects/OpenCloseDoorStoryTimeUnit.h"
#include "game/story/units/objects/PlayAnimatorStoryTimeUnit.h"
#include "game/story/units/objects/PlayParticlesStoryTimeUnit.h"
#include "game/story/units/objects/ShowInstructionsStoryTimeUnit.h"
#include "game/story/units/objects/ShowTVStoryTimeUnit.h"
#include "game/story/units/objects/SpawnObjectStoryTimeUnit.h"
#include "game/story/units/objects/SpawnRequiredItemStoryTimeUnit.h"

namespace nibbets {

void registerObjectUnits() {
  StoryUnits("Story Time/Flow")
      .add<ActivateObjectStoryTimeUnit>("Activate Object Action")
      .add<SpawnObjectStoryTimeUnit>("Spawn Object Action")
      .add<DespawnObjectStoryTimeUnit>("Despawn Object Action")
      .add<SpawnRequiredItemStoryTimeUnit>("Spawn Required Item Action")
      .add<DespawnUnlockableItemStoryTimeUnit>("Despawn Unlockable Item Action")
      .add<EnableNavMeshObstacleStoryTimeUnit>("Enable/Disable NavMesh Obstacle Action");
  // The creature units put "Interact With Object" into this same category.
  StoryUnits("Story Time/Object Of Interest").add<GetHouseItemObjectUnit>("Get House Item Object Unit");
  // Titles need not follow the class names: AddDrawingToSlotStoryTimeUnit is titled "Add Picture
  // To Slot", yet its registered type name is still that of the class. A title can therefore be
  // reworded without touching the type name. The subtitle of the door unit explains the values of
  // its input to whoever builds the graph.
  StoryUnits("Story Time/Special")
      .add<AddDrawingToSlotStoryTimeUnit>("Add Picture To Slot")
      .add<GetGroundPositionStoryTimeUnit>("Get Ground Position")
      .add<GetSelectedPictureStoryTimeUnit>("Get Picture Action")
      .add<OpenCloseDoorStoryTimeUnit>("Open/Close Door", "0 - door closed, 1 - door open")
      .add<PlayParticlesStoryTimeUnit>("Play/Stop Particles")
      .add<PlayAnimatorStoryTimeUnit>("Play Animator Animation")
      .add<ShowInstructionsStoryTimeUnit>("Show Instructions")
      .add<ShowTVStoryTimeUnit>("Show TV");
}

}  // namespace nibbets
