#include "driver/render/symbologies/code128.h"

#include <optional>

#include "base/ascii.h"
#include "driver/render/escaping/byte_text.h"
#include "driver/render/escaping/escape_rules.h"

namespace thermdrv {
namespace {

using enum Code128Set;

constexpr uint8_t kUnencodable = 255;

// Returns the function character for a byte; FNC4 becomes FNC3. The bytes from 128 on are another
// way to write function characters.
std::optional<uint8_t> FunctionOfChar(uint8_t byte) {
  constexpr uint8_t kFunctions[] = {kFnc1Symbol, kFnc2Symbol, kFnc3Symbol, kFnc3Symbol,
                                    kShiftSymbol};
  if (byte >= kFnc1Marker && byte < kFnc1Marker + 4) return kFunctions[byte - kFnc1Marker];
  if (byte >= 128 && byte < 128 + std::size(kFunctions)) return kFunctions[byte - 128];
  return {};
}

// Returns the value of a character in code set B.
uint8_t Code128ValueOfChar(uint8_t byte) {
  if (byte < ' ') return kUnencodable;
  return byte < 128 ? byte - ' ' : FunctionOfChar(byte).value_or(0);
}

uint8_t ValueInSetA(uint8_t byte) {
  if (byte < ' ') return byte + 64;
  return byte >= 0x60 && byte < 0x80 ? kUnencodable : Code128ValueOfChar(byte);
}

// Returns whether the byte belongs to the upper half of Latin-1 and is no function character.
bool IsUpperHalf(uint8_t byte) {
  return byte >= 0xA0 && (byte < kFnc1Marker || byte >= kFnc1Marker + 4);
}

class Encoder {
 public:
  explicit Encoder(std::string_view data) : FRest(data) {}

  std::string InOneSet(Code128Set set) {
    Select(set);
    while (!FRest.empty()) {
      const uint8_t byte = Next();
      if (set == A && ValueInSetA(byte) != kUnencodable)
        Put(ValueInSetA(byte));
      else if (set == B && byte >= ' ' && byte < 0x80)
        Put(Code128ValueOfChar(byte));
      else if (set == C && (byte == kFnc1Marker || (base::IsDigit(byte) && base::IsDigit(Next(1)))))
        PutInSetC();
      else
        FRest.remove_prefix(1);
    }
    return Finish();
  }

  std::string Automatic(bool avoidsSetB) {
    while (!FRest.empty()) {
      const bool fnc1 = Next() == kFnc1Marker;
      size_t run = fnc1;
      while (base::IsDigit(Next(run))) ++run;
      const bool unprintableFollows = run < FRest.size() && static_cast<int8_t>(Next(run)) < ' ';
      if (size_t pairs = (run + fnc1) / 2; pairs >= (avoidsSetB ? 1 : 2)) {
        Select(C);
        for (; pairs > 0; --pairs) PutInSetC();
      } else if (IsUpperHalf(Next()) && !avoidsSetB) {
        Select(B);
        // The same value means FNC4 in set B, which adds 128 to the next character.
        FSymbols += static_cast<char>(kCodeBSymbol);
        Put(Next() - 128 - ' ');
      } else if (unprintableFollows || avoidsSetB) {
        Select(A);
        Put(ValueInSetA(Next()));
      } else {
        Select(B);
        Put(Code128ValueOfChar(Next()));
      }
    }
    return Finish();
  }

 private:
  uint8_t Next(size_t ahead = 0) const { return ahead < FRest.size() ? FRest[ahead] : 0; }

  void Select(Code128Set set) {
    const int index = static_cast<int>(set);
    if (FSet != set)
      FSymbols += static_cast<char>(FSet ? kCodeASymbol - index : kStartASymbol + index);
    FSet = set;
  }

  void Put(int value, size_t bytes = 1) {
    FSymbols += static_cast<char>(value);
    FRest.remove_prefix(bytes);
  }

  void PutInSetC() {
    Next() == kFnc1Marker ? Put(kFnc1Symbol) : Put(10 * (Next() - '0') + Next(1) - '0', 2);
  }

  std::string Finish() {
    constexpr int kModulus = 103;
    int64_t sum = 0;
    for (int64_t i = 0; i < std::ssize(FSymbols); ++i)
      sum += std::max<int64_t>(i, 1) * static_cast<int8_t>(FSymbols[i]);
    return FSymbols + static_cast<char>(sum % kModulus);
  }

  std::string_view FRest;
  std::optional<Code128Set> FSet;
  std::string FSymbols;
};

}  // namespace

std::string ConvertFncEscapes(std::string_view data) {
  std::string converted;
  for (size_t i = 0; i < data.size(); ++i) {
    const bool escape =
        data[i] == '\\' && i + 1 < data.size() && data[i + 1] >= '1' && data[i + 1] <= '4';
    converted += escape ? static_cast<char>(kFnc1Marker + data[++i] - '1') : data[i];
  }
  return converted;
}

bool LosesCharacters(std::string_view data, Code128Mode mode) {
  using enum Code128Mode;
  const auto isForeign = [&](uint8_t byte) {
    return byte >= 128 && !FunctionOfChar(byte) && !(mode == Automatic && IsUpperHalf(byte));
  };
  bool isHalfPair = false;
  for (const uint8_t byte : data) {
    if (mode == OnlyC && base::IsDigit(byte)) {
      isHalfPair = !isHalfPair;
    } else if (isHalfPair || isForeign(byte) ||
               (base::IsLower(byte) && mode != OnlyB && mode != Automatic) ||
               (base::IsUpper(byte) && mode == OnlyC)) {
      return true;
    }
  }
  return isHalfPair;
}

std::string EncodeCode128(std::string_view data, Code128Mode mode) {
  using enum Code128Mode;
  if (mode == Automatic || mode == AutomaticWithoutB)
    return Encoder(data).Automatic(mode == AutomaticWithoutB);
  return Encoder(data).InOneSet(mode == OnlyA ? A : mode == OnlyB ? B : C);
}

}  // namespace thermdrv
