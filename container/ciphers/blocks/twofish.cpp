#include "container/ciphers/blocks/twofish.h"

#include <algorithm>
#include <bit>

#include "base/little_endian.h"
#include "container/ciphers/blocks/galois.h"

namespace orv {
namespace {

using Box = std::array<uint8_t, 256>;
using Nibbles = std::array<uint8_t, 16>;

constexpr Box MakePermutation(const std::array<Nibbles, 4>& tables) {
  Box box{};
  for (unsigned x = 0; x < 256; ++x) {
    unsigned a = x >> 4, b = x & 15;
    for (int i = 0; i < 4; i += 2) {
      const unsigned mixed = a ^ b;
      b = (a ^ (b >> 1 | b << 3) ^ a << 3) & 15;
      a = tables[i][mixed];
      b = tables[i + 1][b];
    }
    box[x] = static_cast<uint8_t>(b << 4 | a);
  }
  return box;
}

constexpr std::array<Box, 2> kPermutations = {
    MakePermutation({{{8, 1, 7, 13, 6, 15, 3, 2, 0, 11, 5, 9, 14, 12, 10, 4},
                      {14, 12, 11, 8, 1, 2, 3, 5, 15, 4, 10, 6, 7, 0, 9, 13},
                      {11, 10, 5, 14, 6, 13, 9, 0, 12, 8, 15, 3, 2, 4, 7, 1},
                      {13, 7, 15, 4, 1, 2, 6, 14, 9, 11, 3, 0, 8, 5, 12, 10}}}),
    MakePermutation({{{2, 8, 11, 13, 15, 7, 6, 14, 3, 1, 9, 4, 0, 10, 12, 5},
                      {1, 14, 2, 11, 4, 12, 3, 7, 6, 13, 10, 5, 15, 9, 0, 8},
                      {4, 12, 7, 5, 1, 6, 9, 10, 0, 14, 13, 8, 2, 11, 3, 15},
                      {11, 9, 5, 1, 12, 3, 13, 14, 6, 4, 7, 15, 2, 0, 8, 10}}})};

// The permutation of each byte before a key word is mixed in, starting with the last key word. The
// last row is for the step after all of them.
constexpr uint8_t kPermutationOf[5][4] = {
    {1, 0, 1, 0}, {0, 0, 1, 1}, {0, 1, 0, 1}, {1, 1, 0, 0}, {1, 0, 0, 1}};

constexpr uint8_t kMixing[4][4] = {{0x01, 0xEF, 0x5B, 0x5B},
                                   {0x5B, 0xEF, 0xEF, 0x01},
                                   {0xEF, 0x5B, 0x01, 0xEF},
                                   {0xEF, 0x01, 0xEF, 0x5B}};

constexpr auto kMixColumns = [] {
  std::array<std::array<uint32_t, 256>, 4> columns{};
  for (int column = 0; column < 4; ++column)
    for (unsigned x = 0; x < 256; ++x)
      for (int row = 0; row < 4; ++row)
        columns[column][x] |= uint32_t{GaloisMultiply(x, kMixing[row][column], 0x169)} << 8 * row;
  return columns;
}();

constexpr uint8_t kKeyCode[4][8] = {{0x01, 0xA4, 0x55, 0x87, 0x5A, 0x58, 0xDB, 0x9E},
                                    {0xA4, 0x56, 0x82, 0xF3, 0x1E, 0xC6, 0x68, 0xE5},
                                    {0x02, 0xA1, 0xFC, 0xC1, 0x47, 0xAE, 0x3D, 0x19},
                                    {0xA4, 0x55, 0x87, 0x5A, 0x58, 0xDB, 0x9E, 0x03}};

// Passes a byte through the keyed permutations and returns its part of the mixed word.
uint32_t MixByte(int position, uint8_t x, std::span<const uint32_t> words) {
  for (size_t i = words.size(); i > 0; --i)
    x = kPermutations[kPermutationOf[i][position]][x] ^ WordByte(words[i - 1], position);
  return kMixColumns[position][kPermutations[kPermutationOf[0][position]][x]];
}

uint32_t MixWord(uint32_t word, std::span<const uint32_t> words) {
  uint32_t mixed = 0;
  for (int i = 0; i < 4; ++i) mixed ^= MixByte(i, WordByte(word, i), words);
  return mixed;
}

}  // namespace

void TwofishBlock::SetKey(std::span<const uint8_t> key) {
  std::array<uint8_t, kKeySize> padded{};
  const size_t used = std::min(key.size(), kKeySize);
  std::copy_n(key.begin(), used, padded.begin());
  const size_t pairs = used <= 16 ? 2 : used <= 24 ? 3 : 4;

  std::array<uint32_t, 4> even{}, odd{}, coded{};
  for (size_t i = 0; i < pairs; ++i) {
    even[i] = base::LoadLe<uint32_t>(&padded[8 * i]);
    odd[i] = base::LoadLe<uint32_t>(&padded[8 * i + 4]);
    for (int row = 0; row < 4; ++row)
      for (int column = 0; column < 8; ++column)
        coded[pairs - 1 - i] ^=
            uint32_t{GaloisMultiply(padded[8 * i + column], kKeyCode[row][column], 0x14D)}
            << 8 * row;
  }

  for (uint32_t i = 0; i < FSubkeys.size(); i += 2) {
    const uint32_t a = MixWord(i * 0x01010101, std::span(even).first(pairs));
    const uint32_t b = std::rotl(MixWord((i + 1) * 0x01010101, std::span(odd).first(pairs)), 8);
    FSubkeys[i] = a + b;
    FSubkeys[i + 1] = std::rotl(a + 2 * b, 9);
  }
  for (int position = 0; position < 4; ++position)
    for (int x = 0; x < 256; ++x)
      FBoxes[position][x] =
          MixByte(position, static_cast<uint8_t>(x), std::span(coded).first(pairs));
}

uint32_t TwofishBlock::Mix(uint32_t half) const {
  return FBoxes[0][WordByte(half, 0)] ^ FBoxes[1][WordByte(half, 1)] ^
         FBoxes[2][WordByte(half, 2)] ^ FBoxes[3][WordByte(half, 3)];
}

void TwofishBlock::Encode(uint8_t* block) const {
  std::array<uint32_t, 4> words;
  for (int i = 0; i < 4; ++i) words[i] = base::LoadLe<uint32_t>(block + 4 * i) ^ FSubkeys[i];
  for (int round = 0; round < 16; ++round) {
    const uint32_t a = Mix(words[0]);
    const uint32_t b = Mix(std::rotl(words[1], 8));
    const uint32_t first = std::rotr(words[2] ^ (a + b + FSubkeys[2 * round + 8]), 1);
    const uint32_t second = std::rotl(words[3], 1) ^ (a + 2 * b + FSubkeys[2 * round + 9]);
    words = {first, second, words[0], words[1]};
  }
  for (int i = 0; i < 4; ++i)
    base::StoreLe<uint32_t>(block + 4 * i, words[(i + 2) % 4] ^ FSubkeys[i + 4]);
}

void TwofishBlock::Decode(uint8_t* block) const {
  std::array<uint32_t, 4> words;
  for (int i = 0; i < 4; ++i)
    words[(i + 2) % 4] = base::LoadLe<uint32_t>(block + 4 * i) ^ FSubkeys[i + 4];
  for (int round = 15; round >= 0; --round) {
    const uint32_t a = Mix(words[2]);
    const uint32_t b = Mix(std::rotl(words[3], 8));
    const uint32_t third = std::rotl(words[0], 1) ^ (a + b + FSubkeys[2 * round + 8]);
    const uint32_t fourth = std::rotr(words[1] ^ (a + 2 * b + FSubkeys[2 * round + 9]), 1);
    words = {words[2], words[3], third, fourth};
  }
  for (int i = 0; i < 4; ++i) base::StoreLe<uint32_t>(block + 4 * i, words[i] ^ FSubkeys[i]);
}

}  // namespace orv
