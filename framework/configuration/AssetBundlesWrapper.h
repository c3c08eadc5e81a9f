#pragma once

#include "engine/core/Async.h"
#include "framework/Prelude.h"

namespace nibbets {

// A file full of assets that comes with the application on some platforms.
struct AssetBundle {
  std::string name;
};

// Loads an asset bundle by its name from the folder of the platform. Only devices and editors have such files.
class AssetBundlesWrapper {
 public:
  static std::shared_ptr<AssetBundle> LoadAssetBundleSync(const std::string& name);
  static Async<std::shared_ptr<AssetBundle>> LoadAssetBundle(std::string name);
};

}  // namespace nibbets
