#include "game/FrameLoop.h"

#include <csignal>
#include <thread>

#include "engine/draw/Window.h"

namespace nibbets {

using namespace std::chrono_literals;

namespace {
volatile std::sig_atomic_t terminated = 0;
void onSignal(int) { terminated = 1; }
}  // namespace

FrameLoop::FrameLoop(engine::Engine& engine) : engine_(engine) {
  std::signal(SIGINT, onSignal);
  std::signal(SIGTERM, onSignal);
}

void FrameLoop::run(double seconds) {
  const auto start = Clock::now();
  for (auto last = start; !engine::Engine::isQuitting() && !terminated;) {
    const auto now = Clock::now();
    if (std::chrono::duration<double>(now - start).count() >= seconds) return;
    engine::Window::pollEvents();
    engine_.frame(std::chrono::duration<double>(now - last).count());
    last = now;
    waitForTurn(now);
  }
}

// Drawing to a visible window already waits for the screen's next refresh. A hidden window does not, and without this pause the
// loop would keep a whole processor core busy.
void FrameLoop::waitForTurn(Clock::time_point frameStart) const {
  if (Clock::now() - frameStart < 4ms) std::this_thread::sleep_until(frameStart + 16ms);
}

}  // namespace nibbets
