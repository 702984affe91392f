// The block cipher Twofish.
#pragma once

#include <array>
#include <cstdint>
#include <span>

namespace orv {

class TwofishBlock {
 public:
  static constexpr size_t kBlockSize = 16;
  static constexpr size_t kKeySize = 32;

  // Keys are padded with zeros to 16, 24 or 32 bytes.
  void SetKey(std::span<const uint8_t> key);
  void Encode(uint8_t* block) const;
  void Decode(uint8_t* block) const;

 private:
  uint32_t Mix(uint32_t half) const;

  std::array<uint32_t, 40> FSubkeys{};
  std::array<std::array<uint32_t, 256>, 4> FBoxes{};
};

}  // namespace orv
