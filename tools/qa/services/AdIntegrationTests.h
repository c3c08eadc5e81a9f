#pragma once

#include "framework/configuration/AppConfigRecords.h"
#include "tools/qa/services/PackageTest.h"

namespace nibbets {

// Whether a network of advertisements is in the build, has got its keys and has started.
class AdNetworkTest : public PackageTest {
 public:
  Result CheckIfConfigsWereLoaded() override;
  Result CheckIfPackagesInitialised() override;

 protected:
  AdNetworkTest(const std::string& name, int service_id, Texts classes) : PackageTest(name, {}, std::move(classes)), service_id(service_id) {}
  // The keys that are set; none if the network cannot start with them.
  virtual Texts KeysOf(const AppConfigAdNetworkSettings& settings) const { return WithoutEmpty({settings.key1, settings.key1_no_comp}); }

 private:
  const int service_id;
};

// Also checks the other networks whose advertisements this one delivers: each of them must be in the build.
class IronSourceTest : public AdNetworkTest {
 public:
  IronSourceTest();
  Result CheckIfScriptingSymbolsWereAdded() override;

 protected:
  Texts KeysOf(const AppConfigAdNetworkSettings& settings) const override;

 private:
  bool needed_symbols_updated = false;
};

class KidozTest : public AdNetworkTest {
 public:
  KidozTest();
};

class SuperAwesomeTest : public AdNetworkTest {
 public:
  SuperAwesomeTest();
};

// The maker's own advertisements need no keys.
class KivoAdsTest : public AdNetworkTest {
 public:
  KivoAdsTest();
  Result CheckIfConfigsWereLoaded() override { return Result::Succeeded; }
};

// Checks the library that watches the quality of advertisements.
class SoomlaTest : public PackageTest {
 public:
  SoomlaTest();
  Result CheckIfConfigsWereLoaded() override;
  Result CheckIfPackagesInitialised() override;
};

// Only the games of one publisher may read the device's identifier for advertisements.
class AdvertisingIDIntegrationTest : public IntegrationTest {
 public:
  Results TestIntegration() override;
};

}  // namespace nibbets
