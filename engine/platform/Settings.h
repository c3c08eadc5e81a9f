#pragma once

#include <string>
#include <vector>

#include "engine/types/Type.h"

namespace engine {

// What differs between one build of the game and the next: who it is, and whom it talks to. Read from one file,
// content/settings.json, and changed by the command line. Whatever is not set is empty, and then nobody is asked.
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
  bool advertisingId = false;  // the package declares the permission to read it

  std::string playerActivityClass;  // Java names
  std::string toolsClass;
  std::string houseAdsClass;
  std::string browserClass;
  std::string browserListener;

  std::string aesPassword;
  std::string aesSalt;
  std::string aesVector;

  static void describe(Type<Settings>& type);

  void read(const std::string& file);  // a missing file changes nothing
  // One "name=value" of the command line; lists and switches are written as in the file. False, and a line in the
  // log, when there is no such setting or the value does not fit.
  bool set(const std::string& assignment);
};

// The ones in force; tests write to them.
Settings& settings();

}  // namespace engine
