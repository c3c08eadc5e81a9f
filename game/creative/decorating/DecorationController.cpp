/*
 * Decides which pattern goes to which surface and remembers the result. A press applies a pattern
 * to the surface of the chosen button, while a pull applies it to the nearest fitting surface
 * behind the draggable; both meet in `Change`, which applies, records and saves. Saved choices are
 * read on creation but applied in `onStarted`, or on registration for surfaces that come later.
 * `Takes` and `ChangeDecoratableInstant` let a pattern through only if its kind is the one that
 * the surface asks for.
 */
#include "game/creative/decorating/DecorationController.h"

#include <algorithm>

#include "engine/physics/Physics3D.h"
#include "framework/saving/SavedData.h"
#include "game/backbone/GlobalConstants.h"
#include "game/backbone/camera/CameraController.h"
#include "game/backbone/sounds/SoundManager.h"
#include "game/creative/decorating/DecorationFloorParameterSO.h"
#include "game/creative/decorating/DecorationWallParameterSO.h"

namespace nibbets {
namespace {

// Compares exact types, so patterns for baseboards and wall edges are left out.
bool IsOffered(const DataAsset& asset) {
  return &asset.type() == &typeOf<DecorationWallParameterSO>() || &asset.type() == &typeOf<DecorationFloorParameterSO>();
}

// Returns the colour with an alpha that swings between 0 and twice `middle`, starting at its highest.
glm::vec4 Pulsing(glm::vec4 color, float middle, float phase) { return {glm::vec3(color), middle * std::cos(phase) + middle}; }

}  // namespace

void DecorationController::onCreated() {
  Instance.claim(this, Duplicate::NewestWins);
  // A list that is already filled is kept; otherwise the wall and floor patterns among the data
  // assets are gathered.
  if (allParameters.empty())
    for (auto& asset : DataAssets::all())
      if (IsOffered(*asset)) allParameters.push_back(asset.as<DecorationParameterSO>());
  CameraController::OnAspectRatioChange.add(this, &DecorationController::AdjustToResolution);
  LoadData();
}

void DecorationController::onStarted() {
  // From here on `RegisterDecoratable` applies saved patterns itself. Choices whose surface is not
  // registered yet are skipped by the loop but stay remembered.
  started = true;
  for (auto& [surface, pattern] : DecorationSaveData.InOrder()) ChangeDecoratableInstant(surface, pattern);
}

// ---- Surfaces

// Surfaces of a room that opens later register after `onStarted`, so they get their saved pattern here.
void DecorationController::RegisterDecoratable(Ref<IDecoratable> surface) {
  decoratables.push_back(surface);
  // Before the start nothing is applied here, because `onStarted` goes through the choices anyway.
  const auto* pattern = started ? DecorationSaveData.PatternOf(surface->Tag()) : nullptr;
  if (pattern) ChangeDecoratableInstant(surface->Tag(), *pattern);
}

void DecorationController::ChangeDecoratableInstant(const std::string& surfaceTag, const std::string& patternTag) {
  // Both searches run from the end, so of several entries with the same tag the one added last is
  // used.
  const auto surface = std::find_if(decoratables.rbegin(), decoratables.rend(), [&](auto& each) { return each->Tag() == surfaceTag; });
  const auto pattern = std::find_if(allParameters.rbegin(), allParameters.rend(), [&](auto& each) { return each->tag == patternTag; });
  if (surface == decoratables.rend() || pattern == allParameters.rend()) return;
  // If the saved text pairs a wall with a floor's pattern, the surface stays as it is.
  if (&(*pattern)->type() == &(*surface)->ApplicableParameterType()) (*surface)->ApplyDecorationInstant(*pattern);
}

void DecorationController::AdjustToResolution() {
  for (auto& surface : decoratables) surface->AdjustToResolution();
}

void DecorationController::ResetOverlays() {
  for (auto& surface : decoratables) surface->ApplyOverlayColor(glm::vec4(0));
}

// ---- The buttons on them

void DecorationController::EnableDecoratableButtons(bool enable) {
  for (auto& surface : decoratables) surface->EnableButtons(enable);
  if (selectedButton) {
    selectedButton->SetSelected(false);
    // Clears the trigger that `SetSelected(false)` has just set, so that it does not linger on the
    // button.
    selectedButton->ResetDeselectTrigger();
  }
  selectedButton = {};
}

void DecorationController::SelectDecoratableButton(Ref<DecoratableButton> button) {
  // A second tap on the same button must not unmark it.
  if (selectedButton && selectedButton != button) selectedButton->SetSelected(false);
  selectedButton = button;
}

// If the chosen button has been scrolled out of view, chooses the nearest visible one of the same kind, so that a pattern goes
// to a surface that the player sees.
void DecorationController::ChooseWhatIsSeen() {
  if (!selectedButton || selectedButton->renderer->isVisible()) return;
  const auto distance = [this](const Ref<DecoratableButton>& button) {
    return std::abs(button->transform->position().x - selectedButton->transform->position().x);
  };
  Ref<DecoratableButton> nearest;
  for (auto& button : findAll<DecoratableButton>()) {
    const bool isCandidate =
        button->renderer->isVisible() && &button->decoratable->ApplicableParameterType() == &selectedButton->decoratable->ApplicableParameterType();
    // Only x counts: with the chosen button at 2, a visible one at 7 beats one at 11, by 5 to 9.
    // On a tie the first one found stays.
    if (isCandidate && (!nearest || distance(button) < distance(nearest))) nearest = button;
  }
  if (!nearest) return;
  // The old button is still `selectedButton` at this point, and the next call unmarks it.
  nearest->SetSelected(true);
  SelectDecoratableButton(nearest);
}

// ---- New patterns

bool DecorationController::Takes(const IDecoratable& surface) const {
  return selectedParameters && &surface.ApplicableParameterType() == &selectedParameters->type();
}

void DecorationController::OnPressDecorationOptionButton(Ref<DecorationParameterSO> parameters) {
  // A press during a pull would replace the pattern that is being carried.
  if (decorateModeActive) return;
  selectedParameters = parameters;
  SoundManager::Play(&clickSound);
  overlayAlpha = 0;
  TryChangeSelectedDecoratable();
}

bool DecorationController::TryChangeSelectedDecoratable() {
  // With no drop point to start from, the pattern grows from the button's own place.
  return selectedButton && Change(*selectedButton->decoratable, selectedButton->transform->position());
}

bool DecorationController::TryChangeDecoratable(glm::vec2 startPoint) {
  const auto surfaces = SurfacesBelowDraggable();
  // `any_of` stops at the first surface that accepts the pattern, so one drop changes one surface
  // at most.
  const bool changed = std::any_of(surfaces.begin(), surfaces.end(), [&](auto& surface) { return Change(*surface, startPoint); });
  if (changed) SoundManager::Play(&applicationSound);
  // Needed for a failed drop, since `Change` clears the shine only when it succeeds.
  ResetOverlays();
  return changed;
}

bool DecorationController::Change(IDecoratable& surface, glm::vec2 startPoint) {
  // `Takes` is also false while no pattern is chosen, so `selectedParameters` can be read below. A
  // refused pattern is neither recorded nor saved.
  if (!Takes(surface) || !surface.ApplyNewDecoration(selectedParameters, startPoint, transitionDuration)) return false;
  DecorationSaveData.Set(surface.Tag(), selectedParameters->tag);
  SaveData();
  ResetOverlays();
  return true;
}

// Returns the surfaces behind the pulled pattern that can take it, the one nearest to the viewer first.
std::vector<Ref<IDecoratable>> DecorationController::SurfacesBelowDraggable() const {
  constexpr int kMost = 5;
  constexpr unsigned kBackground = 1u << GlobalConstants::Background;
  // The mask has a single bit set, so the ray meets one layer only, and it reports 5 hits at most.
  auto hits = Physics3D::rayAll(draggable->transform->position(), {0, 0, 1}, RAYCAST_DIST, kBackground, Triggers::Include, kMost);
  // The ray runs towards higher z, so a smaller z is nearer.
  std::stable_sort(hits.begin(), hits.end(), [](auto& a, auto& b) { return a.object->transform->position().z < b.object->transform->position().z; });
  std::vector<Ref<IDecoratable>> surfaces;
  for (auto& hit : hits) {
    auto surface = hit.object->template get<IDecoratable>();
    const auto* parent = hit.object->transform->parent();
    // The object that was hit may be a child of the surface, so its direct parent is tried as
    // well.
    if (!surface && parent) surface = parent->object->template get<IDecoratable>();
    if (surface && Takes(*surface)) surfaces.push_back(surface);
  }
  return surfaces;
}

// ---- While a pattern is pulled, the surfaces that can take it shine, the one below it most of all

void DecorationController::StartPull(Ref<DecorationParameterSO> parameters, glm::vec2 place) {
  selectedParameters = parameters;
  // Forgetting the last surface makes the strong pulse start afresh on the first one found.
  hoveredDecoratable = {};
  draggable->Init(parameters->Swatch(), place, {0, 0});
  decorateModeActive = true;
}

void DecorationController::StopPull() {
  // `EndDecorating` calls this whether or not a pattern is being pulled.
  if (!decorateModeActive) return;
  decorateModeActive = false;
  draggable->object->setActive(false);
  ResetOverlays();
}

void DecorationController::onFrame() {
  // Runs without a pull, too, since a press on a pattern goes to the chosen button's surface.
  ChooseWhatIsSeen();
  if (!decorateModeActive) return;
  overlayAlpha += overlaySpeed * Time::delta();
  hoveredOverlayAlpha += selectedOverlaySpeed * Time::delta();
  const auto below = SurfacesBelowDraggable();
  // A new surface restarts the pulse at its brightest. With nothing below, the last surface found
  // stays the hovered one.
  if (!below.empty() && below.front() != hoveredDecoratable) {
    hoveredDecoratable = below.front();
    hoveredOverlayAlpha = 0;
  }
  // At phase 0 the cosine is 1, so the hovered surface starts at an alpha of 0.25 + 0.25 = 0.5 and
  // the others that fit at 0.25. At half a turn both reach 0.
  for (auto& surface : decoratables) {
    if (surface == hoveredDecoratable)
      surface->ApplyOverlayColor(Pulsing(selectedOverlayColor, 0.25f, hoveredOverlayAlpha));
    else if (Takes(*surface))
      surface->ApplyOverlayColor(Pulsing(overlayColor, 0.125f, overlayAlpha));
  }
}

// ---- What is remembered

void DecorationController::LoadData() {
  // If the saved data is not initialized, the list stays empty and surfaces keep their own look.
  if (*SavedData::initialized) DecorationSaveData.Read(SavedData::GetString(SAVEDATA_KEY));
}

// Writes the whole list as one string under one key, after each change.
void DecorationController::SaveData() const {
  SavedData::SetString(SAVEDATA_KEY, DecorationSaveData.ToString());
  SavedData::Save();  // saved at once, since players often leave right after choosing a pattern
}

void DecorationController::describe(Type<DecorationController>& type) {
  using D = DecorationController;
  type.field("wallButtonSprite", &D::wallButtonSprite).field("wallButtonSelectedSprite", &D::wallButtonSelectedSprite);
  type.field("floorButtonSprite", &D::floorButtonSprite).field("floorButtonSelectedSprite", &D::floorButtonSelectedSprite);
  type.field("surfaceButtonTemplate", &D::surfaceButtonTemplate).field("allParameters", &D::allParameters);
  type.field("overlayColor", &D::overlayColor).field("selectedOverlayColor", &D::selectedOverlayColor);
  type.field("overlaySpeed", &D::overlaySpeed).field("selectedOverlaySpeed", &D::selectedOverlaySpeed);
  // A `transitionDuration` of 0 skips the growth loop in `DecoratableSurface`, which then goes
  // straight to the finished pattern.
  type.field("transitionDuration", &D::transitionDuration).field("clickSound", &D::clickSound).field("applicationSound", &D::applicationSound);
  type.field("draggable", &D::draggable).order(Hook::Created, -95);  // must exist before surfaces register and rooms open
}

}  // namespace nibbets
