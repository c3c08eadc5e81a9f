/*
 * Writes each record at once to the error stream and the file under one mutex, then queues it for
 * the listeners. A write on the main thread delivers the queue straight away; records from other
 * threads stay there until the next delivery. Delivery takes out one record at a time and calls
 * the listeners without the mutex, so a listener may write or subscribe. Its own write only joins
 * the queue, and the delivery loop already running picks it up.
 */
#include "engine/core/Log.h"

#include <cxxabi.h>

#include <cstdio>
#include <cstdlib>
#include <deque>
#include <exception>
#include <mutex>
#include <thread>
#include <vector>

#include "engine/core/PlainName.h"

namespace engine {
namespace {

struct Announcement {
  LogRecord record;
  int writtenBy = 0;  // the listener that wrote this record while it was receiving another one, else 0
};

struct Subscription {
  int id;
  Log::Listener listener;
};

struct State {
  std::mutex mutex;
  std::thread::id mainThread = std::this_thread::get_id();
  std::deque<Announcement> queue;
  std::vector<Subscription> listeners;
  int lastId = 0;
  int speaking = 0;
  bool announcing = false;
  bool errorStream = true;
  std::string path;
  std::size_t maximumBytes = 0;
  std::FILE* file = nullptr;
};

State& state() {
  static State* const state = new State;  // never destroyed: threads may still log while the process ends
  return *state;
}

// The order of the names must match the numeric values of LogType.
const char* nameOf(LogType type) {
  static const char* const names[] = {"Error", "Assert", "Warning", "Log", "Exception"};
  return names[static_cast<int>(type)];
}

// The caller holds the mutex. With an empty path or a failed open, `file` stays null and records
// skip the file.
void reopenFile(State& s, const char* mode) {
  if (s.file) std::fclose(s.file);
  s.file = s.path.empty() ? nullptr : std::fopen(s.path.c_str(), mode);
}

void print(State& s, const LogRecord& record) {
  const auto line = record.line() + "\n";
  if (s.errorStream) std::fputs(line.c_str(), stderr);
  if (!s.file) return;
  // With a limit of 100 bytes, 90 written and a line of 15, the sum of 105 moves the file to
  // ".old" and starts an empty one. A line longer than the limit is still written whole.
  if (static_cast<std::size_t>(std::ftell(s.file)) + line.size() > s.maximumBytes) {
    std::rename(s.path.c_str(), (s.path + ".old").c_str());
    reopenFile(s, "w");
    if (!s.file) return;
  }
  std::fputs(line.c_str(), s.file);
  std::fflush(s.file);
}

void announce(const Announcement& announcement) {
  std::vector<Subscription> listeners;
  {
    // The copy lets a listener call Log::listen without a deadlock or a broken loop; the newcomer
    // hears records from the next one on.
    std::lock_guard lock(state().mutex);
    listeners = state().listeners;
  }
  for (auto& [id, listener] : listeners) {
    if (id == announcement.writtenBy) continue;
    // Log::write stamps this number on what the listener writes. If listener 2 writes while
    // hearing a record, its own record reaches 1 and 3 only. Numbers start at 1, so 0 excludes
    // nobody.
    state().speaking = id;
    try {
      listener(announcement.record);
    } catch (...) {
      // `speaking` is still set here, so the report is not sent back to the listener that threw,
      // which could otherwise throw over its own reports for ever.
      Log::exception("log listener");
    }
    state().speaking = 0;
  }
}

}  // namespace

std::string LogRecord::line() const { return std::string("[") + nameOf(type) + "] " + text + (stackTrace.empty() ? "" : "\n    at " + stackTrace); }

void Log::write(LogType type, std::string text, std::string stackTrace) {
  auto& s = state();
  bool onMainThread;
  {
    std::lock_guard lock(s.mutex);
    onMainThread = std::this_thread::get_id() == s.mainThread;
    Announcement announcement{{std::move(text), std::move(stackTrace), type}, onMainThread ? s.speaking : 0};
    print(s, announcement.record);
    s.queue.push_back(std::move(announcement));
  }
  // Must come after the lock is released, because deliverQueued takes the same mutex.
  if (onMainThread) deliverQueued();
}

void Log::exception(std::string_view where) {
  std::string text = "unknown exception";
  try {
    // Throws the current exception again to learn its type, so this must be called from within a
    // catch block.
    throw;
  } catch (const std::exception& error) {
    text = plainName(typeid(error)) + ": " + error.what();
  } catch (...) {
    if (auto* type = abi::__cxa_current_exception_type()) text = plainName(*type);
  }
  write(LogType::Exception, std::move(text), std::string(where.empty() ? "unknown place" : where));
}

void Log::listen(Listener listener) {
  std::lock_guard lock(state().mutex);
  state().listeners.push_back({++state().lastId, std::move(listener)});
}

void Log::deliverQueued() {
  auto& s = state();
  // A listener that writes comes back here; returning keeps the records in order and the call
  // depth flat.
  if (s.announcing) return;
  s.announcing = true;
  for (;;) {
    Announcement next;
    {
      std::lock_guard lock(s.mutex);
      if (s.queue.empty()) break;
      next = std::move(s.queue.front());
      s.queue.pop_front();
    }
    announce(next);
  }
  s.announcing = false;
}

void Log::toFile(const std::string& path, std::size_t maximumBytes) {
  std::lock_guard lock(state().mutex);
  state().path = path;
  state().maximumBytes = maximumBytes;
  reopenFile(state(), "a");
}

void Log::toErrorStream(bool on) {
  std::lock_guard lock(state().mutex);
  state().errorStream = on;
}

void Log::reset() {
  auto& s = state();
  std::lock_guard lock(s.mutex);
  // The calling thread becomes the main thread.
  s.mainThread = std::this_thread::get_id();
  s.queue.clear();
  s.listeners.clear();
  s.errorStream = true;
  s.path.clear();
  reopenFile(s, "a");
}

}  // namespace engine
