/*
 * Sets up the two layers of a graph, the bands and the line, from one list of sections and hands
 * measured values on to the line. Init has to run first, because it gives the line its time span
 * and its scale. Either layer may be absent.
 */
#include "tools/qa/performance/Graph.h"

#include <algorithm>

namespace nibbets {

void Graph::describe(Type<Graph>& type) {
  type.base<Graphic>()
      .field("sections", &Graph::sections)
      .field("backgroundRenderer", &Graph::backgroundRenderer)
      .field("lineRenderer", &Graph::lineRenderer)
      .field("textPrefab", &Graph::textPrefab)
      .field("secondsToSave", &Graph::secondsToSave)
      .field("bottomPadding", &Graph::bottomPadding)
      .field("useMaxValueForIndicator", &Graph::useMaxValueForIndicator);
}

void Graph::Init() {
  // Both layers read the list from its end to go upwards, so the highest value must come first.
  std::ranges::stable_sort(sections, std::greater(), &GraphVerticalSection::value);
  if (backgroundRenderer) {
    backgroundRenderer->SetSections(sections);
    backgroundRenderer->CreateLegend(textPrefab);
    backgroundRenderer->SetSecondsToSave(secondsToSave);
    // Read only now, since SetSections has just set this height.
    rect().setHeight(backgroundRenderer->rect().height() + bottomPadding);
  }
  if (!lineRenderer) return;
  lineRenderer->Init(secondsToSave, backgroundRenderer ? Ref<UiRect>(&backgroundRenderer->rect()) : Ref<UiRect>());
  lineRenderer->SetSections(sections);
}

void Graph::AddValue(float value) {
  if (lineRenderer) lineRenderer->AddValue(value);
}

glm::vec4 Graph::GetColorForIndicator() const {
  if (!lineRenderer) return glm::vec4(1);
  return useMaxValueForIndicator ? lineRenderer->MaxValueColor() : lineRenderer->MinValueColor();
}

}  // namespace nibbets
