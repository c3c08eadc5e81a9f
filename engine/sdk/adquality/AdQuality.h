#pragma once

#include <functional>
#include <string>

#include "engine/sdk/Sdk.h"

namespace engine {

// What the library needs to know when it starts, and the functions that it calls with the result.
struct AdQualityConfiguration {
  std::string userId;
  bool isUserIdSet = false;
  bool testMode = false;
  bool coppa = false;  // the player counts as a child
  std::function<void()> succeeded;
  std::function<void(int code, const std::string& text)> failed;
};

// Watches which advertisements are shown.
class AdQuality : public Sdk<AdQuality> {
 public:
  virtual ~AdQuality() = default;
  virtual void setConsent(bool given) = 0;
  virtual void init(const std::string& appKey, AdQualityConfiguration configuration) = 0;

  static std::unique_ptr<AdQuality> makeDefault();
  static void registerTypes();
};

}  // namespace engine
