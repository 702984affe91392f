// Rijndael with the round function of AES, enciphering single blocks from tables.
#pragma once

#include <array>
#include <cstdint>
#include <span>

namespace orv {

// Keys of up to 16 and 24 bytes result in AES-128 and AES-192. Longer keys use 14 rounds, but their
// key expansion differs from AES-256. It must not be changed, because stored files depend on it.
class RijndaelBlock {
 public:
  static constexpr size_t kBlockSize = 16;
  static constexpr size_t kKeySize = 32;

  void SetKey(std::span<const uint8_t> key);
  void Encode(uint8_t* block) const;
  void Decode(uint8_t* block) const;

  // Enciphers whole blocks in mode cmCTS. The result is the same as with cts_chaining.h, but this
  // function is faster, because it keeps the feedback register in the processor. It is used for
  // each page of a document.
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
