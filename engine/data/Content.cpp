/*
 * Answers searches from a sorted index of paths, built at the first search and kept until
 * setFolder or put marks it stale. The index joins the files on disk with the texts given to put,
 * and readText looks through those texts before it turns to the disk. Found paths carry the
 * content folder in front, ready to be handed to readText or readJson.
 */
#include "engine/data/Content.h"

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <map>
#include <sstream>

#include "engine/core/Log.h"
#include "engine/core/Static.h"

namespace engine {
namespace {

namespace fs = std::filesystem;

struct State {
  std::string folder;
  bool indexed = false;
  std::vector<std::string> files;            // paths below the folder, sorted
  std::map<std::string, std::string> texts;  // by path: texts that tests use in place of files
};
Static<State> state;

const std::vector<std::string>& files() {
  auto& s = *state;
  if (s.indexed) return s.files;
  s.indexed = true;
  s.files.clear();
  // With an error code, a folder that cannot be opened gives an empty walk, not an exception.
  std::error_code error;
  if (!s.folder.empty())
    for (auto& entry : fs::recursive_directory_iterator(s.folder, error))
      if (entry.is_regular_file()) s.files.push_back(fs::relative(entry.path(), s.folder).generic_string());
  for (auto& [path, text] : s.texts) s.files.push_back(path);
  std::sort(s.files.begin(), s.files.end());
  // A text may share its path with a real file. Sorting puts equal paths side by side, as `unique`
  // needs, and also serves the binary search in find.
  s.files.erase(std::unique(s.files.begin(), s.files.end()), s.files.end());
  return s.files;
}

bool isBelow(const std::string& file, const std::string& folder) {
  // The slash keeps "scenes2/a" from counting as below "scenes".
  return folder.empty() || (file.size() > folder.size() && file.starts_with(folder) && file[folder.size()] == '/');
}

std::string fullPath(const std::string& file) { return state->folder.empty() ? file : state->folder + "/" + file; }

}  // namespace

void Content::setFolder(const std::string& folder) {
  state->folder = folder;
  state->indexed = false;
}

const std::string& Content::folder() { return state->folder; }

std::string Content::find(const std::string& name, const std::vector<std::string>& kinds, const std::string& below) {
  const auto& all = files();
  const auto has = [&](const std::string& file) { return std::binary_search(all.begin(), all.end(), file); };
  // Exact paths win over bare names: first from the content folder, then from `below`, each as
  // given and then with the endings.
  for (auto& folder : {std::string(), below.empty() ? below : below + "/"}) {
    if (has(folder + name)) return fullPath(folder + name);
    for (auto& kind : kinds)
      if (has(folder + name + kind)) return fullPath(folder + name + kind);
  }
  // Kinds form the outer loop, so with ".png" before ".jpg", "b/x.png" beats "a/x.jpg"; within a
  // kind the first path in order wins. The leading slash stops "x" from matching "ax.png".
  for (auto& kind : kinds)
    for (auto& file : all)
      if (isBelow(file, below) && (file.ends_with("/" + name + kind) || (file.ends_with("/" + name) && name.ends_with(kind)))) return fullPath(file);
  return {};
}

std::vector<std::string> Content::all(const std::string& below, const std::vector<std::string>& kinds) {
  std::vector<std::string> found;
  for (auto& file : files())
    if (isBelow(file, below) && std::any_of(kinds.begin(), kinds.end(), [&](auto& kind) { return file.ends_with(kind); }))
      found.push_back(fullPath(file));
  return found;
}

std::string Content::readText(const std::string& file) {
  for (auto& [path, text] : state->texts)
    if (file == path || file == fullPath(path)) return text;
  std::ifstream stream(file, std::ios::binary);
  std::ostringstream text;
  text << stream.rdbuf();
  // Tests the input stream on purpose: an empty file sets the failure flag of `text` alone and
  // reads as "".
  if (!stream) throw std::runtime_error("cannot read " + file);
  return text.str();
}

Json Content::readJson(const std::string& file) {
  try {
    return Json::parse(readText(file), true);
  } catch (const std::exception& error) {
    Log::error(file + ": " + error.what());
    return {};
  }
}

void Content::put(const std::string& path, const std::string& text) {
  state->texts[path] = text;
  state->indexed = false;
}

}  // namespace engine
