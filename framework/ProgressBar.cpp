/*
 * Redraws the bar from its stored value and finishes in two steps: the Update that draws 1 or more
 * sets the done flag, and the next one raises the event and drops the handlers.
 */
#include "framework/ProgressBar.h"

namespace nibbets {

void ProgressBar::onCreated() {
  m_fillImage = object->get<Image>();
  m_fillText = object->getInChildren<Label>(Inactive::Include);
  m_value = 0;
  m_isDone = false;
}

void ProgressBar::Update() {
  if (m_isDone) {
    OnDoneEvent();
    OnDoneEvent.clear();
    OnChangeEvent.clear();
    return;
  }
  // The cast truncates, so 0.999 shows as 99%.
  const int percent = static_cast<int>(m_value * 100);
  OnChangeEvent(static_cast<float>(percent));
  if (m_fillImage) m_fillImage->setFillAmount(m_value);
  if (m_fillText) m_fillText->setText(m_value > 1 ? " Done!" : std::to_string(percent) + "%");
  m_isDone = m_value >= 1;
}

}  // namespace nibbets
