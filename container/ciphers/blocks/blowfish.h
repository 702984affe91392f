// The block cipher Blowfish.
#pragma once

#include <array>
#include <cstdint>
#include <span>

namespace orv {

class BlowfishBlock {
 public:
  static constexpr size_t kBlockSize = 8;
  static constexpr size_t kKeySize = 56;

  // Sets the key. Its bytes are repeated to fill all subkeys, so an empty key has the same effect
  // as a single zero.
  void SetKey(std::span<const uint8_t> key);
  void Encode(uint8_t* block) const;
  void Decode(uint8_t* block) const;

 private:
  uint32_t Mix(uint32_t half) const;

  std::array<uint32_t, 18> FSubkeys{};
  std::array<std::array<uint32_t, 256>, 4> FBoxes{};
};

}  // namespace orv
