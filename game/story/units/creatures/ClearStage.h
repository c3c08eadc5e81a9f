#pragma once

#include "game/creatures/GrownAnimal.h"

namespace nibbets {

// Called when a story has put `actor` at `place`, which happens while the stage is dark. Players would take other creatures in the picture
// for actors. So whoever stands or plays on the stage, or on the way to where the story ends, is put out of sight, and nobody starts
// to walk about before the story is well under way. Sleepers stay, unless the story has locked their bed.
void ClearStage(const Ref<Animal>& actor, glm::vec3 place);

}  // namespace nibbets
