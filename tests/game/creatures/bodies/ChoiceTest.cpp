/*
 * Checks how movements are drawn by weight, how a sound follows the movement drawn, and how skins
 * and a held thing share one body. The list tests need no playback: they set the random number or
 * name an index, so each choice is known beforehand. The skin test reads the skeleton's combined
 * skin after each change.
 */
#include "game/creatures/bodies/SkinController.h"
#include "tests/game/creatures/bodies/BodyTest.h"

using namespace nibbets;

class ChoiceTest : public BodyTest {
 protected:
  // Each movement is named after its index, so a choice can be compared with one digit.
  static WeightedAnimList listOf(const std::vector<int>& weights) {
    WeightedAnimList list;
    for (std::size_t i = 0; i < weights.size(); ++i) list.Add({std::to_string(i), 0}, weights[i]);
    return list;
  }
};

TEST_F(ChoiceTest, TheFirstMovementHasOneShareMoreThanItsWeight) {
  // chosen has one digit for each possible draw. Weights 2 and 3 make 2 + 3 + 1 = 6 draws, and the
  // first movement gets 2 + 1 = 3 of them. Weights of 0 act like weights of 1.
  const struct {
    std::vector<int> weights;
    std::string chosen;
  } cases[] = {{{1, 1}, "001"}, {{2, 3}, "000111"}, {{0, 0}, "001"}, {{7}, "00000000"}, {{-1, -1}, "000"}};
  for (auto& c : cases) {
    auto list = listOf(c.weights);
    const int sum = list.GetSumOfWeights();
    ASSERT_EQ(sum, c.chosen.size());
    for (int drawn = 0; drawn < sum; ++drawn) {
      // The half aims at the middle of each share, away from the borders where rounding could
      // decide: a sum of 3 gives 0.167, 0.5 and 0.833.
      Random::next({(drawn + 0.5) / sum});
      EXPECT_EQ(list.Anim(-1).refAniName, c.chosen.substr(static_cast<std::size_t>(drawn), 1)) << sum << ", " << drawn;
    }
  }
}

TEST_F(ChoiceTest, SoundsGoWithTheMovementChosenLast) {
  WeightedAnimSoundList list, other;
  for (auto* name : {"purr", "snore"}) {
    SoundItem sound;
    sound.name = name;
    list.Add({name, 0}, 1, {sound});
  }
  other.Add({"silent", 0}, 1, {});
  EXPECT_EQ(list.GetCurrentSound(), nullptr);
  list.Anim(1);
  EXPECT_EQ(list.GetCurrentSound()->name, "snore");

  auto both = list.Chain(other);
  // Chain puts the entries of its argument first and returns a new list, so list still has two.
  EXPECT_EQ(both[0].animation.refAniName + both[1].animation.refAniName + both[2].animation.refAniName, "silentpurrsnore");
  EXPECT_EQ(list.Count(), 2);
  both.Anim(0);
  EXPECT_EQ(both.GetCurrentSound(), nullptr);
  // There are only three entries, yet an index of 7 gives a movement that can be read.
  EXPECT_EQ(both.Anim(7).referenceAnimation->length, 0);
}

TEST_F(ChoiceTest, WhatItHoldsStaysWhenItDressesAnew) {
  SkinController skins{Ref<Skeletal>(skeleton)};
  const auto& data = *skeleton->data;
  const int slot = data.slot("food");
  // The combined skin keeps the held thing under the name "MilkBottle", whatever it is, so the
  // apple is found there.
  const auto held = [&] { return skeleton->skeleton()->skin()->get(slot, "MilkBottle"); };
  const AttachmentData apple{"food", "food", "Apple"};

  skins.ActivateSlotSkin(apple);
  skins.ActivateSlotSkin(apple);
  EXPECT_EQ(logged(LogType::Log, "attachment already active!"), 1);
  EXPECT_EQ(held(), data.skin("food")->get(slot, "Apple"));

  skins.AddActiveSkin("egg basket");
  skins.AddActiveSkin("egg basket");
  skins.AddActiveSkin("no such skin");
  EXPECT_EQ(skins.currentActiveSkinName, (Words{"animals/cat baby", "egg basket"}));
  EXPECT_EQ(logged(LogType::Log, "Loading egg basket skin"), 1);
  EXPECT_EQ(held(), data.skin("food")->get(slot, "Apple"));

  skins.SwapActiveSkin("animals/cat baby");  // the creature wears this skin already
  EXPECT_EQ(skins.currentActiveSkinName.size(), 2u);
  skins.SwapActiveSkin("animals/dog");
  // A swap replaces the whole list, so the basket goes too.
  EXPECT_EQ(skins.currentActiveSkinName, Words{"animals/dog"});
  skins.DeactivateSlotSkin(apple);
  EXPECT_EQ(held(), nullptr);
}
