#pragma once

#include "engine/ui/Image.h"
#include "framework/Prelude.h"

namespace nibbets {

// A strip of the last frames, each as high as it took time, and the frame rate in the upper left corner, which shows and
// hides the strip. Put it on any object of a scene: it stays through all later ones.
class PerformanceMonitor : public Component {
 public:
  float maxDeltaTime = 0.1f;  // seconds that fill the whole height
  float fpsUpdateRate = 1;    // times a second
  int maxMsCount = 300;       // frames in each of the two pictures that follow each other

  void onStarted() override;
  void onFrame() override;
  static void describe(Type<PerformanceMonitor>& type);

 private:
  void BuildImages();
  void CountFrame();
  void PaintFrame();
  void FollowTaps();
  void Scroll();
  void ShowRate() const;

  Ref<SceneObject> mask;
  Ref<RawImage> images[2];
  int current = 0;  // the image that is painted
  int msCount = 0;  // its next column
  float fps = 0, deltaTime = 0;
  int frameCount = 0;
  bool created = false;
};

}  // namespace nibbets
