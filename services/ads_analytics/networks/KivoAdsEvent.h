#pragma once

#include <string>

#include "services/ads_analytics/networks/KivoAdsTables.h"

namespace nibbets {

// One event of the library of the maker's own advertisements.
struct KivoAdsEvent {
#define ID(name, id) id,
  enum eventId { KIVO_ADS_AD_EVENTS(ID) PODUCTION_APP_ID_REQUEST, KIVO_ADS_OTHER_EVENTS(ID) };
#undef ID
  eventId id;
  std::string data;  // as the library wrote it
};

}  // namespace nibbets
