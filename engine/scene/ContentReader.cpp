/*
 * Turns the references in content files into objects, looking templates up by the name behind
 * their prefix and assets by their own name.
 */
#include "engine/scene/ContentReader.h"

#include "engine/scene/DataAsset.h"
#include "engine/scene/Templates.h"

namespace engine {

Mortal* ContentReader::resolve(const std::string& reference) {
  const std::string prefix = "template:";
  return reference.starts_with(prefix) ? Templates::get(reference.substr(prefix.size())).get() : nullptr;
}

Mortal* ContentReader::resolveAsset(const std::string& name, bool (*fits)(Mortal*)) {
  // `fits` lets assets of different kinds share a name; the first that matches both is taken.
  for (auto& asset : DataAssets::all())
    if (asset && asset->name == name && fits(asset.get())) return asset.get();
  return nullptr;
}

}  // namespace engine
