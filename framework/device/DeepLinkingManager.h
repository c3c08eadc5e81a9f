#pragma once

#include <map>
#include <set>

#include "engine/net/Uri.h"
#include "engine/scene/DataAsset.h"
#include "framework/Prelude.h"

namespace nibbets {

// One link that the configuration allows or forbids.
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
  // Returns the values as they are written in the link, not decoded. If a name comes twice, its first value counts.
  static std::map<std::string, std::string> ParseQueryString(const Uri& uri);
};

// Opens the place of the game that a link names. The attribute "DLController" {"authority": …} of a class says which
// links the class answers, and "DLRoute" {"route": …} of a method which path.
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
