#pragma once

#include <functional>
#include <vector>

#include "engine/draw/Camera.h"
#include "engine/draw/DrawList.h"
#include "engine/draw/Renderer.h"

namespace engine {

// What cameras show besides renderers, at its place in the scene's tree: a canvas.
class ShownByCameras {
 public:
  virtual ~ShownByCameras() = default;
  virtual void show(DrawList& list, const Camera& camera) = 0;
  // Then no camera sees it, nor anything below its object: places there are pixels of the screen.
  virtual bool liesOverScreen() const { return false; }
};

// The last steps of a frame: tells what came into view and what left it, then lets each camera paint.
class Rendering {
 public:
  // Painted over everything, in pixels of the screen.
  static void onOverlay(std::function<void(DrawList&)> painting);

  static void tellVisibility(Renderer& renderer, bool visible);
  static void updateVisibility();
  static void paintCameras();
  static void gather(DrawList& list, const Camera& camera);  // all that it shows
  static void paint(Camera& camera);
  static void paintOverlays();
  static void present();
  static void install();

  // For scripts that only look now and then: the screen is not painted, but all else happens.
  static void setUnseen(bool unseen);

  // Of the last frame, for the speed program.
  static int drawCalls();
};

}  // namespace engine
