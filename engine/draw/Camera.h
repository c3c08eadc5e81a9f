#pragma once

#include "engine/draw/Bounds.h"
#include "engine/draw/RenderTexture.h"
#include "engine/scene/SceneObject.h"

namespace engine {

class DrawList;

// What a camera sees at one moment.
struct Sight {
  Bounds space;
  unsigned layers;
  bool sees(const SceneObject& object, const Bounds& bounds) const {
    return layers >> object.layer & 1 && !bounds.isEmpty() && bounds.upper.z >= space.lower.z && bounds.lower.z <= space.upper.z &&
           bounds.lower.x < space.upper.x && bounds.upper.x > space.lower.x && bounds.lower.y < space.upper.y && bounds.upper.y > space.lower.y;
  }
};

// Looks along +z at the scene and paints it, on the screen or into a picture. `size` is half the height of the view.
// Screen points are pixels from the lower left corner; their z is the distance from the camera.
class Camera : public Component {
 public:
  float size = 5;
  float nearPlane = 0;
  float farPlane = 1000;
  int order = 0;  // cameras with a greater number paint later
  bool clears = true;
  glm::vec4 background{0, 0, 0, 1};
  unsigned layers = ~0u;  // the layers of the objects that the camera shows
  std::shared_ptr<RenderTexture> target;

  Camera();
  ~Camera() override;

  // The camera that shows the game: the first enabled one that paints on the screen and is tagged "MainCamera", else
  // the first that paints on the screen. Null between scenes.
  static Ref<Camera> main();
  static std::vector<Ref<Camera>> allEnabled();  // in the order in which they paint

  glm::vec2 targetSize() const;
  float aspect() const;
  Rect view() const;  // in world units, for a camera that is not turned

  glm::vec3 screenToWorld(glm::vec3 screen) const;
  glm::vec3 worldToScreen(glm::vec3 world) const;
  glm::vec3 viewportToWorld(glm::vec3 viewport) const;  // 0…1 across the picture, and beyond
  glm::vec3 worldToViewport(glm::vec3 world) const;
  glm::mat4 viewMatrix() const;

  Sight sight() const;
  // Paints now, without the hooks before and after rendering.
  void render();

  static void describe(Type<Camera>& type);

 private:
  std::vector<std::string> layerNames() const;
  void setLayerNames(std::vector<std::string> names);
};

}  // namespace engine
