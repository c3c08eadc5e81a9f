#pragma once

#include <map>

#include "framework/Prelude.h"

namespace nibbets {

// Values that things of a scene keep until the game is closed, such as what is in the washing machine. An int, a float
// and a text may share a key.
class SessionData {
 public:
  static void SetInt(const std::string& key, int value) { (*intData)[key] = value; }
  static void SetFloat(const std::string& key, float value) { (*floatData)[key] = value; }
  static void SetString(const std::string& key, const std::string& value) { (*stringData)[key] = value; }

  static bool TryGetInt(const std::string& key, int& value) { return TryGet(*intData, key, value); }
  static bool TryGetFloat(const std::string& key, float& value) { return TryGet(*floatData, key, value); }
  static bool TryGetString(const std::string& key, std::string& value) { return TryGet(*stringData, key, value); }

  static void UnsetInt(const std::string& key) { intData->erase(key); }
  static void UnsetFloat(const std::string& key) { floatData->erase(key); }
  static void UnsetString(const std::string& key) { stringData->erase(key); }
  static void UnsetAll(const std::string& key) {
    UnsetInt(key);
    UnsetFloat(key);
    UnsetString(key);
  }

 private:
  template <class T>
  static bool TryGet(const std::map<std::string, T>& data, const std::string& key, T& value) {
    const auto found = data.find(key);
    value = found == data.end() ? T() : found->second;
    return found != data.end();
  }

  static inline Static<std::map<std::string, int>> intData;
  static inline Static<std::map<std::string, float>> floatData;
  static inline Static<std::map<std::string, std::string>> stringData;
};

}  // namespace nibbets
