#pragma once

#include <algorithm>

#include "game/backbone/skeletons/SpineTracks.h"
#include "game/backbone/sounds/SoundItem.h"

namespace nibbets {

struct WeightedAnim {
  SpineAni animation;
  int weight = 1;
};

struct WeightedAnimSound : WeightedAnim {
  std::vector<SoundItem> sounds;
};

// Movements among which a creature chooses by chance. An empty list returns an empty animation, which is over at once, so
// that callers who wait for its end go on.
template <class Row>
class WeightedRows {
 public:
  explicit WeightedRows(int track = 0) : track(track) {}

  std::vector<Row> anims;
  int track;              // shared by all rows
  int currentIndex = -1;  // row that was chosen last

  int Count() const { return static_cast<int>(anims.size()); }
  Row& operator[](int index) { return anims.at(static_cast<std::size_t>(index)); }

  SpineAni Anim(int index) { return index == -1 ? RandomAnim() : SpecificAnim(index); }
  SpineAni RandomAnim() { return SpecificAnim(Draw()); }
  SpineAni SpecificAnim(int index) {
    currentIndex = index;
    if (index >= 0 && index < Count()) return (*this)[index].animation;
    Log::warning("A creature has no movement " + std::to_string(index) + " to choose; it has " + std::to_string(Count()));
    return {std::make_shared<const Animation>(), track};
  }
  std::vector<SpineAni> GetSpecificAnims(const std::vector<int>& sequence) {
    std::vector<SpineAni> chosen;
    for (const int index : sequence) chosen.push_back(SpecificAnim(index));
    return chosen;
  }

  // One more than all weights together: the first row is a little more likely than its weight says.
  int GetSumOfWeights() const {
    int sum = 1;
    for (auto& row : anims) sum += std::max(row.weight, 1);
    return sum;
  }

 protected:
  int Draw() const {
    const int drawn = Random::range(0, GetSumOfWeights());
    int sum = 0;
    for (int i = 0; i < Count(); ++i) {
      const int weight = anims[static_cast<std::size_t>(i)].weight;
      sum += weight == 0 ? 1 : weight;
      if (sum >= drawn) return i;
    }
    return 0;
  }
  template <class List>
  static List Chained(List first, const List& second) {
    first.anims.insert(first.anims.end(), second.anims.begin(), second.anims.end());
    first.currentIndex = -1;
    return first;
  }
};

class WeightedAnimList : public WeightedRows<WeightedAnim> {
 public:
  using WeightedRows::WeightedRows;
  void Add(SpineAni anim, int weight) { anims.push_back({std::move(anim), weight}); }
  // Joins the rows of both lists, those of `other` first.
  WeightedAnimList Chain(const WeightedAnimList& other) const { return Chained(other, *this); }
};

// Knows a sound for the movement that was chosen last.
class WeightedAnimSoundList : public WeightedRows<WeightedAnimSound> {
 public:
  using WeightedRows::WeightedRows;
  void Add(SpineAni anim, int weight, std::vector<SoundItem> sounds) { anims.push_back({{std::move(anim), weight}, std::move(sounds)}); }
  WeightedAnimSoundList Chain(const WeightedAnimSoundList& other) const { return Chained(other, *this); }

  SoundItem* GetCurrentSound() {  // none before the first choice
    if (currentIndex < 0 || currentIndex >= Count()) return nullptr;
    auto& sounds = (*this)[currentIndex].sounds;
    return sounds.empty() ? nullptr : &Random::choice(sounds);
  }
};

}  // namespace nibbets
