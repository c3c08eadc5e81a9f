#pragma once

#include "tools/qa/performance/BackgroundRenderer.h"
#include "tools/qa/performance/UILineRenderer.h"

namespace nibbets {

// The last minute of a measured value, over coloured bands that tell good values from bad ones.
class Graph : public Graphic {
 public:
  std::vector<GraphVerticalSection> sections;
  Ref<BackgroundRenderer> backgroundRenderer;
  Ref<UILineRenderer> lineRenderer;
  Ref<Label> textPrefab;
  float secondsToSave = 60;
  float bottomPadding = 30;
  bool useMaxValueForIndicator = false;  // set where high values are the bad ones

  void Init();
  void AddValue(float value);
  glm::vec4 GetColorForIndicator() const;
  static void describe(Type<Graph>& type);

 protected:
  void build(UiMesh& mesh, const Rect& area) override { mesh.addRect(area); }
};

}  // namespace nibbets
