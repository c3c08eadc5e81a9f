#pragma once

#include "engine/ui/ScrollView.h"
#include "tools/qa/DebugLog.h"
#include "tools/qa/LogEntry.h"

namespace nibbets {

// A tab of text rows: versions, the game's log, or the log of the outside services. A line that repeats the one before
// only raises that line's counter.
class ContentText : public Component {
 public:
  Ref<Transform> transform_content_list;
  Ref<LogEntry> prefab_log_entry;
  Ref<ScrollView> scrollRect;
  Ref<Label> stop_button_text;
  std::vector<glm::vec4> log_colors;
  int rows_limit = 50;
  bool isSDKLogs = false;

  static constexpr float kNearTheEnd = 40;  // a list that is scrolled this close to its end stays there when rows are added
  static constexpr int NO_FILTER = -1;
  Ref<LogEntry> AddLog(const std::string& text, int colour, int filter = NO_FILTER);
  void AddLog(const DebugLog& log);

  void ChangePauseState();
  void ClearWarningIndicator();
  void SaveLogs(bool debug_logs);
  void CopyLogs(bool debug_logs);
  static void PrintLog(const std::string& text);

  void onEnabled() override;
  void onFrame() override;
  static void describe(Type<ContentText>& type);

 private:
  static std::string GetContentText(bool debug_logs);
  static std::string GetLogsText();
  void FillLogs();
  void ScrollDown();

  int shouldScrollDown = 0;
  std::optional<DebugLog> lastDebugLog;
  Ref<LogEntry> lastLogEntry;
};

}  // namespace nibbets
