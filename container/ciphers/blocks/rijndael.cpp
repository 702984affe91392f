#include "container/ciphers/blocks/rijndael.h"

#include <algorithm>
#include <bit>

#include "base/little_endian.h"
#include "container/ciphers/blocks/galois.h"

namespace orv {
namespace {

using ByteTable = std::array<uint8_t, 256>;
using WordTable = std::array<uint32_t, 256>;

constexpr unsigned kField = 0x11B;

constexpr ByteTable kBox = [] {
  ByteTable box = GaloisInverses(3, kField);
  for (uint8_t& x : box)
    x = static_cast<uint8_t>(x ^ std::rotl(x, 1) ^ std::rotl(x, 2) ^ std::rotl(x, 3) ^
                             std::rotl(x, 4) ^ 0x63);
  return box;
}();
constexpr ByteTable kInverseBox = InvertBox(kBox);

// For each substituted byte, its contribution to the mixed column in each of the four rows. Columns
// are little-endian words.
constexpr std::array<WordTable, 4> MixTables(const ByteTable& box, std::array<uint8_t, 4> factors) {
  std::array<WordTable, 4> tables{};
  for (int i = 0; i < 256; ++i) {
    uint32_t column = 0;
    for (int row = 0; row < 4; ++row)
      column |= uint32_t{GaloisMultiply(box[i], factors[row], kField)} << (8 * row);
    for (int row = 0; row < 4; ++row) tables[row][i] = std::rotl(column, 8 * row);
  }
  return tables;
}

constexpr auto kEncodeMix = MixTables(kBox, {2, 1, 1, 3});
constexpr auto kDecodeMix = MixTables(kInverseBox, {14, 9, 13, 11});

uint32_t Substitute(const ByteTable& box, uint32_t a, uint32_t b, uint32_t c, uint32_t d) {
  return box[WordByte(a, 0)] | uint32_t{box[WordByte(b, 1)]} << 8 |
         uint32_t{box[WordByte(c, 2)]} << 16 | uint32_t{box[WordByte(d, 3)]} << 24;
}

uint32_t Substitute(uint32_t word) {
  return Substitute(kBox, word, word, word, word);
}

uint32_t UnmixColumn(uint32_t word) {
  return kDecodeMix[0][kBox[WordByte(word, 0)]] ^ kDecodeMix[1][kBox[WordByte(word, 1)]] ^
         kDecodeMix[2][kBox[WordByte(word, 2)]] ^ kDecodeMix[3][kBox[WordByte(word, 3)]];
}

using Words = std::array<uint32_t, 4>;

// Reads the whole block at once, as Store writes it. Chained blocks are read right after they were
// written, and other sizes of access would be slow then.
Words Load(const uint8_t* block) {
  Words words;
  std::memcpy(words.data(), block, sizeof words);
  return words;
}

void Store(uint8_t* block, const Words& words) {
  std::memcpy(block, words.data(), sizeof words);
}

void Xor(Words& words, const Words& other) {
  for (int i = 0; i < 4; ++i) words[i] ^= other[i];
}

// `Step` is how many columns the next row is shifted: 1 when encrypting, -1 when decrypting. The
// loops over the state must be unrolled to keep it in registers, which -O2 does not do by itself.
template <int Step>
inline Words RunRounds(const std::array<WordTable, 4>& mix, const ByteTable& box,
                       const uint32_t* keys, int rounds, Words state) {
  for (int i = 0; i < 4; ++i) state[i] ^= keys[i];
  for (int round = 1; round < rounds; ++round) {
    keys += 4;
    Words next;
#pragma GCC unroll 4
    for (int i = 0; i < 4; ++i)
      next[i] =
          (mix[0][WordByte(state[i], 0)] ^ mix[1][WordByte(state[(i + Step) & 3], 1)]) ^
          (mix[2][WordByte(state[(i + 2) & 3], 2)] ^ mix[3][WordByte(state[(i - Step) & 3], 3)]) ^
          keys[i];
    state = next;
  }
  keys += 4;
  Words last;
#pragma GCC unroll 4
  for (int i = 0; i < 4; ++i)
    last[i] = Substitute(box, state[i], state[(i + Step) & 3], state[(i + 2) & 3],
                         state[(i - Step) & 3]) ^
              keys[i];
  return last;
}

}  // namespace

void RijndaelBlock::SetKey(std::span<const uint8_t> key) {
  const size_t used = std::min(key.size(), kKeySize);
  std::array<uint8_t, kKeySize> padded{};
  std::copy_n(key.begin(), used, padded.begin());
  const int keyWords = used <= 16 ? 4 : used <= 24 ? 6 : 8;
  FRounds = keyWords + 6;

  std::array<uint32_t, 8> words;
  std::memcpy(words.data(), padded.data(), padded.size());
  const int needed = 4 * (FRounds + 1);
  uint8_t constant = 1;
  for (int made = 0; made < needed; made += keyWords) {
    if (made > 0) {
      words[0] ^= Substitute(std::rotr(words[keyWords - 1], 8)) ^ constant;
      constant = GaloisMultiply(constant, 2, kField);
      for (int i = 1; i < keyWords; ++i) words[i] ^= words[i - 1];
      if (keyWords == 8) {
        // Here the key expansion differs from AES-256, which chains the words 1 to 3 only.
        words[4] ^= Substitute(words[3]);
        for (int i = 5; i < 8; ++i) words[i] ^= words[i - 1];
      }
    }
    std::copy_n(words.begin(), std::min(keyWords, needed - made), FEncodeKeys.begin() + made);
  }

  for (int round = 0; round <= FRounds; ++round)
    for (int i = 0; i < 4; ++i) {
      const uint32_t word = FEncodeKeys[4 * (FRounds - round) + i];
      FDecodeKeys[4 * round + i] = round == 0 || round == FRounds ? word : UnmixColumn(word);
    }
}

void RijndaelBlock::Encode(uint8_t* block) const {
  Store(block, RunRounds<1>(kEncodeMix, kBox, FEncodeKeys.data(), FRounds, Load(block)));
}

void RijndaelBlock::Decode(uint8_t* block) const {
  Store(block, RunRounds<-1>(kDecodeMix, kInverseBox, FDecodeKeys.data(), FRounds, Load(block)));
}

void RijndaelBlock::EncodeCts(std::span<uint8_t> blocks, uint8_t* feedback) const {
  Words chain = Load(feedback);
  for (size_t at = 0; at < blocks.size(); at += kBlockSize) {
    Words block = Load(&blocks[at]);
    Xor(block, chain);
    block = RunRounds<1>(kEncodeMix, kBox, FEncodeKeys.data(), FRounds, block);
    Xor(chain, block);
    Store(&blocks[at], block);
  }
  Store(feedback, chain);
}

void RijndaelBlock::DecodeCts(std::span<uint8_t> blocks, uint8_t* feedback) const {
  Words chain = Load(feedback);
  for (size_t at = 0; at < blocks.size(); at += kBlockSize) {
    const Words stored = Load(&blocks[at]);
    Words block = RunRounds<-1>(kDecodeMix, kInverseBox, FDecodeKeys.data(), FRounds, stored);
    Xor(block, chain);
    Xor(chain, stored);
    Store(&blocks[at], block);
  }
  Store(feedback, chain);
}

}  // namespace orv
