// Measures a frame of the real house: with up to 100 grown creatures but nothing drawn, and drawn at 1280 x 720 by the
// software renderer on one core. A drawn frame may take 16.7 ms, for sixty pictures a second.
#include "bench/MeasuredGame.h"

#include <ctime>

#include "engine/core/Random.h"
#include "engine/net/Http.h"
#include "engine/net/ScriptedTransport.h"
#include "game/creatures/GrownAnimal.h"
#include "game/creatures/growing/AnimalManager.h"
#include "game/house/HouseController.h"
#include "game/story/StoryTimeManager.h"
#include "services/ads_analytics/AdServices.h"
#include "services/ads_analytics/analytics/SingularWrapper.h"
#include "services/ads_analytics/pulse/KivoPulseWrapper.h"
#include "tools/qa/ContentGeneral.h"
#include "tools/qa/DebugConsole.h"
#include "tools/qa/performance/PerformancePopUp.h"

using namespace nibbets;

namespace {

// The house on a usual day, after a while in which all creatures have found something to do.
class House : public MeasuredGame {
 public:
  explicit House(int creatures, bool isFull = false, const std::function<void()>& surroundings = {}) : MeasuredGame("House", surroundings) {
    run(30);
    if (isFull) furnish();
    const auto& table = AnimalManager::Instance->data->animalDict;
    for (int i = 0; i < creatures; ++i) {
      const auto& key = table[static_cast<std::size_t>(i) % table.size()].Key;
      if (AnimalManager::Instance->GetAnimalStage(key) != AnimalManager::Adult) AnimalManager::Instance->FakeUnlockAnimal(key, AnimalManager::Adult);
      HouseController::Instance->animalList.erase(key);  // lets the same creature come several times
      HouseController::Instance->SpawnAdult(key, {isFull ? -50 + i * 9 % 108 : -8 + i % 40, 0, -6 + i % 9});
    }
    run(600);
  }

 private:
  // Opens all rooms and all boxes.
  static void furnish() {
    auto& house = *HouseController::Instance;
    for (auto& room : house.rooms) house.SetRoomActive(room->GetRoomKey());
    for (auto& item : findAll<ItemBase>(Inactive::Include)) item->object->setActive(true);
    house.RecalculateActiveArea();
  }
};

void live(benchmark::State& state) {
  House house(static_cast<int>(state.range(0)));
  for (auto _ : state) house.frame();
}
BENCHMARK(live)->Arg(0)->Arg(1)->Arg(12)->Arg(100)->Unit(benchmark::kMicrosecond)->Iterations(600);

void draw(benchmark::State& state) {
  if (!MeasuredGame::beginsToDraw(state)) return;
  House house(static_cast<int>(state.range(0)));
  for (auto _ : state) house.frame();
}
BENCHMARK(draw)->Arg(0)->Arg(12)->Unit(benchmark::kMillisecond)->Iterations(600);

void liveInAllRooms(benchmark::State& state) {
  House house(static_cast<int>(state.range(0)), true);
  for (auto _ : state) house.frame();
}
BENCHMARK(liveInAllRooms)->Arg(12)->Unit(benchmark::kMicrosecond)->Iterations(600);

// Draws one room after the other, from the bathroom to the playroom.
void drawRoom(benchmark::State& state) {
  if (!MeasuredGame::beginsToDraw(state)) return;
  House house(12, true);
  const auto view = findObject("Standard view")->transform;
  view->setPosition({24 * state.range(0) - 48, view->position().y, view->position().z});
  house.run(120);
  for (auto _ : state) house.frame();
}
BENCHMARK(drawRoom)->DenseRange(0, 4)->Unit(benchmark::kMillisecond)->Iterations(600);

// The mean frame in milliseconds of this thread's own time, so that other programs do not matter.
double meanFrame(House& house, int frames) {
  const auto now = [] {
    timespec time{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return 1000.0 * static_cast<double>(time.tv_sec) + 1e-6 * static_cast<double>(time.tv_nsec);
  };
  const double start = now();
  for (int i = 0; i < frames; ++i) house.frame();
  return (now() - start) / frames;
}

// Compares the first story, which darkens the whole picture, with the same house just before it. The story may take 1.3
// times as long. Each seed puts other creatures into the picture, so look at several.
void tell(benchmark::State& state) {
  if (!MeasuredGame::beginsToDraw(state)) return;
  House house(12, false, [&] { Random::seed(static_cast<unsigned>(state.range(0))); });
  const double before = meanFrame(house, 600);
  StoryTimeManager::Instance->InitTestStoryTime("1TheMoonLamp");
  house.run(180);
  double told = 0;
  for (auto _ : state) told = meanFrame(house, 600);
  state.counters["house ms"] = before;
  state.counters["story ms"] = told;
  state.counters["times"] = told / before;
}
BENCHMARK(tell)->DenseRange(1, 6)->Unit(benchmark::kMillisecond)->Iterations(1);

// Draws the house without the testers' performance pop-up, with it, and with its graphs.
void measure(benchmark::State& state) {
  if (!MeasuredGame::beginsToDraw(state)) return;
  House house(0);
  if (state.range(0) > 0) DebugConsole::Panel()->content_general->EnablePopUp();
  house.frame();
  if (state.range(0) > 1) find<PerformancePopUp>()->expandCollapseButton->onClick();
  for (auto _ : state) house.frame();
}
BENCHMARK(measure)->DenseRange(0, 2)->Unit(benchmark::kMillisecond)->Iterations(300);

// Compares the house without outside services with a house that has them all: four networks of advertisements,
// attribution, and the pulse service, which gets an event each second. Players must not feel the difference.
constexpr const char* kNoServices = R"({"info":{"title":"t"},"ads":[],"ad_networks":[],"settings":{"ads_enabled":false,"ga_disabled":true}})";
constexpr const char* kAllServices = R"({"info":{"title":"t"},
  "ad_networks":[{"ad_network_id":7,"title":"A","settings":{"enabled":true,"key1":"a"}},{"ad_network_id":4,"title":"B","settings":{"enabled":true,"key1":"b","key2":"b"}},
                 {"ad_network_id":3,"title":"C","settings":{"enabled":true,"key1":"c"}},{"ad_network_id":17,"title":"D","settings":{"enabled":true,"key1":"d"}}],
  "ads":[{"keyword":"reward_coins","ad":[{"ad_network_id":7,"key":"1","enabled":true,"type":"video"},{"ad_network_id":4,"key":"1","enabled":true,"type":"video"},
                                         {"ad_network_id":3,"key":"1","enabled":true,"type":"video"},{"ad_network_id":17,"key":"1","enabled":true,"type":"video"}]}],
  "settings":{"ads_enabled":true,"rewarded_ads_enabled":true,"ga_disabled_countries":"none","singular_api_key":"k","singular_api_secret":"s","soomla_app_key":"q"}})";
constexpr const char* kPulse = R"({"trackingEndpoint":"https://pulse.example/events","customEventsEnabled":true,"maxSessionLength":100000,
  "defaultEvents":[],"customEvents":[{"ev":"tick","en":true,"mts":-1,"mp":-1,"p":1.1}]})";

void serve(benchmark::State& state) {
  const bool all = state.range(0) > 0;
  House house(0, false, [&] {
    Random::seed(1);
    auto web = std::make_unique<ScriptedTransport>();
    web->answer("https://one.example/*", all ? kAllServices : kNoServices);
    web->answer("https://pulse.example/*", kPulse);
    web->answer("POST", "https://pulse.example/*", {200, "ok"});
    Http::use(std::move(web));
    settings().configurationMirrors = {"https://one.example/"};
    settings().pulse = all ? "https://pulse.example" : "";
  });
  const bool isOn = AdServices::state() == AdServices::STATE_ENABLED && SingularWrapper::is_initialized() && KivoPulseWrapper::IsInitialized();
  if (isOn != all) return state.SkipWithError("the services are not as they should be");
  int frames = 0;
  for (auto _ : state) {
    ++frames;
    if (frames % 60 == 0) KivoPulseWrapper::TrackCustomEvent("tick", "category", "action", "label", frames, {});
    house.frame();
  }
}
BENCHMARK(serve)->DenseRange(0, 1)->Unit(benchmark::kMicrosecond)->Iterations(6000);

}  // namespace

BENCHMARK_MAIN();
