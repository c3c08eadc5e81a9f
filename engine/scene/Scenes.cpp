/*
 * Opens scenes, either within the call or spread over frames. `load` only queues a request;
 * `deliver`, called by the frame loop, reads its file in one call and hands the content to `open`
 * in a later one. Both ways of opening build the objects through one reader, let them go live and
 * then announce the change.
 */
#include "engine/scene/Scenes.h"

#include <map>

#include "engine/core/Log.h"
#include "engine/core/Static.h"
#include "engine/data/Content.h"
#include "engine/scene/SceneReader.h"
#include "engine/scene/Templates.h"
#include "engine/scene/World.h"

namespace engine {
namespace {

struct State {
  std::vector<std::string> list;
  std::string active;
  std::vector<std::shared_ptr<SceneLoad>> loads;
  std::map<std::string, int> delays;
};
Static<State> state;

// One reader serves all the objects, so a reference may cross from one top object to another.
// `readFields` has to follow the last `build`. The objects returned are not live yet.
std::vector<SceneObject*> build(const std::string& where, const Json& objects) {
  SceneReader reader(where);
  std::vector<SceneObject*> tops;
  for (auto& json : objects.items()) tops.push_back(reader.build(json, nullptr));
  reader.readFields();
  return tops;
}

std::string fileOf(const std::string& name) { return Content::find(name, {".json"}, "scenes"); }

}  // namespace

void Scenes::setList(std::vector<std::string> names) { state->list = std::move(names); }
const std::vector<std::string>& Scenes::list() { return state->list; }
const std::string& Scenes::active() { return state->active; }

std::shared_ptr<SceneLoad> Scenes::load(const std::string& name) {
  auto load = std::make_shared<SceneLoad>();
  load->scene = name;
  state->loads.push_back(load);
  return load;
}

std::shared_ptr<SceneLoad> Scenes::load(int index) {
  // An index outside the list becomes a name such as "scene 7", which then goes the way of any
  // other name.
  return load(index >= 0 && index < static_cast<int>(list().size()) ? list()[index] : "scene " + std::to_string(index));
}

void Scenes::open(const std::string& name) {
  const auto file = fileOf(name);
  if (file.empty())
    Log::error("There is no scene \"" + name + "\"");
  else
    open(name, Content::readJson(file));
}

void Scenes::open(const std::string& name, const Json& content) {
  auto& world = World::current();
  // The name changes first, so listeners of `unloaded` already get the new one from `active()`.
  const auto old = std::exchange(state->active, name);
  if (!old.empty()) {
    world.endScene();
    unloaded(old);
  }
  world.goLive(build("scene " + name, content["objects"]));
  activeChanged(old, name);
}

void Scenes::openBootstrap(const std::string& templateName) {
  const auto content = Templates::json(templateName);
  if (!content.isObject()) {
    Log::error("There is no bootstrap template \"" + templateName + "\"");
    return;
  }
  const auto tops = build("template " + templateName, content["objects"]);
  // Marked before going live, so the mark is in place when the objects start.
  for (auto* top : tops) top->surviveSceneChanges();
  World::current().goLive(tops);
}

void Scenes::delay(const std::string& name, int frames) { state->delays[name] = frames; }

// Reads the file in one frame and opens the scene in a later one, so that a load never ends within the frame in which
// it began.
void Scenes::deliver() {
  // A copy, because `open` and `completed` may call `load`, which adds to the list. Such a load
  // waits for the next call.
  const auto loads = state->loads;
  for (auto& load : loads) {
    // With a delay of 2, calls one and two count down, the third reads and the fourth opens. Loads
    // of the same scene share the count.
    if (state->delays[load->scene] > 0) {
      --state->delays[load->scene];
    } else if (load->progress_ < 0.9f) {
      const auto file = fileOf(load->scene);
      if (file.empty())
        Log::error("There is no scene \"" + load->scene + "\"");
      else
        load->content_ = Content::readJson(file);
      load->progress_ = 0.9f;
    } else if (load->mayActivate) {
      std::erase(state->loads, load);
      // Without a file the content is null, so nothing is opened, but the load still completes.
      if (load->content_.isObject()) open(load->scene, std::exchange(load->content_, {}));
      load->progress_ = 1;
      load->done_ = true;
      load->completed();
    }
  }
}

}  // namespace engine
