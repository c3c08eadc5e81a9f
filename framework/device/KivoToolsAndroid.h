/*
 * Forwards the bridge interface to Java methods by name. Call is for methods without an answer and
 * Ask for those with one, and both test IsReady first, so callers need no check of their own. The
 * handles they use are filled by SetUp, which runs from Init.
 */
#pragma once

#include "engine/java/Java.h"
#include "framework/device/IKivoToolsNativeBridge.h"

namespace nibbets {

// Calls the Java class of the tools library. While that class is missing, calls do nothing and answers are neutral.
class KivoToolsAndroid : public IKivoToolsNativeBridge {
 public:
  static constexpr int WATCHDOG_TIMEOUT = 3000;  // milliseconds

  void Init(const std::string& eventObjectName) override;
  void SetDebugMode(bool enabled) override { Call("setDebugMode", enabled); }
  // The result tells whether the library is there, not whether the value was stored.
  bool SetValue(const std::string& key, const std::string& value) override {
    Call("setValue", key, value);
    return IsReady();
  }
  std::string GetValue(const std::string& key, const std::string& otherwise) override;
  void RemoveValue(const std::string& key) override { Call("removeValue", key); }
  bool ContainsDataInPackage(const std::string& text) override { return Ask<bool>(false, "containsDataInPackage", text); }
  void RequestDeviceId() override { Call("requestDeviceId"); }
  void RequestInstallReferer() override { Call("requestInstallReferer"); }
  void SetProductionAppId(const std::string& id) override { Call("setProductionAppId", id); }
  void SetPlatformName(const std::string& name) override { Call("setPlatformName", name); }
  // Only starts the request. The answer arrives later as a message to the object named in Init,
  // and KivoTools matches it by operation and enciphered key.
  void GetValueAsync(const std::string& key, const std::string& otherwise) override { Call("getValueAsync", key, otherwise); }
  void SetValueAsync(const std::string& key, const std::string& value) override { Call("setValueAsync", key, value); }
  void RemoveValueAsync(const std::string& key) override { Call("removeValueAsync", key); }
  std::string GetSharedStoragePath() override { return {}; }
  std::string encryptAES256(const std::string&) override { return {}; }
  std::string decryptAES256(const std::string&) override { return {}; }
  // Without the library the answer is -1, which cannot be mistaken for a real amount of memory.
  int GetCurrentlyUsedMemory() override { return Ask<int>(-1, "getCurrentlyUsedMemory"); }
  int GetTotalAvailableMemory() override { return Ask<int>(-1, "getTotalAvailableMemory"); }
  std::string GetSharedPrefsValue(const std::string&) override { return Ask<std::string>("", "getSharedPrefsValue"); }

 private:
  bool IsReady() const { return activity && nativeBridge; }
  void SetUp(const std::string& eventObjectName);
  template <class... Arguments>
  void Call(const std::string& method, const Arguments&... arguments) {
    if (IsReady()) nativeBridge.call(method, arguments...);
  }
  // Callers name Result themselves: deduced from a neutral value of "" it would be a character
  // pointer instead of std::string.
  template <class Result, class... Arguments>
  Result Ask(Result neutral, const std::string& method, const Arguments&... arguments) {
    return IsReady() ? nativeBridge.call<Result>(method, arguments...) : neutral;
  }

  engine::JavaObject activity, context, nativeBridge;
};

}  // namespace nibbets
