#pragma once

#include "framework/Prelude.h"

namespace nibbets {

// One level that a player of an advertised game can reach, and the link that is called then.
struct ConversionLevel {
  std::string keyword, link;
  static void describe(Type<ConversionLevel>& type) { type.field("keyword", &ConversionLevel::keyword).field("link", &ConversionLevel::link); }
};

// How the maker's own advertisements measure what advertised players do later.
struct ConversionModel {
  std::string name, keyword, ad_type;
  std::vector<ConversionLevel> levels;

  std::string ToString() const { return toJson(*this).dump(2); }
  static void describe(Type<ConversionModel>& type) {
    type.field("name", &ConversionModel::name)
        .field("keyword", &ConversionModel::keyword)
        .field("ad_type", &ConversionModel::ad_type)
        .field("levels", &ConversionModel::levels);
  }
};

}  // namespace nibbets
