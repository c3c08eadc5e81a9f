#pragma once

#include "engine/ui/Image.h"
#include "framework/Prelude.h"

namespace nibbets {

// Shows the duration of the last frames as a strip of bars, and the frame rate in the upper left corner. A tap on that
// corner shows or hides the strip. Add the monitor to any object of a scene: it stays through all later scenes.
class PerformanceMonitor : public Component {
 public:
  float maxDeltaTime = 0.1f;  // a frame of this many seconds fills the whole height
  float fpsUpdateRate = 1;    // times a second
  int maxMsCount = 300;       // frames in each of the two pictures, which are filled in turn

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
  int current = 0;  // index of the image that is being painted
  int msCount = 0;  // the next column of that image
  float fps = 0, deltaTime = 0;
  int frameCount = 0;
  bool created = false;
};

}  // namespace nibbets
