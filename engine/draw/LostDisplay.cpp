#include "engine/draw/LostDisplay.h"

#include <X11/Xlib.h>

#include <cstdlib>
#include <utility>

#include "engine/core/Engine.h"
#include "engine/core/Tasks.h"

namespace engine {
namespace {

// Not by exit(): that takes apart what other threads still work with, and waits for them for ever.
[[noreturn]] void leave() {
  static bool isLeaving = false;
  if (!std::exchange(isLeaving, true)) {
    Engine::setPaused(true, "display");
    Tasks::finishWithin(Tasks::kPatienceAtExit);
  }
  std::_Exit(0);
}

}  // namespace

void saveWhenDisplayIsLost() {
  XSetErrorHandler([](Display*, XErrorEvent*) -> int { leave(); });
  XSetIOErrorHandler([](Display*) -> int { leave(); });
}

}  // namespace engine
