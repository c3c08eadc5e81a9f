/*
 * Lets a finger move the window and a button switch it between two states. Subclasses show or hide
 * their parts in OnExpand and OnCollapse, and the window then takes on the height of its children.
 */
#include "tools/qa/performance/KivoDragableUI.h"

namespace nibbets {
namespace {
constexpr float kEdges = 50;  // pixels above, below and between the parts of the window, all together
}

void KivoDragableUI::describe(Type<KivoDragableUI>& type) {
  type.field("expandCollapseButton", &KivoDragableUI::expandCollapseButton)
      .field("expandCollapseButtonText", &KivoDragableUI::expandCollapseButtonText);
}

void KivoDragableUI::onCreated() {
  expandCollapseButton->onClick.add(this, &KivoDragableUI::OnExpandCollapse);
  expandCollapseButtonText->setText(EXPAND_TEXT);
}

// Keeping the distance from the press to the window stops the window from jumping to the finger
// when the drag begins.
void KivoDragableUI::onBeginDrag(const PointerEvent& event) { offset = transform->position() - glm::vec3(event.pressPosition, 0); }
void KivoDragableUI::onDrag(const PointerEvent& event) { transform->setPosition(glm::vec3(event.position, 0) + offset); }

void KivoDragableUI::OnExpandCollapse() {
  expanded = !expanded;
  expandCollapseButtonText->setText(expanded ? COLLAPSE_TEXT : EXPAND_TEXT);
  if (expanded)
    OnExpand();
  else
    OnCollapse();
  // Comes last, because OnExpand or OnCollapse may just have changed the children's heights.
  FitHeight();
}

void KivoDragableUI::FitHeight() {
  float height = kEdges;
  for (auto* child : transform->children()) height += UiRect::of(child->object)->height();
  UiRect::of(object)->setHeight(height);
}

}  // namespace nibbets
