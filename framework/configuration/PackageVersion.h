#pragma once

#include <optional>
#include <string>

#include "engine/text/DateTime.h"

namespace nibbets {

// The version of a package that the game was built with; the testers' console lists them.
struct PackageVersion {
  PackageVersion(std::string name, std::string version, std::optional<engine::DateTime> date = {})
      : name(std::move(name)), version(std::move(version)), date(date) {}

  std::string name;
  std::string version;
  std::optional<engine::DateTime> date;

  std::string ToString() const { return name + ": " + version + " " + GetFormattedDate(); }
  std::string GetFormattedDate() const { return date ? date->write("MMMM dd, yyyy") : ""; }
  std::string GetFormattedName() const;
};

}  // namespace nibbets
