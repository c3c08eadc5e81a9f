#pragma once

#include "engine/draw/Material.h"
#include "engine/draw/ParticleSystem.h"
#include "engine/skeleton/SkeletonGraphic.h"
#include "engine/skeleton/SkeletonRenderer.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "game/backbone/sounds/SoundItem.h"
#include "game/backbone/windows/UserInterfaceBase.h"

namespace nibbets {

class Egg;
class EggBox;
class HatchableBox;
class ItemBase;
class ItemBox;
class StickerBox;

// The full-screen view in which an egg or a box is opened by tapping. The house goes dark, a spotlight falls on the egg or box,
// and every tap opens it a little further. Then the view shows what was inside, puts it into the house, and closes by itself.
//
// HatchingOpenings.cpp brings things into the spotlight, HatchingEndings.cpp gives the player what was in them.
class HatchingUI : public UserInterfaceBase {
 public:
  static constexpr const char* SORTING_LAYER_CONST = "ForeGround";
  static constexpr int BOX_SORTING_ORDER = 32;                                                   // for eggs and creatures in the spotlight
  static constexpr int ITEM_SORTING_ORDER = 31;                                                  // for things that came out of a box
  static constexpr int EGGBOX_CRACK_COUNT = 4, BOX_CRACK_COUNT = 5, STICKERBOX_CRACK_COUNT = 4;  // taps until it opens
  static constexpr float CLICK_IN_ADVANCE_MAX_TIME = 0.5f;                                       // seconds for which an early tap is kept
  static constexpr float ADD_SKELETON_SCALE = 0.414f;
  static constexpr float FADE_OUT_TIME = 0.9f;
  static constexpr float BOX_FLY_TIME = 0.9f, BOX_SCALE_TIME = 0.5f;
  static constexpr float WAIT_FOR_ENDING_ANIM_TIME = 1.1f;
  static constexpr float WAIT_FOR_AUTO_END_CLICK_TIME = 1;
  static constexpr float WAIT_AFTER_EGG_HATCH = 3;
  static constexpr float STICKER_FADE_OUT_TIME = 0.7f, STICKER_WAIT_TIME = 2;
  static constexpr float stickerBoxSkeletonScale = 200;
  static constexpr glm::vec3 MINIMUM_BOX_SCALE{1.1f, 1.1f, 1};
  static constexpr glm::vec3 STICKER_IMAGE_BONE_OFFSET{5, 20, 0};

  static inline Single<HatchingUI> Instance;
  static inline StaticEvent<std::string> OnHatchingComplete;  // with the tag of the thing or the key of the creature, if any

  // ---- Settings
  Ref<SceneObject> clickParticlePrefab, finishExplosionParticlePrefab, endingTransitionParticlePrefab, idleParticlesPrefab,
      itemPlacedOnGroundParticlePrefab;
  std::vector<SoundItem> boxClickSounds, eggBoxClickSounds;  // one for each tap
  SoundItem lightTransitionSound, boxSlidesToCenterSound, itemAppearSound, eggHatchFinalSound;
  Ref<SkeletonGraphic> boxSkeleton, eggBoxSkeleton;
  Ref<SkeletonRenderer> stickerBoxSkeleton;
  std::shared_ptr<Material> stickerBoxMaterial;
  Ref<Image> backgroundImage, spotLightImage, hatchedItemImage, shadowImage;
  Ref<Button> clickButton;
  Ref<UiRect> spotlightRect;
  std::shared_ptr<Sprite> rabbitEggsSprite;
  Ref<SceneObject> stickerBookButton;
  // How many times larger than in the house the skeletons of eggs, babies and boxes are drawn in the spotlight.
  float eggZoom = 1, babyZoom = 1, boxZoom = 1;

  static bool IsOpen() { return Instance && Instance->isOpen(); }
  using UserInterfaceBase::Open;
  // If the view is already open, these close it instead.
  void Open(Ref<Egg> newEgg, bool instant);
  void Open(Ref<EggBox> newBox);
  void Open(Ref<ItemBox> newBox);
  void Open(Ref<StickerBox> newBox);
  void Close() override;
  void TweenOpen() override;  // opens `itemBox`
  void TweenClose() override;
  void TweenCloseInMotion() override;

  void OnClick();
  void OnEggHatch();    // shows the baby, which has to be in the house already
  void ActivateItem();  // shows what was in the box
  glm::vec3 GetSpotlightMiddle() const;
  void SpawnEndSmoke(glm::vec3 position);

  void onCreated() override;
  void onStarted() override;
  void onFrame() override;
  static void describe(Type<HatchingUI>& type);

 private:
  // How the view opens a kind of box.
  struct BoxShow {
    Ref<HatchableBox> box;
    Ref<Skeletal> skeleton;
    std::string animations;  // the prefix of the names of its animations
    int taps;
    std::vector<SoundItem>* clickSounds;
    float shortestLock;  // seconds that have to pass between two taps
    void (HatchingUI::*ending)();
  };
  // The sorting of a picture before it came into the spotlight, to restore it afterwards.
  struct Sorting {
    Ref<Renderer> picture;
    std::string layer;
    int order;
  };

  // ---- Openings
  bool Begin();
  void Appear(float alpha);
  void FinishOpening();
  void ResetClicks();
  void PlayIdleParticles();
  void Fade(float from, float to, float time, std::function<void()> onComplete);
  void ShowShadow();
  void RestoreSorting();
  void PutInFront(const std::vector<Ref<Renderer>>& pictures, int order);
  void PlaceEgg();
  void PutEggIntoSpotlight();
  void FadeEggIn();
  void FinishEggOpening();
  void BringIn(glm::vec3 scale);
  glm::vec3 ItemBoxScale() const;
  void PutStickerOnBox();
  void PutBoxesIntoSpotlight();

  // ---- Taps
  BoxShow Box() const;
  bool ClickBox(const BoxShow& show);
  Routine AfterClick(BoxShow show, float length);
  static void PlayIdle(const BoxShow& show, int tap);
  void Unlock();
  void FinishBurst();

  // ---- Endings
  void CloseEmpty();
  void FadeAway();
  void Vanish();
  void PutContentBack();
  void Give();
  void PutEggBack();
  void LightBurst();
  Routine ShowBaby(Ref<SceneObject> baby);
  void GiveItem() { start(ShowItem()); }
  Routine ShowItem();
  void PutItemIntoHouse();
  void GiveEgg() { start(ShowEgg()); }
  Routine ShowEgg();
  void RevealEgg();
  void GiveSticker() { start(ShowSticker()); }
  Routine ShowSticker();
  void TakeStickerOut();
  void FlyStickerIntoBook() const;
  static void TrackPulse(const char* name, const char* category, const std::string& action);

  // What is being opened: only one of these is set.
  Ref<Egg> egg;
  Ref<EggBox> eggBox;
  Ref<ItemBox> itemBox;
  Ref<StickerBox> stickerBox;
  std::string animalKey;  // the creature in `egg` or `eggBox`
  enum class Gift { Inside, OnItsWay, Given } gift = Gift::Inside;

  std::map<std::string, Ref<Transform>> originalItemParents;  // by the things' tags
  int unboxLevel = 1;                                         // the number of the next tap
  bool canClick = false;
  float clickInAdvanceTime = CLICK_IN_ADVANCE_MAX_TIME;  // seconds since a tap came too early
  glm::vec3 itemPosition{0};
  std::vector<Sorting> sortings;  // of all pictures in the spotlight
  int itemLayer = 0;              // the item's own layer
  int scaleChange = 0;            // 1: the item was enlarged in the spotlight
  std::optional<glm::vec3> posForPlaceParticle;
  std::string eventKey;
  Tween bgTranspDescr;
  Ref<SceneObject> finishParticle, placedOnGroundParticle, transitionParticle, idleParticles, newImage;
};

}  // namespace nibbets
