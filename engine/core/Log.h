#pragma once

#include <cstddef>
#include <functional>
#include <string>
#include <string_view>

namespace engine {

enum class LogType { Error = 0, Assert = 1, Warning = 2, Log = 3, Exception = 4 };

struct LogRecord {
  std::string text;
  std::string stackTrace;
  LogType type = LogType::Log;

  std::string line() const;  // as it stands in the log file
};

// The log of the whole program. Records go to the error stream, to a size-limited file, and to listeners (the in-game
// console, tests, error reports). Any thread may write. Listeners hear each record on the main thread, in order; what a
// listener writes itself is announced after the current record, and only to the other listeners.
class Log {
 public:
  using Listener = std::function<void(const LogRecord&)>;

  static void write(LogType type, std::string text, std::string stackTrace = {});
  static void info(std::string text) { write(LogType::Log, std::move(text)); }
  static void warning(std::string text) { write(LogType::Warning, std::move(text)); }
  static void error(std::string text) { write(LogType::Error, std::move(text)); }

  // Reports the exception that is being handled; `where` names the place in which it escaped.
  static void exception(std::string_view where);

  static void listen(Listener listener);

  // Tells the listeners what other threads have written; the frame loop calls this at the start of each frame.
  static void deliverQueued();

  static void toFile(const std::string& path, std::size_t maximumBytes = 1 << 20);
  static void toErrorStream(bool on);
  static void reset();
};

// Runs `work` and reports what it throws, so that one fault never ends a frame. `where()` is only asked on a fault.
template <class Work, class Where>
bool guarded(Work&& work, Where&& where) {
  try {
    work();
    return true;
  } catch (...) {
    Log::exception(where());
    return false;
  }
}

}  // namespace engine
