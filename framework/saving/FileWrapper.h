#pragma once

#include <functional>

#include "engine/core/BackgroundTask.h"
#include "framework/Prelude.h"

namespace nibbets {

enum class FileTaskCode { NotCompleted = 0, Success = 1, FileNotFound = 2, Error = 3 };

using OnFileSavedCallback = std::function<void(FileTaskCode)>;
using OnFileReadCallback = std::function<void(FileTaskCode, const std::string& text)>;

// Reads and writes whole files in the background and answers on the main thread. Operations on the same file run one
// after the other, in the order of the calls.
class FileWrapper : public Component {
 public:
  static inline Single<FileWrapper> instance;

  static void ReadFileAsync(const std::string& path, OnFileReadCallback callback);
  static void WriteFileAsync(const std::string& path, const std::string& contents, OnFileSavedCallback callback = {});
  static void AppendFileAsync(const std::string& path, const std::string& contents, OnFileSavedCallback callback = {});

  // Write and read records as JSON. `Deserialize` answers with no record when the file is missing or cannot be parsed.
  template <class T>
  static void Serialize(const std::string& path, const T& record, std::function<void(FileTaskCode)> callback) {
    SerializeText(
        path, [record] { return toJson(record).dump(); }, std::move(callback));
  }
  template <class T>
  static void Deserialize(const std::string& path, std::function<void(std::optional<T>)> callback) {
    auto record = std::make_shared<std::optional<T>>();
    DeserializeText(
        path, [record](const std::string& text) { *record = fromJson<T>(Json::parse(text)); }, [record, callback] { callback(*record); });
  }

  void onCreated() override;
  static void describe(Type<FileWrapper>& type);

 private:
  struct FileData {
    std::string path;
    std::string contents;
    FileTaskCode code = FileTaskCode::NotCompleted;
  };
  using Data = std::shared_ptr<FileData>;
  using Work = std::function<void(FileData&)>;

  static void Run(const std::string& path, const std::string& contents, Work work, std::function<void(const FileData&)> answer);
  static BackgroundTask<> CreateTask(const Data& data, Work work);
  static void SerializeText(const std::string& path, std::function<std::string()> write, std::function<void(FileTaskCode)> callback);
  static void DeserializeText(const std::string& path, std::function<void(const std::string&)> read, std::function<void()> callback);

  Routine Wait(BackgroundTask<> task, std::function<void()> then);
};

}  // namespace nibbets
