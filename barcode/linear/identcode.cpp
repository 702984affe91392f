// The entry points for Identcode and Leitcode of the German post: Interleaved 2 of 5 with a check
// digit and a formatted text.
#include "barcode/barq2d.h"
#include "barcode/frame/data_text.h"
#include "barcode/linear/interleaved25.h"

namespace barq {
namespace {

constexpr size_t kIdentcodeDigits = 11;
constexpr size_t kLeitcodeDigits = 13;

bool IsGrouping(char16_t unit) {
  return unit == u'.' || unit == u' ';
}

uint8_t CheckDigit(std::span<const uint8_t> digits) {
  int sum = 0;
  for (size_t i = 0; i < digits.size(); ++i) sum += digits[i] * (i % 2 == 0 ? 4 : 9);
  return static_cast<uint8_t>((10 - sum % 10) % 10);
}

// Writes the text below an Identcode: two digits, a point, and the rest as it was typed.
void PutIdentcodeText(LinearSymbol& symbol, std::u16string_view data) {
  size_t digits = 0;
  for (const char16_t unit : data) {
    if (digits == kIdentcodeDigits) break;
    const bool isDigit = isunidigit(unit) >= 0;
    if (isDigit || digits > 2) symbol.PutText(unit);
    if (isDigit && ++digits == 2) symbol.PutText(u'.');
  }
}

void PutLeitcodeText(LinearSymbol& symbol, std::span<const uint8_t> digits) {
  for (size_t i = 0; i < digits.size(); ++i) {
    if (i == 5 || i == 8 || i == 11) symbol.PutText(u'.');
    symbol.PutText(static_cast<char16_t>(u'0' + digits[i]));
  }
}

void Bar_dbp(LinearSymbol& symbol, std::u16string_view data) {
  std::vector<uint8_t> digits;
  for (const char16_t unit : data) {
    if (isunidigit(unit) >= 0)
      digits.push_back(static_cast<uint8_t>(isunidigit(unit)));
    else if (!IsGrouping(unit))
      symbol.Fail();
  }
  if (digits.size() < kIdentcodeDigits) {
    symbol.PutText(u"00");
    PutInterleaved25(symbol, std::array<uint8_t, 2>{});
    return;
  }
  const bool isLeitcode = digits.size() >= kLeitcodeDigits;
  digits.resize(isLeitcode ? kLeitcodeDigits : kIdentcodeDigits);
  if (isLeitcode)
    PutLeitcodeText(symbol, digits);
  else
    PutIdentcodeText(symbol, data);
  digits.push_back(CheckDigit(digits));
  symbol.PutText(u' ');
  symbol.PutText(static_cast<char16_t>(u'0' + digits.back()));
  PutInterleaved25(symbol, digits);
}

}  // namespace
}  // namespace barq

int32_t dbp_Barcode(const char16_t* data, uint16_t* words, char16_t* text, int32_t module,
                    int32_t wide, int32_t checkMethod) {
  return barq::EncodeLinear({words, text, module, wide}, data, checkMethod, barq::Bar_dbp);
}
