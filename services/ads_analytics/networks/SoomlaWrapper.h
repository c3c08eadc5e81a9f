#pragma once

#include "framework/configuration/PackageVersions.h"

namespace nibbets {

// Starts the library that watches the quality of advertisements. The remote configuration counts as loaded only after
// the library has started or failed to, or after `TIME_OUT_SECONDS`.
class SoomlaWrapper {
 public:
  static void Init();  // at load time
  static void OnAppConfigInitialized();
  static bool is_initialized() { return *initialized; }
  static std::string RandomString(int length);

 private:
  static constexpr double TIME_OUT_SECONDS = 5;
  static void SetAppConfigLoaded();
  static inline Static<bool> initialized;
};

class SoomlaPackageVersions : public IOnPackageVersionAdd {
 public:
  void OnPackageVersionAdd() override;
};

}  // namespace nibbets
