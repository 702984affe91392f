#include <gtest/gtest.h>

#include <vector>

#include "driver/modeldb/parameters/barcode_types.h"
#include "driver/render/symbologies/check_digits.h"
#include "driver/render/symbologies/code128.h"
#include "driver/render/symbologies/code128_dialects.h"

namespace thermdrv {
namespace {

std::string Symbols(const std::vector<int>& values) {
  return {values.begin(), values.end()};
}

TEST(CheckDigits, AreAddedToValidDataOnly) {
  const struct {
    int Type;
    const char *Data, *Checked;
  } cases[] = {
      {"EAN13"_barcode, "590123412345", "5901234123457"},
      {"EAN13"_barcode, "5901234123457", "5901234123457"},
      {"EAN13"_barcode, "59012341234X", "59012341234X"},
      {"NG_EAN8"_barcode, "9638507", "96385074"},
      {"UPC_A"_barcode, "03600029145", "036000291452"},
      {"UPC_E"_barcode, "425261", "4252614"},
      {"UPC_E"_barcode, "123453", "1234531"},
      {"UPC_E"_barcode, "123456", "1234565"},
      {"EAN13_2"_barcode, "59012341234599", "590123412345799"},
      {"UPC_E_5"_barcode, "42526199999", "425261499999"},
      {"I2OF5"_barcode, "1234", "012348"},
      {"I2OF5"_barcode, "123", "1236"},
      {"CODE39"_barcode, "CODE39", "CODE39W"},
      {"CODE39"_barcode, "A*", "A*"},
      {"CODABAR"_barcode, "A1234B", "A1234B5"},
      {"POSTNET32"_barcode, "55555", "555555"},
      {"CODE93"_barcode, "12", "12"},
  };
  for (const auto& c : cases) {
    std::string data = c.Data;
    AddCheckDigit(c.Type, data);
    EXPECT_EQ(data, c.Checked);
  }
}

TEST(Code128, ChoosesItsCodeSets) {
  using enum Code128Mode;
  const struct {
    Code128Mode Mode;
    const char* Data;
    std::vector<int> Values;
  } cases[] = {
      {Automatic, "123456", {105, 12, 34, 56, 44}},
      {Automatic, "AB12", {104, 33, 34, 17, 18, 19}},
      {Automatic, "\\101a\t", {105, 102, 1, 100, 65, 101, 73, 64}},
      {Automatic, "12345", {105, 12, 34, 100, 21, 54}},
      {Automatic, "a\xF6", {104, 65, 100, 86, 9}},
      {AutomaticWithoutB, "A12", {103, 33, 99, 12, 61}},
      {OnlyA, "Aa\t\\2", {103, 33, 73, 97, 58}},
      {OnlyB, "a\t\\1\\", {104, 65, 60, 83}},
      {OnlyC, "12x345", {105, 12, 34, 82}},
  };
  for (const auto& c : cases)
    EXPECT_EQ(EncodeCode128(ConvertFncEscapes(c.Data), c.Mode), Symbols(c.Values)) << c.Data;
}

TEST(Code128, TellsWhenItWouldReadAsSomethingElse) {
  using enum Code128Mode;
  const struct {
    Code128Mode Mode;
    const char* Data;
    bool LosesCharacters;
  } cases[] = {{Automatic, "Lot 7\t\\1[x]", false},
               {Automatic,
                "Gr\xF6\xDF"
                "e",
                false},
               {Automatic, "5 \x8A", true},
               {AutomaticWithoutB, "LOT 7", false},
               {AutomaticWithoutB, "Lot 7", true},
               {OnlyA, "LOT\t7", false},
               {OnlyA, "Lot", true},
               {OnlyB, "Lot\t7", false},
               {OnlyB, "\xE9", true},
               {OnlyC, "(01) 1234", false},
               {OnlyC, "123", true},
               {OnlyC, "12 3 45", true},
               {OnlyC, "A12", true}};
  for (const auto& c : cases)
    EXPECT_EQ(LosesCharacters(ConvertFncEscapes(c.Data), c.Mode), c.LosesCharacters) << c.Data;
}

TEST(Code128, IsWrittenInEachDialect) {
  // The symbols are start B, 'a', FNC1, set C, 12, set A, a tab and the check character.
  const std::string symbols = Symbols({104, 65, 102, 99, 12, 101, 73, 17});
  const char* const byDialect[] = {
      ">Ha>F>C12>E>)",
      "a12",
      "Ba&G&D12&Fi",
      ">:a>8>512>773",
      "[U:CODEB]a[U:FNC1][U:CODEC]12[U:CODEA]\t",
      ">6a>8>512>7>\033",
      "a\032\032112\t",
      "a12\t",
      "a<FNC1>12\t",
      "a\20012\t",
      "/6a/512/\0331",
      "!104a!102!09912!101\t",
      "a\016!12\t",
      "a??112??I",
      "\210a12",
      "a\"F1\"12\t",
      "Ba&G&D12&F\t",
      "a^3812\t",
      "a\206\20312\205\t",
      "#8a#6#312#5\t",
      "*Ba*08*0512*07\t",
      "a%10212\t",
      "a\\112\t",
      "\\<C128_START_B>a\\<FNC1>\\<C128_C>12\\<C128_A>",
      "a<F1>12\t",
      "a{f}12\t",
      ">Ba>C12>A",
      "a~20112\t",
      "a>812\t",
      "a\20612",
      "a\34612\t",
      "a#12\t",
  };
  for (int dialect = 0; dialect < std::ssize(byDialect); ++dialect)
    EXPECT_EQ(EncodeCode128Data(symbols, dialect, "CODE128B"_barcode), byDialect[dialect])
        << dialect;
}

TEST(Code128, DialectsHideTheirOwnSyntax) {
  const struct {
    int Dialect;
    std::vector<int> Values;
    const char* Text;
  } cases[] = {
      {0, {104, '>' - 32}, ">H>J"},
      {3, {104, '>' - 32, '^' - 32, '~' - 32}, ">:>0><>="},
      {3, {103, 33}, ">933"},
      {13, {104, '?' - 32, '"' - 32}, "???\"\""},
      {20, {104, '*' - 32}, "*B*00"},
      {7, {103, 74, 77, 64}, "  "},     // line breaks and NUL become blanks
      {7, {103, 98, 65, 65}, "a\001"},  // a shift applies to a single symbol
      {26, {104, 33, 99, 7}, "A07"},    // only for barcode types that include the character set
      {28, {103, 91, 101}, "\\1B\"F4\""},
      {5, {33, 34}, ""},
  };
  for (const auto& c : cases)
    EXPECT_EQ(EncodeCode128Data(Symbols(c.Values) + '\0', c.Dialect, "CODE128"_barcode), c.Text)
        << c.Dialect;
}

}  // namespace
}  // namespace thermdrv
