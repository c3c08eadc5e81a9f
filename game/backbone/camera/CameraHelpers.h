#pragma once

#include "engine/data/Resources.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Texture.h"
#include "framework/Prelude.h"

namespace nibbets {

// Shows the same width of the world on every screen.
class ResizeHouseCamera : public Component {
 public:
  float targetAspectRatio = 1;
  void onStarted() override;
  static void describe(Type<ResizeHouseCamera>& type) { type.field("targetAspectRatio", &ResizeHouseCamera::targetAspectRatio); }
};

// Keeps a second camera as wide as the main one.
class CopyMainCameraSettings : public Component {
 public:
  bool copySize = false;
  void onStarted() override { thisCamera = object->get<Camera>(); }
  void onFrame() override;
  static void describe(Type<CopyMainCameraSettings>& type) { type.field("copySize", &CopyMainCameraSettings::copySize); }

 private:
  Ref<Camera> thisCamera;
};

// A layer of the background that moves with the camera: completely (1), partly, or not at all (0).
class Parallax : public Component {
 public:
  Ref<Camera> cam;
  float parallaxStrength = 1;
  void onStarted() override { startPos = transform->position(); }
  void onLate() override;
  static void describe(Type<Parallax>& type);

 private:
  glm::vec3 startPos{0};
};

// Makes a background fill the view of a camera.
class BackgroundResize : public Component {
 public:
  std::shared_ptr<Texture> tex;
  Ref<Camera> gameCam;
  void Resize();
  void onStarted() override { Resize(); }
  static void describe(Type<BackgroundResize>& type) { type.field("tex", &BackgroundResize::tex).field("gameCam", &BackgroundResize::gameCam); }
};

}  // namespace nibbets
