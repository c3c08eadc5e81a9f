#pragma once

#include <algorithm>
#include <functional>
#include <stdexcept>
#include <utility>
#include <vector>

namespace engine {

// Keeps things that are made and dropped all the time, such as leaves or smoke puffs. The pool makes nothing in
// advance, and destroys a released thing when `maximum` of them wait already.
template <class T>
class Pool {
 public:
  using Use = std::function<void(T&)>;

  Pool(std::function<T()> create, Use onTake = {}, Use onRelease = {}, Use onDestroy = {}, bool checkDouble = true, std::size_t capacity = 10,
       std::size_t maximum = 10000)
      : create_(std::move(create)),
        onTake_(std::move(onTake)),
        onRelease_(std::move(onRelease)),
        onDestroy_(std::move(onDestroy)),
        checkDouble_(checkDouble),
        maximum_(maximum) {
    waiting_.reserve(capacity);
  }

  T take() {
    T item = waiting_.empty() ? create_() : std::move(waiting_.back());
    if (!waiting_.empty()) waiting_.pop_back();
    if (onTake_) onTake_(item);
    return item;
  }

  void release(T item) {
    if (checkDouble_ && std::find(waiting_.begin(), waiting_.end(), item) != waiting_.end()) throw std::logic_error("released into the pool twice");
    if (onRelease_) onRelease_(item);
    if (waiting_.size() < maximum_)
      waiting_.push_back(std::move(item));
    else if (onDestroy_)
      onDestroy_(item);
  }

  void clear() {
    for (auto& item : std::exchange(waiting_, {}))
      if (onDestroy_) onDestroy_(item);
  }

  std::size_t waiting() const { return waiting_.size(); }

 private:
  std::function<T()> create_;
  Use onTake_, onRelease_, onDestroy_;
  bool checkDouble_;
  std::size_t maximum_;
  std::vector<T> waiting_;
};

}  // namespace engine
