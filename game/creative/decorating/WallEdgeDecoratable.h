#pragma once

#include "game/creative/decorating/DecoratableSurface.h"
#include "game/creative/decorating/DecorationWallEdgeParameterSO.h"

namespace nibbets {

// The border along the top of a wall. It changes together with the wall, and not every wallpaper has one.
class WallEdgeDecoratable : public DecoratableSurface {
 public:
  const TypeInfo& ApplicableParameterType() const override { return typeOf<DecorationWallEdgeParameterSO>(); }
  void AdjustToResolution() override { StretchTo(TopOfView() + kBeyondView - transform->position().y); }               // called by the wall
  static void describe(Type<WallEdgeDecoratable>& type) { type.base<DecoratableSurface>().order(Hook::Created, -1); }  // before the wall

  static constexpr float kBeyondView = 0.25f;

 protected:
  void ShowPattern(const Ref<DecorationParameterSO>& parameters, const std::string& prefix) override {
    const auto edge = parameters.as<DecorationWallEdgeParameterSO>();
    Look().setNumber(prefix + "ScaleX", edge ? edge->scaleX : 0);
  }
};

}  // namespace nibbets
