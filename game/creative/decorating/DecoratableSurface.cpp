/*
 * Shows patterns on a surface through textures and numbers of its material. A new pattern is set
 * under the "_New" names, grows while `Transition` raises "_TransitionAmount" frame by frame, and
 * then becomes the present one in `FinalizeDecorationParameters`. The instant path ends in the
 * same method, so both leave the material in the same state.
 */
#include "game/creative/decorating/DecoratableSurface.h"

#include "engine/draw/Camera.h"

namespace nibbets {
namespace {

std::shared_ptr<Texture> TextureOf(const Ref<DecorationParameterSO>& parameters) { return parameters ? parameters->texture : nullptr; }

}  // namespace

void DecoratableSurface::onCreated() {
  if (!mainRenderer) mainRenderer = object->get<MeshRenderer>();
}

// ---- A new pattern

bool DecoratableSurface::ApplyNewDecoration(Ref<DecorationParameterSO> parameters, glm::vec2 startPoint, float time) {
  // Has to come before `appliedParameters` is overwritten, since the unfinished pattern is still
  // held there.
  if (transition.isRunning()) ApplyDecorationInstant(appliedParameters);
  appliedParameters = parameters;
  Look().setTexture("_NewTex", TextureOf(parameters));
  ShowPattern(parameters, "_New");
  SetStartPoint(startPoint);
  transition = start(Transition(parameters, time));
  return true;
}

void DecoratableSurface::ApplyDecorationInstant(Ref<DecorationParameterSO> parameters) {
  transition.stop();
  FinalizeDecorationParameters(parameters);
}

void DecoratableSurface::FinalizeDecorationParameters(const Ref<DecorationParameterSO>& parameters) {
  Look().setMainTexture(TextureOf(parameters));
  ShowPattern(parameters, "_");
  Look().setNumber("_TransitionAmount", 0);
}

// Takes the parameters by value, because the coroutine outlives the call that starts it.
Routine DecoratableSurface::Transition(Ref<DecorationParameterSO> parameters, float time) {
  const float target = GetTargetTransitionAmount();
  for (float elapsed = 0; elapsed < time; elapsed += Time::delta()) {
    // Halfway to a target of 2.24, `reach` is 1.12 and the material gets about 1.25; squaring
    // makes the growth start slowly.
    const float reach = elapsed / time * target;
    Look().setNumber("_TransitionAmount", reach * reach);
    co_await nextFrame();
  }
  FinalizeDecorationParameters(parameters);
}

// ---- Its shape, which the material measures in shares of the width and height

void DecoratableSurface::SetStartPoint(glm::vec2 point) {
  const auto area = mainRenderer->bounds();
  // On a surface from x 1 to 9, a touch at 3 gives (3 - 1) / 8 = 0.25.
  SetClick((point - glm::vec2(area.lower)) / glm::vec2(area.size()));
  Look().setNumber("_ShapeAspectRatio", ShapeAspectRatio());
}

void DecoratableSurface::SetClick(glm::vec2 click) const {
  Look().setNumber("_ClickX", click.x);
  Look().setNumber("_ClickY", click.y);
}

float DecoratableSurface::ShapeAspectRatio() const {
  const auto size = mainRenderer->bounds().size();
  return size.x / size.y;
}

// The diagonal in units of the height: 8 wide and 4 high gives hypot(2, 1), about 2.24.
float DecoratableSurface::GetTargetTransitionAmount() const { return std::hypot(ShapeAspectRatio(), 1.0f); }

bool DecoratableSurface::StretchTo(float height) const {
  bool stretched = false;
  for (auto& corner : mainRenderer->corners) {
    // Corners at or below 0 are the lower edge and stay put.
    if (corner.position.y <= 0) continue;
    corner.position.y = height;
    stretched = true;
  }
  if (!stretched) return false;
  mainRenderer->rebuild();
  Look().setNumber("_ShapeAspectRatio", ShapeAspectRatio());
  return true;
}

float DecoratableSurface::TopOfView() { return Camera::main()->viewportToWorld({0, 1, 0}).y; }

void DecoratableSurface::describe(Type<DecoratableSurface>& type) {
  type.field("tag", &DecoratableSurface::tag).field("mainRenderer", &DecoratableSurface::mainRenderer);
}

}  // namespace nibbets
