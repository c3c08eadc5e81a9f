/*
 * Opens one SDL window with an OpenGL ES context, passes SDL's events on to Input and Engine, and
 * shows the finished picture. open() has to succeed first: without a window, pollEvents() and
 * present() return at once and screenshot() gives null. What is drawn into picture() is copied to
 * the window by present(), or just stays in memory when off-screen. Screen holds the size in which
 * both the picture and the positions of mouse and fingers are measured, so pollEvents() updates it
 * before it reads events.
 */
#include "engine/draw/Window.h"

#include <SDL2/SDL.h>

#include <cstdlib>
#include <map>
#include <string_view>

#include "engine/core/Engine.h"
#include "engine/core/Log.h"
#include "engine/draw/Gl.h"
#include "engine/draw/LostDisplay.h"
#include "engine/input/Input.h"
#include "engine/input/Screen.h"

namespace engine {
namespace {

// Window and graphics context stay open to the end of the process, over any number of engines.
SDL_Window* window = nullptr;
bool offscreen = false;

// Looked up by the key's meaning in the player's keyboard layout, not by its place. Keys that are
// not listed here are ignored by onKey(); typed text comes separately, as SDL_TEXTINPUT.
const std::map<SDL_Keycode, Key> keys{
    {SDLK_UP, Key::Up},          {SDLK_DOWN, Key::Down},     {SDLK_LEFT, Key::Left},           {SDLK_RIGHT, Key::Right},   {SDLK_RETURN, Key::Enter},
    {SDLK_KP_ENTER, Key::Enter}, {SDLK_ESCAPE, Key::Escape}, {SDLK_BACKSPACE, Key::Backspace}, {SDLK_DELETE, Key::Delete}, {SDLK_HOME, Key::Home},
    {SDLK_END, Key::End},        {SDLK_TAB, Key::Tab},       {SDLK_SPACE, Key::Space},         {SDLK_AC_BACK, Key::Back}};

const std::map<int, MouseButton> buttons{
    {SDL_BUTTON_LEFT, MouseButton::Left}, {SDL_BUTTON_RIGHT, MouseButton::Right}, {SDL_BUTTON_MIDDLE, MouseButton::Middle}};

// SDL counts a place in the window's points from the top, the game in the screen's pixels from the bottom.
glm::vec2 onScreen(float x, float y) {
  // With a window of 1280 x 720 points and a screen of 2560 x 1440 pixels, the point (320, 180)
  // becomes (640, 1080).
  int width = 1, height = 1;
  SDL_GetWindowSize(window, &width, &height);
  return {x / static_cast<float>(width) * static_cast<float>(Screen::width()),
          (1 - y / static_cast<float>(height)) * static_cast<float>(Screen::height())};
}

void onFinger(const SDL_TouchFingerEvent& finger) {
  // SDL gives finger positions as fractions of the window from 0 to 1, so onScreen(), which
  // expects points, does not fit here.
  const glm::vec2 position(finger.x * static_cast<float>(Screen::width()), (1 - finger.y) * static_cast<float>(Screen::height()));
  if (finger.type == SDL_FINGERDOWN) Input::fingerDown(finger.fingerId, position);
  if (finger.type == SDL_FINGERMOTION) Input::fingerMove(finger.fingerId, position);
  if (finger.type == SDL_FINGERUP) Input::fingerUp(finger.fingerId, position);
}

void onMouseButton(const SDL_MouseButtonEvent& event) {
  const auto button = buttons.find(event.button);
  if (button == buttons.end()) return;
  const auto position = onScreen(static_cast<float>(event.x), static_cast<float>(event.y));
  if (event.type == SDL_MOUSEBUTTONDOWN)
    Input::mouseDown(button->second, position);
  else
    Input::mouseUp(button->second, position);
}

void onKey(const SDL_KeyboardEvent& event) {
  const auto key = keys.find(event.keysym.sym);
  if (key == keys.end()) return;
  // A key that is held down sends SDL_KEYDOWN repeatedly, and each of them is passed on.
  if (event.type == SDL_KEYDOWN)
    Input::keyDown(key->second);
  else
    Input::keyUp(key->second);
}

void onWindow(const SDL_WindowEvent& event) {
  switch (event.event) {
    case SDL_WINDOWEVENT_MINIMIZED:
    case SDL_WINDOWEVENT_HIDDEN:
      // The release of a finger may not be reported once the window is gone from view, so touches
      // end here.
      Input::cancelFingers();
      Engine::setPaused(true, "window");
      break;
    case SDL_WINDOWEVENT_RESTORED:
    case SDL_WINDOWEVENT_SHOWN: Engine::setPaused(false, "window"); break;
    case SDL_WINDOWEVENT_FOCUS_LOST: Input::cancelFingers(); break;
    default: break;
  }
}

bool cannotDraw(const std::string& reason) {
  Log::error("This machine cannot draw: " + reason);
  return false;
}

// When SDL reaches no display, it draws off-screen without an error, and the game would play on unseen.
bool isSeen() {
  // Needs a successful SDL_Init(): before it SDL returns null for the driver, from which no
  // string_view can be made.
  const std::string_view driver = SDL_GetCurrentVideoDriver();
  return driver != "offscreen" && driver != "dummy";
}

std::string missingDisplay() {
  for (const char* variable : {"WAYLAND_DISPLAY", "DISPLAY"})
    if (const char* name = std::getenv(variable); name && *name) return std::string("the display ") + name + " cannot be reached";
  return "there is no display";
}

}  // namespace

bool Window::open(Kind kind, const std::string& title, int width, int height) {
  // A second call keeps the window, its kind and its title. Only an off-screen one takes the new
  // size, because resized() sets a visible one back to what the window really measures.
  if (window) {
    Screen::setSize(width, height);
    resized();
    return true;
  }
  offscreen = kind == Kind::Offscreen;
  // The driver is chosen inside SDL_Init(), so this hint has to come before it.
  if (offscreen) SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
  // Without these two hints SDL would also report a touch as a mouse click and a click as a touch,
  // and Input would get both.
  SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
  SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
  // Otherwise SDL would catch SIGINT and SIGTERM and turn them into SDL_QUIT events.
  SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1");
  SDL_SetHint(SDL_HINT_ORIENTATIONS, "LandscapeLeft LandscapeRight");
  if (SDL_Init(SDL_INIT_VIDEO | SDL_INIT_EVENTS) != 0) return cannotDraw(SDL_GetError());
  if (!offscreen && !isSeen()) return cannotDraw(missingDisplay());
  // These attributes count only for windows and contexts that are created after them.
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
  const unsigned flags = SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI;
  window = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width, height, flags);
  if (!window || !SDL_GL_CreateContext(window)) {
    window = nullptr;
    return cannotDraw(SDL_GetError());
  }
  if (!offscreen) saveWhenDisplayIsLost();
  SDL_SetWindowMinimumSize(window, width / 2, height / 2);
  // Off-screen, nothing has to wait for a display; a visible window swaps in step with its
  // refresh.
  SDL_GL_SetSwapInterval(offscreen ? 0 : 1);
  Screen::setSize(width, height);
  resized();
  return true;
}

bool Window::isOpen() { return window != nullptr; }

// The off-screen window keeps its size, while Screen::setSize() may have set another one for what is drawn.
void Window::resized() {
  if (offscreen) return;
  int width = 0, height = 0;
  // The size in pixels, which on a dense display is larger than the window's size in points.
  SDL_GL_GetDrawableSize(window, &width, &height);
  Screen::setSize(width, height);
}

void Window::pollEvents() {
  if (!window) return;
  resized();
  if (Screen::staysAwake())
    SDL_DisableScreenSaver();
  else
    SDL_EnableScreenSaver();
  SDL_Event event;
  while (SDL_PollEvent(&event)) {
    switch (event.type) {
      case SDL_QUIT: Engine::quit(); break;
      case SDL_WINDOWEVENT: onWindow(event.window); break;
      case SDL_FINGERDOWN:
      case SDL_FINGERMOTION:
      case SDL_FINGERUP: onFinger(event.tfinger); break;
      case SDL_MOUSEMOTION: Input::mouseMove(onScreen(static_cast<float>(event.motion.x), static_cast<float>(event.motion.y))); break;
      case SDL_MOUSEBUTTONDOWN:
      case SDL_MOUSEBUTTONUP: onMouseButton(event.button); break;
      case SDL_MOUSEWHEEL: Input::turnWheel(event.wheel.preciseY); break;
      case SDL_KEYDOWN:
      case SDL_KEYUP: onKey(event.key); break;
      case SDL_TEXTINPUT: Input::type(event.text.text); break;
      default: break;
    }
  }
}

RenderTexture& Window::picture() {
  // Never deleted, so no destructor runs for it at the end of the process, when the graphics
  // context may already be gone.
  static auto* const picture = new RenderTexture(1, 1, "screen");
  picture->resizeTarget(Screen::width(), Screen::height());
  return *picture;
}

void Window::present() {
  if (!window || offscreen) return;
  const auto& source = picture();
  glBindFramebuffer(GL_READ_FRAMEBUFFER, source.target());
  glBindFramebuffer(GL_DRAW_FRAMEBUFFER, 0);
  // Source and target rectangles are the same, so pixels are copied one to one. Framebuffer 0
  // stays bound for drawing afterwards.
  glBlitFramebuffer(0, 0, source.width(), source.height(), 0, 0, source.width(), source.height(), GL_COLOR_BUFFER_BIT, GL_NEAREST);
  SDL_GL_SwapWindow(window);
}

std::shared_ptr<Texture> Window::screenshot() { return window ? picture().read() : nullptr; }

}  // namespace engine
