#pragma once

#include <vector>

#include "framework/Prelude.h"
#include "framework/configuration/PackageVersion.h"

namespace nibbets {

// A group of packages that belong together. Each group is a registered type, by which the console finds it.
class IOnPackageVersionAdd : public Mortal {
 public:
  virtual void OnPackageVersionAdd() = 0;
  static void describe(Type<IOnPackageVersionAdd>&) {}

 protected:
  static void Add(const std::vector<PackageVersion>& versions);
};

class PackageVersions {
 public:
  static void Init();  // lists all families on the console
};

class ZelkaroBasePackageVersions : public IOnPackageVersionAdd {
 public:
  void OnPackageVersionAdd() override;
};
class ZelkaroIntroV4PackageVersions : public IOnPackageVersionAdd {
 public:
  void OnPackageVersionAdd() override;
};
class FirebaseCorePackageVersions : public IOnPackageVersionAdd {
 public:
  void OnPackageVersionAdd() override;
};

}  // namespace nibbets
