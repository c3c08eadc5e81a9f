#pragma once

#include "game/backbone/touches/Tappable.h"
#include "game/furniture/SwitchedItem.h"

namespace nibbets {

// A lamp that the player switches with a tap, and grown-ups with a poke.
class Lamp : public SwitchedItem, public Tappable {
 public:
  std::vector<SoundItem> animalSFXs;  // one is played when a creature pokes the lamp

  Lamp() : SwitchedItem(true, 0.35f) {}
  void ChangeLampState(bool playAnimalSound);

  Transform* GetTransform() override { return transform; }
  int GetPriority() override { return 51; }
  static void describe(Type<Lamp>& type) { type.base<SwitchedItem>().base<Tappable>().field("animalSFXs", &Lamp::animalSFXs); }

 protected:
  void Greet(Animal& animal) override;
  void OnPoked() override { ChangeLampState(true); }
  void Release(Animal& animal) override;
  void OnTap() override { ChangeLampState(false); }
};

}  // namespace nibbets
