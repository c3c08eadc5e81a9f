/*
 * Draws game numbers from a Mersenne Twister and secure bytes from OpenSSL, or from a second
 * twister once a seed is set. Every game number starts as a share from 0 to 1, taken first from
 * the queue that tests fill and then from the generator, and is then scaled to the wanted range.
 */
#include "engine/core/Random.h"

#include <openssl/rand.h>

#include <algorithm>
#include <cmath>
#include <cstring>
#include <deque>
#include <mutex>
#include <optional>
#include <random>
#include <stdexcept>

#include "engine/core/Static.h"

namespace engine {
namespace {

struct Source {
  std::mt19937_64 numbers{std::random_device()()};
  std::deque<double> next;
};
Static<Source> source;

// Replaces the system's secure bytes while a test has fixed the seed. The numbers come from another source than those
// of the game above, since background workers may ask for bytes while the game draws numbers.
class RepeatedBytes : Resettable {
 public:
  void seed(std::uint64_t seed) {
    const std::scoped_lock lock(mutex_);
    numbers_.emplace(seed);
  }
  bool fill(std::string& bytes) {
    const std::scoped_lock lock(mutex_);
    if (!numbers_) return false;
    for (auto& byte : bytes) byte = static_cast<char>((*numbers_)());
    return true;
  }

 private:
  void reset() override {
    const std::scoped_lock lock(mutex_);
    numbers_.reset();
  }

  std::mutex mutex_;
  std::optional<std::mt19937_64> numbers_;
};
RepeatedBytes repeatedBytes;

}  // namespace

double Random::share() {
  if (!source->next.empty()) {
    const double share = source->next.front();
    source->next.pop_front();
    return share;
  }
  constexpr auto kLargest = (std::uint64_t{1} << 53) - 1;
  // The top 53 bits fit a double exactly. Dividing by the largest such number, not by 2^53, lets
  // the share reach 1 itself, so a float range can include its upper end.
  return static_cast<double>(source->numbers() >> 11) / static_cast<double>(kLargest);
}

float Random::range(float a, float b) { return static_cast<float>(std::lerp(double{a}, double{b}, share())); }

int Random::range(int a, int b) {
  // The width is computed in 64 bits, since from -2000000000 to 2000000000 it is 4000000000, too
  // much for an int.
  return b <= a ? a : static_cast<int>(a + static_cast<std::int64_t>(index(static_cast<std::size_t>(std::int64_t{b} - a))));
}

std::size_t Random::index(std::size_t count) {
  if (count == 0) return 0;
  // For a count of 6, a share of 0.5 gives 3; a share of 1 gives 6, which is cut to 5.
  return std::min(static_cast<std::size_t>(share() * static_cast<double>(count)), count - 1);
}

// A share of 1 becomes the largest double below 1.
double Random::unit() { return std::min(share(), std::nextafter(1.0, 0.0)); }

std::string Random::secureBytes(std::size_t count) {
  std::string bytes(count, '\0');
  if (!repeatedBytes.fill(bytes) && RAND_bytes(reinterpret_cast<unsigned char*>(bytes.data()), static_cast<int>(count)) != 1)
    throw std::runtime_error("the system gives no secure random numbers");
  return bytes;
}

std::int64_t Random::secureInteger() {
  std::int64_t number = 0;
  std::memcpy(&number, secureBytes(sizeof number).data(), sizeof number);
  return number;
}

std::string Random::guid() {
  auto bytes = secureBytes(16);
  // Marks a random UUID of version 4: the high half of byte 6 becomes 4, and the top bits of byte
  // 8 become 10, so that 0xFF turns into 0x4F and 0xBF.
  bytes[6] = static_cast<char>((bytes[6] & 0x0F) | 0x40);
  bytes[8] = static_cast<char>((bytes[8] & 0x3F) | 0x80);
  std::string text;
  for (int i = 0; i < 16; ++i) {
    if (i == 4 || i == 6 || i == 8 || i == 10) text += '-';
    const auto byte = static_cast<unsigned char>(bytes[i]);
    text += "0123456789abcdef"[byte >> 4];
    text += "0123456789abcdef"[byte & 15];
  }
  return text;
}

void Random::seed(std::uint64_t seed) {
  // Shares queued by `next` stay and are still used first.
  source->numbers.seed(seed);
  repeatedBytes.seed(seed);
}

void Random::next(std::vector<double> shares) { source->next.insert(source->next.end(), shares.begin(), shares.end()); }

}  // namespace engine
