/*
 * Picks the campaign, medium and source out of an app store's referrer text and saves them as one
 * JSON text. Constructing a record from a referrer writes the saved copy as a side effect, and
 * `TryGetFromSavedData` reads it back through the field names that `describe` registers.
 */
#include "framework/analytics/InstallRefererData.h"

#include "engine/text/TextTools.h"
#include "framework/SplitText.h"
#include "framework/saving/SavedData.h"

namespace nibbets {

void InstallRefererData::describe(Type<InstallRefererData>& type) {
  type.field("name", &InstallRefererData::name).field("medium", &InstallRefererData::medium).field("source", &InstallRefererData::source);
}

// Nothing is saved for a store that knows nothing, so that it is asked again.
InstallRefererData::InstallRefererData(const std::string& referrer) {
  if (referrer.empty()) return;
  const std::pair<const char*, std::optional<std::string>*> wanted[] = {{"utm_campaign", &name}, {"utm_medium", &medium}, {"utm_source", &source}};
  // Decoding comes before splitting, so a referrer that was encoded as a whole, such as
  // `utm_source%3Dnews%26utm_medium%3Dmail`, still yields the source `news` and the medium `mail`.
  for (auto& parameter : Split(TextTools::percentDecoded(referrer), '&')) {
    const auto parts = Split(parameter, '=');
    // A parameter without a value leaves its field alone, and a repeated one overwrites the
    // earlier value.
    for (auto& [key, field] : wanted)
      if (parts[0] == key && parts.size() > 1) *field = parts[1];
  }
  // Absent parameters are saved as empty texts, so the saved copy does not tell a missing value
  // from an empty one.
  const auto saved = Json::object().set("name", name.value_or("")).set("medium", medium.value_or("")).set("source", source.value_or(""));
  SavedData::SetJSON(SAVED_DATA_KEY, saved.dump());
}

std::optional<InstallRefererData> InstallRefererData::TryGetFromSavedData() {
  if (!SavedData::HasKey(SAVED_DATA_KEY)) return std::nullopt;
  try {
    return fromJson<InstallRefererData>(Json::parse(SavedData::GetJSON(SAVED_DATA_KEY)));
  } catch (const Json::Error& error) {
    Log::error(std::string("The saved install referrer is damaged: ") + error.what());
    return std::nullopt;
  }
}

std::string InstallRefererData::ToString() const {
  return "Name: '" + name.value_or("") + "', medium: '" + medium.value_or("") + "', source: '" + source.value_or("") + "'";
}

}  // namespace nibbets
