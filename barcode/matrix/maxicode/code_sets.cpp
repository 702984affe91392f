#include "barcode/matrix/maxicode/code_sets.h"

#include <algorithm>
#include <array>

#include "barcode/frame/encode_error.h"
#include "base/ascii.h"

namespace barq::maxicode {
namespace {

constexpr int kSets = 5;

struct Range {
  uint8_t FirstByte;
  uint8_t LastByte;
  uint8_t FirstValue;
};

constexpr Range kTableA[] = {
    {0x0D, 0x0D, 0}, {0x41, 0x5A, 1}, {0x1C, 0x1E, 28}, {0x20, 0x20, 32}, {0x22, 0x3A, 34}};
constexpr Range kTableB[] = {{0x60, 0x7A, 0},  {0x1C, 0x1E, 28}, {0x7B, 0x7B, 32}, {0x7D, 0x7F, 34},
                             {0x3B, 0x3F, 37}, {0x5B, 0x5F, 42}, {0x20, 0x20, 47}, {0x40, 0x40, 52},
                             {0x21, 0x21, 53}, {0x7C, 0x7C, 54}};
constexpr Range kTableC[] = {{0xC0, 0xDA, 0},  {0x1C, 0x1E, 28}, {0xDB, 0xDF, 32}, {0xAA, 0xAA, 37},
                             {0xAC, 0xAC, 38}, {0xB1, 0xB3, 39}, {0xB5, 0xB5, 42}, {0xB9, 0xBA, 43},
                             {0xBC, 0xBE, 45}, {0x80, 0x89, 48}, {0x20, 0x20, 59}};
constexpr Range kTableD[] = {{0xE0, 0xFA, 0},  {0x1C, 0x1E, 28}, {0xFB, 0xFF, 32}, {0xA1, 0xA1, 37},
                             {0xA8, 0xA8, 38}, {0xAB, 0xAB, 39}, {0xAF, 0xB0, 40}, {0xB4, 0xB4, 42},
                             {0xB7, 0xB8, 43}, {0xBB, 0xBB, 45}, {0xBF, 0xBF, 46}, {0x8A, 0x94, 47},
                             {0x20, 0x20, 59}};
constexpr Range kTableE[] = {{0x00, 0x1A, 0},  {0x1B, 0x1B, 30}, {0x1C, 0x1F, 32}, {0x9F, 0xA0, 36},
                             {0xA2, 0xA7, 38}, {0xA9, 0xA9, 44}, {0xAD, 0xAE, 45}, {0xB6, 0xB6, 47},
                             {0x95, 0x9E, 48}, {0x20, 0x20, 59}};

constexpr auto kValues = [] {
  std::array<std::array<int8_t, 256>, kSets> values{};
  const auto fill = [](std::array<int8_t, 256>& table, const auto& ranges) {
    table.fill(-1);
    for (const Range& range : ranges)
      for (int byte = range.FirstByte; byte <= range.LastByte; ++byte)
        table[byte] = static_cast<int8_t>(range.FirstValue + byte - range.FirstByte);
  };
  fill(values[0], kTableA);
  fill(values[1], kTableB);
  fill(values[2], kTableC);
  fill(values[3], kTableD);
  fill(values[4], kTableE);
  return values;
}();

// The values that switch code sets. Most are the same in all sets.
constexpr uint16_t kNumericShift = 31;
constexpr uint16_t kTwoShiftA = 56;  // in set B
constexpr uint16_t kThreeShiftA = 57;
constexpr uint16_t kLatchAFromLocked = 58;  // in the sets C, D and E
constexpr uint16_t kShiftAOrB = 59;         // between the sets A and B
// The shifts to D and E follow; twice in a row locks the set.
constexpr uint16_t kShiftC = 60;
constexpr uint16_t kLatchAOrB = 63;  // to B from any other set, and from B to A
constexpr uint16_t kPad = 33;        // in the sets A and B
constexpr size_t kNumericRun = 9;

// Returns the preferred code set for a byte that several sets contain.
CodeSet SetOf(unsigned char byte) {
  for (int set = 0; set < kSets; ++set)
    if (kValues[set][byte] >= 0) return static_cast<CodeSet>(set);
  return CodeSet::E;  // never reached, since the sets hold every byte
}

class TextEncoder {
 public:
  TextEncoder(std::string_view text, size_t count) : FText(text), FCount(count) {}

  std::vector<uint16_t> Encode() {
    while (!FText.empty()) EncodeNext();
    if (FCodewords.size() < FCount) Put(kLatchAOrB);
    FCodewords.resize(FCount, kPad);
    return std::move(FCodewords);
  }

 private:
  void Put(int codeword) {
    if (FCodewords.size() == FCount) throw EncodeError{};
    FCodewords.push_back(static_cast<uint16_t>(codeword));
  }

  void PutCharacters(CodeSet set, size_t count) {
    for (const char c : FText.substr(0, count)) Put(ValueIn(set, c));
    FText.remove_prefix(count);
  }

  template <typename Predicate>
  size_t RunOf(Predicate belongs) const {
    return std::find_if_not(FText.begin(), FText.end(), belongs) - FText.begin();
  }

  void EncodeNext() {
    if (RunOf(base::IsDigit) >= kNumericRun) return PutNumber();
    if (ValueIn(FSet, FText[0]) >= 0) return PutCharacters(FSet, 1);
    const CodeSet set = SetOf(FText[0]);
    switch (set) {
      case CodeSet::A:
        return GoToA();
      case CodeSet::B:
        return GoToB();
      default:
        return GoToOther(set);
    }
  }

  // Writes nine digits as a 30-bit number.
  void PutNumber() {
    uint32_t number = 0;
    for (const char digit : FText.substr(0, kNumericRun)) number = number * 10 + (digit - '0');
    Put(kNumericShift);
    for (int shift = 24; shift >= 0; shift -= 6) Put(number >> shift & 0x3F);
    FText.remove_prefix(kNumericRun);
  }

  void Latch(CodeSet set, uint16_t codeword) {
    Put(codeword);
    FSet = set;
  }

  void GoToA() {
    if (FSet != CodeSet::B) return Latch(CodeSet::A, kLatchAFromLocked);
    const size_t run =
        RunOf([](char c) { return ValueIn(CodeSet::A, c) >= 0 && ValueIn(CodeSet::B, c) < 0; });
    if (run > 3) return Latch(CodeSet::A, kLatchAOrB);
    Put(run == 1 ? kShiftAOrB : run == 2 ? kTwoShiftA : kThreeShiftA);
    PutCharacters(CodeSet::A, run);
  }

  void GoToB() {
    const bool moreOfB =
        FText.size() > 1 && ValueIn(CodeSet::B, FText[1]) >= 0 && ValueIn(CodeSet::A, FText[1]) < 0;
    if (FSet != CodeSet::A || moreOfB) return Latch(CodeSet::B, kLatchAOrB);
    Put(kShiftAOrB);
    PutCharacters(CodeSet::B, 1);
  }

  void GoToOther(CodeSet set) {
    const uint16_t shift = kShiftC + static_cast<int>(set) - static_cast<int>(CodeSet::C);
    const size_t run = RunOf([&](char c) { return SetOf(c) == set; });
    if (run > 3) {
      Put(shift);
      return Latch(set, shift);
    }
    for (size_t i = 0; i < run; ++i) {
      Put(shift);
      PutCharacters(set, 1);
    }
  }

  std::string_view FText;
  const size_t FCount;
  CodeSet FSet = CodeSet::A;
  std::vector<uint16_t> FCodewords;
};

}  // namespace

int ValueIn(CodeSet set, unsigned char byte) {
  return kValues[static_cast<int>(set)][byte];
}

std::vector<uint16_t> EncodeTxt(std::string_view text, size_t count) {
  return TextEncoder(text, count).Encode();
}

}  // namespace barq::maxicode
