#include "barcode/linear/code128_encoder.h"

#include "barcode/frame/data_text.h"

namespace barq::code128 {
namespace {

bool IsLower(char16_t unit) {
  return unit >= 0x60 && unit <= 0x7F;
}

uint8_t ValueInA(char16_t unit) {
  return static_cast<uint8_t>(IsControl(unit) ? (unit & 0x1F) + 64 : unit - 32);
}

uint8_t ValueInB(char16_t unit) {
  return static_cast<uint8_t>(unit - 32);
}

}  // namespace

Subset AOrB(std::u16string_view data) {
  for (const char16_t unit : data) {
    if (unit == kUseA || IsControl(unit)) return Subset::A;
    if (unit == kUseB || IsLower(unit)) return Subset::B;
  }
  return Subset::B;
}

size_t DigitRun(std::u16string_view data) {
  size_t run = data.size() > 1 && data[0] == barq::kFnc1 ? 1 : 0;
  while (run < data.size() && isunidigit(data[run]) >= 0) ++run;
  return run;
}

void Encoder::Start(Subset subset, bool automatic) {
  constexpr Value kStarts[] = {kStartA, kStartB, kStartC};
  const Value start = kStarts[static_cast<int>(subset)];
  FSubset = subset;
  FAutomatic = automatic;
  FSum = start;
  FSymbol.Put(kPatterns[start]);
}

void Encoder::Encode(std::u16string_view data) {
  while (!data.empty() && !FSymbol.Full()) data.remove_prefix(EncodeNext(data));
}

void Encoder::PutValue(uint8_t value) {
  FSum += value * FWeight++;
  FSymbol.Put(kPatterns[value]);
}

void Encoder::Finish() {
  FSymbol.Put(kPatterns[FSum % 103]);
  FSymbol.Put(kPatterns[kStop]);
  FSymbol.Put(1);
}

size_t Encoder::EncodeNext(std::u16string_view data) {
  const char16_t unit = data[0];
  if (FSubset != Subset::C && FAutomatic) {
    const size_t run = DigitRun(data);
    if (run >= 4 && run % 2 == 0) Switch(Subset::C);
  }
  if (FSubset == Subset::C) {
    if (unit == barq::kFnc1 || unit == kUseA || unit == kUseB) {
      PutFunction(unit);
      return 1;
    }
    if (FIsGs1 && IsFunction(unit)) return 1;
    if (data.size() > 1 && isunidigit(unit) >= 0 && isunidigit(data[1]) >= 0) {
      PutValue(static_cast<uint8_t>(10 * isunidigit(unit) + isunidigit(data[1])));
      return 2;
    }
    Switch(AOrB(data));
  }
  EncodeInAOrB(data);
  return 1;
}

// Encodes a character in subset A or B. If it belongs to the other subset and the next one does
// not, a shift is used instead of a switch.
void Encoder::EncodeInAOrB(std::u16string_view data) {
  const char16_t unit = data[0];
  const char16_t next = data.size() > 1 ? data[1] : u'\0';
  if (IsFunction(unit)) {
    PutFunction(unit);
  } else if (FSubset == Subset::A) {
    if (!IsLower(unit)) return PutValue(ValueInA(unit));
    if (data.size() > 1 && IsControl(next))
      PutValue(kShift);
    else
      Switch(Subset::B);
    PutValue(ValueInB(unit));
  } else {
    if (!IsControl(unit)) return PutValue(ValueInB(unit));
    if (IsLower(next))
      PutValue(kShift);
    else
      Switch(Subset::A);
    PutValue(ValueInA(unit));
  }
}

void Encoder::PutFunction(char16_t function) {
  switch (function) {
    case barq::kFnc1:
      return PutValue(code128::kFnc1);
    case barq::kFnc2:
      return PutValue(code128::kFnc2);
    case barq::kFnc3:
      return PutValue(code128::kFnc3);
    case barq::kFnc4:
      return PutValue(FSubset == Subset::A ? kCodeA : kCodeB);
    case kUseA:
      return Switch(Subset::A);
    case kUseB:
      return Switch(Subset::B);
    default:
      return Switch(Subset::C);
  }
}

void Encoder::Switch(Subset subset) {
  constexpr Value kSwitches[] = {kCodeA, kCodeB, kCodeC};
  if (subset != FSubset) PutValue(kSwitches[static_cast<int>(subset)]);
  FSubset = subset;
}

}  // namespace barq::code128
