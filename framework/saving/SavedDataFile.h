#pragma once

#include <functional>
#include <string>
#include <utility>
#include <vector>

namespace nibbets {

// The file behind the saved data. It is written in the background: first a second file, which replaces the first one
// only after it was read back successfully. Reading uses the first undamaged one of the three files. A quick note keeps
// the text until the disk has it, so that a killed game loses nothing that was saved.
class SavedDataFile {
 public:
  using Pairs = std::vector<std::pair<std::string, std::string>>;

  static constexpr const char* SAVED_DATA_FILE = "saved_data.json";
  static constexpr const char* SAVED_DATA_FILE_TEMP = "saved_data_temp.json";
  static constexpr const char* SAVED_DATA_FILE_BACKUP = "saved_data_backup.json";

  // The key of the number of saves, which tells the newest of several copies.
  static constexpr const char* SAVE_NUMBER = "save_num";
  static int SaveNumber(const std::string& text);  // 0 for a damaged number
  static int SaveNumberOf(const Pairs& pairs);

  static std::string GenerateJSON(const Pairs& pairs);
  static void AddPadding(std::string& file_data);
  static void SaveToFile(std::string data, const std::string& sub_folder = "");
  static void Note(const std::string& data, int save_number);
  // Runs the work after all writes that are already waiting.
  static void AddTaskToList(std::function<void()> work);
  static bool IsJsonFileValid(const std::string& path);
  static Pairs GetSavedData();
  static Pairs GetSavedData(const std::string& folder);
  // Called by the background task.
  static void WriteNow(const std::string& folder, std::string& data);
  static void DeleteFiles();

 private:
  static std::string TextInFile(const std::string& text, bool isValue);
  static std::string NotePath(const std::string& folder, int save_number);
};

}  // namespace nibbets
