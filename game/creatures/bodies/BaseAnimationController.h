#pragma once

#include "game/creatures/behaviour/IEndable.h"
#include "game/creatures/bodies/AnimationTrack.h"
#include "game/creatures/bodies/Direction.h"
#include "game/creatures/bodies/WeightedAnimList.h"
#include "game/creatures/bodies/WeightedAsset.h"

namespace nibbets {

// What all parts of a creature's body that move its skeleton have in common: they sit beside it, and choose among the
// movements that content lists for them. `Init` must be called before the first use.
class BaseAnimationController : public Component {
 public:
  using Callback = std::function<void()>;
  std::shared_ptr<ISpineAnimationsController> controller;  // none without a skeleton

  virtual void Init();
  void onDestroyed() override { StopListening(); }

 protected:
  void AddRefs(WeightedAnimList& list, const std::vector<WeightedAsset>& refs, int track);
  void AddRefs(WeightedAnimSoundList& list, const std::vector<WeightedAssetSound>& refs, int track);

  template <class List>
  Ref<TrackEntry> Play(List& list, bool loop) {
    return controller ? controller->SetAnimation(list.RandomAnim(), loop) : Ref<TrackEntry>();
  }
  template <class List>
  Ref<TrackEntry> Queue(List& list, bool loop) {
    return controller ? controller->AddToPlaySequence(list.RandomAnim(), loop, 0) : Ref<TrackEntry>();
  }
  // Waits until the movement has been played, or another one has replaced it, so that no creature waits for ever.
  static auto PlayedOut(Ref<TrackEntry> entry) {
    const int before = entry ? entry->completions() : 0;
    return until([entry, before] { return !entry || entry->completions() > before; });
  }

  // Passes the events in the skeleton's animations to the handler, until the next `Init`.
  void Listen(std::function<void(const std::string& event)> handler);
  bool IsListening() const { return static_cast<bool>(listener); }

 private:
  void StopListening();
  SpineAni Movement(const WeightedAsset& row, int track) const;
  HandlerToken listener;
};

}  // namespace nibbets
