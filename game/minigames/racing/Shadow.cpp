#include "game/minigames/racing/Shadow.h"

#include "engine/motion/TweenMaker.h"

namespace nibbets::PetsRacing {
namespace {
constexpr float kFadeSeconds = 0.2f;
}

void Shadow::ShowShadow(bool show) {
  if (!shadow) return;
  fading.cancel();
  fading = tween(shadow).fadeTo(show ? 1.f : 0.f, kFadeSeconds);
}

}  // namespace nibbets::PetsRacing
