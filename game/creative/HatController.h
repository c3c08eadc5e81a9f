#pragma once

#include "engine/draw/MeshRenderer.h"
#include "game/creative/CraftedHat.h"

namespace nibbets {

// The hat on a creature's head, in the house and in mini-games.
class HatController : public Component {
 public:
  static constexpr const char* HatString = CraftedHat::OWNER_SAVED_DATA_STRING;
  static constexpr int NO_HAT = -1;

  std::string animalKey;  // the creature that wears the hat
  Ref<SceneObject> hatGO;
  std::shared_ptr<Material> defaultHatMaterial;
  Ref<MeshRenderer> meshRend;  // on `hatGO`
  Ref<Transform> hintObject;   // where a hat can be dropped

  std::shared_ptr<CraftedHat> hatItem;  // none while the creature wears no hat

  // Puts on the hat that is saved for this creature, if there is one.
  void LoadHat();
  void LoadHatOf(const std::string& key);        // for figures in mini-games that stand for a creature of the house
  void SetHat(std::shared_ptr<CraftedHat> hat);  // none takes the hat off
  void ShowHat();
  void HideHat() { hatGO->setActive(false); }

  // Returns the hat that is saved for a creature, for windows that show its picture; none if it wears no hat.
  static std::shared_ptr<CraftedHat> HatOf(const std::string& key);
  static glm::vec2 SizeOf(const Texture& picture);  // on the head

  glm::vec3 GetPosition() const { return hintObject->position(); }
  void OnDragStart();
  void OnDragEnd();

  void onCreated() override;
  void onStarted() override;
  static void describe(Type<HatController>& type);

 private:
  void ForgetOtherOwners() const;

  std::shared_ptr<Material> hatMaterial;
  bool hintShown = false;
};

}  // namespace nibbets
