#pragma once

#include "framework/ConsoleListener.h"

namespace nibbets {

// Passes the events of the game on to the testers' console.
class ConsoleEar : public IConsoleListener {
 public:
  static void Register() { ConsoleListener::SetListener(std::make_shared<ConsoleEar>()); }

  bool IsOpen() override;
  bool AddPage(const std::string& name, const std::string& pageTemplate) override;
  void AddVersions(const std::vector<PackageVersion>& versions) override;
  void AddDebugService(SDKDebug::ServiceName service) override;
  void AddLog(SDKLog log) override;
  void RefreshAds() override;
  void UpdateLastAdInfo(const std::string& network, const std::string& type, bool reward_given) override;
};

}  // namespace nibbets
