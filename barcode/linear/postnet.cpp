// The entry point for POSTNET, whose bars have the dimensions that the US post requires.
#include "barcode/barq2d.h"
#include "barcode/frame/data_text.h"
#include "barcode/linear/linear_symbol.h"

namespace barq {
namespace {

// Widths in dots. The first space is in front of a digit, the others are between its bars.
struct Dimensions {
  int DotsPerMm;
  int Bar;
  int Spaces[5];
  int LastSpace;
};
constexpr Dimensions kDimensions[] = {
    {8, 4, {6, 5, 6, 5, 6}, 5}, {12, 6, {8, 9, 8, 9, 8}, 8}, {24, 12, {16, 18, 16, 18, 16}, 16}};

constexpr std::string_view kTallBars[] = {"11000", "00011", "00101", "00110", "01001",
                                          "01010", "01100", "10001", "10010", "10100"};

// Cuts the data to the length of a ZIP, ZIP+4 or delivery point code.
std::u16string_view Cut(std::u16string_view data) {
  return data.substr(0, data.size() < 9 ? 5 : data.size() < 11 ? 9 : 11);
}

void Bar_postnet(LinearSymbol& symbol, std::u16string_view data, int32_t dotsPerMm) {
  std::vector<int> digits;
  int sum = 0;
  for (const char16_t unit : Cut(data)) {
    const int digit = isunidigit(unit);
    symbol.PutText(digit < 0 ? u'/' : unit);
    if (digit < 0) symbol.Fail();
    digits.push_back(std::max(0, digit));
    sum += digit < 0 ? 10 : digit;
  }
  digits.push_back((10 - sum % 10) % 10);
  symbol.PutText(static_cast<char16_t>(u'0' + digits.back()));

  for (const Dimensions& size : kDimensions) {
    if (size.DotsPerMm != dotsPerMm) continue;
    symbol.PutDots(size.Bar, true);
    for (const int digit : digits)
      for (size_t bar = 0; bar < 5; ++bar) {
        symbol.PutDots(size.Spaces[bar]);
        symbol.PutDots(size.Bar, kTallBars[digit][bar] == '1');
      }
    symbol.PutDots(size.LastSpace);
    symbol.PutDots(size.Bar, true);
  }
}

}  // namespace
}  // namespace barq

int32_t postnet_Barcode(const char16_t* data, uint16_t* words, char16_t* text, int32_t dotsPerMm) {
  return barq::EncodeLinear({words, text, 1}, data, barq::kNoCheck,
                            [&](barq::LinearSymbol& symbol, std::u16string_view digits) {
                              barq::Bar_postnet(symbol, digits, dotsPerMm);
                            });
}
