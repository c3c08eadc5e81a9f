#include "engine/draw/LostDisplay.h"

#include <X11/Xlib.h>

#include <cstdlib>
#include <string>
#include <utility>

#include "engine/core/Engine.h"
#include "engine/core/Log.h"
#include "engine/core/Tasks.h"

namespace engine {
namespace {

// Not by exit(): that takes apart what other threads still work with, and waits for them for ever.
[[noreturn]] void saveAndLeave(int status) {
  static bool isLeaving = false;
  if (!std::exchange(isLeaving, true)) {
    Engine::setPaused(true, "display");
    Tasks::finishWithin(Tasks::kPatienceAtExit);
  }
  std::_Exit(status);
}

int onError(Display*, XErrorEvent* error) {
  const auto code =
      "X error " + std::to_string(error->error_code) + " at request " + std::to_string(error->request_code) + "." + std::to_string(error->minor_code);
  if (error->error_code == BadWindow || error->error_code == BadDrawable) {
    Log::info("The window has gone: " + code);
    saveAndLeave(EXIT_SUCCESS);
  }
  Log::error("The game cannot go on in its window: " + code);
  saveAndLeave(EXIT_FAILURE);
}

int onLostConnection(Display*) {
  Log::info("The display has gone");
  saveAndLeave(EXIT_SUCCESS);
}

}  // namespace

void saveWhenDisplayIsLost() {
  XSetErrorHandler(onError);
  XSetIOErrorHandler(onLostConnection);
}

}  // namespace engine
