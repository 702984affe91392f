// The entry points for UPC-E, with its own digits or with a UPC-A number whose zeros are left out.
#include "barcode/barq2d.h"
#include "barcode/frame/data_text.h"
#include "barcode/linear/ean_upc/ean_upc_parts.h"

namespace barq {
namespace {

// The check digit has no bars. It is encoded in the choice of digit sets: these are for number
// system 0, and system 1 swaps A and B.
constexpr std::string_view kSets[] = {"BBBAAA", "BBABAA", "BBAABA", "BBAAAB", "BABBAA",
                                      "BAABBA", "BAAABB", "BABABA", "BABAAB", "BAABAB"};

std::string SetsOf(char16_t check, bool oddSystem) {
  std::string sets(kSets[check - u'0']);
  if (oddSystem)
    for (char& set : sets) set = set == 'A' ? 'B' : 'A';
  return sets;
}

// Converts the number system and six digits to the eleven digits of a UPC-A number.
std::u16string Expand(std::u16string_view e) {
  const auto join = [](auto... parts) { return (std::u16string() + ... + std::u16string(parts)); };
  switch (e[6]) {
    case u'0':
    case u'1':
    case u'2':
      return join(e.substr(0, 3), e.substr(6), u"0000", e.substr(3, 3));
    case u'3':
      return join(e.substr(0, 4), u"00000", e.substr(4, 2));
    case u'4':
      return join(e.substr(0, 5), u"00000", e.substr(5, 1));
    default:
      return join(e.substr(0, 6), u"0000", e.substr(6));
  }
}

// Returns the six digits of a UPC-A number, or placeholders when its zeros cannot be suppressed.
std::u16string Suppress(std::u16string_view p) {
  const auto pick = [&](std::initializer_list<int> places, std::u16string_view last = {}) {
    std::u16string digits;
    for (const int place : places) digits += p[place - 1];
    return digits.append(last);
  };
  const auto zeros = [&](std::initializer_list<int> places) {
    return std::all_of(places.begin(), places.end(), [&](int at) { return p[at - 1] == u'0'; });
  };
  if (zeros({1, 8})) {
    if (zeros({5, 6, 7})) {
      if (p[3] >= u'0' && p[3] <= u'2') return pick({2, 3, 9, 10, 11, 4});
      if (zeros({9})) return pick({2, 3, 4, 10, 11}, u"3");
    } else if (zeros({6, 7, 9, 10})) {
      return pick({2, 3, 4, 5, 11}, u"4");
    } else if (zeros({7, 9, 10}) && p[5] != u'0' && p[10] >= u'5' && p[10] <= u'9') {
      return pick({2, 3, 4, 5, 6, 11});
    }
  }
  return u"xxxxxx";
}

void PutSymbol(LinearSymbol& symbol, std::u16string_view digits, std::string_view sets) {
  symbol.PutText(u' ');
  symbol.Put(ean::kNormalGuard, true);
  ean::PutDigits(symbol, digits, sets);
  symbol.PutText(u' ');
  symbol.Put(ean::kUpcEEndGuard, true);
}

void Bar_upce(LinearSymbol& symbol, std::u16string_view data, bool extendedText) {
  const std::u16string digits = ean::InPlaces(data, 7);
  const char16_t check = ean::CheckDigit(Expand(digits));
  const int system = ean::PutOuterText(symbol, digits[0], extendedText);
  if (system > 1) symbol.Fail();  // UPC-E only has the number systems 0 and 1
  PutSymbol(symbol, std::u16string_view(digits).substr(1), SetsOf(check, system % 2 == 1));
  ean::PutOuterText(symbol, check, extendedText);
}

void Bar_upce0(LinearSymbol& symbol, std::u16string_view data, bool extendedText) {
  const std::u16string number = ean::InPlaces(data, 11);
  const char16_t check = ean::CheckDigit(number);
  const std::u16string digits = Suppress(number);
  if (digits[0] == u'x')
    symbol.PutText(u'x');
  else
    ean::PutOuterText(symbol, u'0', extendedText);
  PutSymbol(symbol, digits, SetsOf(check, false));
  ean::PutOuterText(symbol, check, extendedText);
}

}  // namespace
}  // namespace barq

int32_t upce_Barcode(const char16_t* data, uint16_t* words, char16_t* text, int32_t module,
                     int32_t extendedText, int32_t checkMethod) {
  return barq::EncodeLinear({words, text, module}, data, checkMethod,
                            [&](barq::LinearSymbol& symbol, std::u16string_view digits) {
                              barq::Bar_upce(symbol, digits, extendedText != 0);
                            });
}

int32_t upce0_Barcode(const char16_t* data, uint16_t* words, char16_t* text, int32_t module,
                      int32_t extendedText, int32_t checkMethod) {
  return barq::EncodeLinear({words, text, module}, data, checkMethod,
                            [&](barq::LinearSymbol& symbol, std::u16string_view digits) {
                              barq::Bar_upce0(symbol, digits, extendedText != 0);
                            });
}
