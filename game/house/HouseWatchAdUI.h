#pragma once

#include "game/backbone/UserInterfaceBase.h"
#include "services/ads_analytics/AdServices.h"

namespace nibbets {

// Offers stars for watching an advertisement.
class HouseWatchAdUI : public UserInterfaceBase {
 public:
  void Open() override {
    if (AdServices::state() == AdServices::STATE_ENABLED) UserInterfaceBase::Open();
  }
};

}  // namespace nibbets
