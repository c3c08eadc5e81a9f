#pragma once

#include "framework/SDKDebug.h"

namespace nibbets {

// The pulse client's lines in the log of outside services, which only testers see. They hold whole requests, too much
// for the game's own log.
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
