#pragma once

#include <memory>
#include <string>

#include "engine/draw/RenderTexture.h"

namespace engine {

// Where the game is seen: a window on the desktop, or only a picture in memory on a machine without a display. Both
// are drawn in the same way. Without an open window the game runs unseen. There is one graphics context for the whole
// process.
class Window {
 public:
  enum class Kind { Visible, Offscreen };
  // False, with a line in the log, when this machine cannot draw.
  static bool open(Kind kind, const std::string& title = "", int width = 1280, int height = 720);
  static bool isOpen();

  // Passes the player's input on to `Input`; the window's close button ends the game.
  static void pollEvents();

  // Everything on the screen is drawn into this picture first. It has the size of the screen.
  static RenderTexture& picture();
  static void present();
  static std::shared_ptr<Texture> screenshot();

 private:
  static void resized();
};

}  // namespace engine
