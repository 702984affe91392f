#include <gtest/gtest.h>

#include "driver/modeldb/parameters/barcode_types.h"
#include "driver/render/escaping/byte_text.h"
#include "driver/render/escaping/escape_data.h"
#include "driver/render/escaping/pictures.h"
#include "driver/render/testing/test_context.h"

namespace thermdrv {
namespace {

using namespace std::string_literals;
using testing::TestContext;

std::string Escaped(TestContext& context, std::string data, const DeviceFont* font = nullptr,
                    int barcodeType = 0) {
  EscapePrinterData(context, data, font, barcodeType);
  return data;
}

TEST(Escaping, EachTypeHidesItsSyntax) {
  constexpr int kMatrix = "DATAMATRIX"_barcode;
  const struct {
    int Type, Barcode;
    const char *Data, *Escaped;
  } cases[] = {
      {0, 0, "a\"^\r", "a\"^\r"},
      {1, 0, "A^B\r\xE4", "A\\5EB\\0D\\E4"},
      {1, kMatrix, "~5X~\xBD", "\\7E5X\\7E\\7E\\7E2"},
      {1, "EXTCODE39"_barcode, "ab:;1", "+A+B/Z%F1"},
      {1, "CODE93"_barcode, "ab:@,", ")A)B(Z'V(L"},
      {2, kMatrix, "#\xBC", "##<FNC1>"},
      {4, 0, "\x80\r[\xC0", "[U:$20AC][U:$0D][\xC0"},
      {5, "QR"_barcode, "\"%\x1B\xBC", "\\22%%\\?\?["},
      {5, kMatrix, "\n\xBC", "\\x0A~1"},
      {5, "CODE128"_barcode, "\"\n%", "\"\n%%"},
      {6, 0, "^", "^^"},
      {7, 0, "\"F1\"\"\\1", "\"F1\"\\\"\\\\1"},
      {8, 0, "~^\"\xB4", "~~~94~34~180"},
      {8, "EAN128"_barcode, "~", "~"},
      {9, 0, "\"", "\\[\"]"},
      {10, "PDF417"_barcode, ">", ">0"},
      {11, 0, "'\\", "\\'\\\\"},
      {12, 0, "\032\0325\032;\002", "\032\0325\032\032\032;\020\002"},
      {12, "MAXICODE"_barcode, "\035\r", "\035\032\r"},
      {13, kMatrix, "\\\xBC", "\\\\\\<DMX_FNC1>"},
      {14, 0, "(%)", "(\\%\\)"},
      {15, "GS1 DATAMATRIX"_barcode, "~\xBC", "~~\0331"},
      {16, 0, "\r", "\";CHR$(13);\""},
      {17, kMatrix, "\xBC^\xBC\r\x1B", "^0261^^^029^013\x1B"},
      {18, 0, "^\r", "^\r"},
  };
  for (const auto& c : cases) {
    TestContext context({{"EscapingType"_param, c.Type}});
    EXPECT_EQ(Escaped(context, c.Data, nullptr, c.Barcode), c.Escaped) << "type " << c.Type;
  }
}

TEST(Escaping, AFontsCodePageBecomesUtf8) {
  TestContext context({{"EscapingType"_param, 4}});
  const DeviceFont cyrillic{.Codepage = 204}, hebrew{.Codepage = 177}, greek{.Codepage = 161};
  EXPECT_EQ(Escaped(context, "\xC0\x80\x88", &cyrillic), "АЂ€");
  EXPECT_EQ(Escaped(context, "\x80", &greek), "[U:$20AC]");
  EXPECT_EQ(Escaped(context, "\xE0", &hebrew), "\u05D0");
  // The first code is undefined and is left out.
  EXPECT_EQ(Escaped(context, "\xD2\xD3", &greek), "Σ");
}

TEST(Escaping, UnicodeForms) {
  const struct {
    int Type;
    int16_t Form;
    std::u16string Text;
    std::string Escaped;
  } cases[] = {
      {1, 1, u"A^", BytesOfUtf16(u"A\\5E")},
      {2, 3, u"A#", "\0A\0#\0#"s},
      {0, 2, u"ä€", "ä€"},
      {0, 2, u"a\xDC00", ""},
      {2, 2, u"ä#", "\xE4##"},
      {4, 1, u"ä\r", "ä[U:$0D]"},
      {5, 4, u"€%\r", "\\u20AC%%0D"},
      {0, 5, u"€漢", "\x80?"},
      {0, 9, u"a", ""},
  };
  for (const auto& c : cases) {
    TestContext context({{"EscapingType"_param, c.Type}});
    const DeviceFont font{.Unicode = 1, .UnicodeEncoding = c.Form};
    EXPECT_EQ(Escaped(context, BytesOfUtf16(c.Text), &font), c.Escaped) << c.Type << ' ' << c.Form;
  }
  TestContext quoted({{"EscapingType"_param, 2}, {"ConstPar7"_param, 1}, {"MediaType"_param, 1}});
  const DeviceFont font{.Unicode = 1, .UnicodeEncoding = 2};
  EXPECT_EQ(Escaped(quoted, BytesOfUtf16(u"ä\"#"), &font), "ä\"+Chr(34)+\"##");
}

TEST(Escaping, LongDataIsEscapedWhole) {
  TestContext context({{"EscapingType"_param, 16}});
  EXPECT_EQ(Escaped(context, std::string(5000, '\r')).size(), 5000 * 12u);
}

TEST(Escaping, OnlyALabelProgramCanReferToVariables) {
  TestContext context({{"EscapingType"_param, 1}});
  const DeviceFont font{.Unicode = 1, .UnicodeEncoding = 4};
  const std::string wide = BytesOfUtf16(u"\033\033#\u015E");
  EXPECT_EQ(Escaped(context, "\033\033#^"), "\\1B\\1B#\\5E");
  EXPECT_EQ(Escaped(context, wide, &font), "\033\033#015E");
  context.UsePrivateMode();
  for (const char* reference : {"\033\033#^", "*\033\033#^", "ab\033\033#^"})
    EXPECT_EQ(Escaped(context, reference), reference);
  EXPECT_EQ(Escaped(context, wide, &font), "\033\033#^");
}

TEST(Escaping, CharactersThatAFontLacksBecomeBlanks) {
  TestContext context({{"AdvancedDlg"_param, 223}});
  CharMap& map = context->Model->CharMaps.emplace_back();
  map.Codes['W'] = 'w';
  map.Codes['A'] = map.Codes[27] = 27;
  const DeviceFont font{.CharMap = 0}, unmapped{.CharMap = 1};
  const auto translated = [&](std::string text, const DeviceFont& with, bool keepEscape) {
    TranslateFontChars(context, text, &with, keepEscape);
    return text;
  };
  EXPECT_EQ(translated("WA", font, false), "w ");
  EXPECT_EQ(translated("WA", font, true), "w\033");
  EXPECT_EQ(translated("\033WA", font, false), "\033w ");
  EXPECT_EQ(translated("WA", unmapped, false), "WA");
}

TEST(Escaping, PicturesGiveThePrintersFormat) {
  const std::string table[] = {"DD.MM|[D].[M]", "DD|[D]"};
  EXPECT_EQ(LookupPicture(table, "DD"), "[D]");
  EXPECT_EQ(LookupPicture(table, "DD.YY"), "[D]");
  EXPECT_EQ(LookupPicture(table, "DD.M"), "DD.M");
  EXPECT_EQ(LookupPicture(table, BytesOfUtf16(u"DD.MM"), true), "[D].[M]");
  EXPECT_EQ(LookupPicture(table, "DD.MM", true), "[D].[M]");
}

}  // namespace
}  // namespace thermdrv
