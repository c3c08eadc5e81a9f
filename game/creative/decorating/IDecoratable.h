#pragma once

#include "game/creative/decorating/DecorationParameterSO.h"

namespace nibbets {

// A surface of the house that shows a pattern, and takes another one.
class IDecoratable {
 public:
  virtual ~IDecoratable() = default;
  virtual std::string Tag() const = 0;                          // of its own; the player's choice is saved by it
  virtual const TypeInfo& ApplicableParameterType() const = 0;  // the class of patterns that it takes
  // The pattern spreads from the start point, a place in the world. False: not now.
  virtual bool ApplyNewDecoration(Ref<DecorationParameterSO> parameters, glm::vec2 startPoint, float time) = 0;
  virtual void ApplyDecorationInstant(Ref<DecorationParameterSO> parameters) = 0;
  virtual void ApplyOverlayColor(glm::vec4 color) = 0;  // shows that a pattern can be put there
  virtual void AdjustToResolution() = 0;                // the view shows more or less of the house than before
  virtual void EnableButtons(bool enable) = 0;          // those by which the player chooses it
};

}  // namespace nibbets
