/*
 * Enters the three test components in Types, each under its class name, before a scene can look
 * them up there.
 */
#include "tools/qa/scenes/SceneTypes.h"

#include "tools/qa/scenes/AudioSourceTest.h"
#include "tools/qa/scenes/DynamicAnimationsTestScript.h"
#include "tools/qa/scenes/TestScript.h"

namespace nibbets {

void registerTestScenes() {
  Types::add<TestScript>("TestScript");
  Types::add<DynamicAnimationsTestScript>("DynamicAnimationsTestScript");
  Types::add<AudioSourceTest>("AudioSourceTest");
}

}  // namespace nibbets
