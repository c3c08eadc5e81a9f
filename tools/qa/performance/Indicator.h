#pragma once

#include <string_view>

#include "engine/ui/Image.h"
#include "tools/qa/performance/Graph.h"

namespace nibbets {

// A line of the performance pop-up: a value, a marker in the colour of how good it was lately, and a graph that can be
// shown below it.
class Indicator : public Component {
 public:
  Ref<Label> text;
  Ref<Image> image;
  Ref<Graph> graph;  // none: the value has no past

  void SetValue(std::string_view characters, float value);
  void SetValue(glm::vec4 color, const std::string& newText);
  void Expand() { ShowGraph(true); }
  void Collapse() { ShowGraph(false); }
  void onStarted() override;
  static void describe(Type<Indicator>& type);

 private:
  void ShowGraph(bool shown);
};

}  // namespace nibbets
