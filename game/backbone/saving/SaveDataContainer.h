#pragma once

#include <vector>

#include "engine/core/Log.h"
#include "engine/text/NumberText.h"
#include "framework/SplitText.h"
#include "framework/saving/SavedData.h"

namespace nibbets {

// How an element of a save container is written and read. Specialise it for other element types.
template <class T>
struct SavedElement {
  static std::string write(const T& value) { return NumberText::write(value); }
  static std::optional<T> read(const std::string& text) { return NumberText::tryParse<T>(text); }
};
template <>
struct SavedElement<std::string> {
  static std::string write(const std::string& value) { return value; }
  static std::optional<std::string> read(const std::string& text) { return text; }
};

// A short list of values, kept as one text under one key of the saved data: switches, played stories, unlocked games.
// Asking for an index beyond the end fills the list with default values up to that index.
template <class T>
class SaveDataContainer {
 public:
  // With a `separator` of 0, each character is an element.
  SaveDataContainer(std::string key, T defaultValue, char separator, bool saveAutomatically, bool loadInstant)
      : key(std::move(key)), separator(separator), defaultValue(std::move(defaultValue)), saveAutomatically(saveAutomatically) {
    if (loadInstant) Load();
  }
  virtual ~SaveDataContainer() = default;

  int Length() const { return static_cast<int>(savedData.size()); }
  const T& operator[](int index) const { return savedData.at(static_cast<std::size_t>(index)); }
  T& GetValue(int index) {
    Fill(index);
    return savedData.at(static_cast<std::size_t>(index));
  }
  void SetValue(int index, T value) {
    GetValue(index) = std::move(value);
    if (saveAutomatically) Save();
  }
  // Replaces the first elements; further ones keep their values.
  void ReplaceAllData(const std::vector<T>& newData) {
    for (std::size_t i = 0; i < newData.size(); ++i) GetValue(static_cast<int>(i)) = newData[i];
    Save();
  }
  void Save() const { SavedData::SetString(key, ToString()); }
  // Appends the saved elements to those that are already in the list.
  void Load() { GetFromString(SavedData::GetString(key, "")); }

  virtual std::string ToString() const {
    std::string text;
    for (auto& value : savedData) {
      text += SavedElement<T>::write(value);
      if (separator) text += separator;
    }
    if (separator && !text.empty()) text.pop_back();
    return text;
  }
  virtual T GetDefaultValue() const { return defaultValue; }

  static bool TryParse(const std::string& input, T& value) {
    const auto parsed = SavedElement<T>::read(input);
    value = parsed.value_or(T());
    return parsed.has_value();
  }
  void GetFromString(const std::string& value) {
    if (!separator) {
      for (char character : value) Append(character ? std::string(1, character) : std::string());
      return;
    }
    for (auto& piece : Split(value, separator)) Append(piece);
  }

 protected:
  std::vector<T> savedData;
  const std::string key;
  const char separator;
  const T defaultValue;
  const bool saveAutomatically;

 private:
  void Fill(int index) {
    while (Length() < index + 1) savedData.push_back(GetDefaultValue());
  }
  void Append(const std::string& piece) {
    T value;
    if (TryParse(piece, value)) {
      savedData.push_back(std::move(value));
      return;
    }
    if (!piece.empty()) Log::error("Couldn't parse value from " + piece);
    savedData.push_back(GetDefaultValue());
  }
};

// A save container for objects that are changed in place: each added element is a copy of the default, not the default
// itself. Elements are shared pointers to a class with a `Clone`.
template <class T>
class SaveDataObjectContainer : public SaveDataContainer<std::shared_ptr<T>> {
 public:
  // Loads only in this constructor: within the base constructor, the virtual `GetDefaultValue` would not copy the
  // default yet.
  SaveDataObjectContainer(std::string key, std::shared_ptr<T> defaultValue, char separator, bool saveAutomatically, bool loadInstant)
      : SaveDataContainer<std::shared_ptr<T>>(std::move(key), std::move(defaultValue), separator, saveAutomatically, false) {
    if (loadInstant) this->Load();
  }
  std::shared_ptr<T> GetDefaultValue() const override { return this->defaultValue ? this->defaultValue->Clone() : nullptr; }
};

// Converts what an older version of the game stored in a container into the present layout.
template <class T, class D>
class SaveDataConverter {
 public:
  virtual ~SaveDataConverter() = default;

  virtual std::vector<D> GetConvertedValues(SaveDataContainer<T>* dataContainer, int maxLength) {
    std::vector<D> converted(static_cast<std::size_t>(maxLength));
    for (int i = 0; i < dataContainer->Length(); ++i) TryConvert(converted, dataContainer, i);
    return converted;
  }
  // Converts element `i` of the old layout. It may replace both arguments.
  virtual void TryConvert(std::vector<D>& converted, SaveDataContainer<T>*& dataContainer, int i) = 0;
  virtual bool IsNewFormat() = 0;
  virtual void SetIsNewFormatFlag(int flag) = 0;
  virtual int GetFormatVersion() = 0;  // 0 when no version was ever saved
};

}  // namespace nibbets
