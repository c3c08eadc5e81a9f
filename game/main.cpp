#include <algorithm>
#include <cstdio>
#include <filesystem>
#include <limits>

#include "engine/app/Application.h"
#include "engine/audio/Audio.h"
#include "engine/core/Engine.h"
#include "engine/core/Log.h"
#include "engine/core/Preparations.h"
#include "engine/data/Content.h"
#include "engine/draw/Texture.h"
#include "engine/draw/Window.h"
#include "engine/files/FileLock.h"
#include "engine/files/Files.h"
#include "engine/platform/CommandLine.h"
#include "engine/platform/DeepLinks.h"
#include "engine/platform/Folders.h"
#include "engine/platform/ProjectFolder.h"
#include "engine/platform/Settings.h"
#include "engine/sdk/ironsource/SimulatedIronSource.h"
#include "game/FrameLoop.h"
#include "game/Game.h"

using namespace engine;

namespace {

constexpr double kOffscreenSeconds = 12;

constexpr const char* kHelp = R"(Usage: nibbets [OPTION]... [LINK]
Plays Nibbets, or opens it at a deep link such as nibbets://house.

  --scene NAME         begin in this scene
  --set NAME=VALUE     change a setting of content/settings.json
  --folder FOLDER      keep all files of the game there
  --offscreen PICTURE  play without a window for 12 seconds, and leave the last picture there
  --help               print this and end
)";

struct Options {
  std::string picture;  // the file for the last picture of a game without a window, else ""
  std::string scene;
};

Options readOptions(const std::vector<std::string>& arguments) {
  Options options;
  for (std::size_t i = 0; i < arguments.size(); ++i) {
    const bool hasNext = i + 1 < arguments.size();
    if (arguments[i] == "--offscreen" && hasNext)
      options.picture = arguments[++i];
    else if (arguments[i] == "--scene" && hasNext)
      options.scene = arguments[++i];
    else
      Log::warning("unknown argument " + arguments[i]);
  }
  return options;
}

// The content lies beside an installed program, or in the project around the folder of the build. It is looked for from the program on
// upwards, since the project may have been moved after the build.
std::string contentFolder(const char* program) {
  for (auto folder = std::filesystem::absolute(program).parent_path(); folder != folder.root_path(); folder = folder.parent_path())
    if (std::filesystem::exists(folder / "content" / "game.json")) return (folder / "content").string();
  return projectFolder() + "/content";
}

// Two games with the same saved files would undo each other's progress. The process keeps the lock over all its engines.
bool isOpenAlready() {
  static const FileLock lock(Files::join(Folders::settings(), "open.lock"));
  return !lock.isHeld();
}

void savePicture(const std::string& file) {
  Files::write(file, Window::screenshot()->toPng());
  std::printf("The last picture is in %s\n", std::filesystem::absolute(file).c_str());
}

enum class Outcome { Left, StartsAnew, CannotPlay };

// `isFirst` is true for the first game since the program was started. Only that game begins where the player asked for; one
// that starts anew begins at the first scene.
Outcome playGame(const std::string& content, const std::vector<std::string>& words, bool isFirst) {
  Engine engine;
  const Preparations preparations;
  Content::setFolder(content);
  const auto options = readOptions(readCommandLine(words));
  if (!isFirst) DeepLinks::setLaunchAddress("");
  Folders::prepare();
  if (isOpenAlready()) {
    Log::error("Nibbets is open already");
    return Outcome::CannotPlay;
  }

  const bool offscreen = !options.picture.empty();
  if (offscreen) Files::append(options.picture, "");  // throws at once, instead of after the game, when the picture cannot be written
  if (!Window::open(offscreen ? Window::Kind::Offscreen : Window::Kind::Visible, settings().title)) return Outcome::CannotPlay;
  if (!offscreen) Audio::openCard();
  IronSource::use<SimulatedIronSource>().script = AdScript::Asked;

  nibbets::startGame(isFirst ? options.scene : "");
  nibbets::FrameLoop(engine).run(offscreen ? kOffscreenSeconds : std::numeric_limits<double>::infinity());
  if (offscreen) savePicture(options.picture);
  engine.end();
  return Application::startsAnew() ? Outcome::StartsAnew : Outcome::Left;
}

}  // namespace

int main(int count, char** arguments) {
  const std::vector<std::string> words(arguments + 1, arguments + count);
  if (std::ranges::find(words, "--help") != words.end()) return std::fputs(kHelp, stdout) < 0;

  try {
    const auto content = contentFolder(arguments[0]);
    auto outcome = playGame(content, words, true);
    while (outcome == Outcome::StartsAnew) outcome = playGame(content, words, false);
    return outcome == Outcome::CannotPlay;
  } catch (const FileError& error) {
    Log::error(error.what());
    return 1;
  }
}
