#pragma once

#include <memory>
#include <string>

#include "engine/draw/RenderTexture.h"

namespace engine {

// What the game is seen in: a window on the desktop, or only a picture in memory on a machine without a display. Both
// are drawn the same way. Without it the game runs on unseen. There is one graphics context for the whole process.
class Window {
 public:
  enum class Kind { Visible, Offscreen };
  // False, with a line in the log, when this machine cannot draw.
  static bool open(Kind kind, const std::string& title = "", int width = 1280, int height = 720);
  static bool isOpen();

  // Reads what the player does; the window's close button ends the game.
  static void pollEvents();

  // All drawing goes here first. It has the size of the screen.
  static RenderTexture& picture();
  static void present();
  static std::shared_ptr<Texture> screenshot();

 private:
  static void resized();
};

}  // namespace engine
