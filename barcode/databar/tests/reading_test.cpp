// Reads DataBar symbols back with independent libraries.
#include <gtest/gtest.h>

#include "barcode/barq2d.h"
#include "barcode/testing/databar_call.h"
#include "barcode/testing/symbol_reader.h"
#include "base/text.h"

namespace {

using namespace barq::testing;

constexpr int kStacked = 2;
constexpr int kStackedOmnidirectional = 10;

std::string Read(const DataBarResult& symbol, const char* format) {
  EXPECT_EQ(symbol.Result, 0);
  return ReadWithZXing(symbol.Image(), format).value_or(ReadSymbol{.Text = "not readable"}).Text;
}

// The readers return the check digit too, which the data lacks.
TEST(DataBarReading, Omnidirectional) {
  for (const char* digits : {"0401234567890", "0000000000001", "9999999999999", "0950110153000",
                             "2001234567890", "1061414100734", "0000000000000"})
    for (const int mode : {0, kStacked, kStackedOmnidirectional}) {
      SCOPED_TRACE(std::string(digits) + " mode " + std::to_string(mode));
      const std::u16string data = base::ToUtf16(digits);
      EXPECT_EQ(Read(CallDataBar(data, {29, mode}), "DataBar").substr(0, 13), digits);
      // ZXing shows the flag of a composite component as a leading digit.
      const DataBarResult linked = CallDataBar(data, {29, mode}, u"(10)ABC");
      EXPECT_EQ(Read(linked, "DataBar").substr(0, 14), std::string("1") + digits);
    }
}

TEST(DataBarReading, Expanded) {
  const std::pair<const char16_t*, const char*> cases[] = {
      {u"(01)98898765432106(3202)012345(15)991231", "(01)98898765432106(3202)012345(15)991231"},
      {u"(01)90012345678908(3103)001750", "(01)90012345678908(3103)001750"},
      {u"(01)90012345678908(3202)012345", "(01)90012345678908(3202)012345"},
      {u"(01)90012345678908(3203)022767", "(01)90012345678908(3203)022767"},
      {u"(01)90012345678908(3922)795", "(01)90012345678908(3922)795"},
      {u"(01)90012345678908(3932)0401234", "(01)90012345678908(3932)0401234"},
      {u"(01)90012345678908(3103)012233(15)991231", "(01)90012345678908(3103)012233(15)991231"},
      {u"(01)90012345678908(3103)012233(15)991331", "(01)90012345678908(3103)012233(15)991331"},
      {u"(01)90012345678908(3103)012233(15)990031", "(01)90012345678908(3103)012233(15)990031"},
      {u"(01)00012345678905(10)ABC123", "(01)00012345678905(10)ABC123"},
      {u"(10)ABC(21)7", "(10)ABC(21)7"},
      {u"(10)ABC#(21)7", "(10)ABC(21)7"},
      {u"(10)ABC\x1D(21)7#", "(10)ABC(21)7"},
      {u"(10)ABC#217", "(10)ABC(21)7"},
      {u"10ABC#217", "(10)ABC(21)7"},
      {u"(30)12#(21)aBc%", "(30)12(21)aBc%"},
      {u"(422)276(10)A\uF10D(10)B", "(422)276(10)A"},
      {u"(91)lower UPPER 1234567 %&'*", "(91)lower UPPER 1234567 %&'*"},
      {u"(91)!\"+,-./:;<=>?_1a2b3C4d", "(91)!\"+,-./:;<=>?_1a2b3C4d"},
      {u"(8110)106141416543213150110120", "(8110)106141416543213150110120"},
  };
  for (const auto& [data, expected] : cases)
    for (const int segments : {1, 2, 4, 6, 8, 20}) {
      SCOPED_TRACE(std::string(expected) + " in " + std::to_string(segments));
      EXPECT_EQ(Read(CallDataBar(data, {31, segments}), "DataBarExpanded"), expected);
    }
}

// ZBar reads DataBar Expanded only when it has a single row.
TEST(DataBarReading, SecondReader) {
  const std::pair<DataBarResult, const char*> cases[] = {
      {CallDataBar(u"0401234567890", {29}), "0104012345678901"},
      {CallDataBar(u"(01)00012345678900", {31, 1}), "0100012345678905"},
      {CallDataBar(u"(01)98898765432106(3202)012345(15)991231", {31, 1}),
       "0198898765432106320201234515991231"},
      {CallDataBar(u"(10)A1b2#(21)7", {31, 1}),
       "10A1b2\x1D"
       "217"},
  };
  for (const auto& [symbol, expected] : cases)
    EXPECT_EQ(ReadWithZBar(symbol.Image()).value_or(ReadSymbol{}).Text, expected);
}

}  // namespace
