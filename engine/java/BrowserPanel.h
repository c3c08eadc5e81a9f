#pragma once

namespace engine {

// Shows the browser's page over the whole game, with a button that closes it. The game runs on below it, without input.
class BrowserPanel {
 public:
  static void followInput();  // for the frame loop; must run before other code reads the input
  static void draw();
};

}  // namespace engine
