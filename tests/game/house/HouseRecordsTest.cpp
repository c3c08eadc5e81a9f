/*
 * Reads saved records of creatures and floor things from text, with a damaged record in front of a
 * good one, and writes back what was understood. The good one has to come out exactly as it went
 * in.
 */
#include "engine/testkit/GameTest.h"
#include "game/house/HouseRecords.h"

using namespace nibbets;

// What the house saves of its creatures and its floor.
class HouseRecordsTest : public GameTest {};

TEST_F(HouseRecordsTest, ADamagedRecordTakesNoOtherWithIt) {
  const std::string good = "dog;(1.500, -2.250);10;20;30;40";
  // In turn: a name alone, a place with one number, a place that is no number, no name, and too
  // few values.
  for (const char* bad : {"cat", "cat;(1.5);1;2;3;4", "cat;(x, 2);1;2;3;4", ";(1.5, 2);1;2;3;4", "cat;(1.5, 2);1;2"}) {
    const auto animals = HouseRecords::ReadAnimals(std::string(bad) + "|" + good);
    ASSERT_EQ(animals.size(), 1u) << bad;
    EXPECT_EQ(HouseRecords::Write(animals), good);
  }
  const std::string star = "0;star;2;(1.000, 0.000, -3.000);True;spot;False;True";
  // An empty record is dropped too, as after a stray separator.
  for (const char* bad : {"", ";star;1;(1, 2, 3)", "0;star;1;(1, 2)", "0;star;1"}) {
    const auto things = HouseRecords::ReadCollectables(std::string(bad) + "|" + star);
    ASSERT_EQ(things.size(), 1u) << bad;
    EXPECT_EQ(HouseRecords::Write(things), star);
  }
  EXPECT_TRUE(HouseRecords::ReadAnimals("").empty());
  EXPECT_EQ(HouseRecords::Write(HouseRecords::ReadCollectables("7;new;1;(0, 0, 0);False;;False;False")).substr(0, 6),
            "7;new;");  // a kind of thing that only a later version knows
}
