#include "engine/draw/LostDisplay.h"

#include <X11/Xlib.h>

#include <array>
#include <cstdlib>
#include <string>
#include <string_view>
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

// OpenGL reports a lost window by an error of its own, whose number differs from display to display.
bool isLostWindow(Display* display, int code) {
  if (code < FirstExtensionError) return code == BadWindow || code == BadDrawable;
  std::array<char, 100> name{};
  XGetErrorText(display, code, name.data(), static_cast<int>(name.size()));
  return std::string_view(name.data()).starts_with("GLXBadDrawable");
}

int onError(Display* display, XErrorEvent* error) {
  const auto code =
      "X error " + std::to_string(error->error_code) + " at request " + std::to_string(error->request_code) + "." + std::to_string(error->minor_code);
  if (isLostWindow(display, error->error_code)) {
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
