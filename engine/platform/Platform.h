#pragma once

#include <memory>
#include <string>

#include "engine/java/Java.h"

namespace engine {

enum class Reachability { None, Mobile, Wifi };
enum class ScreenSleep { System, Never };

// What the device under the game can tell and do. There is the real one and, for tests, one whose values are set.
class Platform {
 public:
  virtual ~Platform() = default;

  // The game never runs inside an editor, and what it runs on is a desktop.
  static constexpr bool isEditor = false;
  static constexpr const char* kind = "desktop player";

  virtual Reachability reachability() const = 0;
  virtual std::string language() const = 0;  // by its English name, "Unknown" for one without
  virtual int usedMemory() const = 0;        // megabytes, by this process
  virtual int totalMemory() const = 0;       // megabytes, of the device
  virtual void copyToClipboard(const std::string& text) = 0;
  virtual JavaBridge& java() = 0;

  // Whether the screen may go dark by itself.
  virtual void setScreenSleep(ScreenSleep sleep) { screenSleep_ = sleep; }
  ScreenSleep screenSleep() const { return screenSleep_; }

  static void use(std::unique_ptr<Platform> platform);

 private:
  ScreenSleep screenSleep_ = ScreenSleep::System;
};

// The one in use; the real one unless another was set.
Platform& platform();

}  // namespace engine
