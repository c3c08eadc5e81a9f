#pragma once

#include <string>
#include <vector>

#include "engine/types/Type.h"

namespace engine {

// What differs between builds of the game: its name and version, and the servers and libraries that it talks to. Read
// from content/settings.json, and changed by the command line. An empty setting switches off what needs it.
struct Settings {
  std::string bundleIdentifier;  // ends with ".free" or ".full"
  std::string version;           // three numbers
  std::string title;

  std::vector<std::string> configurationMirrors;  // asked in this order
  std::string errorReports;
  std::string pulse;
  std::string snapshots;
  std::vector<std::string> privacyPages;  // by publisher account

  std::string deepLinkScheme;
  std::string unlockDigest;    // SHA-512 of the code that opens the testers' console
  bool advertisingId = false;  // whether the package declares the permission to read the advertising identifier

  std::string playerActivityClass;  // These five name Java classes.
  std::string toolsClass;
  std::string houseAdsClass;
  std::string browserClass;
  std::string browserListener;

  std::string aesPassword;
  std::string aesSalt;
  std::string aesVector;

  static void describe(Type<Settings>& type);

  void read(const std::string& file);  // a missing file changes nothing
  // Reads one "name=value" of the command line; lists and switches are written as in the file. Returns false, and logs
  // an error, when there is no such setting or the value does not fit.
  bool set(const std::string& assignment);
};

// The settings in force; tests write to them.
Settings& settings();

}  // namespace engine
