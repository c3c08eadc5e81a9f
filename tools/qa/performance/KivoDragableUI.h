#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "framework/Prelude.h"

namespace nibbets {

// A small window that testers can drag aside and expand.
class KivoDragableUI : public Component, public DragHandler {
 public:
  static constexpr const char *EXPAND_TEXT = "Expand", *COLLAPSE_TEXT = "Collapse";
  Ref<Button> expandCollapseButton;
  Ref<Label> expandCollapseButtonText;

  void onBeginDrag(const PointerEvent& event) override;
  void onDrag(const PointerEvent& event) override;
  virtual void OnExpand() {}
  virtual void OnCollapse() {}

  void onCreated() override;
  static void describe(Type<KivoDragableUI>& type);

 private:
  void OnExpandCollapse();
  void FitHeight();
  glm::vec3 offset{0};  // from the finger to the window's position
  bool expanded = false;
};

}  // namespace nibbets
