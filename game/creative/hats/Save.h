#pragma once

#include "engine/draw/Camera.h"
#include "framework/Prelude.h"

namespace nibbets::HatDecoration {

// The camera that takes a picture of the finished hat, with a margin for stickers that stick out, and saves it as a `CraftedHat`.
class Save : public Component {
 public:
  Ref<Camera> cam;
  int maxHeight = 256;  // height of the saved picture, in pixels
  int imageWidth = 0, imageHeight = 0;

  void CameraSetup(int width, int height, glm::vec3 hatPosition);
  void RenderImage();

  void onCreated() override { cam->setEnabled(false); }
  static void describe(Type<Save>& type) { type.field("cam", &Save::cam).field("maxHeight", &Save::maxHeight); }

 private:
  std::shared_ptr<Texture> TakePicture();
};

}  // namespace nibbets::HatDecoration
