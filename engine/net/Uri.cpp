/*
 * Splits addresses into parts with curl's URL parser. `parse` and `follow` escape the text, let
 * curl take it apart or resolve it, and share `taken`, which copies the parts into a Uri. Failure
 * is reported as an empty optional.
 */
#include "engine/net/Uri.h"

#include <curl/curl.h>

#include <cctype>
#include <charconv>

namespace engine {
namespace {

// Deep links need both flags: schemes that curl does not know, and addresses without a host.
// `taken` still refuses a web address without one.
constexpr unsigned kFlags = CURLU_NON_SUPPORT_SCHEME | CURLU_NO_AUTHORITY;

using Handle = std::unique_ptr<CURLU, decltype(&curl_url_cleanup)>;

std::string part(CURLU* url, CURLUPart which, unsigned flags = 0) {
  char* text = nullptr;
  if (curl_url_get(url, which, &text, flags) != CURLUE_OK) return {};
  // curl allocates the text, so it is copied and then given back with `curl_free`.
  std::string result = text;
  curl_free(text);
  return result;
}

std::string lower(std::string text) {
  for (auto& c : text) c = static_cast<char>(std::tolower(static_cast<unsigned char>(c)));
  return text;
}

bool isEscape(std::string_view text) {
  return text.size() >= 3 && std::isxdigit(static_cast<unsigned char>(text[1])) && std::isxdigit(static_cast<unsigned char>(text[2]));
}

// Existing escapes stay, a lone percent sign is escaped: "a b%41%" becomes "a%20b%41%25".
std::string escaped(std::string_view text) {
  constexpr std::string_view digits = "0123456789ABCDEF", forbidden = "\"<>\\^`{|}";
  std::string result;
  for (std::size_t i = 0; i < text.size(); ++i) {
    const auto c = static_cast<unsigned char>(text[i]);
    if (c > 0x20 && c < 0x7F && forbidden.find(text[i]) == std::string_view::npos && (c != '%' || isEscape(text.substr(i))))
      result += text[i];
    else
      (result += '%').append({digits[c >> 4], digits[c & 15]});
  }
  return result;
}

// The check for digits and dots keeps out a host name that merely begins with "127.".
bool isLoopbackNumber(const std::string& host) { return host.starts_with("127.") && host.find_first_not_of("0123456789.") == std::string::npos; }

std::optional<Uri> taken(CURLU* url) {
  Uri uri;
  uri.text = part(url, CURLUPART_URL);
  uri.scheme = lower(part(url, CURLUPART_SCHEME));
  uri.host = lower(part(url, CURLUPART_HOST));
  uri.path = part(url, CURLUPART_PATH);
  uri.query = part(url, CURLUPART_QUERY);
  const auto port = part(url, CURLUPART_PORT);
  uri.authority = port.empty() ? uri.host : uri.host + ":" + port;
  // For https without a port, `port` becomes 443 while `authority` stays the bare host.
  const auto known = port.empty() ? part(url, CURLUPART_PORT, CURLU_DEFAULT_PORT) : port;
  std::from_chars(known.data(), known.data() + known.size(), uri.port);
  if (uri.isWeb() && uri.host.empty()) return std::nullopt;
  return uri;
}

}  // namespace

std::optional<Uri> Uri::parse(std::string_view text) {
  const auto end = text.find("://");  // without "://" curl would guess a scheme
  if (end == std::string_view::npos || end == 0 || text.substr(0, end).find_first_of("/?#") != std::string_view::npos) return std::nullopt;
  const Handle url(curl_url(), curl_url_cleanup);
  if (curl_url_set(url.get(), CURLUPART_URL, escaped(text).c_str(), kFlags) != CURLUE_OK) return std::nullopt;
  auto uri = taken(url.get());
  // curl would skip the third slash and take the path for the host
  if (uri && uri->isWeb() && text.substr(end + 3).starts_with('/')) return std::nullopt;
  return uri;
}

std::optional<Uri> Uri::follow(std::string_view reference) const {
  const Handle url(curl_url(), curl_url_cleanup);
  if (curl_url_set(url.get(), CURLUPART_URL, text.c_str(), kFlags) != CURLUE_OK) return std::nullopt;
  // A handle that already holds an address resolves a relative one against it: "c" found at "/a/b"
  // leads to "/a/c".
  if (curl_url_set(url.get(), CURLUPART_URL, escaped(reference).c_str(), kFlags) != CURLUE_OK) return std::nullopt;
  return taken(url.get());
}

// Plain comparison is enough, since `taken` has put the host in lower case.
bool Uri::isLoopback() const { return host == "localhost" || host == "[::1]" || isLoopbackNumber(host); }

}  // namespace engine
