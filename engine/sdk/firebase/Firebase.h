#pragma once

#include <string>

#include "engine/core/Async.h"
#include "engine/data/Json.h"
#include "engine/sdk/Sdk.h"

namespace engine {

// The library that counts what players do.
class Firebase : public Sdk<Firebase> {
 public:
  enum class Status { Available, UnavailableOther };

  virtual ~Firebase() = default;
  virtual Signal<Status> checkDependencies() = 0;
  virtual void setCollectionEnabled(bool on) = 0;
  // `parameters` are texts, whole numbers or real ones, and keep their order.
  virtual void logEvent(const std::string& name, const Json& parameters = Json::object()) = 0;

  static std::unique_ptr<Firebase> makeDefault();
  static void registerTypes();
};

}  // namespace engine
