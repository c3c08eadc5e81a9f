/*
 * Reads answers: `header` joins repeated headers, so "a" and "b" give "a, b", and `text` drops a
 * leading UTF-8 mark of three bytes.
 */
#include "engine/net/HttpMessage.h"

#include <strings.h>

namespace engine {

std::string HttpAnswer::header(const std::string& name) const {
  std::string result;
  for (auto& [known, value] : headers)
    if (strcasecmp(known.c_str(), name.c_str()) == 0) result += (result.empty() ? "" : ", ") + value;
  return result;
}

std::string HttpAnswer::text() const { return body.starts_with("\xEF\xBB\xBF") ? body.substr(3) : body; }

}  // namespace engine
