/*
 * Runs single story units in tiny stories and checks what they do to objects, doors, pictures, the
 * instruction card and the television. Units that only have an effect go through tellOne and are
 * judged by their duration and a condition afterwards. Units with a result go through given, which
 * stores the result in a story variable and reads it back. Objects of a test reach a unit as flow
 * variables, written as "$name" in its inputs.
 */
#include "engine/draw/ParticleSystem.h"
#include "engine/motion/Animator.h"
#include "engine/navigation/NavObstacle.h"
#include "game/furniture/machines/AnimatedDoorHorizontal.h"
#include "game/house/places/HouseFloor.h"
#include "game/house/rooms/UnlockableItemManager.h"
#include "game/story/StoryTimeInstructionShower.h"
#include "game/story/StoryTimeManager.h"
#include "game/story/TVShow.h"
#include "tests/game/story/TellingHouse.h"

using namespace nibbets;

// What stories do with things, doors and the television.
class ObjectUnitsTest : public TellingHouse {
 protected:
  // Runs one unit and returns what it put out.
  template <class T>
  T given(const std::string& unit, const std::string& in, const std::string& output, std::vector<FlowVariable> variables = {}) {
    // The graph has three units: Start leads to the unit under test, called "it", and its
    // OnComplete leads to a Set Variable that copies the chosen output into "given". The inputs
    // are spliced in as the inside of a JSON object, so they come without braces and may be empty.
    const auto story =
        tell(R"({"start": {"unit": "Start", "out": {"Out": "it"}}, "it": {"unit": ")" + unit + R"(", "in": {)" + in +
                 R"(}, "out": {"OnComplete": "keep"}}, "keep": {"unit": "Set Variable", "name": "given", "in": {"Value": "it.)" + output + R"("}}})",
             std::move(variables));
    // A value that cannot be read as T turns into a default T, such as an empty reference. Callers
    // therefore check the result before they use it.
    return story->variable("given")->value.as<T>().value_or(T());
  }
  static Ref<SceneObject> thing(const std::string& name) {
    const auto made = SceneObject::create(name);
    made->add<NavObstacle>();
    return made;
  }
};

// All cases share one box and run in the order of the table. The despawning has to stay at the
// end, since it destroys the box that the cases before it look at.
TEST_F(ObjectUnitsTest, ThingsAppearMoveAndGo) {
  const auto door = SceneObject::create("door");
  door->setActive(false);
  const auto hinge = door->add<AnimatedDoorHorizontal>();
  const auto box = thing("box");
  const auto sparkles = box->add<ParticleSystem>();
  const auto mover = box->add<Animator>();
  const std::vector<FlowVariable> things = {{"door", door}, {"box", box}};
  struct Case {
    const char *unit, *in;
    double seconds;
    std::function<bool()> done;
  };
  const std::vector<Case> cases = {
      {"Open/Close Door", R"("Door": "$door", "Door open amount": 1.5, "Time": 0.5)", 0.5, [&] { return hinge->currentValue == 1; }},
      {"Enable/Disable NavMesh Obstacle Action", R"("Object": "$box", "Enable": false)", 0, [&] { return !box->get<NavObstacle>()->isEnabled(); }},
      {"Play/Stop Particles", R"("Particles": "$box")", 0, [&] { return sparkles->isPlaying(); }},
      {"Play Animator Animation", R"("Door open amount": "$box", "Animation active": false)", 0, [&] { return !mover->isEnabled(); }},
      {"Add Picture To Slot", "", 0, [] { return true; }},
      {"Activate Object Action", R"("Game Object": "$box", "Set Active": false)", 0, [&] { return !box->isActiveItself(); }},
      {"Despawn Object Action", R"("Object": "$box")", 0, [&] { return !box; }},
      // A story that is skipped may reach this unit when the object is gone already.
      {"Despawn Object Action", R"("Object": "$box")", 0, [] { return true; }},
  };
  for (auto& [unit, in, seconds, done] : cases) {
    SCOPED_TRACE(unit);
    // The condition is checked one frame after the unit ended, so an effect that shows up only in
    // the next frame still counts.
    EXPECT_NEAR(secondsTillEnd(tellOne(unit, in, things)), seconds, 0.05);
    frame();
    EXPECT_TRUE(done());
  }
}

TEST_F(ObjectUnitsTest, WhatIsMadeForAStoryIsGivenOn) {
  const auto made = given<Ref<SceneObject>>("Spawn Object Action", R"("Object": "$box", "Position": [1, 2, 3], "Scale": 2, "Is Active": false)",
                                            "Spawned", {{"box", thing("box")}});
  ASSERT_TRUE(made);
  EXPECT_EQ(made->transform->position(), glm::vec3(1, 2, 3));
  EXPECT_EQ(made->transform->localScale(), glm::vec3(2));
  EXPECT_FALSE(made->isActiveItself());

  const auto picture = given<Ref<SceneObject>>("Get Picture Action", R"("Position": [4, 5, 6])", "Picture");
  ASSERT_TRUE(picture);
  EXPECT_EQ(picture->transform->position(), glm::vec3(4, 5, 6));

  // The x of 2 and the z of 1 stay, while the height of 5 gives way to the height of the floor at
  // that z.
  EXPECT_EQ(given<glm::vec3>("Get Ground Position", R"("Position": [2, 5, 1])", "Position"), glm::vec3(2, HouseFloor::GetFloorYFromZStatic(1), 1));
}

TEST_F(ObjectUnitsTest, ThingsOfTheHouseAreFound) {
  const auto lamp = given<Ref<SceneObject>>("Spawn Required Item Action", R"("Item": {"name": "MoonLamp"})", "Spawned Object");
  EXPECT_TRUE(lamp);
  const auto bed = given<Ref<SceneObject>>("Get House Item Object Unit", R"("Explicit Type": "Bed")", "Item");
  ASSERT_TRUE(bed);
  EXPECT_TRUE(bed->get<ItemBase>());
  // The error has to be announced before the unit runs. The result of the call is dropped, because
  // only the message matters here.
  expectError("\"Explicit Type\" cannot be \"Moon\"");
  given<Ref<SceneObject>>("Get House Item Object Unit", R"("Explicit Type": "Moon")", "Item");
}

// The card slides in during the first fifth of its time and out during the last.
TEST_F(ObjectUnitsTest, ACardShowsWhatToDo) {
  const auto story = tellOne("Show Instructions", R"("Time": 2, "Image": "icons/egg")");
  run(1);
  const auto card = findAll<StoryTimeInstructionShower>();
  ASSERT_EQ(card.size(), 1u);
  // With a time of 2 seconds the card has arrived after 0.4 and leaves from 1.6 on, so after 1
  // second it is at rest.
  EXPECT_NEAR(card[0]->instructions->anchoredPosition().y, 0.9f * card[0]->instructions->size().y, 1);
  EXPECT_NEAR(secondsTillEnd(story), 1, 0.1);
  frame();
  EXPECT_TRUE(findAll<StoryTimeInstructionShower>().empty());
}

TEST_F(ObjectUnitsTest, TheTelevisionShowsItsPicturesAgainAndAgain) {
  const auto television = TVShow::Instance;
  ASSERT_TRUE(television);
  auto& frames = television->frames;
  frames.resize(3);
  EXPECT_FALSE(television->rend->object->isActiveInHierarchy());
  const auto show = [&](bool on) { EXPECT_TRUE(hasEnded(tellOne("Show TV", on ? "" : R"("Active": false)"))); };
  // The time that one picture takes, its fading included. All waits below are given in such steps,
  // so they hold for other speeds too.
  const float step = 1 / television->framesPerSecond + television->fadeTime;

  show(true);
  EXPECT_EQ(television->rend->sprite, frames[0]);
  run(step * 0.5f);
  show(true);  // showing the pictures again while they run does not restart them
  // By now 1.1 steps have passed since the first call, so the second picture is on. Had the call
  // in between restarted the show, it would be only 0.6 steps and still the first picture.
  run(step * 0.6f);
  EXPECT_EQ(television->rend->sprite, frames[1]);
  run(step * static_cast<float>(frames.size() - 1));
  EXPECT_EQ(television->rend->sprite, frames[0]);

  // One more step leaves the first picture behind. Otherwise the last check could not tell a fresh
  // start from a show that goes on where it stopped.
  run(step);
  show(false);
  EXPECT_FALSE(television->rend->object->isActiveInHierarchy());
  show(true);  // after a pause the pictures start from the beginning
  EXPECT_EQ(television->rend->sprite, frames[0]);
}
