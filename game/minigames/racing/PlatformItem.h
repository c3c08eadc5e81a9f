#pragma once

#include "game/backbone/sounds/SoundItem.h"
#include "game/minigames/racing/Nibbet.h"

namespace nibbets::PetsRacing {

// An item that lies on a raft. `OnTouched` is called when a creature on the same raft touches the item.
class PlatformItem : public Component {
 public:
  virtual void SetPlatform(Ref<Platform> platform);
  void onTriggerEnter(const Contact& contact) override { Touch(contact); }
  void onTriggerStay(const Contact& contact) override { Touch(contact); }  // for a creature that touched the item in its jump and has landed since

 protected:
  virtual glm::vec3 PlaceOn(const Platform& platform) const;
  virtual void OnTouched(Nibbet& nibbet) = 0;

  Ref<Platform> currentPlatform;

 private:
  void Touch(const Contact& contact);
};

}  // namespace nibbets::PetsRacing
