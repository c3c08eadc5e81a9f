#pragma once

#include "game/creative/decorating/DecorationFloorParameterSO.h"
#include "game/creative/decorating/MainDecoratable.h"

namespace nibbets {

// The floor of a room. It lies flat and is seen at a slant; the y of its corners is their real distance from the wall.
class FloorDecoratable : public MainDecoratable {
 public:
  static constexpr float PROJECTION_OVER_Y = 0.3420202f;  // height that one unit of the floor's depth takes up in the view

  const TypeInfo& ApplicableParameterType() const override { return typeOf<DecorationFloorParameterSO>(); }
  void AdjustToResolution() override;  // makes the floor reach to the lower edge of the view
  static void describe(Type<FloorDecoratable>& type) { type.base<MainDecoratable>(); }

 protected:
  void ShowPattern(const Ref<DecorationParameterSO>& parameters, const std::string& prefix) override;
  void SetStartPoint(glm::vec2 point) override;
  float GetTargetTransitionAmount() const override;

 private:
  float SideAt(const MeshRenderer::Corner& corner) const;
};

}  // namespace nibbets
