#pragma once

#include <string>
#include <vector>

#include <glm/glm.hpp>

namespace engine {

enum class TouchPhase { Began = 0, Moved = 1, Stationary = 2, Ended = 3, Canceled = 4 };

struct Touch {
  int finger = 0;  // the lowest number that no other finger has
  glm::vec2 position{0};
  glm::vec2 movement{0};
  TouchPhase phase = TouchPhase::Began;
  float way = 0;      // pixels that the finger has moved since it came down
  float seconds = 0;  // since the finger came down
};

enum class Key { Up, Down, Left, Right, Enter, Escape, Backspace, Delete, Home, End, Tab, Space, Back };
enum class MouseButton { Left, Right, Middle };

// The player's input since the last frame. Positions are pixels from the bottom left corner. The left mouse button is a
// finger like any other.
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

  // While multi-touch is off, only one finger counts; switching it off cancels all but the first. A finger that has hardly moved,
  // or not lately, gives way to the next one, so that a thumb that rests on the picture stops nobody.
  static void setMultiTouch(bool on);
  static bool isMultiTouch();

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
  static void cancelFingers();  // for the moment when the window loses the focus
  static void setMouseIsFinger(bool mouseIsFinger);
  static void setTouches(std::vector<Touch> odd);  // the game sees exactly these in the next frame, even impossible ones

  static void beginFrame();  // for the frame loop
  // Hides this frame's input from all code that asks later; for views that cover the whole game.
  static void take();
};

}  // namespace engine
