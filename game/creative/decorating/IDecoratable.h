#pragma once

#include "game/creative/decorating/DecorationParameterSO.h"

namespace nibbets {

// A surface of the house that shows a pattern, and takes another one.
class IDecoratable {
 public:
  virtual ~IDecoratable() = default;
  virtual std::string Tag() const = 0;                          // names the surface in saves; each has its own
  virtual const TypeInfo& ApplicableParameterType() const = 0;  // the class of patterns that fit the surface
  // The pattern spreads from the start point, in world coordinates. Returns false if the surface cannot change now.
  virtual bool ApplyNewDecoration(Ref<DecorationParameterSO> parameters, glm::vec2 startPoint, float time) = 0;
  virtual void ApplyDecorationInstant(Ref<DecorationParameterSO> parameters) = 0;
  virtual void ApplyOverlayColor(glm::vec4 color) = 0;  // shows that a pattern can be put there
  virtual void AdjustToResolution() = 0;                // called when the view shows more or less of the house than before
  virtual void EnableButtons(bool enable) = 0;          // shows the buttons by which the player chooses the surface
};

}  // namespace nibbets
