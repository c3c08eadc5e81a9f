/*
 * Turns key and value pairs into JSON text, stores it on disk and finds the newest copy again.
 * SaveToFile queues WriteNow, which pads the text, writes the temp file, parses it back and only
 * then touches the main file. Note bypasses that queue and writes one of two alternating notes
 * directly. GetSavedData takes the first of the three files that parses and then prefers a note
 * with a higher save number. Parse is shared by loading and by the check after writing, so both
 * accept the same texts.
 */
#include "framework/saving/SavedDataFile.h"

#include <algorithm>
#include <charconv>
#include <optional>

#include "engine/files/Files.h"
#include "engine/files/QuickNote.h"
#include "engine/platform/Folders.h"
#include "framework/OrderedTasks.h"
#include "framework/Prelude.h"
#include "framework/saving/SavedDataErrors.h"

namespace nibbets {
namespace {

// Counted in the units of LengthInUnits, not in bytes, so a padded file with letters beyond ASCII
// takes more bytes than this.
constexpr std::size_t kPaddedLength = 100'000;
constexpr int kNotes = 2;  // two, so that one note stays whole while the other is written

OrderedTasks& pending_saves() {
  static OrderedTasks* const tasks = new OrderedTasks;  // never destroyed, because a write may still run while the process ends
  return *tasks;
}

// The number of 16-bit units, in which the length of the file has always been counted.
std::size_t LengthInUnits(const std::string& text) {
  std::size_t length = 0;
  for (unsigned char byte : text) {
    // Continuation bytes of UTF-8 have the form 10xxxxxx and add nothing. A two-byte letter such
    // as é counts 1, and a four-byte emoji, whose first byte is at least 0xF0, counts 2.
    const bool beginsLetter = (byte & 0xC0) != 0x80;
    if (beginsLetter) length += byte >= 0xF0 ? 2 : 1;
  }
  return length;
}

// True for texts that may not be copied into the file as they are. Letters beyond ASCII are among them, because one
// broken letter would make the whole file unreadable.
bool NeedsCare(const std::string& text) {
  return std::any_of(text.begin(), text.end(), [](unsigned char c) { return c == '"' || c == '\\' || c < 0x20 || c >= 0x80; });
}

std::string WithQuotesEscaped(const std::string& text) {
  std::string escaped;
  for (std::size_t i = 0; i < text.size(); ++i) {
    // A quote that already has a backslash before it gets no second one. Looking at i - 1 needs a
    // text that does not begin with a quote; TextInFile ensures this by passing only texts that
    // begin with a brace.
    if (text[i] == '"' && text[i - 1] != '\\') escaped += '\\';
    escaped += text[i];
  }
  return escaped;
}

// TextInFile runs both sides of its comparison through this, so a quote counts as equal with or
// without its backslash.
std::string WithQuotesPlain(const std::string& text) {
  std::string plain;
  for (std::size_t i = 0; i < text.size(); ++i) {
    if (text[i] == '\\' && i + 1 < text.size() && text[i + 1] == '"') ++i;
    plain += text[i];
  }
  return plain;
}

std::optional<std::string> ReadBack(const std::string& written) {
  try {
    return Json::parse("\"" + written + "\"").text();
  } catch (const Json::Error&) {
    return std::nullopt;
  }
}

SavedDataFile::Pairs Parse(const std::string& text) {
  SavedDataFile::Pairs pairs;
  const Json saved = Json::parse(text);
  // Valid JSON alone is not enough: without the list of pairs the file counts as damaged, and the
  // callers go on to another copy.
  if (!saved["pairs"].isArray()) throw Json::Error("this is no saved game");
  for (auto& pair : saved["pairs"].items()) pairs.emplace_back(pair["k"].text(), pair["v"].text());
  return pairs;
}

std::optional<SavedDataFile::Pairs> ReadSavedData(const std::string& path) {
  if (!Files::exists(path)) return std::nullopt;
  try {
    return Parse(Files::readText(path));
  } catch (const std::exception& error) {
    SavedDataErrors::SendError("SavedData::GetSavedData: Failed To read " + path + " " + error.what());
    return std::nullopt;
  }
}

SavedDataFile::Pairs ReadNote(const std::string& path) {
  SavedDataFile::Pairs pairs;
  guarded(
      [&] {
        // The pairs are assigned only after Parse has returned, so a note that fails halfway
        // leaves them empty and not half filled.
        if (const auto note = QuickNote::read(path)) pairs = Parse(*note);
      },
      [&] { return "reading " + path; });
  return pairs;
}

// A file with an empty list of pairs still counts as whole, because the test is on the optional
// and not on the number of pairs. With no readable file the result is empty.
SavedDataFile::Pairs ReadFirstWhole(const std::string& folder) {
  for (auto* name : {SavedDataFile::SAVED_DATA_FILE, SavedDataFile::SAVED_DATA_FILE_TEMP, SavedDataFile::SAVED_DATA_FILE_BACKUP})
    if (auto pairs = ReadSavedData(Files::join(folder, name))) return *pairs;
  return {};
}

}  // namespace

// In JSON values only the quotes are escaped, and everything else is copied as it is: this has always been the format
// of the file. A text that would not read back unchanged is written as a proper JSON string.
std::string SavedDataFile::TextInFile(const std::string& text, bool isValue) {
  if (!NeedsCare(text)) return text;
  // NeedsCare is false for an empty text, so there is a first character here.
  const bool isJson = isValue && text.front() == '{';
  const auto usual = isJson ? WithQuotesEscaped(text) : text;
  // The value {"a":1} becomes {\"a\":1}, which parses and is kept. The key a"b is tried as it is,
  // ends the JSON string too early, fails to parse and is written as a\"b below.
  const auto readBack = ReadBack(usual);
  const bool same = readBack && (isJson ? WithQuotesPlain(*readBack) == WithQuotesPlain(text) : *readBack == text);
  if (same) return usual;
  const auto quoted = Json(text).dump();
  // GenerateJSON puts its own quotes around the text, so the outer pair from the dump is cut off.
  return quoted.substr(1, quoted.size() - 2);
}

std::string SavedDataFile::GenerateJSON(const Pairs& pairs) {
  std::string text = "{\n\t\"pairs\":[";
  for (std::size_t i = 0; i < pairs.size(); ++i) {
    if (i > 0) text += ",";
    text += "\n\t\t{\n\t\t\t\"k\":\"" + TextInFile(pairs[i].first, false) + "\",\n\t\t\t\"v\":\"" + TextInFile(pairs[i].second, true) + "\"\n\t\t}";
  }
  return text + "\n\t]\n}";
}

void SavedDataFile::AddPadding(std::string& file_data) {
  const auto length = LengthInUnits(file_data);
  if (length >= kPaddedLength) return;
  // The line break takes one unit: a text of 100 units gets 99,899 spaces. JSON allows white space
  // after its end, so the padding does not disturb Parse.
  file_data += "\n" + std::string(kPaddedLength - length - 1, ' ');
}

int SavedDataFile::SaveNumber(const std::string& text) {
  int number = 0;
  // On text without a leading number, or a number too large for int, from_chars leaves the 0 in
  // place. Trailing characters are ignored: "12abc" gives 12.
  std::from_chars(text.data(), text.data() + text.size(), number);
  return number;
}

int SavedDataFile::SaveNumberOf(const Pairs& pairs) {
  for (auto& [key, value] : pairs)
    if (key == SAVE_NUMBER) return SaveNumber(value);
  return 0;
}

void SavedDataFile::Note(const std::string& data, int save_number) {
  const auto path = NotePath(Folders::data(), save_number);
  guarded([&] { QuickNote::write(path, data); }, [&] { return "writing " + path; });
}

std::string SavedDataFile::NotePath(const std::string& folder, int save_number) {
  // Consecutive saves alternate: number 6 goes to note 0 and number 7 to note 1, so the previous
  // save stays intact meanwhile.
  return Files::join(folder, "saved_data_note" + std::to_string(save_number % kNotes));
}

void SavedDataFile::AddTaskToList(std::function<void()> work) { pending_saves().add("", BackgroundTask<>(std::move(work))); }

void SavedDataFile::SaveToFile(std::string data, const std::string& sub_folder) {
  const auto folder = Files::join(Folders::data(), sub_folder);
  // The task owns its text and folder, since the caller's are gone when it runs. It is mutable
  // because WriteNow pads the text in place.
  AddTaskToList([folder, data = std::move(data)]() mutable { WriteNow(folder, data); });
}

void SavedDataFile::WriteNow(const std::string& folder, std::string& data) {
  const auto main = Files::join(folder, SAVED_DATA_FILE);
  const auto temp = Files::join(folder, SAVED_DATA_FILE_TEMP);
  AddPadding(data);
  Files::write(temp, data);
  // A temp file that does not parse ends the save here, with the main file and the backup
  // untouched.
  if (!IsJsonFileValid(temp)) return;
  if (Files::exists(main))
    Files::replace(temp, main, Files::join(folder, SAVED_DATA_FILE_BACKUP));
  else
    Files::copy(temp, main);
}

bool SavedDataFile::IsJsonFileValid(const std::string& path) {
  if (!Files::exists(path)) {
    SavedDataErrors::SendError("SavedData::IsJsonFileValid: saved data doesn't exists");
    return false;
  }
  try {
    Parse(Files::readText(path));
    return true;
  } catch (const std::exception& error) {
    SavedDataErrors::SendError(std::string("SavedData::IsJsonFileValid: ") + error.what());
    return false;
  }
}

SavedDataFile::Pairs SavedDataFile::GetSavedData() { return GetSavedData(Folders::data()); }

SavedDataFile::Pairs SavedDataFile::GetSavedData(const std::string& folder) {
  auto newest = ReadFirstWhole(folder);
  // With save 11 in the file, 12 in note 0 and 11 in note 1, note 0 wins. On a tie the file is
  // kept, and a missing or damaged note counts as 0 and never wins.
  for (int i = 0; i < kNotes; ++i)
    if (auto note = ReadNote(NotePath(folder, i)); SaveNumberOf(note) > SaveNumberOf(newest)) newest = std::move(note);
  return newest;
}

void SavedDataFile::DeleteFiles() {
  for (auto* name : {SAVED_DATA_FILE, SAVED_DATA_FILE_TEMP, SAVED_DATA_FILE_BACKUP}) {
    const auto path = Files::join(Folders::data(), name);
    if (!Files::exists(path)) continue;
    Log::info(std::string("Data cleared from ") + name);
    Files::remove(path);
  }
  // The notes must go as well, or GetSavedData would bring the deleted game back from them.
  for (int i = 0; i < kNotes; ++i) Files::remove(NotePath(Folders::data(), i));
}

}  // namespace nibbets
