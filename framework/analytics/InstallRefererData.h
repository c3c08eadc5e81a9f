#pragma once

#include <optional>

#include "framework/Prelude.h"

namespace nibbets {

// Where the player heard of the game, as the store tells it once. It is saved, so that the store need not be asked again.
struct InstallRefererData {
  static constexpr const char* SAVED_DATA_KEY = "install_referrer_json";

  std::optional<std::string> name, medium, source;

  InstallRefererData() = default;
  explicit InstallRefererData(const std::string& referrer);
  static std::optional<InstallRefererData> TryGetFromSavedData();
  std::string ToString() const;
  static void describe(Type<InstallRefererData>& type);
};

}  // namespace nibbets
