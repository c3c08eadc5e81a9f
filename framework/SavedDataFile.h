#pragma once

#include <string>
#include <utility>
#include <vector>

namespace nibbets {

// The file behind the saved data: its exact text, written in the background through a second file that must read back
// before it takes the first one's place, and read from whichever of the three files is whole.
class SavedDataFile {
 public:
  using Pairs = std::vector<std::pair<std::string, std::string>>;

  static constexpr const char* SAVED_DATA_FILE = "saved_data.json";
  static constexpr const char* SAVED_DATA_FILE_TEMP = "saved_data_temp.json";
  static constexpr const char* SAVED_DATA_FILE_BACKUP = "saved_data_backup.json";

  static std::string GenerateJSON(const Pairs& pairs);
  static void AddPadding(std::string& file_data);
  static void SaveToFile(std::string data, const std::string& sub_folder = "");
  static bool IsJsonFileValid(const std::string& path);
  static Pairs GetSavedData();
  static Pairs GetSavedData(const std::string& folder);
  // What the background task does.
  static void WriteNow(const std::string& folder, std::string& data);
  static void DeleteFiles();

 private:
  static std::string TextInFile(const std::string& text, bool isValue);
};

}  // namespace nibbets
