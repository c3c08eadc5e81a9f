#pragma once

#include <string>

namespace nibbets {

// Describes one show of an advertisement, and what it earned.
struct ImpressionData {
  std::string impression_id, ad_placement, ad_platform, ad_source, ad_unit_id, ad_unit_name, ad_format, currency;
  double value = 0;
};

}  // namespace nibbets
