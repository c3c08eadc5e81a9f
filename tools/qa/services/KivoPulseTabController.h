#pragma once

#include "engine/ui/Label.h"
#include "engine/ui/TextInput.h"
#include "tools/qa/LogEntry.h"

namespace nibbets {

struct EventConfig;

// The testers' page about the pulse service: the id of this installation, the sampling value that decides which events
// it sends, and the events that the service wants.
class KivoPulseTabController : public Component {
 public:
  Ref<TextInput> percentageInputField;
  Ref<LogEntry> eventEntry;
  Ref<Transform> eventContentsParent;
  Ref<Label> userIDText;

  void OnClickUserId();
  void SetCurrentValue();

  void onEnabled() override;
  void onDisabled() override;
  static void describe(Type<KivoPulseTabController>& type);

 private:
  void Refresh();
  void ShowUserId();
  void AddEvents();
  static std::string Description(const EventConfig& event);
  bool eventsAdded = false;
};

}  // namespace nibbets
