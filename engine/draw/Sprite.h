#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/draw/Texture.h"

namespace engine {

// A picture as the game uses it: a part of a texture, the point by which it is placed, and the border that keeps its
// width when the picture is stretched. 100 of its pixels are one unit of the world.
//
// A file "bed.sprite" beside "bed.svg" may say more:
// {"pivot": [0.5, 0], "border": [10, 10, 10, 10], "outline": [[x, y], …], "detail": 2},
// and an atlas lists its parts: {"sprites": {"star": {"rect": [0, 0, 64, 64]}, …}}.
class Sprite {
 public:
  static constexpr float kPixelsPerUnit = 100;

  Sprite(std::shared_ptr<Texture> texture, Rect rect, glm::vec2 pivot = {0.5f, 0.5f});
  static std::shared_ptr<Sprite> make(std::shared_ptr<Texture> texture);
  static std::vector<std::string> kinds() { return {".png", ".svg"}; }
  static std::shared_ptr<Sprite> load(const std::string& file);

  std::string name;
  std::shared_ptr<Texture> texture;
  Rect rect;            // in pixels of the texture
  glm::vec2 pivot;      // in shares of the rectangle
  glm::vec4 border{0};  // left, bottom, right, top, in pixels
  // Corners around the visible part, in units from the pivot: taken from the ".sprite" file, else traced in the
  // picture.
  const std::vector<std::vector<glm::vec2>>& outline() const;

  glm::vec2 nativeSize() const { return rect.size(); }
  Rect bounds() const;  // in units, with the pivot at 0, 0
  Rect uv() const;

 private:
  void read(const Json& json, const std::string& where);
  mutable std::vector<std::vector<glm::vec2>> outline_;
};

}  // namespace engine
