#pragma once

#include "engine/platform/Platform.h"

namespace engine {

// A device for tests, which set its values here.
class ScriptedPlatform : public Platform {
 public:
  Reachability network = Reachability::Wifi;
  std::string languageName = "English";
  int usedMegabytes = 100;
  int totalMegabytes = 4000;
  std::string clipboard;
  std::unique_ptr<JavaBridge> bridge = std::make_unique<JavaBridge>();  // the base class: no Java library exists

  Reachability reachability() const override { return network; }
  std::string language() const override { return languageName; }
  int usedMemory() const override { return usedMegabytes; }
  int totalMemory() const override { return totalMegabytes; }
  void copyToClipboard(const std::string& text) override { clipboard = text; }
  JavaBridge& java() override { return *bridge; }
};

}  // namespace engine
