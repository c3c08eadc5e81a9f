/*
 * Checks deep links with Uri::parse, then stores one as the launch address or posts it to
 * `activated`; a link that does not parse is logged and dropped.
 */
#include "engine/platform/DeepLinks.h"

#include "engine/core/Post.h"
#include "engine/net/Uri.h"

namespace engine {
namespace {

Static<std::string> launchedWith;

bool isLink(const std::string& address) {
  if (Uri::parse(address)) return true;
  Log::warning("this deep link cannot be read: " + address);
  return false;
}

}  // namespace

std::string DeepLinks::launchAddress() { return *launchedWith; }

void DeepLinks::setLaunchAddress(const std::string& address) {
  // An empty address skips the check, so it clears the stored link without a warning.
  if (address.empty() || isLink(address)) launchedWith = address;
}

void DeepLinks::open(const std::string& address) {
  if (isLink(address)) post([address] { activated(address); });
}

}  // namespace engine
