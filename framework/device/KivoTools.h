#pragma once

#include <deque>
#include <functional>
#include <map>
#include <memory>

#include "engine/core/BackgroundTask.h"
#include "framework/analytics/InstallRefererData.h"
#include "framework/device/IKivoToolsNativeBridge.h"

namespace nibbets {

// The game's only access to the maker's tools library on a device: identifiers, the install referrer, memory figures,
// and a separate store in which names and values are enciphered.
class KivoTools : public Component {
 public:
  static inline Single<KivoTools> instance;
  static inline StaticEvent<std::string> onReceivedDeviceAppSetId;
  static inline StaticEvent<std::string> onReceivedANR;
  static inline StaticEvent<InstallRefererData> onReceivedInstallReferer;

  void SetDebugMode(bool enabled) { kivoTools->SetDebugMode(enabled); }
  void SetPlatformName(const std::string& name) { kivoTools->SetPlatformName(name); }
  void SetProductionAppId(const std::string& id) { kivoTools->SetProductionAppId(id); }
  bool ContainsDataInPackage(const std::string& text) { return kivoTools->ContainsDataInPackage(text); }
  void RequestDeviceId() { kivoTools->RequestDeviceId(); }
  void RequestInstallReferer();
  int GetCurrentlyUsedMemory() { return kivoTools->GetCurrentlyUsedMemory(); }
  int GetTotalAvailableMemory() { return kivoTools->GetTotalAvailableMemory(); }
  std::string GetSharedPrefValue(const std::string& key) { return kivoTools->GetSharedPrefsValue(key); }
  std::string GetSharedStoragePath() { return kivoTools->GetSharedStoragePath(); }
  std::string EncryptAES256(const std::string& text) { return kivoTools->encryptAES256(text); }
  std::string DecryptAES256(const std::string& text) { return kivoTools->decryptAES256(text); }

  // Returns false and stores nothing while the settings name no password for the enciphering.
  bool SetValue(const std::string& key, const std::string& value);
  std::string GetValue(const std::string& key, const std::string& otherwise = "");
  void RemoveValue(const std::string& key);
  // Calls for the same key run one after the other, those for different keys side by side.
  void GetValueAsync(const std::string& key, std::function<void(const std::string&)> callback, const std::string& otherwise = "");
  void SetValueAsync(const std::string& key, const std::string& value, std::function<void(bool)> callback = {});

  void OnReceiveNativeEvent(std::string text);  // called by the library, as a message

  void onCreated() override;
  void onStarted() override;
  static void describe(Type<KivoTools>& type);

 private:
  struct AsyncData {
    std::string operation, key, value;
  };
  void Init();
  void TryInvokeEvent(const std::string& key, const std::string& value);
  void AddOperation(const std::string& key, std::function<void()> begin);
  void EndOperation(const std::string& key);
  Routine GetOperation(std::string key, std::function<void(const std::string&)> callback, std::string otherwise);
  Routine SetOperation(std::string key, std::string value, std::function<void(bool)> callback);
  std::optional<AsyncData> TakeAnswer(const std::string& operation, const std::string& encipheredKey);

  std::unique_ptr<IKivoToolsNativeBridge> kivoTools;
  std::map<std::string, std::deque<std::function<void()>>> pending_operations;
  std::vector<AsyncData> receivedAsyncValues;
};

}  // namespace nibbets
