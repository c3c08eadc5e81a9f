#pragma once

#include <map>
#include <set>

#include "engine/net/Uri.h"
#include "engine/scene/DataAsset.h"
#include "framework/Prelude.h"

namespace nibbets {

// A link that may be followed.
struct DeepLinkData {
  bool enabled = false;
  std::string scheme, authority, route;
  bool Equals(const Uri& uri) const;
  static void describe(Type<DeepLinkData>& type);
};

struct PlatformDeepLinkData {
  bool enabled = false;
  std::string platform;
  std::vector<DeepLinkData> deep_links;
  static void describe(Type<PlatformDeepLinkData>& type);
};

class DeepLinkConfigObject : public DataAsset {
 public:
  std::string scheme, authority = "mylink";
  std::vector<PlatformDeepLinkData> platform_deep_link_data;
  static void describe(Type<DeepLinkConfigObject>& type);
};

class UriExtensions {
 public:
  // Names to values as they stand in the link; the first one of a name counts.
  static std::map<std::string, std::string> ParseQueryString(const Uri& uri);
};

// Brings players from a link to a place in the game. A controller's class says which links are its own by the attribute
// "DLController" {"authority": …}, and its methods which paths they answer by "DLRoute" {"route": …}.
class DeepLinkingManager : public Component {
 public:
  static inline Single<DeepLinkingManager> instance;
  Ref<DeepLinkConfigObject> deep_link_config;
  std::vector<Ref<Component>> controllers;

  void RegisterController(Ref<Component> controller);
  void OnDeepLinkActivated(const std::string& url);

  void onCreated() override;
  static void describe(Type<DeepLinkingManager>& type);

 private:
  struct RouteMethodInstance {
    Ref<Component> class_instance;
    const MethodInfo* method;
    std::string route;
  };
  using Controller = std::pair<std::string, std::string>;  // scheme, authority
  static std::vector<Argument> BuildArguments(const MethodInfo& method, const Uri& uri);

  std::vector<DeepLinkData> enabled_deep_links;
  std::set<Ref<Component>> deep_link_controller_instances;
  std::map<Controller, std::vector<RouteMethodInstance>> controller_routes;
};

}  // namespace nibbets
