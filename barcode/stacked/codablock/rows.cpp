#include "barcode/stacked/codablock/rows.h"

#include <algorithm>

#include "barcode/frame/data_text.h"
#include "barcode/linear/code128_patterns.h"
#include "base/ascii.h"

namespace barq::codablock {
namespace {

constexpr uint8_t kShift = code128::kShift;
constexpr uint8_t kCodeC = code128::kCodeC;
constexpr uint8_t kCodeB = code128::kCodeB;
constexpr uint8_t kCodeA = code128::kCodeA;

constexpr size_t kIndicator = 1;
constexpr size_t kFirstData = 2;
constexpr size_t kMinDigits = 4;  // to make a switch to subset C worthwhile

constexpr bool IsControl(char16_t c) {
  return c < 0x20;
}
constexpr bool IsLower(char16_t c) {
  return c >= 0x60 && c <= 0x7F;
}  // only subset B has these

// Returns the value of a character's lower seven bits. Subset A has the control characters in place
// of the lower-case letters.
constexpr uint8_t ValueOf(char16_t c) {
  const int half = c & 0x7F;
  return static_cast<uint8_t>(half < 0x20 ? half + 64 : half - 32);
}

// The symbol characters for the next one or two characters of the data.
struct Step {
  uint8_t Values[3];
  size_t Count = 0;
  size_t Taken = 1;
  uint8_t Subset;  // the subset after the step

  void Put(uint8_t value) { Values[Count++] = value; }
};

class RowFiller {
 public:
  RowFiller(std::u16string_view data, int columns) : FData(data), FLength(kFirstData + columns) {}

  std::vector<std::vector<uint8_t>> Fill() {
    StartRow();
    while (FPosition < FData.size()) {
      const Step step = NextStep();
      if (step.Count > Free()) {
        PutFillers(0);
        StartRow();
        continue;
      }
      Row().insert(Row().end(), step.Values, step.Values + step.Count);
      FSubset = step.Subset;
      FPosition += step.Taken;
    }
    PutDataChecks();
    PutIndicators();
    for (std::vector<uint8_t>& row : FRows) row.push_back(RowCheck(row));
    return std::move(FRows);
  }

 private:
  std::vector<uint8_t>& Row() { return FRows.back(); }
  size_t Free() const { return FLength - FRows.back().size(); }

  // Returns the character at the position, or 0 behind the end.
  char16_t At(size_t position) const { return position < FData.size() ? FData[position] : u'\0'; }

  uint8_t Selector() const {
    if (FPosition >= FData.size()) return kCodeB;
    const char16_t c = At(FPosition);
    const char16_t next = FPosition + 2 < FData.size() ? At(FPosition + 1) : u'A';
    if (base::IsDigit(c) && base::IsDigit(next)) return kCodeC;
    if (c >= 0x80 && c <= 0xA0) return kShift;
    if (IsControl(c) && base::IsLower(next)) return kShift;
    return kCodeB;
  }

  void StartRow() {
    const uint8_t selector = Selector();
    FRows.push_back({selector, 0});
    FSubset = selector == kShift ? kCodeA : selector;
  }

  size_t DigitRun() const {
    size_t end = FPosition;
    while (base::IsDigit(At(end))) ++end;
    return end - FPosition;
  }

  Step NextStep() const {
    Step step;
    step.Subset = FSubset;
    const char16_t c = At(FPosition);
    const size_t digits = DigitRun();
    const bool startsPairs = FSubset != kCodeC && digits >= kMinDigits && digits % 2 == 0;
    if (startsPairs || (FSubset == kCodeC && digits >= 2)) {
      if (startsPairs) step.Put(kCodeC);
      step.Put(static_cast<uint8_t>((c - '0') * 10 + At(FPosition + 1) - '0'));
      step.Subset = kCodeC;
      step.Taken = 2;
    } else if (c >= 0x80) {
      PutExtended(step, c);
    } else {
      PutPlain(step, c);
    }
    return step;
  }

  void PutPlain(Step& step, char16_t c) const {
    const char16_t next = At(FPosition + 1);
    uint8_t subset = FSubset;
    bool shifted = false;
    if (FSubset == kCodeC) {
      const bool goesToA = base::IsDigit(c) ? next < 0x60 : IsControl(c);
      subset = goesToA ? kCodeA : kCodeB;
    } else if (FSubset == kCodeA && IsLower(c)) {
      subset = kCodeB;
      shifted = IsControl(next);
    } else if (FSubset == kCodeB && IsControl(c)) {
      subset = kCodeA;
      shifted = IsLower(next);
    }
    if (subset != FSubset) step.Put(shifted ? kShift : subset);
    if (!shifted) step.Subset = subset;
    step.Put(ValueOf(c));
  }

  // Writes an FNC4 and the character, which makes it one from the upper half of the code page. The
  // value of FNC4 is that of a switch to the current subset.
  void PutExtended(Step& step, char16_t c) const {
    const char16_t next = At(FPosition + 1);
    const uint8_t other = FSubset == kCodeA ? kCodeB : kCodeA;
    bool fits = false;
    bool shifted = false;
    if (FSubset == kCodeA) {
      fits = c < 0xE0;
      shifted = next < 0x60 || (next >= 0x80 && next < 0xE0);
    } else if (FSubset == kCodeB) {
      fits = c >= 0xA0;
      shifted = (next >= 0x20 && next < 0x80) || next > 0x9F;
    }
    if (fits || shifted) {
      step.Put(FSubset);
      if (!fits) step.Put(kShift);
    } else {
      step.Subset = FSubset != kCodeC ? other : c < 0xE0 ? kCodeA : kCodeB;
      step.Put(step.Subset);
      step.Put(step.Subset);
    }
    step.Put(ValueOf(c));
  }

  // Fills a row up to `left` places with switches that have no effect.
  void PutFillers(size_t left) {
    while (Free() > left) {
      FSubset = FSubset == kCodeB ? kCodeC : kCodeB;
      Row().push_back(FSubset);
    }
  }

  void PutDataChecks() {
    constexpr size_t kChecks = 2;
    if (Free() < kChecks || FRows.size() < 2) {
      PutFillers(0);
      StartRow();
    }
    PutFillers(kChecks);
    uint64_t first = 0;
    uint64_t second = 0;
    for (size_t i = 0; i < FData.size(); ++i) {
      first += FData[i] * (i + 1);
      second += FData[i] * i;
    }
    Row().push_back(NumberValue(static_cast<int>(first % 86), FSubset));
    Row().push_back(NumberValue(static_cast<int>(second % 86), FSubset));
  }

  // Returns the character for a number up to 85. Subsets A and B skip the digits.
  static uint8_t NumberValue(int number, uint8_t subset) {
    if (subset == kCodeC) return static_cast<uint8_t>(number);
    return static_cast<uint8_t>(number < 32   ? number + 64
                                : number < 48 ? number - 32
                                              : number - 22);
  }

  // The indicator of the first row contains the number of rows. The other indicators number their
  // rows.
  void PutIndicators() {
    for (size_t i = 0; i < FRows.size(); ++i) {
      const size_t number = i == 0 ? FRows.size() - 2 : i + 42;
      FRows[i][kIndicator] = NumberValue(static_cast<int>(number), FRows[i][0]);
    }
  }

  static uint8_t RowCheck(const std::vector<uint8_t>& row) {
    size_t sum = code128::kStartA;
    for (size_t i = 0; i < row.size(); ++i) sum += row[i] * (i + 1);
    return static_cast<uint8_t>(sum % 103);
  }

  const std::u16string_view FData;
  const size_t FLength;  // the length of a row without its check character
  size_t FPosition = 0;
  uint8_t FSubset = kCodeB;
  std::vector<std::vector<uint8_t>> FRows;
};

}  // namespace

std::vector<std::vector<uint8_t>> FillRows(std::u16string_view data, int columns) {
  return RowFiller(data, columns).Fill();
}

}  // namespace barq::codablock
