#pragma once

#include "framework/SDKDebug.h"

namespace nibbets {

// The pulse client's lines in the log of the outside services, which testers see and which holds only so many. Whole
// requests stand in it, so none of this goes into the game's own log.
class KivoPulseLog {
 public:
  static void Info(const std::string& text) { Write("grey", text); }
  static void Error(const std::string& text) { Write("red", text); }
  static void Request(const std::string& text) { Write("green", text); }

 private:
  static void Write(const std::string& colour, const std::string& text) {
    SDKDebug::Log(SDKDebug::ServiceName::KivoPulse, "<color=" + colour + ">" + text + "</color>");
  }
};

}  // namespace nibbets
