// Rijndael with the round function of AES, enciphering single blocks from tables.
#pragma once

#include <array>
#include <cstdint>
#include <span>

namespace orv {

// Keys of up to 16 and 24 bytes give AES-128 and AES-192. Longer ones give 14 rounds under a key
// expansion that is not AES-256's: stored files depend on it.
class RijndaelBlock {
 public:
  static constexpr size_t kBlockSize = 16;
  static constexpr size_t kKeySize = 32;

  void SetKey(std::span<const uint8_t> key);
  void Encode(uint8_t* block) const;
  void Decode(uint8_t* block) const;

 private:
  static constexpr int kMostRounds = 14;
  using Schedule = std::array<uint32_t, 4 * (kMostRounds + 1)>;

  int FRounds = 0;
  Schedule FEncodeKeys{};
  Schedule FDecodeKeys{};
};

}  // namespace orv
