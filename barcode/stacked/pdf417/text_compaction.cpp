#include "barcode/stacked/pdf417/text_compaction.h"

#include "barcode/frame/alphabet.h"
#include "barcode/frame/data_text.h"

namespace barq::pdf417 {
namespace {

using namespace std::string_view_literals;

// The characters of the sub-modes in the order of their values. Space has the value 26 in each of
// them, and the value 25 of Mixed is a switch.
constexpr Alphabet kSubModes[] = {
    u"ABCDEFGHIJKLMNOPQRSTUVWXYZ "sv,
    u"abcdefghijklmnopqrstuvwxyz "sv,
    u"0123456789&\r\t,:#-.$/+%*=^\uFFFF "sv,
    u";<>@[\\]_`~!\r\t,:\n-.$/\"|*()?{}'"sv,
};

constexpr uint8_t kFiller =
    29;  // a shift without a character; in Punctuation, the switch back to Alpha

char16_t AsControl(char16_t unit) {
  return unit >= kNul && unit <= kNul + 0x1F ? unit - kNul : unit;
}

int ValueIn(int subMode, char16_t unit) {
  return kSubModes[subMode].ValueOf(unit);
}

}  // namespace

bool IsText(char16_t unit) {
  for (int subMode = 0; subMode < 4; ++subMode)
    if (ValueIn(subMode, AsControl(unit)) >= 0) return true;
  return false;
}

void TextCompaction::SwitchFor(char16_t unit, char16_t next) {
  FNextIn = FSubMode;
  if (ValueIn(FSubMode, unit) >= 0) return;
  SubMode target = Punctuation;
  while (ValueIn(target, unit) < 0) target = static_cast<SubMode>(target - 1);

  const auto latch = [&](SubMode subMode, uint8_t value) {
    FValues.push_back(value);
    FSubMode = FNextIn = subMode;
  };
  const auto shift = [&](uint8_t value) {
    FValues.push_back(value);
    FNextIn = target;
  };
  if (FSubMode == Punctuation) latch(Alpha, 29);
  if (FSubMode == target) return;
  switch (target) {
    case Alpha:
      return FSubMode == Lower ? shift(27) : latch(Alpha, 28);
    case Lower:
      return latch(Lower, 27);
    case Mixed:
      return latch(Mixed, 28);
    case Punctuation:
      return FSubMode == Mixed && ValueIn(Punctuation, next) >= 0 ? latch(Punctuation, 25)
                                                                  : shift(29);
  }
}

std::vector<uint16_t> TextCompaction::Encode(std::u16string_view text) {
  FValues.clear();
  for (size_t i = 0; i < text.size(); ++i) {
    const char16_t unit = AsControl(text[i]);
    SwitchFor(unit, i + 1 < text.size() ? AsControl(text[i + 1]) : u'\0');
    FValues.push_back(static_cast<uint8_t>(ValueIn(FNextIn, unit)));
  }
  if (FValues.size() % 2 == 1) {
    FValues.push_back(kFiller);
    if (FSubMode == Punctuation) FSubMode = Alpha;
  }
  std::vector<uint16_t> codewords;
  for (size_t i = 0; i < FValues.size(); i += 2)
    codewords.push_back(static_cast<uint16_t>(30 * FValues[i] + FValues[i + 1]));
  return codewords;
}

}  // namespace barq::pdf417
