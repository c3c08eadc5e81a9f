#pragma once

#include "engine/data/Curve.h"
#include "game/furniture/machines/AnimatedDoor.h"

namespace nibbets {

// A door that turns about an upright hinge. A strip along its moving edge shows how thick it is.
class AnimatedDoorHorizontal : public AnimatedDoor {
 public:
  int closedDoorPivot = 0, openedDoorPivot = 1;  // on which side of each picture the hinge is, for the material
  float xOffset = 0;                             // of the hinge from the middle of the door
  float meshSize = 1;                            // the width of the pictures
  Curve animX, animY, shearY;                    // by `currentValue`: the door's width, and how far its moving edge rises and shrinks
  Ref<Renderer> doorEdge;

  void UpdateDoorState() override;

  void onCreated() override;
  static void describe(Type<AnimatedDoorHorizontal>& type);

 private:
  void InitParameters();
  void PlaceEdge(float width, float rise, float shorter);
  void ResetOnSTEnd(const std::string& storyKey);

  glm::vec3 doorEdgePosition{0}, doorEdgeScale{1};  // of `doorEdge` in the scene file
  float doorEdgeSnappingOffset = 0;
};

}  // namespace nibbets
