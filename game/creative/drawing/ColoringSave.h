#pragma once

#include "engine/draw/Camera.h"
#include "framework/Prelude.h"

namespace nibbets {

// The camera that takes the finished picture, with its frame, and gives it to the player's other drawings.
class ColoringSave : public Component {
 public:
  Ref<Camera> cam;
  Ref<Transform> drawCanvas;  // what the camera takes: the picture, or its frame
  int maxHeight = 256;        // height of saved drawings, in pixels
  int imageWidth = 0, imageHeight = 0;

  void CameraSetup(int width, int height);
  void RenderImage();

  void onCreated() override { cam->setEnabled(false); }
  static void describe(Type<ColoringSave>& type) { type.field("cam", &ColoringSave::cam).field("maxHeight", &ColoringSave::maxHeight); }

 private:
  std::shared_ptr<Texture> TakePicture();
};

}  // namespace nibbets
