#pragma once

#include <functional>
#include <string>
#include <vector>

#include <glm/glm.hpp>

#include "engine/input/Touch.h"

namespace engine {

enum class Key { Up, Down, Left, Right, Enter, Escape, Backspace, Delete, Home, End, Tab, Space, Back };
enum class MouseButton { Left, Right, Middle };

// The player's input since the last frame. Positions are pixels from the bottom left corner.
class Input {
 public:
  static const std::vector<Touch>& touches();

  static glm::vec2 mousePosition();
  static bool isPressed(MouseButton button);  // in this frame
  static bool isHeld(MouseButton button);
  static bool isReleased(MouseButton button);  // in this frame
  static float wheel();

  // The pointer is the first finger that is down, else one that has just been lifted, else the mouse.
  static glm::vec2 pointerPosition();
  static bool isPointerPressed();
  static bool isPointerHeld();
  static bool isPointerReleased();

  static bool isPressed(Key key);
  static bool isHeld(Key key);
  static bool isReleased(Key key);
  static const std::string& typedText();

  // The left mouse button is a finger unless this is switched off.
  static bool isMouseFinger();
  static void setMouseIsFinger(bool mouseIsFinger);

  // While multi-touch is off, only one finger counts, see `Hands`; switching it off cancels all but the first.
  static void setMultiTouch(bool on);
  static bool isMultiTouch();

  // For code that answers a tap: the player may tap once more, and mean the same. For a moment, fingers that come down at this place
  // have `Touch::isSecondTap`. If `isGone` then says that what was tapped is gone, they tap nothing at all, but may still swipe.
  static void noteTap(glm::vec2 place, std::function<bool()> isGone = {});
  // Tells that what lies below the fingers has changed: those that rest there mean no tap when they are lifted.
  static void noteChange();

  // ---- For the window and for tests. `source` is any number that names the finger until it is lifted.
  static void fingerDown(std::int64_t source, glm::vec2 position);
  static void fingerMove(std::int64_t source, glm::vec2 position);
  static void fingerUp(std::int64_t source, glm::vec2 position);
  static void fingerCancel(std::int64_t source);
  static void mouseMove(glm::vec2 position);
  static void mouseDown(MouseButton button, glm::vec2 position);
  static void mouseUp(MouseButton button, glm::vec2 position);
  static void turnWheel(float clicks);
  static void keyDown(Key key);
  static void keyUp(Key key);
  static void type(const std::string& text);
  static void cancelFingers();                     // for the moment when the window loses the focus
  static void setTouches(std::vector<Touch> odd);  // the game sees exactly these in the next frame, even impossible ones

  static void beginFrame();  // for the frame loop
  // Hides this frame's input from all code that asks later; for views that cover the whole game.
  static void take();
};

}  // namespace engine
