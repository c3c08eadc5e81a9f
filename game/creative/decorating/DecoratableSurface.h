#pragma once

#include "engine/draw/MeshRenderer.h"
#include "game/creative/decorating/IDecoratable.h"

namespace nibbets {

// What walls, floors and the strips along them have in common: a new pattern grows over the old one from where the player
// touched. If another pattern comes before that is done, the first one is finished at once.
class DecoratableSurface : public Component, public IDecoratable {
 public:
  std::string tag;
  Ref<MeshRenderer> mainRenderer;  // if content names none, the one on the same object

  std::string Tag() const override { return tag; }
  bool ApplyNewDecoration(Ref<DecorationParameterSO> parameters, glm::vec2 startPoint, float time) override;
  void ApplyDecorationInstant(Ref<DecorationParameterSO> parameters) override;
  void ApplyOverlayColor(glm::vec4 color) override { Look().setNumbers("_OverlayColor", color); }
  void AdjustToResolution() override {}
  void EnableButtons(bool) override {}

  void onCreated() override;
  static void describe(Type<DecoratableSurface>& type);

 protected:
  // Sets the values by which the material shows a pattern. `prefix` begins their names: "_" for the present pattern, "_New" for
  // one that is growing over it. Strips along a wall may get no parameters.
  virtual void ShowPattern(const Ref<DecorationParameterSO>& parameters, const std::string& prefix) = 0;
  virtual void SetStartPoint(glm::vec2 point);
  virtual float GetTargetTransitionAmount() const;  // how far a pattern has to grow to cover the surface from any start point

  Material& Look() const { return mainRenderer->material(); }
  void SetClick(glm::vec2 click) const;
  // Moves all corners above the lower edge to that height. Returns false if there are none.
  bool StretchTo(float height) const;
  static float TopOfView();

 private:
  void FinalizeDecorationParameters(const Ref<DecorationParameterSO>& parameters);
  Routine Transition(Ref<DecorationParameterSO> parameters, float time);
  float ShapeAspectRatio() const;

  RoutineHandle transition;
  Ref<DecorationParameterSO> appliedParameters;
};

}  // namespace nibbets
