/*
 * Runs a clip through two filters, collects the power of the result in tenths of a second, and
 * keeps the mean of each four neighbouring tenths in `moments`. All of that happens in the
 * constructor, so both public methods only read `moments` and turn a mean power into LUFS.
 */
#pragma once

#include <algorithm>
#include <cmath>
#include <vector>

#include "engine/audio/AudioClip.h"

namespace nibbets {

// How loud a clip sounds to people, in LUFS: low tones count for less than high ones, and pauses do not count.
class Loudness {
 public:
  explicit Loudness(const engine::AudioClip& clip) {
    Filter highs = shelf(clip.rate()), lows = lowCut(clip.rate());
    const auto& samples = clip.samples();
    const auto block = static_cast<std::size_t>(clip.rate() * clip.channels() / 10);  // a tenth of a second
    // Rounded up, so a broken last tenth gets a place too: 10000 samples in blocks of 4410 make 3
    // tenths. It is still divided by a full block, as if silence filled the rest.
    std::vector<double> tenths((samples.size() + block - 1) / block);
    for (std::size_t i = 0; i < samples.size(); ++i) {
      const double heard = lows(highs(samples[i] / 32768.0));
      tenths[i / block] += heard * heard / static_cast<double>(block);
    }
    // A clip under 0.4 seconds is filled up with silence. So `moments` is never empty, which
    // `loudestMoment` needs to read its largest element.
    tenths.resize(std::max(tenths.size(), kMoment));
    for (std::size_t i = 0; i + kMoment <= tenths.size(); ++i)
      moments.push_back((tenths[i] + tenths[i + 1] + tenths[i + 2] + tenths[i + 3]) / kMoment);
  }

  // The inner mean drops near silence, and a tenth of it, 10 dB lower, is the gate for the outer
  // one. With moments of 0.01 and 0.0001 the inner mean is 0.00505, so only 0.01 passes the gate
  // of 0.000505.
  double whole() const { return level(meanAbove(meanAbove(1e-7) / 10)); }
  double loudestMoment() const { return level(*std::ranges::max_element(moments)); }

 private:
  static constexpr std::size_t kMoment = 4;  // loudness is measured over 0.4 seconds, as an ear does

  struct Filter {
    // `s1` and `s2` carry the past samples, so one filter must get the samples of one clip in
    // their order.
    double b0, b1, b2, a1, a2, s1 = 0, s2 = 0;
    double operator()(double x) {
      const double y = b0 * x + s1;
      s1 = b1 * x - a1 * y + s2;
      s2 = b2 * x - a2 * y;
      return y;
    }
  };
  static Filter shelf(double rate) {
    const double k = std::tan(M_PI * 1681.97 / rate), q = k / 0.70718, gain = std::pow(10, 0.2), a0 = 1 + q + k * k;
    const double edge = std::sqrt(gain) * q;
    return {(gain + edge + k * k) / a0, 2 * (k * k - gain) / a0, (gain - edge + k * k) / a0, 2 * (k * k - 1) / a0, (1 - q + k * k) / a0};
  }
  static Filter lowCut(double rate) {
    const double k = std::tan(M_PI * 38.135 / rate), q = k / 0.50033, a0 = 1 + q + k * k;
    // The first three factors add up to zero, so a constant offset in the samples dies away.
    return {1, -2, 1, 2 * (k * k - 1) / a0, (1 - q + k * k) / a0};
  }

  static double level(double power) { return 10 * std::log10(power) - 0.691; }
  double meanAbove(double gate) const {
    double sum = 0;
    int count = 0;
    for (const double power : moments)
      if (power > gate) sum += power, ++count;
    // With nothing above the gate the mean is 0 instead of a division by zero.
    return sum / std::max(count, 1);
  }

  std::vector<double> moments;
};

}  // namespace nibbets
