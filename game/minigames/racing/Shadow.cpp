/*
 * Fades the renderers under the shadow object to opaque or transparent within 0.2 seconds.
 */
#include "game/minigames/racing/Shadow.h"

#include "engine/draw/Renderer.h"
#include "engine/motion/TweenMaker.h"

namespace nibbets::PetsRacing {
namespace {
constexpr float kFadeSeconds = 0.2f;
}

void Shadow::ShowShadow(bool show) {
  // Without this, an unfinished fade would work against the new one.
  for (auto& tween : fading) tween.cancel();
  fading.clear();
  for (auto& picture : shadow->getAllInChildren<Renderer>()) fading.push_back(tween(picture).fadeTo(show ? 1.f : 0.f, kFadeSeconds));
}

}  // namespace nibbets::PetsRacing
