#pragma once

namespace engine {

// Shows the browser's page over the whole game, with a button that closes it. The game runs on below, without input.
class BrowserPanel {
 public:
  static void followInput();  // for the frame loop, before anything else looks at the input
  static void draw();
};

}  // namespace engine
