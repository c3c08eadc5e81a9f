#pragma once

#include "engine/java/JavaStandIn.h"
#include "engine/platform/Platform.h"

namespace engine {

// The device that the game really runs on.
class DevicePlatform : public Platform {
 public:
  Reachability reachability() const override;
  std::string language() const override;
  int usedMemory() const override;
  int totalMemory() const override;
  void copyToClipboard(const std::string& text) override;
  JavaBridge& java() override;

  // Returns "German" for "de_DE.UTF-8".
  static std::string languageOf(const std::string& locale);

 private:
  std::unique_ptr<StandInJava> java_;  // made on first use, since it needs the settings
};

}  // namespace engine
