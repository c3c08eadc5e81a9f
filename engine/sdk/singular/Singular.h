#pragma once

#include <string>

#include "engine/core/Event.h"
#include "engine/data/Json.h"
#include "engine/scene/Component.h"
#include "engine/sdk/Sdk.h"
#include "engine/types/Type.h"

namespace engine {

// What an advertisement earned. Unknown texts are empty.
struct SingularRevenue {
  std::string platform;
  std::string currency;
  double value = 0;
  std::string adUnitId, adUnitName, impressionId, networkName, placementName, adType;

  static void describe(Type<SingularRevenue>& type);
};

// The library that finds out which advertisements brought players to the game, in its mode for children.
class Singular : public Sdk<Singular> {
 public:
  virtual ~Singular() = default;
  virtual void setSessionTimeout(int seconds) = 0;
  virtual bool isTrackingStopped() = 0;
  virtual void resumeTracking() = 0;
  virtual void stopTracking() = 0;
  virtual void limitDataSharing(bool on) = 0;
  virtual void trackUnder13() = 0;
  virtual void start(const std::string& key, const std::string& secret) = 0;
  virtual void event(const std::string& name,
                     const Json& attributes = Json::object()) = 0;  // attributes keep their order
  virtual void revenue(const SingularRevenue& revenue) = 0;

  Event<int> conversionValueUpdated;

  static std::unique_ptr<Singular> makeDefault();
  static void registerTypes();
};

// The library's object in a scene, with the key and the secret that start the library.
class SingularObject : public Component {
 public:
  std::string apiKey;
  std::string apiSecret;
  static void describe(Type<SingularObject>& type);
};

}  // namespace engine
