#include "container/ciphers/blocks/blowfish.h"

#include <algorithm>

#include "container/ciphers/blocks/big_endian.h"
#include "container/ciphers/blocks/galois.h"
#include "container/ciphers/blocks/pi_digits.h"

namespace orv {

void BlowfishBlock::SetKey(std::span<const uint8_t> key) {
  constexpr uint8_t kZero[] = {0};
  if (key.empty()) key = kZero;
  size_t next = 0;
  for (size_t i = 0; i < FSubkeys.size(); ++i) {
    uint32_t word = 0;
    for (int byte = 0; byte < 4; ++byte) word = word << 8 | key[next++ % key.size()];
    FSubkeys[i] = kPiDigits[i] ^ word;
  }
  for (size_t i = 0; i < 4; ++i)
    std::copy_n(kPiDigits.begin() + FSubkeys.size() + 256 * i, 256, FBoxes[i].begin());

  // The key schedule uses the cipher itself with the keys that have been set so far.
  std::array<uint8_t, kBlockSize> block{};
  const auto replace = [&](auto& words) {
    for (size_t i = 0; i < words.size(); i += 2) {
      Encode(block.data());
      words[i] = LoadBe32(&block[0]);
      words[i + 1] = LoadBe32(&block[4]);
    }
  };
  replace(FSubkeys);
  for (auto& box : FBoxes) replace(box);
}

uint32_t BlowfishBlock::Mix(uint32_t half) const {
  return ((FBoxes[0][WordByte(half, 3)] + FBoxes[1][WordByte(half, 2)]) ^
          FBoxes[2][WordByte(half, 1)]) +
         FBoxes[3][WordByte(half, 0)];
}

void BlowfishBlock::Encode(uint8_t* block) const {
  uint32_t left = LoadBe32(block), right = LoadBe32(block + 4);
  for (int round = 0; round < 16; ++round) {
    left ^= FSubkeys[round];
    right ^= Mix(left);
    std::swap(left, right);
  }
  StoreBe32(block, right ^ FSubkeys[17]);
  StoreBe32(block + 4, left ^ FSubkeys[16]);
}

void BlowfishBlock::Decode(uint8_t* block) const {
  uint32_t left = LoadBe32(block), right = LoadBe32(block + 4);
  for (int round = 17; round > 1; --round) {
    left ^= FSubkeys[round];
    right ^= Mix(left);
    std::swap(left, right);
  }
  StoreBe32(block, right ^ FSubkeys[0]);
  StoreBe32(block + 4, left ^ FSubkeys[1]);
}

}  // namespace orv
