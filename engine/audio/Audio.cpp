/*
 * Keeps the list of sources that are sounding and drives them from two engine phases: Input
 * advances their time, Present applies what is heard and then drops sources that no longer play.
 * The list holds plain pointers, so a source must leave it before it dies, which the AudioSource
 * destructor sees to. A silent output is in place from the start, so output() has an object to
 * return before a card is opened.
 */
#include "engine/audio/Audio.h"

#include <algorithm>

#include "engine/audio/AudioMixer.h"
#include "engine/audio/AudioSource.h"
#include "engine/audio/Listener.h"
#include "engine/audio/OpenAlOutput.h"
#include "engine/audio/SilentOutput.h"
#include "engine/audio/Tone.h"
#include "engine/core/Engine.h"
#include "engine/core/Log.h"
#include "engine/core/Static.h"
#include "engine/core/Time.h"
#include "engine/types/Type.h"

namespace engine {
namespace {

struct State {
  std::unique_ptr<AudioOutput> output = std::make_unique<SilentOutput>();
  std::vector<AudioSource*> sounding;
};
Static<State> state;

}  // namespace

void Audio::install() {
  Types::add<AudioSource>("AudioSource");
  Types::add<AudioMixer>("AudioMixer");
  Tone::registerWaves();
  Engine::on(Phase::Input, advance);
  Engine::on(Phase::Present, hear);
  Engine::onPause([](bool paused) { output().setPaused(paused); });
}

void Audio::openCard() {
  try {
    // If the constructor throws, use() is not reached and the present output stays.
    use(std::make_unique<OpenAlOutput>());
  } catch (const std::exception& error) {
    Log::warning(std::string("The game is silent: ") + error.what());
  }
}

void Audio::use(std::unique_ptr<AudioOutput> output) {
  // A voice number means something only to the output that returned it, so this comes before the
  // assignment destroys the old output.
  Sound::loseVoices();
  state->output = std::move(output);
}
AudioOutput& Audio::output() { return *state->output; }

void Audio::follow(AudioSource& source) {
  auto& sounding = state->sounding;
  // A source with several sounds is listed once; a second entry would advance its time twice a
  // frame.
  if (std::find(sounding.begin(), sounding.end(), &source) == sounding.end()) sounding.push_back(&source);
}

void Audio::forget(AudioSource& source) { std::erase(state->sounding, &source); }

void Audio::advance() {
  for (auto* source : state->sounding) source->advance(Time::unscaledDelta());
}

void Audio::hear() {
  Listener::followCamera();
  for (auto* source : state->sounding) source->hear();
  // Removal waits until the loop is done, since erasing inside it would invalidate the iterators.
  std::erase_if(state->sounding, [](auto* source) { return !source->isPlaying(); });
  output().endFrame();
}

}  // namespace engine
