/*
 * Answers the questions of Platform from the operating system: network interfaces, locale
 * variables, /proc and sysconf, with SDL for the clipboard. The values are read anew on each call;
 * only the Java bridge is kept.
 */
#include "engine/platform/DevicePlatform.h"

#include <SDL.h>
#include <ifaddrs.h>
#include <net/if.h>
#include <unistd.h>

#include <array>
#include <cstdlib>
#include <fstream>
#include <string_view>

#include "engine/java/DeviceLibraries.h"

namespace engine {
namespace {

constexpr int kMegabyte = 1 << 20;

// Languages by their codes. Norwegian has three codes, Hebrew and Indonesian have an old one each, and Serbo-Croatian
// has one for each of its countries.
constexpr std::array<std::pair<std::string_view, const char*>, 48> kLanguages{{
    {"af", "Afrikaans"},      {"ar", "Arabic"},         {"eu", "Basque"},         {"be", "Belarusian"},     {"bg", "Bulgarian"},
    {"ca", "Catalan"},        {"zh", "Chinese"},        {"cs", "Czech"},          {"da", "Danish"},         {"nl", "Dutch"},
    {"en", "English"},        {"et", "Estonian"},       {"fo", "Faroese"},        {"fi", "Finnish"},        {"fr", "French"},
    {"de", "German"},         {"el", "Greek"},          {"he", "Hebrew"},         {"iw", "Hebrew"},         {"hu", "Hungarian"},
    {"is", "Icelandic"},      {"id", "Indonesian"},     {"in", "Indonesian"},     {"it", "Italian"},        {"ja", "Japanese"},
    {"ko", "Korean"},         {"lv", "Latvian"},        {"lt", "Lithuanian"},     {"no", "Norwegian"},      {"nb", "Norwegian"},
    {"nn", "Norwegian"},      {"pl", "Polish"},         {"pt", "Portuguese"},     {"ro", "Romanian"},       {"ru", "Russian"},
    {"sr", "Serbo-Croatian"}, {"hr", "Serbo-Croatian"}, {"bs", "Serbo-Croatian"}, {"sh", "Serbo-Croatian"}, {"sk", "Slovak"},
    {"sl", "Slovenian"},      {"es", "Spanish"},        {"sv", "Swedish"},        {"th", "Thai"},           {"tr", "Turkish"},
    {"uk", "Ukrainian"},      {"vi", "Vietnamese"},     {"C", "English"},
}};

// Goes by the usual Linux prefixes: "wwan0" and "rmnet0" are mobile, while "wlan0" is not.
bool isMobile(std::string_view interfaceName) {
  return interfaceName.starts_with("ww") || interfaceName.starts_with("ppp") || interfaceName.starts_with("rmnet");
}

}  // namespace

Reachability DevicePlatform::reachability() const {
  ifaddrs* first = nullptr;
  if (getifaddrs(&first) != 0) return Reachability::None;
  auto result = Reachability::None;
  for (auto* each = first; each; each = each->ifa_next) {
    const bool up = (each->ifa_flags & IFF_UP) && (each->ifa_flags & IFF_RUNNING);
    // Wifi is final, while Mobile can still be replaced: "rmnet0" followed by "eth0" gives Wifi,
    // in either order. Wired interfaces count as Wifi too, and loopback never counts.
    if (!up || (each->ifa_flags & IFF_LOOPBACK) || result == Reachability::Wifi) continue;
    result = isMobile(each->ifa_name) ? Reachability::Mobile : Reachability::Wifi;
  }
  // getifaddrs allocates the list, so the loop must not return early past this call.
  freeifaddrs(first);
  return result;
}

std::string DevicePlatform::languageOf(const std::string& locale) {
  // Cuts at the first separator: "de_DE.UTF-8" gives "de", and a list such as "fr:en" gives "fr".
  // Without a separator the whole string is the code.
  const auto code = locale.substr(0, locale.find_first_of("_-.@:"));
  for (auto& [known, name] : kLanguages)
    if (code == known) return name;
  return code.empty() || code == "POSIX" ? "English" : "Unknown";
}

std::string DevicePlatform::language() const {
  // The first variable that is set and not empty decides, even if its code is unknown: "xx" in
  // LANGUAGE gives "Unknown" although LANG says "de_DE".
  for (auto* variable : {"LANGUAGE", "LC_ALL", "LC_MESSAGES", "LANG"})
    if (const char* locale = std::getenv(variable); locale && *locale) return languageOf(locale);
  return languageOf("");
}

int DevicePlatform::usedMemory() const {
  long total = 0, resident = 0;
  // The first two fields of statm count pages, not bytes: 25600 resident pages of 4096 bytes make
  // 100 megabytes. If the file cannot be read, both stay 0 and so does the result.
  std::ifstream("/proc/self/statm") >> total >> resident;
  return static_cast<int>(resident * sysconf(_SC_PAGESIZE) / kMegabyte);
}

int DevicePlatform::totalMemory() const {
  // Widened before the multiplication, since 1048576 pages of 4096 bytes are already more than a
  // 32-bit long can hold.
  return static_cast<int>(static_cast<long long>(sysconf(_SC_PHYS_PAGES)) * sysconf(_SC_PAGESIZE) / kMegabyte);
}

JavaBridge& DevicePlatform::java() {
  if (!java_) java_ = makeDeviceLibraries();
  return *java_;
}

void DevicePlatform::copyToClipboard(const std::string& text) {
  // SDL's clipboard belongs to its video subsystem; without that, as in a run with no window, the
  // text is dropped.
  if (SDL_WasInit(SDL_INIT_VIDEO)) SDL_SetClipboardText(text.c_str());
}

}  // namespace engine
