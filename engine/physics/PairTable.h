#pragma once

#include <algorithm>
#include <cstdint>
#include <utility>
#include <vector>

namespace engine {

// A hash table with the ids of two colliders as its key. A heap has hundreds of touching pairs, all of which are
// looked up in every step: so the entries lie side by side, in the order in which they were added, and `clear` keeps
// the memory.
template <class T>
class PairTable {
 public:
  using Key = std::pair<std::uint64_t, std::uint64_t>;
  struct Entry {
    Key key;
    T value;
  };

  T* find(const Key& key) {
    const auto place = slots_.empty() ? 0 : slots_[slotOf(key)];
    return place == 0 ? nullptr : &entries_[place - 1].value;
  }
  const T* find(const Key& key) const { return const_cast<PairTable*>(this)->find(key); }
  // Returns the value, adding it when it is missing, and whether it was added.
  std::pair<T*, bool> make(const Key& key) {
    if (slots_.size() < 2 * (entries_.size() + 1)) arrange(std::max<std::size_t>(16, 2 * slots_.size()));
    auto& place = slots_[slotOf(key)];
    const bool isNew = place == 0;
    if (isNew) {
      entries_.push_back({key, T()});
      place = static_cast<std::uint32_t>(entries_.size());
    }
    return {&entries_[place - 1].value, isNew};
  }
  template <class Test>
  void eraseIf(Test test) {
    if (std::erase_if(entries_, test) > 0) arrange(slots_.size());
  }
  void clear() {
    entries_.clear();
    std::fill(slots_.begin(), slots_.end(), 0);
  }

  auto begin() { return entries_.begin(); }
  auto end() { return entries_.end(); }

 private:
  // The slot that holds the key, or the free slot where it belongs: the search goes on from the key's own slot.
  std::size_t slotOf(const Key& key) const {
    const auto mixed = (key.first * 0x9E3779B97F4A7C15u ^ key.second) * 0xC2B2AE3D27D4EB4Fu;
    auto slot = (mixed >> 32) & (slots_.size() - 1);
    while (slots_[slot] != 0 && entries_[slots_[slot] - 1].key != key) slot = (slot + 1) & (slots_.size() - 1);
    return slot;
  }
  void arrange(std::size_t slots) {
    slots_.assign(slots, 0);
    for (std::uint32_t i = 0; i < entries_.size(); ++i) slots_[slotOf(entries_[i].key)] = i + 1;
  }

  std::vector<Entry> entries_;
  std::vector<std::uint32_t> slots_;  // size is a power of two, at most half full; 0: free, else index of the entry + 1
};

}  // namespace engine
