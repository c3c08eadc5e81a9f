#pragma once

#include "game/creative/decorating/DecoratableSurface.h"
#include "game/creative/decorating/DecorationBaseboardSO.h"

namespace nibbets {

// The skirting or landscape along the foot of a wall. Its pattern changes together with the wall's.
class BaseboardDecoratable : public DecoratableSurface {
 public:
  const TypeInfo& ApplicableParameterType() const override { return typeOf<DecorationBaseboardSO>(); }
  static void describe(Type<BaseboardDecoratable>& type) { type.base<DecoratableSurface>().order(Hook::Created, -1); }  // before the wall

 protected:
  void ShowPattern(const Ref<DecorationParameterSO>& parameters, const std::string& prefix) override {
    const auto baseboard = parameters.as<DecorationBaseboardSO>();
    if (baseboard) Look().setNumber(prefix + "RepeatX", baseboard->repeatX);
    Look().setNumber(prefix + "Height", baseboard ? baseboard->height : 0);
  }
};

}  // namespace nibbets
