#pragma once

#include "engine/core/Event.h"
#include "framework/Prelude.h"

namespace nibbets {

class AdService;

// A place inside a scene, such as a poster, that a network may fill with an advertisement. The unit asks for one as
// soon as it can be seen.
class InGameAdUnit : public Component {
 public:
  enum class RenderType { UI = 0, Mesh = 1, Sprite = 2 };
  enum class Ratio { Box = 0, Portrait = 1, Landscape = 2, WideLandscape = 3 };
  enum class State { Disabled = 0, Enabled = 1, ShowingAd = 2 };

  Ref<SceneObject> Placeholder;  // shown while there is no advertisement
  RenderType AdRenderType = RenderType::UI;
  Ratio AdRatio = Ratio::Box;
  bool InteractableUnit = true;
  bool deactivatePlaceholderRendererOnAwake = true;

  Event<Ref<InGameAdUnit>> InteractEvent;
  Event<Ref<InGameAdUnit>, bool> HandleClickStateChangedEvent;

  bool Show();
  void Interact();
  void SetShowing(AdService* adService);  // for networks that draw on it
  void Reset();
  State CurrentState() const { return _state; }
  AdService* ActiveService() const { return _activeService; }
  bool HandleClick() const { return handleClick; }
  void SetHandleClick(bool handles);

  void onCreated() override;
  void onEnabled() override;
  void onDisabled() override;
  static void describe(Type<InGameAdUnit>& type);

 private:
  AdService* _activeService = nullptr;  // networks live as long as the process
  State _state = State::Disabled;
  bool handleClick = true;
};

}  // namespace nibbets
