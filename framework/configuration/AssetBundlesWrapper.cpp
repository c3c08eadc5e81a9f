/*
 * Answers each request for an asset bundle with a log line and a null pointer; the asynchronous
 * form merely wraps the synchronous one.
 */
#include "framework/configuration/AssetBundlesWrapper.h"

#include "engine/platform/Platform.h"

namespace nibbets {

std::shared_ptr<AssetBundle> AssetBundlesWrapper::LoadAssetBundleSync(const std::string&) {
  Log::info(std::string("Platform not supported: ") + Platform::kind);
  return nullptr;
}

Async<std::shared_ptr<AssetBundle>> AssetBundlesWrapper::LoadAssetBundle(std::string name) { co_return LoadAssetBundleSync(name); }

}  // namespace nibbets
