#pragma once

#include "framework/Prelude.h"

namespace nibbets {

// Reports to the attribution of the operating system. Only iOS has one, so these calls do nothing here.
class AdNetworksAttribution {
 public:
  static void Register() {}
  static void UpdateConversionValue(int /*conversion_value*/) {}
};

// The ids under which iOS knows each ad network.
struct AdNetwork {
  std::string name;
  std::vector<std::string> skadnetworks_ids;
  static void describe(Type<AdNetwork>& type) { type.field("name", &AdNetwork::name).field("skadnetworks_ids", &AdNetwork::skadnetworks_ids); }
};
struct Mediation {
  std::vector<AdNetwork> ad_networks;
  static void describe(Type<Mediation>& type) { type.field("ad_networks", &Mediation::ad_networks); }
};
struct Skadnetworks {
  Mediation ironsource_mediation, admob_mediation, engine_mediation;
  static void describe(Type<Skadnetworks>& type) {
    type.field("ironsource_mediation", &Skadnetworks::ironsource_mediation)
        .field("admob_mediation", &Skadnetworks::admob_mediation)
        .field("engine_mediation", &Skadnetworks::engine_mediation);
  }
};
struct SkadNetworkData {
  Skadnetworks skadnetworks;
  static void describe(Type<SkadNetworkData>& type) { type.field("skadnetworks", &SkadNetworkData::skadnetworks); }
};

}  // namespace nibbets
