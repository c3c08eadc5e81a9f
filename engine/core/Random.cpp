#include "engine/core/Random.h"

#include <openssl/rand.h>

#include <algorithm>
#include <cmath>
#include <cstring>
#include <deque>
#include <random>
#include <stdexcept>

#include "engine/core/Static.h"

namespace engine {
namespace {

struct Source {
  std::mt19937_64 numbers{std::random_device()()};
  bool isSeeded = false;
  std::deque<double> next;
};
Static<Source> source;

}  // namespace

double Random::share() {
  if (!source->next.empty()) {
    const double share = source->next.front();
    source->next.pop_front();
    return share;
  }
  return std::uniform_real_distribution<double>(0, 1)(source->numbers);
}

float Random::range(float a, float b) { return a + static_cast<float>(share() * (static_cast<double>(b) - a)); }

int Random::range(int a, int b) {
  if (b <= a) return a;
  const auto span = static_cast<std::int64_t>(b) - a;
  return static_cast<int>(a + std::min(static_cast<std::int64_t>(share() * static_cast<double>(span)), span - 1));
}

double Random::unit() { return std::min(share(), std::nextafter(1.0, 0.0)); }

std::string Random::secureBytes(std::size_t count) {
  std::string bytes(count, '\0');
  if (source->isSeeded) {
    for (auto& byte : bytes) byte = static_cast<char>(source->numbers());
  } else if (RAND_bytes(reinterpret_cast<unsigned char*>(bytes.data()), static_cast<int>(count)) != 1) {
    throw std::runtime_error("the system gives no secure random numbers");
  }
  return bytes;
}

std::int64_t Random::secureInteger() {
  std::int64_t number = 0;
  std::memcpy(&number, secureBytes(sizeof number).data(), sizeof number);
  return number;
}

std::string Random::guid() {
  auto bytes = secureBytes(16);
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
  source->numbers.seed(seed);
  source->isSeeded = true;
}

void Random::next(std::vector<double> shares) { source->next.insert(source->next.end(), shares.begin(), shares.end()); }

}  // namespace engine
