/*
 * Checks that a poster in the game world is registered with AdServices only while its object is
 * active, and that taps on the picture in its child object reach the poster's InteractEvent only
 * while they are wanted. Notes made by event listeners show what happened and in which order.
 */
#include "services/ads_analytics/InGameAdUnitClickHandler.h"

#include "engine/testkit/GameTest.h"
#include "engine/ui/Image.h"
#include "services/ads_analytics/AdServices.h"

namespace nibbets {

class InGameAdUnitTest : public GameTest {
 protected:
  InGameAdUnitTest() {
    poster = SceneObject::create("poster");
    // Inactive while it is put together, so that a test can add its listeners before the unit
    // registers.
    poster->setActive(false);
    unit = poster->add<InGameAdUnit>();
    const auto frame = SceneObject::create("frame", poster->transform);
    picture = frame->add<Image>();
    handler = frame->add<InGameAdUnitClickHandler>();
    unit->InteractEvent.add([this](auto&) { note("tapped"); });
  }
  Ref<SceneObject> poster;
  Ref<InGameAdUnit> unit;
  Ref<Image> picture;
  Ref<InGameAdUnitClickHandler> handler;
};

TEST_F(InGameAdUnitTest, IsKnownWhileItCanBeSeen) {
  AdServices::OnAddInGameAdUnit.add([this](auto&) { note("added"); });
  AdServices::OnRemoveInGameAdUnit.add([this](auto&) { note("removed"); });
  poster->setActive(true);
  EXPECT_EQ(AdServices::GetInGameAdUnits().size(), 1u);
  unit->SetShowing(nullptr);
  EXPECT_EQ(unit->CurrentState(), InGameAdUnit::State::ShowingAd);
  poster->setActive(false);
  EXPECT_EQ(unit->CurrentState(), InGameAdUnit::State::Disabled);
  // A hidden unit ignores this and stays Disabled.
  unit->SetShowing(nullptr);
  EXPECT_EQ(unit->CurrentState(), InGameAdUnit::State::Disabled);
  EXPECT_EQ(takeNotes(), (std::vector<std::string>{"added", "removed"}));
}

TEST_F(InGameAdUnitTest, TapsCountOnlyWhileTheyAreWanted) {
  poster->setActive(true);
  handler->onPointerClick({});
  unit->SetHandleClick(false);
  // Switching taps off also stops the picture from catching hits.
  EXPECT_FALSE(picture->receivesHits);
  handler->onPointerClick({});
  unit->SetHandleClick(true);
  // Either switch alone is enough to drop a tap, so only the first of the three taps counts.
  unit->InteractableUnit = false;
  handler->onPointerClick({});
  EXPECT_EQ(takeNotes(), std::vector<std::string>{"tapped"});
}

}  // namespace nibbets
