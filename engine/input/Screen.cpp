/*
 * Keeps the size of the picture and the wish to stay awake, and raises `sizeChanged` only when the
 * size really differs.
 */
#include "engine/input/Screen.h"

#include <algorithm>

#include "engine/core/Static.h"

namespace engine {
namespace {
constexpr int kUsualShorterSide = 720;
Static<glm::ivec2> screenSize{glm::ivec2(1280, 720)};
Static<bool> awake{false};
}  // namespace

int Screen::width() { return screenSize->x; }
int Screen::height() { return screenSize->y; }
bool Screen::staysAwake() { return *awake; }
void Screen::setStaysAwake(bool on) { awake = on; }

float Screen::fingerWay(float pixels) {
  // At 1920 x 1080, 90 pixels count as 60. At 800 x 600, the side is raised to 720, and 90 stay
  // 90.
  const int shorterSide = std::max(std::min(width(), height()), kUsualShorterSide);
  return pixels * kUsualShorterSide / static_cast<float>(shorterSide);
}

void Screen::setSize(int width, int height) {
  const glm::ivec2 size(std::max(width, 0), std::max(height, 0));
  if (size == *screenSize) return;
  screenSize = size;
  sizeChanged.raise();
}

}  // namespace engine
