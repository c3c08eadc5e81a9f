#pragma once

#include <algorithm>
#include <vector>

namespace engine {

// The members of a class that take part in every frame, in the order in which they joined. They may join and leave
// while `each` visits them; newcomers wait for the next frame.
template <class T>
class Roster {
 public:
  void join(T* member) { members_.push_back(member); }
  void leave(T* member) { std::replace(members_.begin(), members_.end(), member, static_cast<T*>(nullptr)); }

  template <class Visit>
  void each(Visit visit) {
    std::erase(members_, nullptr);
    const auto count = members_.size();
    for (std::size_t i = 0; i < count && i < members_.size(); ++i)
      if (members_[i]) visit(*members_[i]);
  }

 private:
  std::vector<T*> members_;
};

}  // namespace engine
