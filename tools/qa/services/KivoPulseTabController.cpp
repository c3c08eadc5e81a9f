/*
 * Shows the state of the pulse service and lets a tester change the sampling percentage. Refresh
 * fills the page when it is enabled and again when the service reports that it has started,
 * because the configuration may be absent before then. The event entries are created once and stay
 * for the life of the page.
 */
#include "tools/qa/services/KivoPulseTabController.h"

#include "engine/core/Post.h"
#include "engine/platform/Platform.h"
#include "engine/text/NumberText.h"
#include "framework/MathUtils.h"
#include "services/ads_analytics/pulse/KivoPulseWrapper.h"

namespace nibbets {

void KivoPulseTabController::describe(Type<KivoPulseTabController>& type) {
  type.field("percentageInputField", &KivoPulseTabController::percentageInputField)
      .field("eventEntry", &KivoPulseTabController::eventEntry)
      .field("eventContentsParent", &KivoPulseTabController::eventContentsParent)
      .field("userIDText", &KivoPulseTabController::userIDText)
      .method("OnClickUserId", &KivoPulseTabController::OnClickUserId)
      .method("SetCurrentValue", &KivoPulseTabController::SetCurrentValue);
}

void KivoPulseTabController::onEnabled() {
  Refresh();
  // Refresh has already run once for a service that is up; this covers one that starts later.
  // onDisabled removes the same handler, so enabling the page again does not register it twice.
  KivoPulseWrapper::onInitialized.add(this, &KivoPulseTabController::Refresh);
}

void KivoPulseTabController::onDisabled() { KivoPulseWrapper::onInitialized.remove(this, &KivoPulseTabController::Refresh); }

void KivoPulseTabController::Refresh() {
  ShowUserId();
  // At most ten characters are kept: a value written as 0.123456789012 appears as 0.12345678.
  percentageInputField->setText(
      NumberText::write(KivoPulseWrapper::UserPercentage(), std::string(KivoPulseWrapper::DOUBLE_FORMAT_TEXT)).substr(0, 10));
  // While there is no configuration the flag stays false, so the next Refresh tries again.
  if (!eventsAdded && KivoPulseWrapper::Config()) AddEvents();
}

void KivoPulseTabController::ShowUserId() { userIDText->setText("User ID: " + std::to_string(KivoPulseWrapper::UserID())); }

// Needs a loaded configuration, which Refresh checks. Either list of events may be missing and is
// then skipped.
void KivoPulseTabController::AddEvents() {
  eventsAdded = true;
  for (auto* events : {&KivoPulseWrapper::Config()->defaultEvents, &KivoPulseWrapper::Config()->customEvents})
    if (*events)
      for (auto& event : **events) instantiate(eventEntry, eventContentsParent)->Init(Description(event));
}

std::string KivoPulseTabController::Description(const EventConfig& event) {
  // A limit of 3 is shown as "3"; zero or less is shown as "infinite".
  const auto times = event.mts > 0 ? std::to_string(event.mts) : std::string("infinite");
  std::string text = event.ev + "\nEnabled: " + (event.en ? "True" : "False") + "\nMaximum times event can be tracked: " + times +
                     "\nMaximum amount of additional parameters: " + std::to_string(event.mp) +
                     "\nPercentage of events tracked: " + NumberText::write(event.p) + "\n";
  // Without parameters the text ends here, so no empty heading appears.
  if (!event.pr || event.pr->empty()) return text;
  text += "Custom Parameters: \n";
  for (auto& parameter : *event.pr) text += "  '" + parameter.k + "': '" + parameter.v + "'\n";
  return text;
}

void KivoPulseTabController::OnClickUserId() {
  platform().copyToClipboard(std::to_string(KivoPulseWrapper::UserID()));
  userIDText->setText("User ID copied");
  // The page may be gone a second later, so the reference is tested before the id is put back.
  delay(1, [tab = Ref<KivoPulseTabController>(this)] {
    if (tab) tab->ShowUserId();
  });
}

void KivoPulseTabController::SetCurrentValue() { KivoPulseWrapper::SetUserEventsPercentage(MathUtils::ParseDouble(percentageInputField->text())); }

}  // namespace nibbets
