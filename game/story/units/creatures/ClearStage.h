#pragma once

#include "game/creatures/GrownAnimal.h"

namespace nibbets {

// Called when a story has put `actor` at `place`, which happens while the stage is dark. Creatures that do not play and stand there, or are
// just getting off a thing that the story has locked, would hide the play: they are put beside the stage, and stay there for a moment.
void ClearStage(const Ref<Animal>& actor, glm::vec3 place);

}  // namespace nibbets
