#pragma once

#include "tools/qa/performance/GraphVerticalSection.h"

namespace nibbets {

// Draws the bands behind a graph, with labels for their values and for the time.
class BackgroundRenderer : public Graphic {
 public:
  std::vector<Ref<Label>> horizontalSection;  // from the oldest moment to the present

  void SetSections(const std::vector<GraphVerticalSection>& sections);
  void SetSecondsToSave(float seconds);
  void CreateLegend(Ref<Label> textPrefab);
  static void describe(Type<BackgroundRenderer>& type);

 protected:
  void build(UiMesh& mesh, const Rect& area) override;

 private:
  std::vector<GraphVerticalSection> sections;
};

}  // namespace nibbets
