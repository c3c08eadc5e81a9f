#include "framework/saving/FileWrapper.h"

#include "engine/files/Files.h"
#include "framework/OrderedTasks.h"

namespace nibbets {
namespace {

// Never destroyed, because tasks may still run while the process ends.
OrderedTasks& pending_operations() {
  static OrderedTasks* const operations = new OrderedTasks;
  return *operations;
}

}  // namespace

void FileWrapper::describe(Type<FileWrapper>& type) { type.order(Hook::Created, -900); }

void FileWrapper::onCreated() {
  if (instance.claim(this, Duplicate::DestroyObjectNow)) object->surviveSceneChanges();
}

void FileWrapper::ReadFileAsync(const std::string& path, OnFileReadCallback callback) {
  const auto read = [](FileData& data) {
    const bool found = Files::exists(data.path);
    data.contents = found ? Files::readText(data.path) : "File not found";
    data.code = found ? FileTaskCode::Success : FileTaskCode::FileNotFound;
  };
  Run(path, {}, read, [callback](const FileData& data) {
    if (callback) callback(data.code, data.code == FileTaskCode::Success ? data.contents : "");
  });
}

void FileWrapper::WriteFileAsync(const std::string& path, const std::string& contents, OnFileSavedCallback callback) {
  const auto write = [](FileData& data) {
    Files::writeAtomic(data.path, data.contents);
    data.code = FileTaskCode::Success;
  };
  Run(path, contents, write, [callback](const FileData& data) {
    if (callback) callback(data.code);
  });
}

void FileWrapper::AppendFileAsync(const std::string& path, const std::string& contents, OnFileSavedCallback callback) {
  const auto append = [](FileData& data) {
    Files::append(data.path, data.contents);
    data.code = FileTaskCode::Success;
  };
  Run(path, contents, append, [callback](const FileData& data) {
    if (callback) callback(data.code);
  });
}

void FileWrapper::Run(const std::string& path, const std::string& contents, Work work, std::function<void(const FileData&)> answer) {
  const auto data = std::make_shared<FileData>(FileData{path, contents});
  if (path.empty() || !instance) {
    if (!instance) Log::error("FileWrapper::Run: there is no file wrapper yet for " + path);
    data->code = path.empty() ? FileTaskCode::FileNotFound : FileTaskCode::Error;
    answer(*data);
    return;
  }
  const auto task = CreateTask(data, std::move(work));
  pending_operations().add(path, task);
  instance->start(instance->Wait(task, [data, answer] { answer(*data); }));
}

BackgroundTask<> FileWrapper::CreateTask(const Data& data, Work work) {
  return BackgroundTask<>([data, work] {
    try {
      work(*data);
    } catch (const std::exception& error) {
      data->contents = error.what();
      data->code = FileTaskCode::Error;
    }
  });
}

// Calls `then` within the present frame if the task is already done.
Routine FileWrapper::Wait(BackgroundTask<> task, std::function<void()> then) {
  while (!task.isDone()) co_await nextFrame();
  then();
}

void FileWrapper::SerializeText(const std::string& path, std::function<std::string()> write, std::function<void(FileTaskCode)> callback) {
  const auto text = std::make_shared<std::string>();
  const auto task = inBackground([text, write] { *text = write(); });
  instance->start(instance->Wait(task, [path, text, callback] {
    if (text->empty())
      callback(FileTaskCode::Error);
    else
      WriteFileAsync(path, *text, callback);
  }));
}

void FileWrapper::DeserializeText(const std::string& path, std::function<void(const std::string&)> read, std::function<void()> callback) {
  ReadFileAsync(path, [read, callback](FileTaskCode code, const std::string& text) {
    if (code != FileTaskCode::Success) return callback();
    const auto task = inBackground([read, text] {
      try {
        read(text);
      } catch (const Json::Error&) {  // `read` has stored nothing, so the callback answers with no record
      }
    });
    instance->start(instance->Wait(task, callback));
  });
}

}  // namespace nibbets
