/*
 * Paints the coloured bands of a graph from the bottom up and places the labels for values and
 * times. Graph passes the sections with the highest value first, so drawing and legend both walk
 * the list backwards. SetSections has to run before CreateLegend, which needs the sections and the
 * height they give.
 */
#include "tools/qa/performance/BackgroundRenderer.h"

#include <ranges>

namespace nibbets {

void BackgroundRenderer::describe(Type<BackgroundRenderer>& type) {
  type.base<Graphic>().field("horizontalSection", &BackgroundRenderer::horizontalSection);
}

void BackgroundRenderer::SetSections(const std::vector<GraphVerticalSection>& newSections) {
  sections = newSections;
  float height = 0;
  for (auto& section : sections) height += static_cast<float>(section.size);
  rect().setHeight(height);
  redraw();
}

void BackgroundRenderer::build(UiMesh& mesh, const Rect& area) {
  float y = area.y;
  for (auto& section : sections | std::views::reverse) {
    const auto height = static_cast<float>(section.size);
    mesh.addRect({area.x, y, area.width, height}, {}, section.color);
    y += height;
  }
}

void BackgroundRenderer::CreateLegend(Ref<Label> textPrefab) {
  float height = 0;
  for (auto& section : sections | std::views::reverse) {
    height += static_cast<float>(section.size);
    // A label made by an earlier call is used again; without a prefab, bands that have no label
    // are left out.
    if (!section.textElement && textPrefab) section.textElement = instantiate(textPrefab, transform);
    if (!section.textElement) continue;
    auto& place = *section.textElement->transform;
    const auto local = place.localPosition();
    place.setLocalPosition({local.x, rect().rect().y + height - section.textElement->rect().height() / 2, local.z});
    section.textElement->setText(std::to_string(section.value));
  }
}

void BackgroundRenderer::SetSecondsToSave(float seconds) {
  const auto count = static_cast<float>(horizontalSection.size());
  // A single label would make the steps below divide by zero. Sixty seconds and four labels give
  // -60s, -40s, -20s and -0s.
  if (count < 2) return;
  float ago = seconds, x = rect().rect().x;
  for (auto& label : horizontalSection) {
    if (!label) continue;
    const auto local = label->transform->localPosition();
    label->transform->setLocalPosition({x, local.y, local.z});
    label->setText("-" + std::to_string(static_cast<int>(ago)) + "s");
    ago -= seconds / (count - 1);
    x += rect().width() / (count - 1);
  }
}

}  // namespace nibbets
