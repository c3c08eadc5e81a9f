#pragma once

#include "services/ads_analytics/networks/InterfaceNativeBridge.h"

namespace nibbets {

// Used in editors, where the library is missing: all calls do nothing.
class KivoAdsDummy : public InterfaceNativeBridge {};

}  // namespace nibbets
