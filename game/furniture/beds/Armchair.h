#pragma once

#include "game/backbone/sounds/SoundItem.h"
#include "game/furniture/beds/Cradle.h"

namespace nibbets {

// A rocking chair. Kids sleep in it, and a grown-up comes and rocks them.
class Armchair : public Cradle {
 public:
  Ref<Transform> armchairBodyTransform;  // the part that rocks
  SoundItem swingSound;

  void PlaySwingAnimation();  // bound in content: called each time the chair rocks

  void onFrame() override;
  static void describe(Type<Armchair>& type);

 protected:
  Ref<Transform> MovingPart() const override { return armchairBodyTransform; }
  Slot* PlaceToSleep(const Ref<GrownAnimal>& animal) override;
  void StartMoving() override;
  void StopMoving() override;
  bool CountsWhenCutShort() const override { return true; }
  bool Suits(const Slot& slot, const Animal& animal, const std::string& target) override;
  void OnTap() override;

 private:
  void MoveSwinger();
};

}  // namespace nibbets
