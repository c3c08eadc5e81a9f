#pragma once

#include "tools/qa/performance/GraphVerticalSection.h"

namespace nibbets {

// The line of a graph. It is drawn directly over everything else, so that no mesh has to be built anew in the frames
// that are being measured.
class UILineRenderer : public Component {
 public:
  int dataLength = 60;  // number of values that are kept
  float lineWidth = 2;  // pixels
  glm::vec4 color{1};
  float startValue = 0;  // share of the height at which the line starts, until there are values

  // `background`: the rectangle that the line is drawn over; without it, the parent's.
  void Init(float seconds, Ref<UiRect> background = {});
  void SetSections(const std::vector<GraphVerticalSection>& sections);
  void AddValue(float value);
  // The extremes of the kept values, as shares of the graph's height.
  float MinValue() const { return minValue; }
  float MaxValue() const { return maxValue; }
  glm::vec4 MinValueColor() const { return minValueColor; }
  glm::vec4 MaxValueColor() const { return maxValueColor; }
  const std::vector<float>& Data() const { return data; }

  void onEnabled() override { start(Draw()); }
  static void describe(Type<UILineRenderer>& type);

 private:
  Routine Draw();
  void DrawLine() const;
  float HeightOf(float value) const;
  glm::vec4 ColorOf(float height) const;

  std::vector<float> data;  // heights, the oldest first
  Ref<UiRect> parentRectTransform;
  std::vector<GraphVerticalSection> sections;
  float maxVerticalValue = 1, totalSectionsSize = 0;
  float minTimeForElement = 1;  // seconds for each value
  double lastUpdated = 0;
  float minValue = 1, maxValue = 0;
  glm::vec4 minValueColor{1}, maxValueColor{1};
};

}  // namespace nibbets
