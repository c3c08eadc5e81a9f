#pragma once

#include <string_view>

#include "engine/ui/Image.h"
#include "tools/qa/performance/Graph.h"

namespace nibbets {

// A line of the performance pop-up: a value, a marker whose colour tells how good the value was lately, and a graph
// that can be shown below.
class Indicator : public Component {
 public:
  Ref<Label> text;
  Ref<Image> image;
  Ref<Graph> graph;  // none for values without a history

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
