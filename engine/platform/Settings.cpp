/*
 * Fills one process-wide record of settings by name. `describe` ties each name to a member, and
 * both sources, the settings file and a command-line assignment, end in `assign`, which looks the
 * name up there and lets the field convert the value. A member that `describe` does not list can
 * therefore be neither read nor set.
 */
#include "engine/platform/Settings.h"

#include "engine/core/Log.h"
#include "engine/core/Static.h"
#include "engine/files/Files.h"

namespace engine {
namespace {

Static<Settings> current;

// Returns false after logging, so that one bad entry does not keep `read` from going on to the
// next.
bool assign(Settings& settings, const std::string& name, const Json& value, const std::string& where) {
  const auto* field = typeOf<Settings>().field(name);
  ValueReader reader(where);
  if (field && field->read(&settings, value, reader)) return true;
  Log::error(where + (field ? ": the value does not fit \"" : ": there is no setting \"") + name + "\"");
  return false;
}

}  // namespace

Settings& settings() { return *current; }

void Settings::describe(Type<Settings>& type) {
  type.field("bundleIdentifier", &Settings::bundleIdentifier)
      .field("version", &Settings::version)
      .field("title", &Settings::title)
      .field("configurationMirrors", &Settings::configurationMirrors)
      .field("errorReports", &Settings::errorReports)
      .field("pulse", &Settings::pulse)
      .field("snapshots", &Settings::snapshots)
      .field("privacyPages", &Settings::privacyPages)
      .field("deepLinkScheme", &Settings::deepLinkScheme)
      .field("unlockDigest", &Settings::unlockDigest)
      .field("advertisingId", &Settings::advertisingId)
      .field("playerActivityClass", &Settings::playerActivityClass)
      .field("toolsClass", &Settings::toolsClass)
      .field("houseAdsClass", &Settings::houseAdsClass)
      .field("browserClass", &Settings::browserClass)
      .field("browserListener", &Settings::browserListener)
      .field("aesPassword", &Settings::aesPassword)
      .field("aesSalt", &Settings::aesSalt)
      .field("aesVector", &Settings::aesVector);
}

void Settings::read(const std::string& file) {
  if (!Files::exists(file)) return;
  guarded(
      [&] {
        // The whole text is parsed before the first member is assigned, so a syntax error changes
        // no setting.
        const auto json = Json::parse(Files::readText(file), true);
        for (auto& [name, value] : json.members()) assign(*this, name, value, file);
      },
      [&] { return file; });
}

bool Settings::set(const std::string& assignment) {
  // Only the first '=' divides: "title=a=b" gives the name "title" and the text "a=b". Without
  // one, the whole assignment is the name and the text is empty.
  const auto middle = assignment.find('=');
  const auto name = assignment.substr(0, middle);
  const std::string text = middle == std::string::npos ? "" : assignment.substr(middle + 1);
  const auto* field = typeOf<Settings>().field(name);
  Json value = text;
  // A text field takes the characters as they stand, without quotes, so "version=12" stays text.
  // Other fields need JSON, as in "advertisingId=true".
  if (field && field->type != typeid(std::string)) {
    try {
      value = Json::parse(text);
    } catch (const Json::Error&) {
      value = {};  // null fits no field, so `assign` refuses it
    }
  }
  return assign(*this, name, value, "command line");
}

}  // namespace engine
