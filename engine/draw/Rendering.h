#pragma once

#include <functional>
#include <vector>

#include "engine/draw/Camera.h"
#include "engine/draw/DrawList.h"
#include "engine/draw/Renderer.h"

namespace engine {

// A component that cameras show at its place in the scene's tree, although it is no renderer: a canvas.
class ShownByCameras {
 public:
  virtual ~ShownByCameras() = default;
  virtual void show(DrawList& list, const Camera& camera) = 0;
  // When true, no camera shows the component or anything below its object: their positions are pixels of the screen.
  virtual bool liesOverScreen() const { return false; }
};

// The last steps of a frame: tells renderers when they come into view or leave it, then lets each camera paint.
class Rendering {
 public:
  // `painting` draws over everything, in pixels of the screen.
  static void onOverlay(std::function<void(DrawList&)> painting);

  static void tellVisibility(Renderer& renderer, bool visible);
  static void updateVisibility();
  static void paintCameras();
  static void gather(DrawList& list, const Camera& camera);  // adds all that the camera shows
  static void paint(Camera& camera);
  static void paintOverlays();
  static void present();
  static void install();

  // For scripts that look at the screen only now and then: everything happens except painting the screen.
  static void setUnseen(bool unseen);

  // Draw calls of the last frame, for the speed program.
  static int drawCalls();
};

}  // namespace engine
