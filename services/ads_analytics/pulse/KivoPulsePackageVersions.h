#pragma once

#include "framework/configuration/PackageVersions.h"

namespace nibbets {

// The version of the pulse client, which is sent with each event.
class KivoPulsePackageVersions : public IOnPackageVersionAdd {
 public:
  void OnPackageVersionAdd() override;
  static int GetMajorVersion() { return NumberAt(0); }
  static int GetMinorVersion() { return NumberAt(1); }

 private:
  static constexpr const char* VERSION = "2.0.14";
  static int NumberAt(std::size_t place);
};

}  // namespace nibbets
