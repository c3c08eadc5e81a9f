#pragma once

#include <memory>

#include "framework/Prelude.h"

namespace nibbets {

enum class LoadPriority { High = 0, Low = 1 };
enum class PreloadableState { NotStarted = 0, Loading = 1, Done = 2 };

// Loads the template that plays a story in the background.
class PreloadableStoryTime : public std::enable_shared_from_this<PreloadableStoryTime> {
 public:
  using Callback = std::function<void(Ref<SceneObject>)>;
  explicit PreloadableStoryTime(std::string st) : st(std::move(st)) {}

  LoadPriority priority = LoadPriority::Low;
  Event<PreloadableState> OnStateChanged;
  Ref<SceneObject> Prefab;

  PreloadableState State() const { return state; }
  // `onLoad` is only called by the first `Load`: later calls do nothing.
  void Load(Callback onLoad);
  void GetStoryTime(const Callback& onGet);

 private:
  void SetState(PreloadableState newState);

  PreloadableState state = PreloadableState::NotStarted;
  const std::string st;  // the template's name
};

}  // namespace nibbets
