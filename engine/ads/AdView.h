#pragma once

namespace engine {

// What a player sees of an advertisement on a desktop: a plain card with its name, a bar that fills while it runs, and
// a button to leave. Whoever leaves before the bar is full has not seen it.
class AdView {
 public:
  static constexpr double kDuration = 5;  // seconds

  static void runFrame();  // in place of the game's frames
};

}  // namespace engine
