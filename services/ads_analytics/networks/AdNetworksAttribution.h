#pragma once

#include "framework/Prelude.h"

namespace nibbets {

// Tells the system's own attribution where players came from. Only another platform has one.
class AdNetworksAttribution {
 public:
  static void Register() {}
  static void UpdateConversionValue(int /*conversion_value*/) {}
};

// The list of networks, by which that platform knows them.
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
