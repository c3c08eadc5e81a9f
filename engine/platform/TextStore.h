#pragma once

#include <atomic>
#include <functional>
#include <map>
#include <memory>
#include <string>

namespace engine {

// Texts under names, kept in a file from one run to the next. Changes are there at once and written with `flush`. A
// damaged file is set aside and reads as empty.
class TextStore {
 public:
  explicit TextStore(std::string path);

  std::string get(const std::string& key, const std::string& otherwise = "") const;
  bool has(const std::string& key) const { return texts_.contains(key); }
  void set(const std::string& key, const std::string& text);
  void remove(const std::string& key);
  void removeAll();
  const std::map<std::string, std::string>& all() const { return texts_; }

  void flush();  // what cannot be written is logged, and tried again next time
  // The same as work for a background task, with the texts as they are now. No other flush may overtake it.
  std::function<void()> flushing();

 private:
  std::string path_;
  std::map<std::string, std::string> texts_;
  std::shared_ptr<std::atomic<bool>> changed_ = std::make_shared<std::atomic<bool>>(false);
};

// The engine's own store for small settings of the player. It works before any scene exists, and is written when the
// game ends.
TextStore& preferences();
// What device services remember; a reset of the player's data leaves it alone.
TextStore& deviceValues();
void flushStores();
// Reads the preferences anew from where they are kept now.
void reopenPreferences();

}  // namespace engine
