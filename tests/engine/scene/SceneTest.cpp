/*
 * Opens small scenes written as JSON and checks what comes out: typed fields, references by name,
 * events, templates and the order of a scene change. The fixture's constructor registers Pet and
 * Food, which has to happen before a scene names them. Pet reports its creation, start and
 * destruction through a static pointer into the fixture's notes, so these can be compared in one
 * list with the notes from handlers of Scenes.
 */
#include "engine/scene/Scenes.h"

#include "engine/app/Application.h"
#include "engine/data/Content.h"
#include "engine/scene/DataAsset.h"
#include "engine/scene/Templates.h"
#include "engine/testkit/GameTest.h"
#include "engine/types/BoundEvent.h"

using namespace engine;
using Notes = std::vector<std::string>;

enum class Mood { Sad, Glad };

struct Food : DataAsset {
  int milk = 0;
  static void describe(Type<Food>& type) { type.field("milk", &Food::milk); }
};

struct Pet : Component {
  Mood mood = Mood::Sad;
  Ref<Pet> friendOfMine;
  Ref<SceneObject> toy;
  Ref<Food> food;
  glm::vec3 nose{0};
  BoundEvent<int> onPat;
  // The default tells a field that the file leaves out, which keeps "nobody", from one that it
  // sets to an empty list.
  std::vector<std::string> names{"nobody"};
  std::string heard;
  void hear(std::string text) { heard += text; }
  // Takes the event's own argument, while hear is given a constant from the file: a pat with 7
  // through both gives "7!".
  void count(int number) { heard += std::to_string(number); }
  static inline Notes* notes = nullptr;
  void onCreated() override {
    if (notes) notes->push_back("created " + object->name);
  }
  void onStarted() override {
    if (notes) notes->push_back("started " + object->name);
  }
  void onDestroyed() override {
    if (notes) notes->push_back("destroyed " + object->name);
  }
  static void describe(Type<Pet>& type) {
    type.field("mood", &Pet::mood).field("friend", &Pet::friendOfMine).field("toy", &Pet::toy).field("food", &Pet::food);
    type.field("nose", &Pet::nose).field("onPat", &Pet::onPat).field("names", &Pet::names);
    type.method("hear", &Pet::hear).method("count", &Pet::count);
  }
};

class SceneTest : public GameTest {
 protected:
  SceneTest() {
    Types::add<Pet>("Pet");
    Types::add<Food>("Food");
    Types::enumeration<Mood>("Mood", {{"Sad", Mood::Sad}, {"Glad", Mood::Glad}});
    Pet::notes = &notes;
  }
  void TearDown() override {
    GameTest::TearDown();
    // Cleared after the base class has torn down, so that pets destroyed on the way can still
    // write their notes.
    Pet::notes = nullptr;
  }
  static Json objects(const std::string& list) { return Json::parse("{\"objects\":[" + list + "]}", true); }
};

TEST_F(SceneTest, FieldsReferToAnythingInTheFile) {
  DataAssets::add(Json::parse(R"({"type": "Food", "name": "bottle", "milk": 3})"));
  // Cat stands before House, so its references can only be settled once the later objects exist. A
  // bare name finds Ball too, although it is deep down and inactive.
  Scenes::open("test", objects(R"(
    {"name": "Cat", "position": [1, 2], "rotation": 90, "layer": "Animal", "components": [
      {"type": "Pet", "mood": "Glad", "friend": "House/Dog", "toy": "Ball", "food": "bottle", "nose": [1, 2, 3],
       "onPat": [{"target": "House/Dog", "method": "count"}, {"target": "House/Dog", "method": "hear", "constant": "!"}]}]},
    {"name": "House", "children": [
      {"name": "Dog", "components": [{"type": "Pet", "names": []}], "children": [{"name": "Ball", "active": false}]}]})"));
  auto cat = findObject("Cat")->get<Pet>();
  EXPECT_EQ(cat->mood, Mood::Glad);
  EXPECT_EQ(cat->friendOfMine->object->name, "Dog");
  EXPECT_EQ(cat->toy->path(), "House/Dog/Ball");
  EXPECT_EQ(cat->food->milk, 3);
  EXPECT_EQ(cat->transform->position(), glm::vec3(1, 2, 0));
  EXPECT_EQ(cat->object->layer, 7);
  EXPECT_EQ(cat->names, Notes{"nobody"});
  EXPECT_TRUE(cat->friendOfMine->names.empty());
  cat->onPat(7);
  EXPECT_EQ(cat->friendOfMine->heard, "7!");
}

TEST_F(SceneTest, FaultsAreToldWithTheirPlaceAndLoadingGoesOn) {
  for (auto* part : {"no component \"Unicorn\"", "no field \"wings\"", "\"mood\" of Pet", "is called \"Nobody\""}) expectError(part);
  Scenes::open("test", objects(R"({"name": "Cat", "components": [{"type": "Unicorn"},
    {"type": "Pet", "wings": 2, "mood": "Hungry", "friend": "Nobody", "nose": [5]}]})"));
  // The nose comes after the faulty entries and is still read, its single number going to x.
  EXPECT_EQ(find<Pet>()->nose.x, 5);
}

TEST_F(SceneTest, AnEventThatCannotCallItsMethodSaysSoAndGoesOn) {
  expectError("An event cannot call \"purr\" of Cat");
  Scenes::open("test", objects(R"({"name": "Cat", "components": [{"type": "Pet",
    "onPat": [{"target": "Cat", "method": "purr"}, {"target": "Cat", "method": "count"}]}]})"));
  find<Pet>()->onPat(7);
  EXPECT_EQ(find<Pet>()->heard, "7");
}

TEST_F(SceneTest, TemplatesAreChangedForOneCopyAndLookThemselvesUpFirst) {
  Content::put("templates/Cat.json", R"({"components": [{"type": "Pet", "toy": "Ball", "mood": "Glad"}],
    "children": [{"name": "Ball"}]})");
  // The scene has a Ball of its own, which Tom's toy must not find. Changes are merged by
  // component type and child name: Pet keeps its mood and toy and gets new names, Ball gets a tag,
  // and Bed is added as the second child.
  Scenes::open("test", objects(R"({"name": "Ball"},
    {"template": "Cat", "name": "Tom", "components": [{"type": "Pet", "names": ["Tom"]}],
     "children": [{"name": "Ball", "tag": "red"}, {"name": "Bed"}]})"));
  auto tom = findObject("Tom")->get<Pet>();
  EXPECT_EQ(tom->toy->path(), "Tom/Ball");
  EXPECT_EQ(tom->toy->tag, "red");
  EXPECT_EQ(tom->mood, Mood::Glad);
  EXPECT_EQ(tom->names, Notes{"Tom"});
  EXPECT_EQ(tom->transform->childCount(), 2);

  auto original = Templates::get("Cat");
  EXPECT_EQ(original->get<Pet>()->toy->name, "Ball");
  // The template's own Pet is left out of the search; the one found is Tom's.
  EXPECT_EQ(findAll<Pet>().size(), 1u);
  // The whole object is copied along with the component, to a place where another Ball already
  // lies beside it.
  auto copy = instantiate(original->get<Pet>(), tom->transform);
  EXPECT_EQ(copy->toy->path(), "Tom/Cat/Ball");
}

TEST_F(SceneTest, ACopyWithAnotherNameStillFindsItself) {
  // Both toys are written with the template's name. One copy in the scene is still called Pet, so
  // a plain search by that name would lead Tom's references into the other copy.
  Content::put("templates/Pet.json", R"({"name": "Pet", "components": [{"type": "Pet", "toy": "Pet"}], "children": [
    {"name": "Tail", "components": [{"type": "Pet", "toy": "Pet/Tail"}]}]})");
  Scenes::open("test", objects(R"({"template": "Pet"}, {"template": "Pet", "name": "Tom"})"));
  const auto tom = findObject("Tom");
  EXPECT_EQ(tom->get<Pet>()->toy, tom);
  EXPECT_EQ(tom->transform->child(0)->object->get<Pet>()->toy->path(), "Tom/Tail");
}

TEST_F(SceneTest, ASceneChangeEndsTheOldSceneBeforeTheNewOneIsBuilt) {
  Content::put("scenes/Next.json", R"({"objects": [{"name": "new", "components": [{"type": "Pet"}]}]})");
  Scenes::open("test", objects(R"({"name": "old", "components": [{"type": "Pet"}]},
                                  {"name": "stays", "components": [{"type": "Pet"}]})"));
  findObject("stays")->surviveSceneChanges();
  Ref<SceneObject> old = findObject("old");
  frame();
  // Throws away the notes of the first scene's beginning, so that the list below holds the change
  // alone.
  takeNotes();
  Scenes::unloaded.add([&](const std::string& name) { note("unloaded " + name); });
  Scenes::activeChanged.add([&](const std::string& from, const std::string& to) { note(from + " to " + to); });
  auto load = Scenes::load("Next");
  // Holds the finished load back: progress stops at 0.9 and the old scene is untouched until the
  // flag is set.
  load->mayActivate = false;
  load->completed.add([&] { note("completed"); });
  run(0.5);
  EXPECT_FLOAT_EQ(load->progress(), 0.9f);
  EXPECT_TRUE(notes.empty());
  load->mayActivate = true;
  frame();
  // The pet of "stays" is missing here, as it is neither destroyed nor created again. The new
  // objects exist before their scene becomes active, but start only after the load has completed.
  EXPECT_EQ(notes, (Notes{"destroyed old", "unloaded test", "created new", "test to Next", "completed", "started new"}));
  EXPECT_FALSE(old);
  EXPECT_TRUE(findObject("stays"));
  EXPECT_EQ(Scenes::active(), "Next");
}

TEST_F(SceneTest, AnUnknownSceneLeavesThePresentOneAndCompletes) {
  Scenes::open("test", objects(R"({"name": "old"})"));
  expectError("no scene \"Atlantis\"");
  auto load = Scenes::load("Atlantis");
  // The load is done even though there was nothing to load, so code that waits for it does not
  // hang.
  EXPECT_TRUE(runUntil([&] { return load->isDone(); }, 1));
  EXPECT_TRUE(findObject("old"));
}

// Such as after a misspelt scene on the command line: a black window would not say what is wrong.
TEST_F(SceneTest, AGameThatIsStartedInAnUnknownSceneBeginsWithItsFirstOne) {
  Content::put("scenes/Meadow.json", R"({"objects": [{"name": "grass"}]})");
  expectError("no scene \"Atlantis\"");
  Application::start({{"Meadow"}, ""}, "Atlantis");
  EXPECT_EQ(Scenes::active(), "Meadow");
  EXPECT_TRUE(findObject("grass"));
}
