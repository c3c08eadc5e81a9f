/*
 * Both helpers search linearly by equality, so a list can stay free of duplicates and keep
 * insertion order.
 */
#pragma once

#include <algorithm>

namespace nibbets {

template <class List, class T>
bool Contains(const List& list, const T& value) {
  return std::find(list.begin(), list.end(), value) != list.end();
}

template <class List, class T>
void AddOnce(List& list, const T& value) {
  if (!Contains(list, value)) list.push_back(value);
}

}  // namespace nibbets
