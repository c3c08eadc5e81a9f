/*
 * Passes calls to the native tools bridge and turns the library's text messages back into events.
 * Names and values of the store are enciphered on the way out and deciphered on the way back. An
 * asynchronous call joins a queue for its key, runs as a routine that polls once a frame, and
 * finds its answer in receivedAsyncValues, where OnReceiveNativeEvent puts it. The bridge exists
 * only after onCreated has won the claim, so that has to come before other calls.
 */
#include "framework/device/KivoTools.h"

#include "framework/SDKDebug.h"
#include "framework/configuration/AppConfig.h"
#include "framework/device/KivoToolsAndroid.h"
#include "framework/device/PlatformUtils.h"
#include "framework/saving/AES.h"

namespace nibbets {
namespace {

// Returns "" when the text cannot be enciphered; the result is never empty otherwise.
std::string Enciphered(const std::string& text) {
  try {
    return AES::Encrypt(text);
  } catch (const std::exception& error) {
    Log::error(std::string("KivoTools: a value cannot be enciphered: ") + error.what());
    return "";
  }
}

// The task holds its own copy of the text, because the caller's string may be gone before the task
// runs.
BackgroundTask<std::string> EncryptAsync(const std::string& text) {
  return inBackground([text] { return Enciphered(text); });
}

// A failure becomes the fallback inside the task, so the waiting routine has no exception to
// handle.
BackgroundTask<std::string> DecryptAsync(const std::string& text, const std::string& otherwise) {
  return inBackground([text, otherwise]() -> std::string {
    try {
      return AES::Decrypt(text);
    } catch (const std::exception&) {
      return otherwise;
    }
  });
}

}  // namespace

void KivoTools::describe(Type<KivoTools>& type) { type.order(Hook::Created, -800).method("OnReceiveNativeEvent", &KivoTools::OnReceiveNativeEvent); }

void KivoTools::onCreated() {
  if (!instance.claim(this)) return;
  kivoTools = std::make_unique<KivoToolsAndroid>();
  Init();
  object->surviveSceneChanges();
}

void KivoTools::Init() {
  // Has to come before the two calls below: the Android bridge looks for its library in Init and
  // drops calls made while it has none.
  kivoTools->Init(object->name);
  SetPlatformName(PlatformUtils::GetCurrentPlatformName("android"));
  SetProductionAppId(*AppConfig::production_app_id);
}

void KivoTools::onStarted() {
  SDKDebug::InitDebugService(SDKDebug::ServiceName::KivoTools);
  if (SDKDebug::IsServiceInTestMode(SDKDebug::ServiceName::KivoTools)) SetDebugMode(true);
}

void KivoTools::RequestInstallReferer() {
  // Saved data answers without asking the library. Otherwise the answer comes later as a
  // receivedInstallReferer message through OnReceiveNativeEvent.
  if (const auto saved = InstallRefererData::TryGetFromSavedData())
    onReceivedInstallReferer(*saved);
  else
    kivoTools->RequestInstallReferer();
}

void KivoTools::OnReceiveNativeEvent(std::string text) {
  if (text.empty()) return;
  // Also covers the second parse in TryInvokeEvent, so a malformed answer is logged here and goes
  // no further.
  try {
    const auto event = Json::parse(text);
    if (event["key"].isText()) TryInvokeEvent(event["key"].text(), event["value"].text());
  } catch (const Json::Error& error) {
    Log::error(std::string("KivoTools: an event cannot be understood: ") + error.what());
  }
}

void KivoTools::TryInvokeEvent(const std::string& key, const std::string& value) {
  if (key == "receivedDeviceAppSetId") {
    onReceivedDeviceAppSetId(value);
  } else if (key == "receivedInstallReferer") {
    onReceivedInstallReferer(InstallRefererData(value));
  } else if (key == "receivedAsyncValue") {
    // The value is itself JSON text inside the JSON message. It is only stored here; the routine
    // that waits for it picks it up through TakeAnswer.
    const auto answer = Json::parse(value);
    receivedAsyncValues.push_back({answer["operation"].text(), answer["key"].text(), answer["value"].text()});
  } else if (key == "receivedANR") {
    onReceivedANR(value);
  } else {
    Log::warning("Event not registered. Received Key = " + key + ", Values = " + value + ".");
  }
}

bool KivoTools::SetValue(const std::string& key, const std::string& value) {
  // The store is searched by enciphered name, so a value is found again only if the same name
  // enciphers to the same text each time.
  const auto encipheredKey = Enciphered(key);
  return !encipheredKey.empty() && kivoTools->SetValue(encipheredKey, Enciphered(value));
}

std::string KivoTools::GetValue(const std::string& key, const std::string& otherwise) {
  try {
    // Encrypts directly rather than through Enciphered, so that a failure leads to the fallback
    // without an error in the log. For an unknown key the bridge hands back the plain fallback; if
    // deciphering that throws, the catch still returns it.
    return AES::Decrypt(kivoTools->GetValue(AES::Encrypt(key), otherwise));
  } catch (const std::exception&) {
    return otherwise;
  }
}

void KivoTools::RemoveValue(const std::string& key) {
  if (const auto encipheredKey = Enciphered(key); !encipheredKey.empty()) kivoTools->RemoveValue(encipheredKey);
}

void KivoTools::GetValueAsync(const std::string& key, std::function<void(const std::string&)> callback, const std::string& otherwise) {
  AddOperation(key, [this, key, callback, otherwise] { start(GetOperation(key, callback, otherwise)); });
}

void KivoTools::SetValueAsync(const std::string& key, const std::string& value, std::function<void(bool)> callback) {
  AddOperation(key, [this, key, value, callback] { start(SetOperation(key, value, callback)); });
}

// The running operation stays at the front of its queue until EndOperation. A size of 1 after the
// push therefore means that nothing else runs for this key; with three quick calls the first
// begins and the other two wait.
void KivoTools::AddOperation(const std::string& key, std::function<void()> begin) {
  auto& queue = pending_operations[key];
  queue.push_back(std::move(begin));
  // Runs a copy, since EndOperation may pop the entry, and destroy the stored function, before the
  // call returns.
  if (queue.size() == 1) std::function(queue.front())();
}

// Each operation must come here exactly once, on its failure path too. Without it later calls for
// the key would never begin, and a second call could pop an operation that is still running.
void KivoTools::EndOperation(const std::string& key) {
  auto& queue = pending_operations[key];
  queue.pop_front();
  if (queue.empty())
    pending_operations.erase(key);
  else
    std::function(queue.front())();
}

std::optional<KivoTools::AsyncData> KivoTools::TakeAnswer(const std::string& operation, const std::string& encipheredKey) {
  for (auto answer = receivedAsyncValues.begin(); answer != receivedAsyncValues.end(); ++answer) {
    if (answer->operation != operation || answer->key != encipheredKey) continue;
    // Copied before the erase, which destroys the element. Removing it keeps the next operation on
    // the same key from taking an old answer.
    const auto taken = *answer;
    receivedAsyncValues.erase(answer);
    return taken;
  }
  return std::nullopt;
}

// The parameters are taken by value because the routine goes on in later frames, when references
// to the caller's strings could dangle.
Routine KivoTools::GetOperation(std::string key, std::function<void(const std::string&)> callback, std::string otherwise) {
  const auto encipheredKey = EncryptAsync(key);
  while (!encipheredKey.isDone()) co_await nextFrame();
  // An empty result means that enciphering failed. The library is not asked, and the caller gets
  // the fallback.
  if (encipheredKey.result().empty()) {
    if (callback) callback(otherwise);
    co_return EndOperation(key);
  }
  kivoTools->GetValueAsync(encipheredKey.result(), otherwise);
  auto answer = TakeAnswer("get", encipheredKey.result());
  while (!answer) {
    co_await nextFrame();
    answer = TakeAnswer("get", encipheredKey.result());
  }
  co_await nextFrame();
  const auto plain = DecryptAsync(answer->value, otherwise);
  while (!plain.isDone()) co_await nextFrame();
  co_await nextFrame();
  // Called before EndOperation, so a new call for the same key made inside the callback queues up
  // behind this one instead of running beside it.
  if (callback) callback(plain.result());
  EndOperation(key);
}

Routine KivoTools::SetOperation(std::string key, std::string value, std::function<void(bool)> callback) {
  // Both tasks run at the same time, and the loop waits until the slower one is done.
  const auto encipheredKey = EncryptAsync(key), encipheredValue = EncryptAsync(value);
  while (!encipheredKey.isDone() || !encipheredValue.isDone()) co_await nextFrame();
  if (encipheredKey.result().empty()) {
    if (callback) callback(false);
    co_return EndOperation(key);
  }
  kivoTools->SetValueAsync(encipheredKey.result(), encipheredValue.result());
  while (!TakeAnswer("set", encipheredKey.result())) co_await nextFrame();
  co_await nextFrame();
  co_await nextFrame();
  // Reports that the library has answered; the value in that answer is not looked at.
  if (callback) callback(true);
  EndOperation(key);
}

}  // namespace nibbets
