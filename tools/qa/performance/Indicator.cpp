/*
 * Passes each new value to the text and, if there is one, to the graph, which then supplies the
 * colour of the marker. The graph is prepared in onStarted.
 */
#include "tools/qa/performance/Indicator.h"

namespace nibbets {

void Indicator::describe(Type<Indicator>& type) {
  type.field("text", &Indicator::text).field("image", &Indicator::image).field("graph", &Indicator::graph);
}

void Indicator::onStarted() {
  if (graph) graph->Init();
}

void Indicator::SetValue(std::string_view characters, float value) {
  text->setText(characters);
  if (!graph) return;
  graph->AddValue(value);
  image->setColour(graph->GetColorForIndicator());
}

void Indicator::SetValue(glm::vec4 color, const std::string& newText) {
  text->setText(newText);
  image->setColour(color);
}

void Indicator::ShowGraph(bool shown) {
  // Without this check a second Expand would add the graph's height to the line twice.
  if (!graph || graph->object->isActiveItself() == shown) return;
  graph->object->setActive(shown);
  auto& line = *UiRect::of(object);
  line.setHeight(line.height() + (shown ? 1 : -1) * graph->rect().height());
}

}  // namespace nibbets
