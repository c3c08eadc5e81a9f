#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace engine {

// The parts of a web address or a deep link. Percent signs and what follows them stay as they were written.
class Uri {
 public:
  // Returns none for a text that is no absolute address with "://". Addresses of servers and players arrive nearly
  // unescaped: blanks, quotes, control and non-ASCII characters are escaped here.
  static std::optional<Uri> parse(std::string_view text);
  // Returns where a link or a redirect leads that was found at this address.
  std::optional<Uri> follow(std::string_view reference) const;

  std::string text;       // the whole address, well-formed
  std::string scheme;     // lower case
  std::string host;       // lower case
  int port = 0;           // the scheme's usual port when none is given, 0 for unknown schemes
  std::string authority;  // the host, with the port when one is given
  std::string path;       // from its first "/"
  std::string query;      // without its "?"

  bool isLoopback() const;
  bool isWeb() const { return scheme == "http" || scheme == "https"; }
};

}  // namespace engine
