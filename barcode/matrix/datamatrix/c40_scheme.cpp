// The C40 and Text schemes: three values in two codewords. Characters outside the basic set need
// shifts.
#include <utility>

#include "barcode/matrix/datamatrix/schemes.h"
#include "base/ascii.h"

namespace barq::datamatrix {
namespace {

constexpr uint8_t kShift1 = 0;
constexpr uint8_t kShift2 = 1;
constexpr uint8_t kShift3 = 2;

// The values of a character. For a character outside the basic set, a shift comes first.
struct C40Values {
  uint8_t Values[4];
  int Count = 0;

  void Put(int value) { Values[Count++] = static_cast<uint8_t>(value); }

  void PutAscii(int character) {
    if (character == ' ') {
      Put(3);
    } else if (base::IsDigit(character)) {
      Put(character - '0' + 4);
    } else if (base::IsUpper(character)) {
      Put(character - 'A' + 14);
    } else if (character < 32) {
      Put(kShift1);
      Put(character);
    } else if (character >= 96) {
      Put(kShift3);
      Put(character - 96);
    } else {
      Put(kShift2);
      Put(character <= 47   ? character - 33
          : character <= 64 ? character - 58 + 15
                            : character - 91 + 22);
    }
  }
};

uint16_t CaseSwapped(uint16_t value) {
  return base::IsLower(value) ? base::ToUpper(value) : base::ToLower(value);
}

C40Values ValuesIn(Scheme scheme, uint16_t value) {
  C40Values result;
  if (value == kFnc1) {
    result.Put(kShift2);
    result.Put(27);
    return result;
  }
  if (value >= 128) {
    result.Put(kShift2);
    result.Put(30);  // Upper Shift
    value -= 128;
  }
  result.PutAscii(scheme == Scheme::Text ? CaseSwapped(value) : value);
  return result;
}

class C40Run {
 public:
  C40Run(Message& message, Scheme scheme) : FMessage(message), FScheme(scheme) {
    FMessage.Put(static_cast<unsigned>(scheme));
    MarkBoundary();
  }

  void Encode() {
    while (!FMessage.AtEnd() && !IsForAsciiOnly(FMessage.Next())) {
      const C40Values character = ValuesIn(FScheme, FMessage.Next());
      for (int part = 0; part < character.Count; ++part) {
        FPending[FPendingCount] = {character.Values[part], part, FMessage.Position};
        if (++FPendingCount == 3) WritePending();
      }
      ++FMessage.Position;
      if (FPendingCount > 0) continue;
      MarkBoundary();
      if (character.Count % 2 == 0) FSkipLookAhead = true;
      if (!GoesOn()) return;
    }
    Finish();
  }

 private:
  struct PendingValue {
    uint8_t Value;
    int Part;  // the index of the value within its character
    size_t Position;
  };

  static bool IsForAsciiOnly(uint16_t value) { return Is(value, kIsFunction) && value != kFnc1; }

  void WritePending() {
    PutTriplet(FMessage, {FPending[0].Value, FPending[1].Value, FPending[2].Value});
    FPendingCount = 0;
  }

  void MarkBoundary() {
    FBoundaryPosition = FMessage.Position;
    FBoundaryCodewords = FMessage.Codewords.size();
  }

  bool IsBasic(uint16_t value) const {
    return Is(value, FScheme == Scheme::C40 ? kInC40 : kInText);
  }
  // Returns whether this is an extended character that fills a whole triplet.
  bool IsUpperShiftedBasic(uint16_t value) const {
    return Is(value, kIsExtended) && IsBasic(value - 128);
  }

  // Decides at the end of a triplet and character whether the next character stays in the scheme.
  // If not, writes the way back to ASCII.
  bool GoesOn() {
    const uint16_t next = FMessage.Next();
    if (FMessage.Fits(1)) {
      // Readers interpret the last single codeword of a symbol as ASCII, so no unlatch is needed.
      if (FMessage.RestFitsInAscii(1) && next != kFnc1) return false;
    } else if (FMessage.Fits(2) && FMessage.Remains(1)) {
      if (Is(next, kInC40)) {
        FMessage.Put(kUnlatch);
        return false;
      }
      if (IsUpperShiftedBasic(next)) return true;
    } else if (FMessage.Fits(3) && FMessage.Remains(2)) {
      if (IsUpperShiftedBasic(next) && IsBasic(FMessage.Next(1))) return true;
    }
    if (std::exchange(FSkipLookAhead, false)) return true;
    if (FMessage.LookAhead(FScheme) == FScheme) return true;
    FMessage.Put(kUnlatch);
    return false;
  }

  // Called at the end of the data, or before a character without a value in this scheme. The
  // characters of an unfinished triplet are encoded in ASCII, unless they fill the symbol.
  void Finish() {
    const bool fits = FMessage.AtEnd() && FMessage.Fits(FPendingCount);
    if (fits && FPendingCount == 0) return;
    if (fits && FPendingCount == 2) {
      FPending[FPendingCount++] = {kShift1, 0, 0};
      WritePending();
      return;
    }
    if (FPendingCount > 0) {
      const PendingValue& first = FPending[0];
      FMessage.Position = first.Position;
      if (first.Part > 1) return GoBackToBoundary();
      if (first.Part == 1) DropLastShift();
    }
    if (!fits || !FMessage.RestFitsInAscii(1)) FMessage.Put(kUnlatch);
  }

  // The last character went back to ASCII, so its shift is replaced by a filler.
  void DropLastShift() {
    uint16_t& high = FMessage.Codewords[FMessage.Codewords.size() - 2];
    uint16_t& low = FMessage.Codewords.back();
    const unsigned packed = high * 256 + low;
    const unsigned without = packed - (packed - 1) % 40;
    high = without >> 8;
    low = without & 0xFF;
  }

  // Goes back to the end of the last complete character. Removing only an Upper Shift is not
  // possible, because readers disagree on its effect then.
  void GoBackToBoundary() {
    FMessage.Position = FBoundaryPosition;
    FMessage.Codewords.resize(FBoundaryCodewords);
    FMessage.Put(kUnlatch);
  }

  Message& FMessage;
  const Scheme FScheme;
  PendingValue FPending[3];
  int FPendingCount = 0;
  bool FSkipLookAhead = false;
  // The last position at which a triplet and a character ended together.
  size_t FBoundaryPosition;
  size_t FBoundaryCodewords;
};

}  // namespace

void EncodeC40OrText(Message& message, Scheme scheme) {
  C40Run(message, scheme).Encode();
}

}  // namespace barq::datamatrix
