#pragma once

#include <string>
#include <vector>

namespace engine {

// How numbers and dates are written in a country. In all cultures digits are ASCII, minus is "-", blanks are plain and
// years have four digits, so that a text written on one device can be read on another. Cultures are never destroyed,
// and any thread may use them.
class Culture {
 public:
  std::string tag;  // "de-AT"; "" for the invariant culture
  char decimal = '.';
  char group = ',';
  std::string currency = "¤";
  std::string datePattern = "MM/dd/yyyy";
  std::string timePattern = "HH:mm:ss";
  std::string am = "AM", pm = "PM";

  static const Culture& invariant();
  // The culture of the device, from its locale; `setDevice` changes it at any time.
  static const Culture& device();
  static void setDevice(const std::string& tag);
  // All cultures: the invariant one first, then by tag.
  static const std::vector<const Culture*>& all();
  // Finds a culture by a tag such as "pt-BR" or "pt_BR.UTF-8". An unknown region has its language's culture, an unknown
  // language the invariant one.
  static const Culture& find(const std::string& tag);

 private:
  static Culture make(const std::string& tag);
};

}  // namespace engine
