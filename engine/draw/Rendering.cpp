/*
 * Works out which renderers are in view, fills a draw list from the scene's tree for each camera,
 * and hands the finished lists to `Painter`. `install` ties these steps to the engine's phases.
 * Two walks go down the same tree: `updateVisibility` notes changes of view and tells components
 * about them, while `gather` collects what one camera shows. Overlays and `Immediate` drawings
 * bypass the tree and are painted in screen pixels. The steps share `state`, with the overlay
 * callbacks, the count of draw calls and the flag that keeps the screen unpainted.
 */
#include "engine/draw/Rendering.h"

#include <algorithm>

#include "engine/core/Engine.h"
#include "engine/core/Log.h"
#include "engine/core/Static.h"
#include "engine/draw/Immediate.h"
#include "engine/draw/MeshRenderer.h"
#include "engine/draw/Painter.h"
#include "engine/draw/ParticleSystem.h"
#include "engine/draw/SortingGroup.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/draw/TextRenderer.h"
#include "engine/draw/TiledRenderer.h"
#include "engine/draw/Window.h"
#include "engine/input/Screen.h"

namespace engine {
namespace {

struct State {
  std::vector<std::function<void(DrawList&)>> overlays;
  int drawCalls = 0;
  bool unseen = false;
};
Static<State> state;

bool liesOverScreen(const SceneObject& object) {
  const auto canvas = object.get<ShownByCameras>();
  return canvas && canvas->liesOverScreen();
}

// Draws the object's own components first and then its children, depth first. An inactive object
// ends the walk for its whole branch, and so does a canvas over the screen.
void drawBelow(DrawList& list, const Camera& camera, const Sight& sight, SceneObject& object) {
  if (!object.isActiveItself()) return;
  // All components are looked through before the first is drawn, because the group has to open
  // ahead of them wherever it stands in the list, and because the early return must not leave a
  // group open. With several enabled groups the last one counts.
  const SortingGroup* group = nullptr;
  for (auto& component : object.components()) {
    const auto& type = component->type();
    if (const auto* canvas = type.cast<ShownByCameras>(component.get()); canvas && canvas->liesOverScreen()) return;
    if (const auto* found = type.cast<SortingGroup>(component.get()); found && found->isEnabled()) group = found;
  }
  if (group) list.beginGroup(group->sortKey());
  for (auto& component : object.components()) {
    if (!component->isEnabled()) continue;
    if (auto* renderer = component->type().cast<Renderer>(component.get())) {
      if (sight.sees(object, renderer->bounds())) renderer->draw(list);
    } else if (auto* other = component->type().cast<ShownByCameras>(component.get())) {
      other->show(list, camera);
    }
  }
  // The children are drawn before the group closes, so they belong to it as well.
  for (auto* child : object.transform->children()) drawBelow(list, camera, sight, *child->object);
  if (group) list.endGroup();
}

// For renderers on overlays, whose world units are pixels of the screen.
bool isOnScreen(const Bounds& bounds) {
  const auto screen = Screen::size();
  // Edges that only touch do not count: on a screen 800 wide, bounds from 799 to 900 overlap it
  // sideways, but bounds from 800 to 900 do not.
  return !bounds.isEmpty() && bounds.lower.x < screen.x && bounds.lower.y < screen.y && bounds.upper.x > 0 && bounds.upper.y > 0;
}

// Unlike `drawBelow`, this goes on below a canvas over the screen and hands `overScreen` down, so
// that everything under it is measured against the screen and not against cameras.
template <class Call>
void forEachRendererBelow(SceneObject& object, const Call& call, bool overScreen = false) {
  if (!object.isActiveItself()) return;
  overScreen = overScreen || liesOverScreen(object);
  for (auto& component : object.components())
    if (auto* renderer = component->type().cast<Renderer>(component.get()); renderer && renderer->isEnabled()) call(*renderer, overScreen);
  for (auto* child : object.transform->children()) forEachRendererBelow(*child->object, call, overScreen);
}

template <class Call>
void callComponents(SceneObject& object, const char* hook, Call call) {
  // An earlier hook may have destroyed or switched off a component further on, hence the check
  // right before each call.
  for (auto& component : object.getAll<Component>())
    if (component && component->isActive()) guarded([&] { call(*component); }, [&] { return component->describePlace(hook); });
}

}  // namespace

void Rendering::onOverlay(std::function<void(DrawList&)> painting) { state->overlays.push_back(std::move(painting)); }

void Rendering::tellVisibility(Renderer& renderer, bool visible) {
  callComponents(*renderer.object, visible ? "became visible" : "became invisible", [visible](Component& component) {
    if (visible)
      component.onBecameVisible();
    else
      component.onBecameInvisible();
  });
}

void Rendering::updateVisibility() {
  std::vector<Sight> sights;
  for (auto& camera : Camera::allEnabled()) sights.push_back(camera->sight());
  // Only gathered here and told later, since hooks can change the tree while it is being walked. A
  // `Ref` can be tested for a renderer that has gone since.
  std::vector<std::pair<Ref<Renderer>, bool>> changed;
  const auto look = [&](Renderer& renderer, bool overScreen) {
    const auto bounds = renderer.bounds();
    const bool seen =
        overScreen ? isOnScreen(bounds) : std::ranges::any_of(sights, [&](const Sight& sight) { return sight.sees(*renderer.object, bounds); });
    if (seen != renderer.visible_) changed.emplace_back(&renderer, seen);
  };
  for (auto* root : sceneRoots()) forEachRendererBelow(*root->object, look);
  // Checks each renderer again, since a component that is told may disable or destroy others.
  for (auto& [renderer, seen] : changed) {
    if (!renderer || !renderer->isActive() || renderer->visible_ == seen) continue;
    // Set before telling, so that hooks read the new value from `isVisible`, and a renderer
    // disabled by such a hook still gets its notice from `onDisabled`.
    renderer->visible_ = seen;
    tellVisibility(*renderer, seen);
  }
}

void Rendering::gather(DrawList& list, const Camera& camera) {
  const auto sight = camera.sight();
  for (auto* root : sceneRoots()) drawBelow(list, camera, sight, *root->object);
}

void Rendering::paint(Camera& camera) {
  // The unseen flag stops only cameras that paint the screen; those with a target of their own go
  // on. Without a window neither kind paints.
  if (!Window::isOpen() || (state->unseen && !camera.target)) return;
  auto& target = camera.target ? *camera.target : Window::picture();
  if (camera.clears) target.clear(camera.background);
  static auto* const list = new DrawList;  // static, so that each frame reuses the memory
  list->clear();
  gather(*list, camera);
  Painter::paint(*list, target, camera.viewMatrix());
  state->drawCalls += Painter::lastDrawCalls();
}

void Rendering::paintCameras() {
  state->drawCalls = 0;
  const auto cameras = Camera::allEnabled();
  const bool screenIsPainted = std::any_of(cameras.begin(), cameras.end(), [](auto& c) { return !c->target; });
  // No camera will clear or fill the screen in this frame, so it is made black, or the previous
  // picture would stay.
  if (!screenIsPainted && Window::isOpen()) Window::picture().clear({0, 0, 0, 1});
  for (auto& camera : cameras) {
    if (!camera || !camera->isActive()) continue;
    callComponents(*camera->object, "before render", [](Component& c) { c.onBeforeRender(); });
    // The hook may have destroyed its own camera.
    if (!camera) continue;
    paint(*camera);
    callComponents(*camera->object, "after render", [](Component& c) { c.onAfterRender(); });
  }
}

void Rendering::paintOverlays() {
  if (!Window::isOpen() || state->unseen) return;
  DrawList list;
  for (auto& painting : state->overlays) painting(list);
  auto& screen = Window::picture();
  Painter::paint(list, screen, Painter::pixelView(screen.size()));
}

// Also draws what routines have added to `Immediate` at the end of the frame.
void Rendering::present() {
  if (Window::isOpen() && !state->unseen) {
    auto& screen = Window::picture();
    Painter::paint(Immediate::list(), screen, Painter::pixelView(screen.size()));
    Window::present();
  }
  // Cleared even when nothing was painted, or the drawings would pile up while the window is
  // closed or unseen.
  Immediate::list().clear();
}

void Rendering::setUnseen(bool unseen) { state->unseen = unseen; }
int Rendering::drawCalls() { return state->drawCalls; }

void Rendering::install() {
  using enum TextAlignment;
  Types::enumeration<TextAlignment>("TextAlignment", {{"top left", UpperLeft},
                                                      {"top", UpperCenter},
                                                      {"top right", UpperRight},
                                                      {"left", MiddleLeft},
                                                      {"center", MiddleCenter},
                                                      {"right", MiddleRight},
                                                      {"bottom left", LowerLeft},
                                                      {"bottom", LowerCenter},
                                                      {"bottom right", LowerRight}});
  Types::add<SpriteRenderer>("SpriteRenderer");
  Types::add<TiledRenderer>("TiledRenderer");
  Types::add<MeshRenderer>("MeshRenderer");
  Types::add<TextRenderer>("TextRenderer");
  Types::add<SortingGroup>("SortingGroup");
  Types::add<Camera>("Camera");
  Types::enumeration<EmissionShape>(
      "EmissionShape",
      {{"point", EmissionShape::Point}, {"circle", EmissionShape::Circle}, {"ring", EmissionShape::Ring}, {"box", EmissionShape::Box}});
  Types::add<ParticleSystem>("ParticleSystem");
  Engine::on(Phase::Particles, ParticleSystem::advanceAll);
  Engine::on(Phase::Visibility, updateVisibility);
  Engine::on(Phase::Cameras, paintCameras);
  Engine::on(Phase::Cameras, paintOverlays);
  Engine::on(Phase::Present, present);
}

}  // namespace engine
