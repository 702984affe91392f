// RIPEMD-128 and RIPEMD-256. Both process each block in two lines of four rounds. RIPEMD-128 adds
// the lines at the end. RIPEMD-256 keeps them separate, but exchanges a word between them after
// every round.
#include <algorithm>
#include <bit>

#include "base/little_endian.h"
#include "container/ciphers/digests/message_digest.h"

namespace orv {
namespace {

using Line = std::array<uint32_t, 4>;

struct Step {
  uint8_t Word;
  uint8_t Shift;
};

struct Round {
  int Function;
  uint32_t Constant;
  std::array<Step, 16> Steps;
};

// clang-format off
constexpr std::array<Round, 4> kLeft = {{
    {0, 0,
     {{{0, 11}, {1, 14}, {2, 15}, {3, 12}, {4, 5}, {5, 8}, {6, 7}, {7, 9},
       {8, 11}, {9, 13}, {10, 14}, {11, 15}, {12, 6}, {13, 7}, {14, 9}, {15, 8}}}},
    {1, 0x5A827999,
     {{{7, 7}, {4, 6}, {13, 8}, {1, 13}, {10, 11}, {6, 9}, {15, 7}, {3, 15},
       {12, 7}, {0, 12}, {9, 15}, {5, 9}, {2, 11}, {14, 7}, {11, 13}, {8, 12}}}},
    {2, 0x6ED9EBA1,
     {{{3, 11}, {10, 13}, {14, 6}, {4, 7}, {9, 14}, {15, 9}, {8, 13}, {1, 15},
       {2, 14}, {7, 8}, {0, 13}, {6, 6}, {13, 5}, {11, 12}, {5, 7}, {12, 5}}}},
    {3, 0x8F1BBCDC,
     {{{1, 11}, {9, 12}, {11, 14}, {10, 15}, {0, 14}, {8, 15}, {12, 9}, {4, 8},
       {13, 9}, {3, 14}, {7, 5}, {15, 6}, {14, 8}, {5, 6}, {6, 5}, {2, 12}}}},
}};

constexpr std::array<Round, 4> kRight = {{
    {3, 0x50A28BE6,
     {{{5, 8}, {14, 9}, {7, 9}, {0, 11}, {9, 13}, {2, 15}, {11, 15}, {4, 5},
       {13, 7}, {6, 7}, {15, 8}, {8, 11}, {1, 14}, {10, 14}, {3, 12}, {12, 6}}}},
    {2, 0x5C4DD124,
     {{{6, 9}, {11, 13}, {3, 15}, {7, 7}, {0, 12}, {13, 8}, {5, 9}, {10, 11},
       {14, 7}, {15, 7}, {8, 12}, {12, 7}, {4, 6}, {9, 15}, {1, 13}, {2, 11}}}},
    {1, 0x6D703EF3,
     {{{15, 9}, {5, 7}, {1, 15}, {3, 11}, {7, 8}, {14, 6}, {6, 6}, {9, 14},
       {11, 12}, {8, 13}, {12, 5}, {2, 14}, {10, 13}, {0, 13}, {4, 7}, {13, 5}}}},
    {0, 0,
     {{{8, 15}, {6, 5}, {4, 8}, {1, 11}, {3, 14}, {11, 14}, {15, 6}, {0, 14},
       {5, 6}, {12, 9}, {2, 12}, {13, 9}, {9, 12}, {7, 5}, {10, 15}, {14, 8}}}},
}};
// clang-format on

uint32_t Mix(int function, uint32_t x, uint32_t y, uint32_t z) {
  switch (function) {
    case 0:
      return x ^ y ^ z;
    case 1:
      return (x & y) | (~x & z);
    case 2:
      return (x | ~y) ^ z;
    default:
      return (x & z) | (y & ~z);
  }
}

void RunRound(const Round& round, Line& line, const uint8_t* block) {
  auto [a, b, c, d] = line;
  for (const auto [word, shift] : round.Steps) {
    const uint32_t next = std::rotl(a + Mix(round.Function, b, c, d) +
                                        base::LoadLe<uint32_t>(block + 4 * word) + round.Constant,
                                    shift);
    a = d;
    d = c;
    c = b;
    b = next;
  }
  line = {a, b, c, d};
}

void Transform128(uint32_t* words, const uint8_t* block) {
  Line left, right;
  std::copy_n(words, 4, left.begin());
  right = left;
  for (size_t round = 0; round < 4; ++round) {
    RunRound(kLeft[round], left, block);
    RunRound(kRight[round], right, block);
  }
  const Line old = {words[0], words[1], words[2], words[3]};
  for (size_t i = 0; i < 4; ++i)
    words[i] = old[(i + 1) % 4] + left[(i + 2) % 4] + right[(i + 3) % 4];
}

void Transform256(uint32_t* words, const uint8_t* block) {
  Line left, right;
  std::copy_n(words, 4, left.begin());
  std::copy_n(words + 4, 4, right.begin());
  for (size_t round = 0; round < 4; ++round) {
    RunRound(kLeft[round], left, block);
    RunRound(kRight[round], right, block);
    std::swap(left[round], right[round]);
  }
  for (size_t i = 0; i < 4; ++i) {
    words[i] += left[i];
    words[i + 4] += right[i];
  }
}

}  // namespace

const DigestAlgorithm kRipeMd128 = {
    16, {0x67452301, 0xEFCDAB89, 0x98BADCFE, 0x10325476}, &Transform128};

const DigestAlgorithm kRipeMd256 = {32,
                                    {0x67452301, 0xEFCDAB89, 0x98BADCFE, 0x10325476, 0x76543210,
                                     0xFEDCBA98, 0x89ABCDEF, 0x01234567},
                                    &Transform256};

}  // namespace orv
