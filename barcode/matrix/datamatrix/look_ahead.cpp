#include "barcode/matrix/datamatrix/look_ahead.h"

#include <algorithm>

#include "barcode/matrix/datamatrix/value_classes.h"

namespace barq::datamatrix {
namespace {

constexpr int kCodeword = 12;  // counts are in twelfths of a codeword

constexpr int RoundedUp(int count) {
  return (count + kCodeword - 1) / kCodeword * kCodeword;
}

// The number of codewords that each scheme would have needed so far.
struct Counts {
  int Ascii, C40, Text, X12, Edifact, Base256;

  explicit Counts(Scheme current) {
    if (current == Scheme::Ascii) {
      Ascii = 0;
      C40 = Text = X12 = Edifact = kCodeword;
      Base256 = kCodeword + 1;
      return;
    }
    Ascii = kCodeword;
    C40 = current == Scheme::C40 ? 0 : 2 * kCodeword;
    Text = current == Scheme::Text ? 0 : 2 * kCodeword;
    X12 = current == Scheme::X12 ? 0 : 2 * kCodeword;
    Edifact = current == Scheme::Edifact ? 0 : 2 * kCodeword;
    Base256 = current == Scheme::Base256 ? 0 : 2 * kCodeword;
  }

  void Add(uint16_t value) {
    Ascii = Is(value, kIsDigit) ? Ascii + kCodeword / 2 : RoundedUp(Ascii) + kCodeword;
    C40 += Is(value, kInC40) ? 8 : 16;
    Text += Is(value, kInText) ? 8 : 16;
    X12 += Is(value, kInX12) ? 8 : 40;
    Edifact += Is(value, kInEdifact) ? 9 : 1000;
    Base256 += Is(value, kIsFunction) ? 48 : 12;
    if (Is(value, kIsExtended)) {
      Ascii += 12;
      C40 += 16;
      Text += 16;
      X12 += 12;
      Edifact += 12;
    }
  }
};

// Chooses between C40 and X12 when both need the same number of codewords. The first value that
// only one of them supports decides.
Scheme C40OrX12(std::span<const uint16_t> values) {
  for (const uint16_t value : values) {
    if (!Is(value, kInX12)) return Scheme::C40;
    if (!Is(value, kInC40)) return Scheme::X12;
  }
  return Scheme::C40;
}

}  // namespace

Scheme find_best_compaction(std::span<const uint16_t> values, Scheme current) {
  Counts n(current);
  for (size_t i = 0; values[i] != kEndOfData; ++i) {
    if (Is(values[i], kIsFunction) && values[i] != kFnc1) return Scheme::Ascii;
    n.Add(values[i]);
    if (i < 3) continue;
    if (n.Ascii + 12 <= std::min({n.C40, n.Text, n.X12, n.Edifact, n.Base256}))
      return Scheme::Ascii;
    if (n.Text + 12 < std::min({n.Ascii, n.C40, n.X12, n.Edifact, n.Base256})) return Scheme::Text;
    if (n.X12 + 12 < std::min({n.Ascii, n.C40, n.Text, n.Edifact, n.Base256})) return Scheme::X12;
    if (n.Edifact + 9 < std::min({n.Ascii, n.C40, n.Text, n.X12, n.Base256}))
      return Scheme::Edifact;
    if (n.Base256 + 12 < std::min({n.C40, n.Text, n.X12, n.Edifact}) && n.Base256 + 12 <= n.Ascii)
      return Scheme::Base256;
    if (n.C40 + 12 < std::min({n.Ascii, n.Text, n.Edifact, n.Base256}))
      return n.C40 == n.X12 ? C40OrX12(values) : Scheme::C40;
  }
  for (int* count : {&n.Ascii, &n.C40, &n.Text, &n.X12, &n.Edifact}) *count = RoundedUp(*count);
  if (n.Ascii <= std::min({n.C40, n.Text, n.X12, n.Edifact, n.Base256})) return Scheme::Ascii;
  if (n.Text < std::min({n.Ascii, n.C40, n.X12, n.Edifact, n.Base256})) return Scheme::Text;
  if (n.X12 < std::min({n.Ascii, n.C40, n.Text, n.Edifact, n.Base256})) return Scheme::X12;
  if (n.Edifact < std::min({n.Ascii, n.C40, n.Text, n.X12, n.Base256})) return Scheme::Edifact;
  if (n.Base256 < std::min({n.Ascii, n.C40, n.Text, n.X12, n.Edifact})) return Scheme::Base256;
  return Scheme::C40;
}

}  // namespace barq::datamatrix
