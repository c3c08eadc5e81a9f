#pragma once

#include <map>

#include "engine/core/Pool.h"
#include "engine/data/Gradient.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Material.h"
#include "game/minigames/jumper/BackgroundElement.h"

namespace nibbets::JumperV3 {

class GameManager;

// Fills the background behind the tower: stalks, hills and clouds around the view, and a sky that changes with the height
// from the meadow up to the stars.
class BackgroundGeneration : public Component {
 public:
  Ref<GameManager> gameManager;
  std::vector<BackgroundTypeOffsets> backgroundElementPositions;
  std::vector<BackgroundPrefab> backgroundElements;
  std::vector<Gradient> skyGradients;  // the lowest one first
  int changeSkyGradient = 1;           // rows after which the next gradient begins
  std::shared_ptr<Material> matSky;
  Ref<Transform> backgroundTransform;  // the sky, as large as the view
  Ref<Camera> gameCamera;

  void GenerateBackgrounds(int xMin, int xMax, int yMin, int yMax);

  void onCreated() override;
  void onLate() override;
  static void describe(Type<BackgroundGeneration>& type);

 private:
  using Point = std::pair<int, int>;
  struct Kind {
    std::unique_ptr<Pool<Ref<SceneObject>>> pool;
    const BackgroundTypeOffsets* first = nullptr;  // the first entry of a kind gives step and offset for all of them
    std::map<Point, Ref<SceneObject>> shown;
  };

  void MeasureSky();
  void ColourSky();
  void Release(Kind& kind, int xMin, int xMax, int yMin, int yMax);
  void Spawn(const BackgroundTypeOffsets& entry, int xMin, int xMax, int yMin, int yMax);
  bool FillsRow(const BackgroundTypeOffsets& entry, int row) const;
  void Place(Kind& kind, BackgroundObjectType type, Point point);

  std::map<BackgroundObjectType, Kind> kinds;
  float viewHeight = 0;
};

}  // namespace nibbets::JumperV3
