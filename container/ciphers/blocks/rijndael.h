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

  // Mode cmCTS over whole blocks, as cts_chaining.h has it for any cipher. Every page of a document
  // goes this way, and here the register of the mode stays in the processor's.
  void EncodeCts(std::span<uint8_t> blocks, uint8_t* feedback) const;
  void DecodeCts(std::span<uint8_t> blocks, uint8_t* feedback) const;

 private:
  static constexpr int kMostRounds = 14;
  using Schedule = std::array<uint32_t, 4 * (kMostRounds + 1)>;

  int FRounds = 0;
  Schedule FEncodeKeys{};
  Schedule FDecodeKeys{};
};

}  // namespace orv
