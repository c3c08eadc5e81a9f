#pragma once

#include "engine/core/Static.h"
#include "engine/scene/SceneObject.h"

namespace engine {

// What happens when a second component appears of a class that should exist only once.
enum class Duplicate {
  DestroyObject,     // the first component stays, the newcomer's object is destroyed
  DestroyObjectNow,  // the same, within the call
  RemoveComponent,   // the first component stays, the newcomer is removed from its object
  NewestWins,
  NewestReplaces,  // the newcomer takes the place, and the old component is removed
};

// The one instance of a manager: `static inline Single<SoundManager> Instance;`. The manager claims the place when it
// is created. A destroyed instance counts as absent from the destroy call on, so nothing has to be done in
// `onDestroyed`.
template <class T>
class Single : Resettable {
 public:
  // Returns false when `newcomer` is the duplicate: it has been removed and must do nothing more.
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
  // For data assets, which decide by themselves which of them is the instance.
  void set(T* instance) { instance_ = instance; }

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
