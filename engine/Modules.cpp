/*
 * Connects the parts of the engine to its frame loop. Parts are installed and types registered
 * first, then functions are hooked to the phases of a frame, to the frames in which the game is
 * suspended, and to the engine's end. The order of the lines matters, since it decides who runs
 * first within a phase.
 */
#include "engine/ads/AdScreen.h"
#include "engine/ads/AdView.h"
#include "engine/app/Application.h"
#include "engine/audio/Audio.h"
#include "engine/camera/CameraTypes.h"
#include "engine/core/Async.h"
#include "engine/core/Engine.h"
#include "engine/core/Log.h"
#include "engine/core/Post.h"
#include "engine/core/Tasks.h"
#include "engine/core/Time.h"
#include "engine/draw/Rendering.h"
#include "engine/flow/FlowUnits.h"
#include "engine/input/Input.h"
#include "engine/java/BrowserPanel.h"
#include "engine/motion/Animator.h"
#include "engine/motion/MotionTypes.h"
#include "engine/motion/Tween.h"
#include "engine/navigation/NavMesh.h"
#include "engine/net/Http.h"
#include "engine/physics/PhysicsTypes.h"
#include "engine/platform/Folders.h"
#include "engine/platform/TextStore.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Templates.h"
#include "engine/skeleton/SkeletonTypes.h"
#include "engine/ui/Interface.h"

namespace engine {
namespace {

// Waits for running tasks only as long as the patience at exit allows.
void finishTasks() {
  Tasks::finishWithin(Tasks::kPatienceAtExit);
  Log::deliverQueued();  // tells the listeners what the tasks have logged
}

}  // namespace

// One line for each part of the engine, in the order in which the parts run within a phase.
void Engine::installModules() {
  Rendering::install();
  registerFlowTypes();
  Interface::install();
  installSkeletons();
  registerMotionTypes();
  registerCameraTypes();
  Audio::install();
  installPhysics();
  NavMesh::install();

  Engine::on(Phase::Input, Input::beginFrame);
  Engine::on(Phase::Input, BrowserPanel::followInput);
  Engine::on(Phase::Deliver, Tasks::beginFrame);
  // Posted calls go ahead of delays, web answers and scene changes. AdScreen::close posts its
  // `closed` callback and counts on this.
  Engine::on(Phase::Deliver, deliverPosted);
  Engine::on(Phase::Deliver, [] { deliverExpiredDelays(Time::real()); });
  Engine::on(Phase::Deliver, Http::deliver);
  Engine::on(Phase::Deliver, AsyncFrames::deliver);
  Engine::on(Phase::Deliver, Scenes::deliver);
  Engine::on(Phase::Tweens, Tweens::advance);
  Engine::on(Phase::Animators, Animator::advanceAll);
  Engine::on(Phase::Cameras, BrowserPanel::draw);
  Engine::on(Phase::Present, AdScreen::endFrame);
  Application::install();
  // The timed close comes before the view, so an advertisement whose time is over is not drawn
  // once more.
  Engine::onSuspendedFrame(AdScreen::runTime);
  Engine::onSuspendedFrame(AdView::runFrame);

  // Tasks are waited for on both sides of Http::finish, so those that it leaves behind get their
  // time as well.
  Engine::onEnd(finishTasks);
  Engine::onEnd(Http::finish);
  Engine::onEnd(finishTasks);
  Engine::onEnd(flushStores);
  Engine::onEnd(Folders::forgetLastGame);
  Engine::onEnd(AsyncFrames::endAll);
  Engine::onEnd(Templates::clear);
}

}  // namespace engine
