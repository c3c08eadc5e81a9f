#pragma once

#include <memory>
#include <string>

#include "engine/java/Java.h"

namespace engine {

enum class Reachability { None, Mobile, Wifi };

// What the device under the game knows and can do. DevicePlatform is the real one; tests use a ScriptedPlatform.
class Platform {
 public:
  virtual ~Platform() = default;

  // The game never runs inside an editor, and its device is always a desktop.
  static constexpr bool isEditor = false;
  static constexpr const char* kind = "desktop player";

  virtual Reachability reachability() const = 0;
  virtual std::string language() const = 0;  // the English name of the language, "Unknown" for an unknown code
  virtual int usedMemory() const = 0;        // megabytes, by this process
  virtual int totalMemory() const = 0;       // megabytes, of the device
  virtual void copyToClipboard(const std::string& text) = 0;
  virtual JavaBridge& java() = 0;

  static void use(std::unique_ptr<Platform> platform);
};

// The platform in use; a DevicePlatform unless `Platform::use` has set another.
Platform& platform();

}  // namespace engine
