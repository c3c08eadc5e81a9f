#pragma once

#include "services/ads_analytics/networks/InterfaceNativeBridge.h"

namespace nibbets {

// For editors, where there is no library.
class KivoAdsDummy : public InterfaceNativeBridge {};

}  // namespace nibbets
