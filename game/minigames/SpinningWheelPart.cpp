/*
 * Turns the slice to its starting edge, fills it to its share and places the prize picture along
 * its middle line.
 */
#include "game/minigames/SpinningWheelPart.h"

#include <glm/gtc/constants.hpp>

namespace nibbets {

void SpinningWheelPart::InitData(const WheelPartData& partData, float startAmount) {
  const auto turned = [startAmount](float turns) { return glm::angleAxis(turns * startAmount * glm::two_pi<float>(), glm::vec3(0, 0, 1)); };
  // Half the slice's angle in radians: a share of 0.25 gives pi/4, measured clockwise from the
  // slice's own first edge.
  const float middle = glm::pi<float>() * partData.amount;
  transform->setLocalRotation(turned(-1));
  wheelImage->setFillAmount(partData.amount);
  wheelImage->setColour(partData.color);
  indicatorImage->setSprite(partData.sprite);
  indicatorTransform->transform->setLocalPosition({glm::sin(middle) * partData.positionOffset, glm::cos(middle) * partData.positionOffset, 0});
  // Undoes the slice's rotation, which the picture inherits as its child.
  indicatorTransform->transform->setLocalRotation(turned(1));
  if (partData.sprite) indicatorTransform->setSize(partData.sprite->nativeSize() * partData.scaleFactor);
}

}  // namespace nibbets
