/*
 * Puts a wallpaper on a wall together with its border and baseboard, and fits the wall's height to
 * the view. The wall is asked first, and the other parts follow with the same start point and
 * time. How often the picture repeats is worked out from the wall's bounds whenever a pattern is
 * shown.
 */
#include "game/creative/decorating/WallDecoratable.h"

#include "engine/draw/Camera.h"

namespace nibbets {

void WallDecoratable::onCreated() {
  MainDecoratable::onCreated();
  // Measured at creation, before `AdjustToResolution` stretches the wall, because wide views use
  // this height.
  for (auto& corner : mainRenderer->corners) originalHeight = std::max(originalHeight, corner.position.y);
}

bool WallDecoratable::ApplyNewDecoration(Ref<DecorationParameterSO> parameters, glm::vec2 startPoint, float time) {
  if (!MainDecoratable::ApplyNewDecoration(parameters, startPoint, time)) return false;
  const auto wallpaper = parameters.as<DecorationWallParameterSO>();
  // The border may be null if the wallpaper has none; it is passed on all the same. The results
  // are not looked at: true means that the wall itself took the pattern.
  for (auto& edge : wallEdgeDecoratables) edge->ApplyNewDecoration(wallpaper->wallEdgeSO, startPoint, time);
  for (auto& baseboard : baseboardDecoratables) baseboard->ApplyNewDecoration(wallpaper->baseboardSO, startPoint, time);
  return true;
}

void WallDecoratable::ApplyDecorationInstant(Ref<DecorationParameterSO> parameters) {
  MainDecoratable::ApplyDecorationInstant(parameters);
  const auto wallpaper = parameters.as<DecorationWallParameterSO>();
  for (auto& edge : wallEdgeDecoratables) edge->ApplyDecorationInstant(wallpaper->wallEdgeSO);
  for (auto& baseboard : baseboardDecoratables) baseboard->ApplyDecorationInstant(wallpaper->baseboardSO);
}

void WallDecoratable::ShowPattern(const Ref<DecorationParameterSO>& parameters, const std::string& prefix) {
  const auto wallpaper = parameters.as<DecorationWallParameterSO>();
  const auto repeat = GetRepeatXY(*wallpaper);
  Look().setNumbers(prefix + "ShadingColor", wallpaper->shadingColor);
  Look().setNumber(prefix + "RepeatX", repeat.x);
  Look().setNumber(prefix + "RepeatY", wallpaper->repeatY != 0 ? wallpaper->repeatY : repeat.y);
}

// Returns how often the wallpaper fits on the wall in the size of its picture.
glm::vec2 WallDecoratable::GetRepeatXY(const DecorationWallParameterSO& wallpaper) const {
  // A wall of 6 by 3 units and a picture of 1.5 by 1 give 4 by 3 repeats. `ShowPattern` replaces
  // the 3 if the wallpaper sets its own `repeatY`.
  return wallpaper.sprite ? glm::vec2(mainRenderer->bounds().size()) / wallpaper.sprite->bounds().size() : glm::vec2(1);
}

void WallDecoratable::AdjustToResolution() {
  constexpr float kWide = 1.7777778f;
  if (!adjustToResolution) return;
  // From 16:9 upwards the wall keeps its original height. In narrower views it reaches a little
  // past the top: with the top at 7 and the wall's origin at 1, the height is 6 plus
  // `kBeyondView`.
  const float height = Camera::main()->aspect() >= kWide ? originalHeight : TopOfView() - transform->position().y + WallEdgeDecoratable::kBeyondView;
  // The borders are adjusted after the wall has been stretched, and not at all if `StretchTo`
  // returns false.
  if (!StretchTo(height)) return;
  for (auto& edge : wallEdgeDecoratables) edge->AdjustToResolution();
}

void WallDecoratable::describe(Type<WallDecoratable>& type) {
  type.base<MainDecoratable>().field("wallEdgeDecoratables", &WallDecoratable::wallEdgeDecoratables);
  type.field("baseboardDecoratables", &WallDecoratable::baseboardDecoratables).field("adjustToResolution", &WallDecoratable::adjustToResolution);
}

}  // namespace nibbets
