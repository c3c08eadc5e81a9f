/*
 * Carries out loading and playing for both players, with the owner's record, timing and script.
 * Outcomes reach the game through `tell`, with the placement they belong to.
 */
#include "engine/sdk/superawesome/SimulatedSuperAwesome.h"

namespace engine {

std::unique_ptr<SuperAwesome> SuperAwesome::makeDefault() { return std::make_unique<SimulatedSuperAwesome>(); }
void SuperAwesome::registerTypes() { Types::add<SuperAwesome>("tv.superawesome.sdk.publisher.AwesomeAds"); }

void SimulatedSuperAwesome::SimulatedPlayer::load(int placement) {
  owner_.record(name_ + ".load", placement);
  if (hasAd(placement)) {
    // A second load leaves the slot as it is, and its answer also goes through `later`, not
    // straight out of `load`.
    owner_.later([this, placement] { tell(placement, Event::AlreadyLoaded); });
    return;
  }
  owner_.SimulatedAds::load(slots_[placement], [this, placement](bool loaded) { tell(placement, loaded ? Event::Loaded : Event::Empty); });
}

void SimulatedSuperAwesome::SimulatedPlayer::play(int placement) {
  owner_.record(name_ + ".play", placement);
  owner_.show(
      slots_[placement], "SuperAwesome", [this, placement] { tell(placement, Event::FailedToShow); },
      [this, placement](bool completed) {
        tell(placement, Event::Shown);
        // Without completion the callback hears Shown and Closed, but no Ended.
        if (completed) tell(placement, Event::Ended);
        tell(placement, Event::Closed);
      });
}

}  // namespace engine
