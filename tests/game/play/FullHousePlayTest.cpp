#include <algorithm>
#include <cstdlib>

#include "tests/game/house/Sittings.h"
#include "tests/game/play/CalmChild.h"
#include "tests/game/play/FullHouse.h"
#include "tests/game/play/GrownUp.h"
#include "tests/game/play/HouseInspector.h"
#include "tests/game/play/Payments.h"
#include "tests/game/play/PlayWatcher.h"
#include "tests/game/play/WildChild.h"

using namespace nibbets;

// A child plays wildly in a full house, in many short rounds, and now and then the game is closed or killed. After each round a
// grown-up puts the house in order. Then all must be well: nothing hangs, and nothing is lost. The usual three plays have between them
// a thumb that rests on the picture, few pictures a second, and large and low windows.
//
// Each play has its own chance, which also depends on NIBBETS_SEED. NIBBETS_PLAYS says how many plays there are instead of the few
// of every test run, NIBBETS_FIRST_PLAY with which one they begin, and NIBBETS_ROUNDS how many rounds each has.
class FullHousePlayTest : public Sittings, public testing::WithParamInterface<int> {
 protected:
  using Faults = HouseInspector::Faults;

  FullHousePlayTest() {
    isFirst = false;
    enter([] { FullHouse::save(); });
    FullHouse::decorate();
  }

  void enter(const std::function<void()>& change = {}) {
    begin("House", change);
    payments.emplace();
    child.emplace(game(), tablet, diary);
    game().run(1);
  }

  void play(float seconds) {
    PlayWatcher watcher;
    child->play(seconds, [&] { watcher.look(); });
    for (auto& fault : watcher.faults) ADD_FAILURE() << fault;
  }
  void comeBackLater() {
    const bool isKilled = Random::chance(0.5f);
    const int secondsAway = Random::range(1, 1000);  // chance ends with the game
    diary.note(isKilled ? "the game is killed" : "the game is closed");
    child.reset();
    if (isKilled)
      kill();
    else
      close();
    pass(secondsAway);
    enter();
  }

  Faults faults() const {
    auto all = HouseInspector::look();
    const auto lost = payments->faults();
    all.insert(all.end(), lost.begin(), lost.end());
    return all;
  }
  // Some things need a while until they are over, such as a creature that is just jumping out of a bed.
  Faults lastingFaults() {
    constexpr double kMoment = 4;
    constexpr int kLooks = 4;
    game().run(kMoment);
    auto lasting = faults();
    for (int look = 1; look < kLooks && !lasting.empty(); ++look) {
      game().run(kMoment);
      const auto now = faults();
      std::erase_if(lasting, [&](auto& fault) { return std::ranges::find(now, fault) == now.end(); });
    }
    return lasting;
  }

  // A child that does one thing at a time gets what it wants, too.
  void expectAnswers(GrownUp& grownUp) {
    CalmChild calm(game(), tablet, diary);
    calm.swipe();
    calm.tapCreature();
    calm.lift();
    EXPECT_TRUE(grownUp.putInOrder()) << grownUp.complaint;
    const int wish = Random::range(0, 3);
    if (wish == 0) {
      calm.tapThing();
    } else if (wish == 1) {
      calm.tapStar();
    } else {
      calm.tapButton();
      calm.swipeInWindow();
    }
    calm.lift();
    EXPECT_TRUE(grownUp.putInOrder()) << grownUp.complaint;
    for (auto& complaint : calm.complaints) ADD_FAILURE() << complaint;
  }

  void expectAllToBeWell() {
    GrownUp grownUp(game());
    ASSERT_TRUE(grownUp.putInOrder()) << grownUp.complaint << diary;
    const auto found = lastingFaults();
    for (auto& fault : found) ADD_FAILURE() << fault;
    expectAnswers(grownUp);
    if (HasFailure()) GTEST_FAIL() << diary;
  }

  const Tablet tablet = Tablet::number(GetParam());
  Diary diary;
  std::optional<Payments> payments;
  std::optional<WildChild> child;
};

namespace {

int chosen(const char* variable, int usual) {
  const char* text = std::getenv(variable);
  return text ? std::atoi(text) : usual;
}

const int firstPlay = chosen("NIBBETS_FIRST_PLAY", 0);

}  // namespace

TEST_P(FullHousePlayTest, AllIsWellAfterEachRound) {
  const int rounds = chosen("NIBBETS_ROUNDS", 6);
  for (int round = 1; round <= rounds && !HasFailure(); ++round) {
    SCOPED_TRACE("round " + std::to_string(round));
    diary.note("---- round " + std::to_string(round));
    play(Random::range(2.0f, 20.0f));
    if (Random::chance(0.25f)) {
      comeBackLater();
      play(Random::range(0.0f, 5.0f));
    }
    child->lift();
    expectAllToBeWell();
  }
}

INSTANTIATE_TEST_SUITE_P(Plays, FullHousePlayTest, testing::Range(firstPlay, firstPlay + chosen("NIBBETS_PLAYS", 3)),
                         testing::PrintToStringParamName());
