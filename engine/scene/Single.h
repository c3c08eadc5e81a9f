#pragma once

#include "engine/core/Static.h"
#include "engine/scene/SceneObject.h"

namespace engine {

// What happens when a second component of a class appears that should exist only once.
enum class Duplicate {
  DestroyObject,     // the first one wins
  DestroyObjectNow,  // the same, within the call
  RemoveComponent,   // the first one wins, the newcomer's object stays
  NewestWins,
  NewestReplaces,  // and the old component is removed
};

// The one instance of a manager: `static inline Single<SoundManager> Instance;`. Claim it when created, release it when
// destroyed; a dead instance counts as absent.
template <class T>
class Single : Resettable {
 public:
  // False when `newcomer` is the duplicate: it has been removed and must do nothing more.
  bool claim(T* newcomer, Duplicate policy = Duplicate::DestroyObject) {
    if (!instance_ || instance_ == Ref<T>(newcomer)) {
      instance_ = newcomer;
      return true;
    }
    switch (policy) {
      case Duplicate::DestroyObject: destroy(newcomer->object); return false;
      case Duplicate::DestroyObjectNow: destroyNow(newcomer->object); return false;
      case Duplicate::RemoveComponent: destroy(Ref<Component>(newcomer)); return false;
      case Duplicate::NewestReplaces: destroy(Ref<Component>(instance_.get())); break;
      case Duplicate::NewestWins: break;
    }
    instance_ = newcomer;
    return true;
  }
  // For data assets, which settle by themselves who it is.
  void set(T* instance) { instance_ = instance; }
  // Only the registered one clears the place.
  void release(T* leaving) {
    if (instance_ == Ref<T>(leaving)) instance_ = nullptr;
  }

  T* get() const { return instance_.get(); }
  T* operator->() const { return instance_.operator->(); }
  T& operator*() const { return *instance_; }
  explicit operator bool() const { return static_cast<bool>(instance_); }
  operator Ref<T>() const { return instance_; }

 private:
  void reset() override { instance_ = nullptr; }
  Ref<T> instance_;
};

}  // namespace engine
