#pragma once

#include <istream>
#include <string>

#include "engine/files/Zip.h"

namespace nibbets {

// Packs folders into archives and unpacks archives into folders. The functions that return `bool` log the reason of a
// failure. An archive may come from anywhere, so nothing is ever written outside the destination folder.
class ZipUtils {
 public:
  using Archive = engine::Zip;

  static bool Zip(const std::string& source_folder_path, const std::string& destination_zip_path, Archive::Level compression_level,
                  bool include_base_directory);
  static bool Extract(const std::string& archive_path, const std::string& destination_folder);
  static bool Extract(std::istream& stream, const std::string& destination_folder);

  // These throw when something goes wrong.
  static void ExtractToDirectory(const std::string& archive_path, const std::string& destination_directory_name);
  static void ExtractToDirectory(const Archive& archive, const std::string& destination_directory_name, bool overwrite_files = false);
  static void ExtractRelativeToDirectory(const Archive& archive, std::size_t entry, const std::string& destination_directory_name,
                                         bool overwrite = false);
  static void ExtractToFile(const Archive& archive, std::size_t entry, const std::string& destination_file_name, bool overwrite);
};

}  // namespace nibbets
