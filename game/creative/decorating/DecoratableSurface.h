#pragma once

#include "engine/draw/MeshRenderer.h"
#include "game/creative/decorating/IDecoratable.h"

namespace nibbets {

// What walls, floors and the strips along them have in common: a new pattern grows over the old one from where the player
// touched. One that comes in the middle of it finishes the one before first.
class DecoratableSurface : public Component, public IDecoratable {
 public:
  std::string tag;
  Ref<MeshRenderer> mainRenderer;  // the one beside it, if no other is named

  std::string Tag() const override { return tag; }
  bool ApplyNewDecoration(Ref<DecorationParameterSO> parameters, glm::vec2 startPoint, float time) override;
  void ApplyDecorationInstant(Ref<DecorationParameterSO> parameters) override;
  void ApplyOverlayColor(glm::vec4 color) override { Look().setNumbers("_OverlayColor", color); }
  void AdjustToResolution() override {}
  void EnableButtons(bool) override {}

  void onCreated() override;
  static void describe(Type<DecoratableSurface>& type);

 protected:
  // The values by which the material shows a pattern. Their names begin with "_", those of one that is on its way with
  // "_New". Strips along a wall may get none.
  virtual void ShowPattern(const Ref<DecorationParameterSO>& parameters, const std::string& prefix) = 0;
  virtual void SetStartPoint(glm::vec2 point);
  virtual float GetTargetTransitionAmount() const;  // how far a pattern grows until it covers all, from wherever it starts

  Material& Look() const { return mainRenderer->material(); }
  void SetClick(glm::vec2 click) const;
  // Moves the corners that are away from the lower edge. False: there are none.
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
