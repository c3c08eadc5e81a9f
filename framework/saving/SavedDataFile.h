#pragma once

#include <functional>
#include <string>
#include <utility>
#include <vector>

namespace nibbets {

// The file behind the saved data: its exact text, written in the background through a second file that must read back
// before it takes the first one's place, and read from whichever of the three files is whole. Until the disk has it, a
// quick note keeps the text, so that a game that is killed loses nothing that it had saved.
class SavedDataFile {
 public:
  using Pairs = std::vector<std::pair<std::string, std::string>>;

  static constexpr const char* SAVED_DATA_FILE = "saved_data.json";
  static constexpr const char* SAVED_DATA_FILE_TEMP = "saved_data_temp.json";
  static constexpr const char* SAVED_DATA_FILE_BACKUP = "saved_data_backup.json";

  // Counts the saves, and so tells which of several copies is the newest.
  static constexpr const char* SAVE_NUMBER = "save_num";
  static int SaveNumber(const std::string& text);  // 0 for a damaged one
  static int SaveNumberOf(const Pairs& pairs);

  static std::string GenerateJSON(const Pairs& pairs);
  static void AddPadding(std::string& file_data);
  static void SaveToFile(std::string data, const std::string& sub_folder = "");
  static void Note(const std::string& data, int save_number);
  // Behind all writes that wait already.
  static void AddTaskToList(std::function<void()> work);
  static bool IsJsonFileValid(const std::string& path);
  static Pairs GetSavedData();
  static Pairs GetSavedData(const std::string& folder);
  // What the background task does.
  static void WriteNow(const std::string& folder, std::string& data);
  static void DeleteFiles();

 private:
  static std::string TextInFile(const std::string& text, bool isValue);
  static std::string NotePath(const std::string& folder, int save_number);
};

}  // namespace nibbets
