#include "container/ciphers/blocks/square.h"

#include <algorithm>
#include <bit>

#include "base/little_endian.h"
#include "container/ciphers/blocks/galois.h"

namespace orv {
namespace {

using Box = std::array<uint8_t, 256>;
using MixTable = std::array<uint32_t, 256>;
using Rows = std::array<uint32_t, 4>;

constexpr unsigned kField = 0x1F5;

constexpr Box kBox = [] {
  constexpr uint8_t kColumns[] = {0x7F, 0xDA, 0xBC, 0x78, 0xF0, 0x60, 0xC0, 0x80};
  Box box = GaloisInverses(2, kField);
  for (uint8_t& x : box) {
    uint8_t mapped = 0xB1;
    for (int bit = 0; bit < 8; ++bit)
      if (x >> bit & 1) mapped ^= kColumns[bit];
    x = mapped;
  }
  return box;
}();
constexpr Box kInverseBox = InvertBox(kBox);

// For each byte, the mixed row that results when the byte, after its substitution, is the first of
// the row and all others are 0.
constexpr MixTable MakeMix(const Box& box, std::array<uint8_t, 4> factors) {
  MixTable table{};
  for (int x = 0; x < 256; ++x)
    for (int i = 0; i < 4; ++i)
      table[x] |= uint32_t{GaloisMultiply(box[x], factors[i], kField)} << 8 * i;
  return table;
}

constexpr MixTable kEncodeMix = MakeMix(kBox, {2, 1, 1, 3});
constexpr MixTable kDecodeMix = MakeMix(kInverseBox, {14, 9, 13, 11});

uint32_t MixRow(uint32_t row) {
  uint32_t mixed = 0;
  for (int i = 0; i < 4; ++i) mixed ^= std::rotl(kEncodeMix[kInverseBox[WordByte(row, i)]], 8 * i);
  return mixed;
}

Rows Load(const uint8_t* block, const Rows& keys) {
  Rows rows;
  for (int i = 0; i < 4; ++i) rows[i] = base::LoadLe<uint32_t>(block + 4 * i) ^ keys[i];
  return rows;
}

// Each round transposes the block: columns become rows.
void RunRounds(const Box& box, const MixTable& mix, std::span<const Rows> keys, uint8_t* block) {
  Rows rows = Load(block, keys[0]);
  for (size_t round = 1; round + 1 < keys.size(); ++round) {
    Rows next = keys[round];
    for (int i = 0; i < 4; ++i)
      for (int j = 0; j < 4; ++j) next[i] ^= std::rotl(mix[WordByte(rows[j], i)], 8 * j);
    rows = next;
  }
  for (int i = 0; i < 4; ++i) {
    uint32_t row = keys.back()[i];
    for (int j = 0; j < 4; ++j) row ^= uint32_t{box[WordByte(rows[j], i)]} << 8 * j;
    base::StoreLe<uint32_t>(block + 4 * i, row);
  }
}

}  // namespace

void SquareBlock::SetKey(std::span<const uint8_t> key) {
  std::array<uint8_t, kKeySize> padded{};
  std::copy_n(key.begin(), std::min(key.size(), kKeySize), padded.begin());
  Rows rows = Load(padded.data(), {});
  uint32_t constant = 1;
  for (int round = 0; round <= kRounds; ++round) {
    FDecodeKeys[kRounds - round] = FEncodeKeys[round] = rows;
    rows[0] ^= std::rotr(rows[3], 8) ^ constant;
    for (int i = 1; i < 4; ++i) rows[i] ^= rows[i - 1];
    constant = GaloisMultiply(constant, 2, kField);
  }
  for (int round = 0; round < kRounds; ++round)
    for (uint32_t& row : FEncodeKeys[round]) row = MixRow(row);
  for (uint32_t& row : FDecodeKeys[kRounds]) row = MixRow(row);
}

void SquareBlock::Encode(uint8_t* block) const {
  RunRounds(kBox, kEncodeMix, FEncodeKeys, block);
}

void SquareBlock::Decode(uint8_t* block) const {
  RunRounds(kInverseBox, kDecodeMix, FDecodeKeys, block);
}

}  // namespace orv
