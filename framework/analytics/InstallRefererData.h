#pragma once

#include <optional>

#include "framework/Prelude.h"

namespace nibbets {

// The campaign through which the player found the game. The store is asked once, and the answer is saved.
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
