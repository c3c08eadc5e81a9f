/*
 * Turns a package's name into a spaced title ending in "Package".
 */
#include "framework/configuration/PackageVersion.h"

#include "engine/text/TextTools.h"

namespace nibbets {

std::string PackageVersion::GetFormattedName() const {
  std::string spaced;
  for (std::size_t i = 0; i < name.size(); ++i) {
    // Only a capital before a small letter gets a space: "FirebaseCore" becomes "Firebase Core
    // Package".
    if (std::isupper(static_cast<unsigned char>(name[i])) && i + 1 < name.size() && std::islower(static_cast<unsigned char>(name[i + 1])))
      spaced += ' ';
    spaced += name[i];
  }
  return engine::TextTools::trimmed(engine::TextTools::replaced(spaced, "Package", "") + " Package");
}

}  // namespace nibbets
