#include "engine/files/QuickNote.h"

#include "engine/crypto/Crypto.h"
#include "engine/files/Files.h"

namespace engine {

// Writes the length before the text, since the end of a longer old note may remain in the file.
void QuickNote::write(const std::string& path, const std::string& text) {
  Files::overwrite(path, Crypto::sha512(text) + " " + std::to_string(text.size()) + "\n" + text);
}

std::optional<std::string> QuickNote::read(const std::string& path) {
  if (!Files::exists(path)) return std::nullopt;
  const auto note = Files::read(path);
  const auto blank = note.find(' '), lineEnd = note.find('\n');
  if (blank >= lineEnd || lineEnd == std::string::npos) return std::nullopt;
  auto text = note.substr(lineEnd + 1, std::strtoull(note.c_str() + blank, nullptr, 10));
  if (Crypto::sha512(text) != note.substr(0, blank)) return std::nullopt;
  return text;
}

}  // namespace engine
