#pragma once

#include <map>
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
  void flush();  // what cannot be written is logged, and tried again next time

 private:
  std::string path_;
  std::map<std::string, std::string> texts_;
  bool changed_ = false;
};

// The engine's own store for small settings of the player. It works before any scene exists, and is written when the
// game ends.
TextStore& preferences();
// What device services remember; a reset of the player's data leaves it alone.
TextStore& deviceValues();
void flushStores();

}  // namespace engine
