#pragma once

#include "engine/draw/MeshRenderer.h"
#include "game/creative/CraftedHat.h"

namespace nibbets {

// The hat on a creature's head. Whatever the creature does, in the house or in a mini-game, it goes along.
class HatController : public Component {
 public:
  static constexpr const char* HatString = CraftedHat::OWNER_SAVED_DATA_STRING;
  static constexpr int NO_HAT = -1;

  std::string animalKey;  // who wears it
  Ref<SceneObject> hatGO;
  std::shared_ptr<Material> defaultHatMaterial;
  Ref<MeshRenderer> meshRend;  // that of `hatGO`
  Ref<Transform> hintObject;   // where a hat can be dropped

  std::shared_ptr<CraftedHat> hatItem;  // none: it is bareheaded

  // Puts on what this creature has worn before, if it is still there.
  void LoadHat();
  void LoadHatOf(const std::string& key);        // for whoever plays a creature
  void SetHat(std::shared_ptr<CraftedHat> hat);  // none takes it off
  void ShowHat();
  void HideHat() { hatGO->setActive(false); }

  // What this creature wears, for whoever shows its picture; none when it is bareheaded.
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
