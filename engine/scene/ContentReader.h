#pragma once

#include "engine/types/Value.h"

namespace engine {

// Resolves what content files may refer to from anywhere: data assets by their name, and templates ("template:Bed").
class ContentReader : public ValueReader {
 public:
  using ValueReader::ValueReader;
  Mortal* resolve(const std::string& reference) override;
  Mortal* resolveAsset(const std::string& name, bool (*fits)(Mortal*)) override;
};

}  // namespace engine
