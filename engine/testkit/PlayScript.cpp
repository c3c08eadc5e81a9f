/*
 * Runs a script in order: `play` splits each line into words and `follow` carries out the order,
 * stepping the game as long as the order lasts before the next line is read. Problems are thrown
 * as exceptions, and `play` adds the line's number and text to them. What has to outlive a new
 * start of the game, such as the log listener and the settings, goes through
 * `SteppedGame::prepare`. The game keeps functions that point to this object, so the script has to
 * exist as long as the game can start anew.
 */
#include "engine/testkit/PlayScript.h"

#include <iomanip>
#include <sstream>
#include <stdexcept>

#include "engine/core/Log.h"
#include "engine/draw/Rendering.h"
#include "engine/draw/Texture.h"
#include "engine/draw/Window.h"
#include "engine/files/Files.h"
#include "engine/input/Input.h"
#include "engine/input/Screen.h"
#include "engine/platform/Settings.h"
#include "engine/scene/Scenes.h"

namespace engine {
namespace {

float number(const std::vector<std::string>& words, std::size_t index) {
  if (index >= words.size()) throw std::runtime_error("a number is missing");
  return std::stof(words[index]);
}

std::string nameAfterOrder(const std::vector<std::string>& words) { return words.size() > 1 ? words[1] : ""; }

// Looks at the signs alone, so an object whose name consists of digits, points and minus signs is
// taken for a coordinate.
bool isNumber(const std::string& word) { return word.find_first_not_of("0123456789.-") == std::string::npos; }

const SceneObject& seen(const std::string& name) {
  const auto object = findObject(name);
  if (!object) throw std::runtime_error("no active object is called \"" + name + "\"");
  return *object;
}

std::vector<std::string> split(const std::string& line) {
  // A # ends the line even within quotes; `std::quoted` makes "Play button" one word.
  std::istringstream stream(line.substr(0, line.find('#')));
  std::vector<std::string> words;
  for (std::string word; stream >> std::quoted(word);) words.push_back(word);
  return words;
}

}  // namespace

PlayScript::PlayScript(SteppedGame& game, StartScene start, std::string folder)
    : game_(game), start_(std::move(start)), folder_(std::move(folder)), hand_(game) {
  game_.prepare([this] { Log::listen([this](const LogRecord& record) { log_ += record.line() + "\n"; }); });
  // Used when the game starts anew, with an empty scene name; the script's first scene is started
  // by `openScene`.
  game_.start = [this] { start_(""); };
}

void PlayScript::play(const std::string& text) {
  std::istringstream lines(text);
  int number = 0;
  for (std::string line; std::getline(lines, line);) {
    ++number;
    const auto words = split(line);
    if (words.empty()) continue;
    try {
      follow(words);
    } catch (const std::exception& error) {
      throw std::runtime_error("line " + std::to_string(number) + ", \"" + line + "\": " + error.what());
    }
  }
}

void PlayScript::follow(const Words& words) {
  const auto& order = words[0];
  const auto rest = nameAfterOrder(words);
  if (order == "scene") return openScene(rest);
  // Own orders come before the built-in ones below and can replace them, but not `scene`. They
  // also work before the first scene.
  if (const auto own = orders.find(order); own != orders.end()) return own->second(words);
  if (order == "set") {
    if (!settings().set(rest)) throw std::runtime_error("no such setting");
    // The setting is made at once and repeated for each new engine, hence the copy of `rest`.
    return game_.prepare([rest] { settings().set(rest); });
  }
  if (!started_) throw std::runtime_error("the script has to begin with a scene");
  if (order == "wait") return game_.run(number(words, 1));
  if (order == "until") return waitFor(rest);
  if (order == "tap") return tap(words);
  if (order == "drag") return drag(words);
  if (order == "type") return type(rest);
  if (order == "screen") return Screen::setSize(static_cast<int>(number(words, 1)), static_cast<int>(number(words, 2)));
  if (order == "unseen") {
    unseen_ = true;
    return game_.prepare([] { Rendering::setUnseen(true); });
  }
  if (order == "picture") return savePicture(rest);
  if (order == "log") return Files::write(Files::join(folder_, rest), log_);
  throw std::runtime_error("no such order");
}

void PlayScript::openScene(const std::string& scene) {
  // The first scene goes to the game's own start function. Later ones are loaded and awaited, and
  // the active scene's name is compared, because a finished load alone doesn't show that this
  // scene was opened.
  if (!std::exchange(started_, true)) return start_(scene);
  const auto load = Scenes::load(scene);
  if (!game_.runUntil([&] { return load->isDone(); }) || Scenes::active() != scene) throw std::runtime_error("it does not open");
}

void PlayScript::waitFor(const std::string& name) {
  if (!game_.runUntil([&] { return static_cast<bool>(findObject(name)); })) throw std::runtime_error("it never came");
}

void PlayScript::tap(const Words& words) {
  if (words.size() > 1 && isNumber(words[1])) return hand_.tap({number(words, 1), number(words, 2)});
  hand_.tap(seen(nameAfterOrder(words)));
}

void PlayScript::drag(const Words& words) {
  const bool fromPoint = words.size() > 1 && isNumber(words[1]);
  // The index of the target's x: 3 after "drag 640 360", 2 after "drag Ball". The seconds, if
  // given, are two words behind it.
  const std::size_t next = fromPoint ? 3 : 2;
  const auto from = fromPoint ? glm::vec2(number(words, 1), number(words, 2)) : Hand::pointOf(seen(nameAfterOrder(words)));
  hand_.drag(from, {number(words, next), number(words, next + 1)}, words.size() > next + 2 ? number(words, next + 2) : 0.3f);
}

void PlayScript::type(const std::string& text) {
  Input::type(text);
  // A frame after each event lets the game see the text, the pressed key and the released key one
  // after the other.
  game_.frame();
  Input::keyDown(Key::Enter);
  game_.frame();
  Input::keyUp(Key::Enter);
  game_.frame();
}

void PlayScript::savePicture(const std::string& file) {
  // Without painting there is no current picture, so one frame is painted for it. This also moves
  // the game on by a sixtieth of a second.
  if (unseen_) {
    Rendering::setUnseen(false);
    game_.frame();
    Rendering::setUnseen(true);
  }
  const auto picture = Window::screenshot();
  if (!picture) throw std::runtime_error("nothing is drawn");
  Files::write(Files::join(folder_, file), picture->toPng());
}

}  // namespace engine
