/*
 * Runs single story units and small flow graphs against an adult, a kid and a present box, then
 * reads the result from their skeletons. The fixture creates the three objects and hands them to
 * the stories as the variables in cast, which the graphs address with a leading "$". Units that
 * take time are measured in seconds; for the others the tests look at the track, slot, skin list
 * or parent they should have changed.
 */
#include "engine/scene/Templates.h"
#include "game/creatures/Adult.h"
#include "game/creatures/GrownAnimal.h"
#include "game/creatures/Kid.h"
#include "tests/game/story/TellingHouse.h"

using namespace nibbets;

// What stories do with creatures' skeletons, and with those of things.
class SkeletonUnitsTest : public TellingHouse {
 protected:
  // The members below are initialized before this body runs, so both creatures exist here.
  SkeletonUnitsTest() {
    for (auto& creature : {bear, owl}) creature->get<GrownAnimal>()->ChangeBehaviourState(GrownAnimal::ANIMAL_BEHAVIOUR_STATE::Manual);
  }
  static Ref<SkeletonRenderer> skeleton(const Ref<SceneObject>& object) { return object->get<SkeletonRenderer>(); }
  static float length(const Ref<SceneObject>& object, const std::string& animation) { return skeleton(object)->data->animation(animation)->length; }
  // An empty track gives an empty string, so callers can compare names without asking first
  // whether anything plays.
  static std::string playing(const Ref<SceneObject>& object, int track = 0) {
    const auto entry = skeleton(object)->state()->current(track);
    return entry && entry->animation ? entry->animation->name : "";
  }
  // The index found in the skeleton's data is used in its list of slots, so the name has to be one
  // the data knows.
  static bool wears(const Ref<SceneObject>& object, const std::string& slot) {
    const auto& slots = skeleton(object)->skeleton()->slots;
    const int index = skeleton(object)->data->slot(slot);
    return slots[index].attachment != nullptr;
  }

  const Ref<SceneObject> bear = adult("bear", {2, 0, -4})->object, owl = kid("owl", {4, 0, -4})->object;
  const Ref<SceneObject> present = instantiate(Templates::get("hints/StoryBox"));
  // Has to stay below the three objects, since members are initialized in the order of their
  // declaration.
  const std::vector<FlowVariable> cast = {{"bear", bear}, {"owl", owl}, {"present", present}};
};

TEST_F(SkeletonUnitsTest, MovementsArePlayedAsOftenAsTheStorySays) {
  struct Case {
    const char* who;
    Ref<SceneObject> object;
    const char* animation;
    int asked, played;
  };
  // The expected time is the animation's length times the last number. A loop amount of 0 still
  // plays once: the owl is asked for 0 and takes one length, while the bear is asked for 3 and
  // takes three.
  for (auto& [who, object, animation, asked, played] : std::vector<Case>{{"$bear", bear, "reactions/bodyFrontWin03", 3, 3},
                                                                         {"$owl", owl, "reactions/bodyFrontWin03", 0, 1},
                                                                         {"$present", present, "click", 2, 2}}) {
    SCOPED_TRACE(who);
    const auto in = R"("Skeleton Object": ")" + std::string(who) + R"(", "Animation": ")" + animation + R"(")";
    EXPECT_NEAR(secondsTillEnd(tellOne("Play Looping Animation Action", in + R"(, "Loop Amount": )" + std::to_string(asked), cast), 20),
                length(object, animation) * static_cast<float>(played), 0.15);
    // The same input without a loop amount takes one length, whatever the case asked for above.
    EXPECT_NEAR(secondsTillEnd(tellOne("Play Single Animation Action", in, cast), 20), length(object, animation), 0.1);
  }
}

TEST_F(SkeletonUnitsTest, AMovementGoesOnUntilItsTrackIsReset) {
  for (const std::string who : {"bear", "present"}) {
    SCOPED_TRACE(who);
    const auto& object = who == "bear" ? bear : present;
    const std::string animation = who == "bear" ? "emotions/faceSing01" : "idle01";
    // "Start" and the custom event "stop" enter the same unit by different ports, and "end"
    // records that its OnComplete came.
    const auto story = tell(
        R"({"start": {"unit": "Start", "out": {"Out": "play.Start"}}, "now": {"unit": "Custom Event", "name": "stop", "out": {"Out": "play.Stop"}},
      "play": {"unit": "Play Animation Until Action", "in": {"Skeleton Object": "$)" +
            who + R"(", "Track": "Track04", "Animation": ")" + animation + R"("}, "out": {"OnComplete": "end"}},
      "end": {"unit": "Set Variable", "name": "ended", "in": {"Value": true}}})",
        cast);
    run(5);
    // Five seconds without "stop" must not end the unit, however short the animation is.
    EXPECT_FALSE(hasEnded(story));
    story->triggerCustomEvent("stop");
    EXPECT_TRUE(hasEnded(story));
    // Stopping lets the story go on but leaves the animation on its track. Taking it off is the
    // work of the reset unit below.
    EXPECT_EQ(playing(object, Track04), animation);
    EXPECT_TRUE(hasEnded(tellOne("Reset Track Action", R"("Skeleton Object": "$)" + who + R"(", "Animation Track": "Track04")", cast)));
    EXPECT_NE(playing(object, Track04), animation);
  }
}

// Only adults keep a list of what they wear; kids and things do not.
TEST_F(SkeletonUnitsTest, ThingsArePutOnAndTakenOff) {
  for (const std::string who : {"bear", "owl"}) {
    SCOPED_TRACE(who);
    const auto& object = who == "bear" ? bear : owl;
    const auto in = R"("Skeleton Object": "$)" + who + R"(", "Attachment Data": {"skin": "mud"})";
    EXPECT_TRUE(hasEnded(tellOne("Activate Attachment Action", in, cast)));
    EXPECT_TRUE(wears(object, "mudLeft"));
    // The slot shows the mud on both creatures, but the list grows to 1 for the bear and stays at
    // 0 for the owl. A check of the list alone would therefore miss what kids wear.
    EXPECT_EQ(object->get<Animal>()->skinController->activeAttachments.size(), who == "bear" ? 1u : 0u);
    EXPECT_TRUE(hasEnded(tellOne("Deactivate Attachment Action", in, cast)));
    EXPECT_FALSE(wears(object, "mudLeft"));
  }
  tellOne("Swap Skin Action", R"("Skeleton Object": "$bear", "Skin Name": "animals/dog")", cast);
  // The vector has to hold exactly this one name, so a swap that merely added the skin would fail
  // here.
  EXPECT_EQ(bear->get<Animal>()->skinController->currentActiveSkinName, std::vector<std::string>{"animals/dog"});
  // An object without a skeleton cannot change its skin, and the story continues.
  EXPECT_TRUE(
      hasEnded(tellOne("Swap Skin Action", R"("Skeleton Object": "$thing", "Skin Name": "animals/dog")", {{"thing", SceneObject::create("thing")}})));
}

TEST_F(SkeletonUnitsTest, SomethingHangsOnABoneUntilItIsTakenOff) {
  const auto room = SceneObject::create("room"), hat = SceneObject::create("hat", room->transform);
  const std::vector<FlowVariable> things = {{"bear", bear}, {"hat", hat}};
  const auto hang = [&] {
    tellOne("Follow Bone Action", R"("Skeleton To Follow": "$bear", "Follower Object": "$hat", "Bone Name": "head", "Offset": [0, 0.5, 0])", things);
  };
  hang();
  frame();
  const auto head = skeleton(bear)->bonePosition("head");
  // The offset is half a unit straight up from the bone, hence a distance of 0.5 from the head.
  EXPECT_NEAR(glm::distance(hat->transform->position(), head), 0.5f, 0.05f);
  EXPECT_EQ(hat->transform->parent()->object->name, "BoneFollowerParent_hat");
  // The hat already hangs under the helper object now. The second call must not take that helper
  // for the hat's old parent, or the hat would not return to the room below.
  hang();
  // A stop with nothing left to undo has to end as well, or it would hold the story up.
  for (int times = 0; times < 3; ++times) EXPECT_TRUE(hasEnded(tellOne("Stop Following Bone Action", R"("Follower Object": "$hat")", things)));
  EXPECT_EQ(hat->transform->parent(), room->transform);
  frame();
  // The hat is the one child left, so no helper object stays behind in the room.
  EXPECT_EQ(room->transform->childCount(), 1);
}
