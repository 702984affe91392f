#include "barcode/stacked/pdf417/compaction.h"

#include <gmpxx.h>

#include <algorithm>
#include <optional>

#include "barcode/frame/character_set.h"
#include "barcode/frame/data_text.h"
#include "barcode/frame/encode_error.h"
#include "barcode/stacked/pdf417/text_compaction.h"

namespace barq::pdf417 {
namespace {

constexpr size_t kMinDigits = 13;  // to make numeric compaction worthwhile
constexpr size_t kMinText = 5;     // to make leaving byte compaction worthwhile
constexpr size_t kDigitGroup = 44;

enum Codeword : uint16_t {
  kText = 900,
  kBytes = 901,
  kNumeric = 902,
  kOneByte = 913,
  kMacroEnd = 922,
  kBytesBySix = 924,
  kCharacterSet = 927,
  kMacroStart = 928,
};

constexpr uint16_t kDos437 = 2;  // the number of the character set

uint8_t ByteFor(char16_t unit) {
  if (unit > kNul && unit <= kNul + 0x1F) return static_cast<uint8_t>(unit - kNul);
  const std::optional<uint8_t> byte = ByteOf(unit, CharacterSet::Dos437);
  if (!byte) throw EncodeError{};
  return *byte;
}

class Compactor {
 public:
  Compactor(std::u16string_view data, bool startsInText)
      : FData(data), FDigits(data.size() + 1, 0), FText(data.size() + 1, 0) {
    if (startsInText) FMode = kText;
    for (size_t i = data.size(); i-- > 0;) {
      if (isunidigit(data[i]) >= 0) FDigits[i] = FDigits[i + 1] + 1;
      if (FDigits[i] < kMinDigits && IsText(data[i])) FText[i] = FText[i + 1] + 1;
    }
  }

  std::vector<uint16_t> Encode() {
    while (FPosition < FData.size() && FData[FPosition] != kAppend) {
      if (FDigits[FPosition] >= kMinDigits)
        PutNumeric();
      else if (FText[FPosition] < kMinText && FMode)
        PutBytes();
      else
        PutText();
    }
    if (FPosition < FData.size()) PutMacroBlock();
    // Readers would otherwise guess the character set of these bytes.
    if (FHasHighBytes) FCodewords.insert(FCodewords.begin(), {kCharacterSet, kDos437});
    return std::move(FCodewords);
  }

 private:
  void Put(uint16_t codeword) {
    if (FCodewords.size() == kMaxCodewords) throw EncodeError{};
    FCodewords.push_back(codeword);
  }
  void Enter(Codeword mode) {
    if (FMode == mode) return;
    Put(mode);
    FMode = mode;
  }

  std::u16string_view Take(size_t count) {
    const std::u16string_view taken = FData.substr(FPosition, count);
    FPosition += taken.size();
    return taken;
  }

  // Writes digits as a number in base 900. A leading 1 preserves zeros at the start.
  void PutDigits(std::u16string_view digits) {
    std::string text = "1";
    for (const char16_t digit : digits) text += static_cast<char>('0' + isunidigit(digit));
    mpz_class number(text, 10);
    std::vector<uint16_t> codewords;
    codewords.reserve(text.size());
    while (number != 0) {
      const auto rest = mpz_fdiv_q_ui(number.get_mpz_t(), number.get_mpz_t(), 900);
      codewords.push_back(static_cast<uint16_t>(rest));
    }
    std::for_each(codewords.rbegin(), codewords.rend(), [&](uint16_t codeword) { Put(codeword); });
  }

  void PutNumeric() {
    Enter(kNumeric);
    for (size_t left = FDigits[FPosition]; left > 0; left -= std::min(left, kDigitGroup))
      PutDigits(Take(std::min(left, kDigitGroup)));
  }

  void PutText() {
    if (FMode != kText) FTextCompaction = {};
    Enter(kText);
    for (const uint16_t codeword : FTextCompaction.Encode(Take(FText[FPosition]))) Put(codeword);
  }

  void PutBytes() {
    size_t end = FPosition;
    while (end < FData.size() && FData[end] != kAppend && FDigits[end] < kMinDigits &&
           FText[end] < kMinText)
      ++end;
    const std::u16string_view characters = Take(end - FPosition);
    std::vector<uint8_t> bytes(characters.size());
    std::transform(characters.begin(), characters.end(), bytes.begin(), ByteFor);
    FHasHighBytes = FHasHighBytes || std::any_of(bytes.begin(), bytes.end(),
                                                 [](uint8_t byte) { return byte > 127; });

    if (bytes.size() == 1 && FMode == kText) {
      Put(kOneByte);
      Put(bytes[0]);
      return;
    }
    FMode = kBytes;
    Put(bytes.size() % 6 == 0 ? kBytesBySix : kBytes);
    size_t i = 0;
    for (; i + 6 <= bytes.size(); i += 6) {
      uint64_t number = 0;
      for (size_t j = 0; j < 6; ++j) number = number << 8 | bytes[i + j];
      for (uint64_t power = 656'100'000'000; power > 0; power /= 900)
        Put(static_cast<uint16_t>(number / power % 900));
    }
    for (; i < bytes.size(); ++i) Put(bytes[i]);
  }

  // Writes the macro block for a file that is split over several symbols: this symbol's index and
  // the file's identifier.
  void PutMacroBlock() {
    Take(1);
    const std::u16string_view segment = Take(5);
    const bool complete =
        segment.size() == 5 && FDigits[FPosition - 5] >= 6 && FDigits[FPosition] <= 3;
    if (!complete) throw EncodeError{};
    const uint32_t file = uni2dw(FData.substr(FPosition));
    if (file >= kText) throw EncodeError{};
    Put(kMacroStart);
    PutDigits(segment);
    Put(static_cast<uint16_t>(file));
    Put(kMacroEnd);
  }

  const std::u16string_view FData;
  size_t FPosition = 0;
  // The number of digits and of text characters that follow each position. Text ends before digits
  // for which numeric compaction is worthwhile.
  std::vector<size_t> FDigits;
  std::vector<size_t> FText;
  std::optional<Codeword> FMode;
  TextCompaction FTextCompaction;
  bool FHasHighBytes = false;
  std::vector<uint16_t> FCodewords;
};

}  // namespace

std::vector<uint16_t> kodiere(std::u16string_view data, bool startsInText) {
  return Compactor(data, startsInText).Encode();
}

}  // namespace barq::pdf417
