/*
 * Routes a link that opens the game to a method of a component. At creation the manager collects
 * the enabled links of its platform, then the controllers with their routes, and only then listens
 * for links. An incoming link must match an enabled link, then a controller by scheme and
 * authority, then a route by path. The query's values become the method's arguments, converted by
 * parameter type. Attributes on classes and methods supply the routes, so registration must come
 * before the first link is handled.
 */
#include "framework/device/DeepLinkingManager.h"

#include "engine/platform/DeepLinks.h"
#include "engine/platform/Settings.h"
#include "engine/text/Culture.h"
#include "engine/text/NumberText.h"
#include "engine/text/TextTools.h"
#include "framework/SDKDebug.h"
#include "framework/SplitText.h"

namespace nibbets {
namespace {

constexpr const char* current_platform = "android";

// Strips slashes at both ends but keeps inner ones: for "/shop/" the first other character is at 1
// and the last at 4, so 4 characters remain, "shop". A path of slashes alone gives an empty text.
std::string WithoutSlashes(const std::string& path) {
  const auto first = path.find_first_not_of('/');
  return first == std::string::npos ? "" : path.substr(first, path.find_last_not_of('/') - first + 1);
}

void LogLine(const std::string& text) { SDKDebug::Log(SDKDebug::ServiceName::DeepLinking, "[DeepLinking] " + text); }

// Falls back when either the attribute or the value in it is missing. A value that is present but
// empty is returned as it is.
std::string AttributeOf(const std::map<std::string, Attributes>& attributes, const std::string& attribute, const std::string& value,
                        const std::string& otherwise) {
  const auto found = attributes.find(attribute);
  if (found == attributes.end()) return otherwise;
  const auto text = found->second.find(value);
  return text == found->second.end() ? otherwise : text->second;
}

// Converts a text from a link into the type of the method's parameter: an enumeration, a number, a switch or a list.
Argument Converted(const std::string& raw, std::type_index type) {
  // Decoding waits until the query has been split, so an encoded "&" or "=" inside a value cannot
  // break it apart.
  const auto text = TextTools::percentDecoded(raw);
  const auto& culture = Culture::device();
  if (const auto* names = EnumInfo::of(type)) {
    const auto value = names->parse(text);
    // The throws here end in the catch of BuildArguments, which logs them and leaves that argument
    // empty.
    if (!value) throw NumberError("\"" + text + "\" is no " + names->name);
    return *value;
  }
  if (type == typeid(int) || type == typeid(std::int64_t)) return NumberText::parse<std::int64_t>(text, culture);
  if (type == typeid(float) || type == typeid(double)) return NumberText::parse<double>(text, culture, NumberStyle::Any);
  if (type == typeid(bool)) {
    const auto flag = NumberText::tryBool(text);
    if (!flag) throw NumberError("\"" + text + "\" is neither True nor False");
    return *flag;
  }
  // The text is decoded by now, so "a%3Bb" is split just like "a;b".
  if (type == typeid(std::vector<std::string>)) return Split(text, ';');
  return text;
}

// Scenes may name any component of an object; this returns the one on the same object that answers links.
Ref<Component> AnsweringLinks(Ref<Component> named) {
  if (named)
    for (auto& component : named->object->getAll<Component>())
      if (component->type().attributes.contains("DLController")) return component;
  // Reached with null, or when no component has the attribute. RegisterController logs both cases.
  return named;
}

}  // namespace

// Scheme and authority must match exactly, including case, but slashes around the path do not
// count. The query is ignored, so one configured link covers all its parameters.
bool DeepLinkData::Equals(const Uri& uri) const {
  return scheme == uri.scheme && authority == uri.authority && WithoutSlashes(route) == WithoutSlashes(uri.path);
}

void DeepLinkData::describe(Type<DeepLinkData>& type) {
  type.field("enabled", &DeepLinkData::enabled)
      .field("scheme", &DeepLinkData::scheme)
      .field("authority", &DeepLinkData::authority)
      .field("route", &DeepLinkData::route);
}

void PlatformDeepLinkData::describe(Type<PlatformDeepLinkData>& type) {
  type.field("enabled", &PlatformDeepLinkData::enabled)
      .field("platform", &PlatformDeepLinkData::platform)
      .field("deep_links", &PlatformDeepLinkData::deep_links);
}

void DeepLinkConfigObject::describe(Type<DeepLinkConfigObject>& type) {
  type.field("scheme", &DeepLinkConfigObject::scheme)
      .field("authority", &DeepLinkConfigObject::authority)
      .field("platform_deep_link_data", &DeepLinkConfigObject::platform_deep_link_data);
}

void DeepLinkingManager::describe(Type<DeepLinkingManager>& type) {
  type.field("deep_link_config", &DeepLinkingManager::deep_link_config).field("controllers", &DeepLinkingManager::controllers);
}

std::map<std::string, std::string> UriExtensions::ParseQueryString(const Uri& uri) {
  std::map<std::string, std::string> values;
  // Treating "?" as "&" removes a leading one and lets a second one separate too. From
  // "?id=5&tab=&x" only id remains, because a part needs both a name and a value.
  for (auto& part : Split(TextTools::replaced(uri.query, "?", "&"), '&')) {
    const auto equals = part.find('=');
    // Only the first "=" separates, so "a=b=c" gives the name "a" and the value "b=c".
    if (equals != std::string::npos && equals > 0 && equals + 1 < part.size()) values.emplace(part.substr(0, equals), part.substr(equals + 1));
  }
  return values;
}

void DeepLinkingManager::onCreated() {
  // If the claim fails, this object registers nothing and does not listen for links.
  if (!instance.claim(this)) return;
  SDKDebug::InitDebugService(SDKDebug::ServiceName::DeepLinking);
  // Both the platform's switch and the link's own must be on. Without a configuration the list
  // stays empty, and OnDeepLinkActivated then ignores every link.
  if (deep_link_config)
    for (auto& platform : deep_link_config->platform_deep_link_data)
      if (platform.enabled && platform.platform == current_platform)
        for (auto& link : platform.deep_links)
          if (link.enabled) enabled_deep_links.push_back(link);
  for (auto& controller : controllers) RegisterController(AnsweringLinks(controller));
  DeepLinks::activated.add(this, &DeepLinkingManager::OnDeepLinkActivated);
  // A link that started the game is handled here by the same path as later ones. This has to
  // follow the registration above, or no route would be found for it.
  if (const auto launch = DeepLinks::launchAddress(); !launch.empty()) OnDeepLinkActivated(launch);
  object->surviveSceneChanges();
}

void DeepLinkingManager::RegisterController(Ref<Component> controller) {
  if (!controller) return LogLine("Error! Cannot register a null controller");
  const auto& type = controller->type();
  if (!deep_link_controller_instances.insert(controller).second)
    return LogLine("Warning! Deep link controller of type '" + type.name + "' already registered");
  if (!type.attributes.contains("DLController"))
    return LogLine("Error! Cannot register controller. Class '" + type.name + "' is missing DLControllerAttribute");
  // A class that names no scheme gets the one from the settings; without an authority it answers
  // only links whose authority is empty.
  const Controller key{AttributeOf(type.attributes, "DLController", "scheme", settings().deepLinkScheme),
                       AttributeOf(type.attributes, "DLController", "authority", "")};
  // Controllers with the same scheme and authority share one list, so for equal paths the one
  // registered first wins.
  for (auto& method : type.methods)
    if (method.attributes.contains("DLRoute"))
      controller_routes[key].push_back({controller, &method, AttributeOf(method.attributes, "DLRoute", "route", "")});
}

void DeepLinkingManager::OnDeepLinkActivated(const std::string& url) {
  const auto uri = Uri::parse(url);
  if (!uri) return LogLine("Error! This is no link: " + url);
  if (std::none_of(enabled_deep_links.begin(), enabled_deep_links.end(), [&](auto& link) { return link.Equals(*uri); })) return;
  const auto routes = controller_routes.find({uri->scheme, uri->authority});
  if (routes == controller_routes.end()) return;
  // Works on a copy, because the invoked method may register more controllers, and growing the
  // original vector could move the entries in use here.
  for (auto& route : std::vector(routes->second)) {
    // A route whose component no longer exists is passed over, so that a later one with the same
    // path can still answer.
    if (WithoutSlashes(route.route) != WithoutSlashes(uri->path) || !route.class_instance) continue;
    route.method->invoke(route.class_instance.get(), BuildArguments(*route.method, *uri));
    // One link calls one method at most.
    return;
  }
}

std::vector<Argument> DeepLinkingManager::BuildArguments(const MethodInfo& method, const Uri& uri) {
  const auto values = UriExtensions::ParseQueryString(uri);
  std::vector<Argument> arguments;
  for (std::size_t i = 0; i < method.parameterTypes.size(); ++i) {
    // A parameter without a known name gets "", which never finds a value because ParseQueryString
    // drops empty names.
    const auto name = i < method.parameterNames.size() ? method.parameterNames[i] : "";
    const auto value = values.find(name);
    // The empty argument is added first, so positions keep matching the parameters when a value is
    // missing or its conversion throws. The method is still called in both cases.
    arguments.emplace_back();
    if (value == values.end()) continue;
    try {
      arguments.back() = Converted(value->second, method.parameterTypes[i]);
    } catch (const std::exception& error) {
      LogLine("Error! Provided parameter " + name + " cannot be converted to " + plainName(method.parameterTypes[i]) +
              ". \nFull message: " + error.what());
    }
  }
  return arguments;
}

}  // namespace nibbets
