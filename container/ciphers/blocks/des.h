// DES and the ciphers that are based on it. They use one to three keys one after another, on blocks
// of one to three lanes.
#pragma once

#include <algorithm>
#include <array>
#include <cstdint>
#include <span>

namespace orv {

using DesSchedule = std::array<uint64_t, 16>;

// Derives the round keys from a key of 8 bytes. Their parity bits are ignored.
DesSchedule MakeDesSchedule(const uint8_t* key);

// Processes a lane of 8 bytes. For deciphering, the round keys are used in reverse order.
void RunDes(const DesSchedule& schedule, bool decipher, uint8_t* lane);

// Enciphers, deciphers and enciphers again when there is more than one key. Between these passes
// the lanes of wider blocks exchange halves.
template <size_t Keys, size_t Lanes>
class DesBlock {
 public:
  static constexpr size_t kBlockSize = 8 * Lanes;
  static constexpr size_t kKeySize = 8 * Keys;

  // Keys are padded with zeros.
  void SetKey(std::span<const uint8_t> key) {
    std::array<uint8_t, kKeySize> padded{};
    std::copy_n(key.begin(), std::min(key.size(), kKeySize), padded.begin());
    for (size_t i = 0; i < Keys; ++i) FSchedules[i] = MakeDesSchedule(&padded[8 * i]);
  }

  void Encode(uint8_t* block) const {
    for (size_t pass = 0; pass < kPasses; ++pass) {
      if (pass > 0) ExchangeHalves(block);
      RunPass(pass, pass % 2 == 1, block);
    }
  }

  void Decode(uint8_t* block) const {
    for (size_t pass = kPasses; pass-- > 0;) {
      RunPass(pass, pass % 2 == 0, block);
      if (pass > 0) ExchangeHalves(block);
    }
  }

 private:
  static constexpr size_t kPasses = Keys == 1 ? 1 : 3;

  void RunPass(size_t pass, bool decipher, uint8_t* block) const {
    for (size_t lane = 0; lane < Lanes; ++lane)
      RunDes(FSchedules[pass % Keys], decipher, block + 8 * lane);
  }

  static void ExchangeHalves(uint8_t* block) {
    for (size_t lane = 1; lane < Lanes; ++lane)
      std::swap_ranges(block + 8 * lane - 4, block + 8 * lane, block + 8 * lane);
  }

  std::array<DesSchedule, Keys> FSchedules{};
};

}  // namespace orv
