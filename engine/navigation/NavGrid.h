#pragma once

#include <array>
#include <glm/glm.hpp>
#include <memory>
#include <optional>
#include <vector>

#include "engine/navigation/NavPath.h"

namespace engine {

// The floors of a scene, cut into tiles with a small mesh each. When an obstacle comes or goes, only the tiles that it
// touches are built anew.
class NavGrid {
 public:
  struct Floor {
    std::array<glm::vec3, 4> corners;
    int area = 0;
    bool operator==(const Floor&) const = default;
  };
  using Corners = std::vector<glm::vec3>;  // of an obstacle

  NavGrid(std::vector<Floor> floors, const std::vector<Corners>& obstacles);
  ~NavGrid();

  void rebuildAround(const Corners& changed, const std::vector<Corners>& obstacles);

  struct Spot {
    unsigned polygon = 0;
    glm::vec3 point{0};
  };
  std::optional<Spot> nearest(glm::vec3 point, glm::vec3 reach, unsigned areas) const;
  NavPath path(const Spot& from, const Spot& to) const;
  glm::vec3 onFloor(glm::vec3 point) const;

 private:
  struct Mesh;
  void buildTile(int x, int z, const std::vector<Corners>& obstacles);

  std::vector<Floor> floors_;
  glm::vec3 low_{0}, high_{0};
  glm::ivec2 tiles_{0};
  std::unique_ptr<Mesh> mesh_;
};

}  // namespace engine
