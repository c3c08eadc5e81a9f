#pragma once

#include <memory>

#include "framework/SDKDebug.h"
#include "framework/configuration/PackageVersion.h"

namespace nibbets {

// The events of the game that the testers' console shows.
class IConsoleListener {
 public:
  virtual ~IConsoleListener() = default;
  virtual bool IsOpen() = 0;
  virtual bool AddPage(const std::string& name, const std::string& pageTemplate) = 0;  // false while there is no console yet
  virtual void AddVersions(const std::vector<PackageVersion>& versions) = 0;
  virtual void AddDebugService(SDKDebug::ServiceName service) = 0;
  virtual void AddLog(SDKLog log) = 0;
  virtual void RefreshAds() = 0;
  virtual void UpdateLastAdInfo(const std::string& network, const std::string& type, bool reward_given) = 0;
};

// Passes events on to the testers' console, without which they are dropped. The game knows no other part of the
// console.
class ConsoleListener {
 public:
  using Base = IConsoleListener;

  static void SetListener(std::shared_ptr<Base> newListener) { *listener = std::move(newListener); }

  static bool IsOpen() { return *listener && (*listener)->IsOpen(); }
  static bool AddPage(const std::string& name, const std::string& pageTemplate) { return *listener && (*listener)->AddPage(name, pageTemplate); }
  static void AddVersions(const std::vector<PackageVersion>& versions) {
    if (*listener) (*listener)->AddVersions(versions);
  }
  static void AddDebugService(SDKDebug::ServiceName service) {
    if (*listener) (*listener)->AddDebugService(service);
  }
  static void AddLog(SDKLog log) {
    if (*listener) (*listener)->AddLog(std::move(log));
  }
  static void RefreshAds() {
    if (*listener) (*listener)->RefreshAds();
  }
  static void UpdateLastAdInfo(const std::string& network, const std::string& type, bool reward_given) {
    if (*listener) (*listener)->UpdateLastAdInfo(network, type, reward_given);
  }

 private:
  static inline Static<std::shared_ptr<Base>> listener;
};

}  // namespace nibbets
