/*
 * Prepares an event for the pulse service and tells its sender what became of it.
 * SetInstallSourceData fills in where the installation came from, ToJson writes the fields under
 * the service's short keys, and InvokeResultAction hands the result to the callback, if there is
 * one.
 */
#include "services/ads_analytics/pulse/KivoPulseEvent.h"

namespace nibbets {

void KivoPulseEvent::SetInstallSourceData(const std::optional<InstallRefererData>& referrer) {
  // A missing referrer, or a missing part of one, becomes an empty text, which also clears an
  // earlier value and keeps the key out of the JSON.
  const auto known = referrer.value_or(InstallRefererData());
  installSourceName = known.name.value_or("");
  installSourceMedium = known.medium.value_or("");
  installSourceSource = known.source.value_or("");
}

void KivoPulseEvent::InvokeResultAction(SendResult result) const {
  if (sendResultAction) guarded([&] { sendResultAction(result); }, [&] { return "whoever reported the event " + eventName; });
}

// Numbers are written as texts, because the service reads nothing else.
std::string KivoPulseEvent::ToJson() const {
  auto json = Json::object();
  const auto add = [](Json& to, const std::string& key, const std::string& value) {
    if (!value.empty()) to.set(key, value);
  };
  // Only a missing number becomes an empty text and is left out; a test or variant numbered 0 is
  // written as "0".
  const auto number = [](const std::optional<int>& value) { return value ? std::to_string(*value) : ""; };
  add(json, "t", std::to_string(timeStamp));
  add(json, "uid", std::to_string(userID));
  add(json, "sn", std::to_string(sessionNumber));
  add(json, "aid", appID);
  add(json, "av", std::to_string(appVersionCode));
  add(json, "ev", eventName);
  add(json, "c", country);
  add(json, "p", std::to_string(platform));
  add(json, "tpmaj", std::to_string(majorVersion));
  add(json, "tpmin", std::to_string(minorVersion));
  add(json, "istn", installSourceName);
  add(json, "istm", installSourceMedium);
  add(json, "ists", installSourceSource);
  add(json, "abid", number(abTestId));
  add(json, "abv", number(abTestVariantId));
  // The check looks at the list and not at the values, so parameters whose values are all empty
  // still produce an empty "ep" object.
  if (!eventParameters.empty()) {
    auto parameters = Json::object();
    for (auto& [key, value] : eventParameters) add(parameters, key, value);
    json.set("ep", parameters);
  }
  return json.dump();
}

}  // namespace nibbets
