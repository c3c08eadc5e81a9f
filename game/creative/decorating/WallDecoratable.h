#pragma once

#include "game/creative/decorating/BaseboardDecoratable.h"
#include "game/creative/decorating/DecorationWallParameterSO.h"
#include "game/creative/decorating/MainDecoratable.h"
#include "game/creative/decorating/WallEdgeDecoratable.h"

namespace nibbets {

// The wall of a room. Its border and its baseboard change with it.
class WallDecoratable : public MainDecoratable {
 public:
  std::vector<Ref<WallEdgeDecoratable>> wallEdgeDecoratables;
  std::vector<Ref<BaseboardDecoratable>> baseboardDecoratables;
  bool adjustToResolution = true;  // on narrow screens, stretches the wall to the upper edge of the view

  const TypeInfo& ApplicableParameterType() const override { return typeOf<DecorationWallParameterSO>(); }
  bool ApplyNewDecoration(Ref<DecorationParameterSO> parameters, glm::vec2 startPoint, float time) override;
  void ApplyDecorationInstant(Ref<DecorationParameterSO> parameters) override;
  void AdjustToResolution() override;

  void onCreated() override;
  static void describe(Type<WallDecoratable>& type);

 protected:
  void ShowPattern(const Ref<DecorationParameterSO>& parameters, const std::string& prefix) override;

 private:
  glm::vec2 GetRepeatXY(const DecorationWallParameterSO& wallpaper) const;

  float originalHeight = 0;
};

}  // namespace nibbets
