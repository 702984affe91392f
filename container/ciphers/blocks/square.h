// Square, the forerunner of Rijndael.
#pragma once

#include <array>
#include <cstdint>
#include <span>

namespace orv {

class SquareBlock {
 public:
  static constexpr size_t kBlockSize = 16;
  static constexpr size_t kKeySize = 16;

  // Keys are padded with zeros to 16 bytes.
  void SetKey(std::span<const uint8_t> key);
  void Encode(uint8_t* block) const;
  void Decode(uint8_t* block) const;

 private:
  static constexpr int kRounds = 8;
  using Rows = std::array<uint32_t, 4>;

  std::array<Rows, kRounds + 1> FEncodeKeys{};
  std::array<Rows, kRounds + 1> FDecodeKeys{};
};

}  // namespace orv
