#pragma once

#include "engine/ui/UiMesh.h"

namespace engine {

enum class ImageFill {
  Whole,
  Horizontal,  // from the left
  Vertical,    // from the bottom
  Radial,      // clockwise from the top
};

// Cuts a picture into the pieces that an interface image is made of.
struct ImageShape {
  Rect place;                // the image's rectangle
  Rect picture{0, 0, 1, 1};  // the sprite's part of its texture
  glm::vec2 size{1};         // the sprite's size, in canvas units
  glm::vec4 border{0};       // left, bottom, right, top, in canvas units: keeps its thickness when sliced
  bool sliced = false;
  bool preserveAspect = false;
  ImageFill fill = ImageFill::Whole;
  float amount = 1;  // the share that is filled; clamped
  glm::vec4 colour{1};

  void addTo(UiMesh& mesh) const;

 private:
  Rect fitted() const;
  void addSlices(UiMesh& mesh, const Rect& area) const;
  void addPart(UiMesh& mesh, const Rect& area, const Rect& place, const Rect& picture) const;
  void addPie(UiMesh& mesh, const Rect& area) const;
};

}  // namespace engine
