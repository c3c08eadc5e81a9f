#include "engine/core/Modules.h"

#include "engine/core/Async.h"
#include "engine/core/Engine.h"
#include "engine/data/Resources.h"
#include "engine/flow/FlowUnits.h"
#include "engine/input/Input.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Templates.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Layout.h"
#include "engine/ui/UiTypes.h"

namespace engine {

// One line for each part, in the order in which they take their turn within a phase.
void installModules() {
  registerFlowTypes();
  registerUiTypes();

  Engine::on(Phase::Input, Input::beginFrame);
  Engine::on(Phase::Deliver, AsyncFrames::deliver);
  Engine::on(Phase::Deliver, Resources::deliver);
  Engine::on(Phase::Deliver, Scenes::deliver);
  Engine::on(Phase::Layout, Canvas::fitAll);
  Engine::on(Phase::Layout, Layout::settle);
  Engine::onEnd(AsyncFrames::endAll);
  Engine::onEnd(Templates::clear);
}

}  // namespace engine
