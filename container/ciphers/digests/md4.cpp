// MD4, as in RFC 1320.
#include <bit>

#include "base/little_endian.h"
#include "container/ciphers/digests/message_digest.h"

namespace orv {
namespace {

struct Round {
  uint32_t Constant;
  std::array<uint8_t, 16> Order;
  std::array<uint8_t, 4> Shifts;
};

constexpr std::array<Round, 3> kRounds = {{
    {0, {0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14, 15}, {3, 7, 11, 19}},
    {0x5A827999, {0, 4, 8, 12, 1, 5, 9, 13, 2, 6, 10, 14, 3, 7, 11, 15}, {3, 5, 9, 13}},
    {0x6ED9EBA1, {0, 8, 4, 12, 2, 10, 6, 14, 1, 9, 5, 13, 3, 11, 7, 15}, {3, 9, 11, 15}},
}};

uint32_t Mix(size_t round, uint32_t x, uint32_t y, uint32_t z) {
  if (round == 0) return (x & y) | (~x & z);
  if (round == 1) return (x & y) | (x & z) | (y & z);
  return x ^ y ^ z;
}

void Transform(uint32_t* words, const uint8_t* block) {
  uint32_t a = words[0], b = words[1], c = words[2], d = words[3];
  for (size_t round = 0; round < kRounds.size(); ++round)
    for (size_t step = 0; step < 16; ++step) {
      const auto& [constant, order, shifts] = kRounds[round];
      const uint32_t word = base::LoadLe<uint32_t>(block + 4 * order[step]);
      const uint32_t next = std::rotl(a + Mix(round, b, c, d) + word + constant, shifts[step % 4]);
      a = d;
      d = c;
      c = b;
      b = next;
    }
  words[0] += a;
  words[1] += b;
  words[2] += c;
  words[3] += d;
}

}  // namespace

const DigestAlgorithm kMd4 = {16, {0x67452301, 0xEFCDAB89, 0x98BADCFE, 0x10325476}, &Transform};

}  // namespace orv
