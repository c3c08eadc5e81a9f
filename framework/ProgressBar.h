#pragma once

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "framework/Prelude.h"

namespace nibbets {

// A bar that fills from 0 to 1. `OnDone` is raised once, in the frame after the full bar was drawn.
class ProgressBar : public Component {
 public:
  float Value() const { return m_value; }
  void SetValue(float value) { m_value = value; }
  HandlerToken OnChange(std::function<void(float)> method) { return OnChangeEvent.add(std::move(method)); }
  HandlerToken OnDone(std::function<void()> method) { return OnDoneEvent.add(std::move(method)); }
  void Update();

  void onCreated() override;
  void onFrame() override { Update(); }

 private:
  Ref<Image> m_fillImage;
  Ref<Label> m_fillText;
  float m_value = 0;
  bool m_isDone = false;
  Event<float> OnChangeEvent;
  Event<> OnDoneEvent;
};

}  // namespace nibbets
