#pragma once

#include <string>

namespace nibbets {

// The calls of the maker's tools library on a device. The answers to requests come later, as events.
class IKivoToolsNativeBridge {
 public:
  virtual ~IKivoToolsNativeBridge() = default;
  virtual void Init(const std::string& eventObjectName) = 0;
  virtual void SetDebugMode(bool enabled) = 0;
  virtual bool SetValue(const std::string& key, const std::string& value) = 0;  // false when the value was not stored
  virtual std::string GetValue(const std::string& key, const std::string& otherwise) = 0;
  virtual void RemoveValue(const std::string& key) = 0;
  virtual bool ContainsDataInPackage(const std::string& text) = 0;
  virtual void RequestDeviceId() = 0;
  virtual void RequestInstallReferer() = 0;
  virtual void SetProductionAppId(const std::string& id) = 0;
  virtual void SetPlatformName(const std::string& name) = 0;
  virtual void GetValueAsync(const std::string& key, const std::string& otherwise) = 0;
  virtual void SetValueAsync(const std::string& key, const std::string& value) = 0;
  virtual void RemoveValueAsync(const std::string& key) = 0;
  virtual std::string GetSharedStoragePath() = 0;
  virtual std::string encryptAES256(const std::string& text) = 0;
  virtual std::string decryptAES256(const std::string& text) = 0;
  virtual int GetCurrentlyUsedMemory() = 0;
  virtual int GetTotalAvailableMemory() = 0;
  virtual std::string GetSharedPrefsValue(const std::string& key) = 0;
};

}  // namespace nibbets
