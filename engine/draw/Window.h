#pragma once

#include <memory>
#include <string>

#include "engine/draw/RenderTexture.h"

namespace engine {

// What the game is seen in: a window on the desktop, or only a picture in memory on a machine without a display. Both are
// drawn the same way. While no window is open, as in most tests, the game runs without drawing. All engines of a process share
// one window and its graphics context.
class Window {
 public:
  enum class Kind { Visible, Offscreen };
  // False, with a line in the log, when this machine cannot draw, or a visible window finds no display.
  static bool open(Kind kind, const std::string& title = "", int width = 1280, int height = 720);
  static bool isOpen();

  // Hands on to Input what the player does. The window's close button ends the game.
  static void pollEvents();

  // What cameras draw into, as large as the screen. present() shows it in the window.
  static RenderTexture& picture();
  static void present();
  static std::shared_ptr<Texture> screenshot();

 private:
  static void resized();
};

}  // namespace engine
