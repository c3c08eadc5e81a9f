#pragma once

#include <atomic>
#include <functional>
#include <map>
#include <memory>
#include <string>

namespace engine {

// Named texts, kept in a file from one run to the next. `flush` writes the changes to the file. A damaged file is set
// aside, and the store begins empty.
class TextStore {
 public:
  explicit TextStore(std::string path);

  std::string get(const std::string& key, const std::string& otherwise = "") const;
  bool has(const std::string& key) const { return texts_.contains(key); }
  void set(const std::string& key, const std::string& text);
  void remove(const std::string& key);
  void removeAll();
  const std::map<std::string, std::string>& all() const { return texts_; }

  void flush();  // a failure is logged, and the next `flush` tries again
  // Returns what `flush` does as work for a background task, with the texts as they are now. Another flush must not
  // start before that work has ended.
  std::function<void()> flushing();

 private:
  std::string path_;
  std::map<std::string, std::string> texts_;
  std::shared_ptr<std::atomic<bool>> changed_ = std::make_shared<std::atomic<bool>>(false);
};

// Small settings of the player. They can be read before any scene exists, and are written when the game ends.
TextStore& preferences();
// Values that the device's services keep; a reset of the player's data leaves them alone.
TextStore& deviceValues();
void flushStores();
// Reads the preferences again, from the folder where they are now.
void reopenPreferences();

}  // namespace engine
