#pragma once

#include "engine/core/Event.h"
#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/core/Static.h"
#include "engine/core/Time.h"
#include "engine/data/Json.h"
#include "engine/data/Resources.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Single.h"
#include "engine/types/Type.h"

// Included by every file of the game. The game has its own namespace and sees the engine's names in it; a class of the
// game hides an engine class of the same name.
namespace nibbets {
using namespace engine;
}
