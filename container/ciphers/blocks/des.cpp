// DES as in FIPS 46-3. Bits are numbered from 1 at the left, as in the standard.
#include "container/ciphers/blocks/des.h"

#include <bit>
#include <string_view>
#include <utility>

#include "container/ciphers/blocks/big_endian.h"

namespace orv {
namespace {

// Each box has four rows of 16 hexadecimal digits.
constexpr std::array<std::string_view, 8> kBoxes = {
    "E4D12FB83A6C59070F74E2D1A6CB9538"
    "41E8D62BFC973A50FC8249175B3EA06D",
    "F18E6B34972DC05A3D47F28EC01A69B5"
    "0E7BA4D158C6932FD8A13F42B67C05E9",
    "A09E63F51DC7B428D709346A285ECBF1"
    "D6498F30B12C5AE71AD069874FE3B52C",
    "7DE3069A1285BC4FD8B56F03472C1AE9"
    "A690CB7DF13E52843F06A1D8945BC72E",
    "2C417AB6853FD0E9EB2C47D150FA3986"
    "421BAD78F9C5630EB8C71E2D6F09A453",
    "C1AF92680D34E75BAF427C9561DE0B38"
    "9EF528C3704A1DB6432C95FABE17608D",
    "4B2EF08D3C975A61D0B7491AE35C2F86"
    "14BDC37EAF6805926BD814A7950FE23C",
    "D2846FB1A93E50C71FD8A374C56B0E92"
    "7B419CE206ADF35821E74A8DFC90356B",
};

constexpr uint8_t kSpread[] = {16, 7, 20, 21, 29, 12, 28, 17, 1,  15, 23, 26, 5,  18, 31, 10,
                               2,  8, 24, 14, 32, 27, 3,  9,  19, 13, 30, 6,  22, 11, 4,  25};
constexpr uint8_t kKeyChoice[] = {57, 49, 41, 33, 25, 17, 9,  1,  58, 50, 42, 34, 26, 18,
                                  10, 2,  59, 51, 43, 35, 27, 19, 11, 3,  60, 52, 44, 36,
                                  63, 55, 47, 39, 31, 23, 15, 7,  62, 54, 46, 38, 30, 22,
                                  14, 6,  61, 53, 45, 37, 29, 21, 13, 5,  28, 20, 12, 4};
constexpr uint8_t kRoundChoice[] = {14, 17, 11, 24, 1,  5,  3,  28, 15, 6,  21, 10, 23, 19, 12, 4,
                                    26, 8,  16, 7,  27, 20, 13, 2,  41, 52, 31, 37, 47, 55, 30, 40,
                                    51, 45, 33, 48, 44, 49, 39, 56, 34, 53, 46, 42, 50, 36, 29, 32};

template <size_t N>
constexpr uint64_t Choose(uint64_t bits, int width, const uint8_t (&choice)[N]) {
  uint64_t chosen = 0;
  for (const uint8_t bit : choice) chosen = chosen << 1 | (bits >> (width - bit) & 1);
  return chosen;
}

// The output of each box for its six input bits, already spread over the word.
constexpr auto kSpreadBoxes = [] {
  std::array<std::array<uint32_t, 64>, 8> spread{};
  for (int box = 0; box < 8; ++box)
    for (int six = 0; six < 64; ++six) {
      const int row = (six >> 4 & 2) | (six & 1);
      const char digit = kBoxes[box][16 * row + (six >> 1 & 15)];
      const uint64_t value = digit <= '9' ? digit - '0' : digit - 'A' + 10;
      spread[box][six] = static_cast<uint32_t>(Choose(value << (28 - 4 * box), 32, kSpread));
    }
  return spread;
}();

// Exchanges the bits under `mask` in `low` with the bits that are `shift` higher in `high`.
void Exchange(uint32_t& high, uint32_t& low, int shift, uint32_t mask) {
  const uint32_t differing = (high >> shift ^ low) & mask;
  low ^= differing;
  high ^= differing << shift;
}

}  // namespace

DesSchedule MakeDesSchedule(const uint8_t* key) {
  constexpr uint32_t kHalf = (1 << 28) - 1;
  const uint64_t bits = uint64_t{LoadBe32(key)} << 32 | LoadBe32(key + 4);
  const uint64_t chosen = Choose(bits, 64, kKeyChoice);
  auto left = static_cast<uint32_t>(chosen >> 28);
  uint32_t right = chosen & kHalf;
  DesSchedule schedule;
  for (int round = 0; round < 16; ++round) {
    const int shift = round == 0 || round == 1 || round == 8 || round == 15 ? 1 : 2;
    left = (left << shift | left >> (28 - shift)) & kHalf;
    right = (right << shift | right >> (28 - shift)) & kHalf;
    schedule[round] = Choose(uint64_t{left} << 28 | right, 56, kRoundChoice);
  }
  return schedule;
}

void RunDes(const DesSchedule& schedule, bool decipher, uint8_t* lane) {
  uint32_t left = LoadBe32(lane), right = LoadBe32(lane + 4);
  Exchange(left, right, 4, 0x0F0F0F0F);
  Exchange(left, right, 16, 0x0000FFFF);
  Exchange(right, left, 2, 0x33333333);
  Exchange(right, left, 8, 0x00FF00FF);
  Exchange(left, right, 1, 0x55555555);
  for (int round = 0; round < 16; ++round) {
    const uint64_t key = schedule[decipher ? 15 - round : round];
    for (int box = 0; box < 8; ++box) {
      const uint64_t six = (std::rotl(right, 4 * box + 5) ^ key >> (42 - 6 * box)) & 63;
      left ^= kSpreadBoxes[box][six];
    }
    std::swap(left, right);
  }
  std::swap(left, right);
  Exchange(left, right, 1, 0x55555555);
  Exchange(right, left, 8, 0x00FF00FF);
  Exchange(right, left, 2, 0x33333333);
  Exchange(left, right, 16, 0x0000FFFF);
  Exchange(left, right, 4, 0x0F0F0F0F);
  StoreBe32(lane, left);
  StoreBe32(lane + 4, right);
}

}  // namespace orv
