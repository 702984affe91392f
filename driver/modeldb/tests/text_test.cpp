#include <gtest/gtest.h>

#include <array>

#include "driver/modeldb/text/command_edit.h"
#include "driver/modeldb/text/fields.h"
#include "driver/modeldb/text/format_text.h"
#include "driver/modeldb/text/numbers.h"
#include "driver/modeldb/text/utf8_stream.h"

namespace thermdrv {
namespace {

TEST(ModelText, Numbers) {
  const struct {
    const char* Text;
    int32_t Value;
  } cases[] = {{"  -42x", -42}, {"7 ", 7},         {"", 0},
               {"-", 0},        {"4294967297", 1}, {"-2147483648", INT32_MIN}};
  for (const auto& c : cases) EXPECT_EQ(ParseDecimal(c.Text), c.Value) << c.Text;

  EXPECT_EQ(FormatDecimalPadded(-5, 3), "-005");
  EXPECT_EQ(FormatDecimalPadded(0, 0), "0");
  EXPECT_EQ(FormatDecimalPadded(12345, 3), "12345");
  EXPECT_EQ(FormatDecimalPadded(INT32_MIN, 99), "-" + std::string(20, '0') + "2147483648");
  EXPECT_EQ(FormatDecimalPadded(7, INT32_MIN), "7");
  EXPECT_EQ(FormatHexDigits(0x1A2B3, 4), "A2B3");
  EXPECT_EQ(AppendNumber("PAPER", 12), "PAPER12");
}

TEST(ModelText, IntLists) {
  const struct {
    const char* Text;
    std::vector<int32_t> Values;
  } cases[] = {
      {"1,3.5", {1, 3, 4, 5}},
      {"1..4", {1, 2, 3, 4}},
      {"-2 .. 1, 9", {-2, -1, 0, 1, 9}},
      {"", {}},
      {"7", {7}},
      {"1..2000000000", {1, 2, 3, 4, 5, 6, 7, 8, 9}},
  };
  for (const auto& c : cases) {
    std::array<int32_t, 10> values;
    ASSERT_EQ(ParseIntList(c.Text, values, -7), static_cast<int>(c.Values.size())) << c.Text;
    EXPECT_TRUE(std::equal(c.Values.begin(), c.Values.end(), values.begin())) << c.Text;
    EXPECT_EQ(values.back(), -7);
  }
  std::array<int32_t, 10> values;
  for (const char* wrong : {"1;2", "1x", "12345678901"})
    EXPECT_EQ(ParseIntList(wrong, values, 0), -1) << wrong;
}

TEST(ModelText, Fields) {
  std::string_view field;
  EXPECT_EQ(GetPipeField("a|b||c", 3, &field), 4);
  EXPECT_EQ(field, "");
  EXPECT_EQ(GetPipeField("a|b||c", 4, &field), 4);
  EXPECT_EQ(field, "c");

  const std::vector<std::string> expected = {"6", "A,B", "say \"x\\y\"", "", "4"};
  EXPECT_EQ(SplitQuotedFields(R"(6,"A,B","say \"x\y\"" ignored,,4)"), expected);

  EXPECT_EQ(CompareNoCase("Orv", "oRV"), 0);
  EXPECT_EQ(CompareNoCase("Orv", "Or"), 1);
  EXPECT_EQ(CompareNoCase("LPT1:", "lpt", 3), 0);
  EXPECT_EQ(CompareNoCase("LPT1:", "COM", 3), 1);
}

TEST(ModelText, LengthPrefixedCommands) {
  EXPECT_EQ(AppendLengthPrefixedParam("\x1b##004x", "SUB", 7, 12), "\x1b##013xSUB007012");
  EXPECT_EQ(AppendLengthPrefixedParam("\x1b##004x", "ESC", 1000), "\x1b##011xESC1000");
  EXPECT_EQ(AppendLengthPrefixedParam("\x1b##004x", ""), "");
  // A header that states too many bytes, a command that is too short, and a length that would
  // overflow.
  for (const std::string command : {"\x1b##009x", "\x1b##01", "\x1b##"})
    EXPECT_EQ(AppendToLengthPrefixedCommand(command, "ab"), command);
  const std::string full = "\x1b##998" + std::string(995, 'x');
  EXPECT_EQ(AppendToLengthPrefixedCommand(full, "ab"), full);

  std::string data = "x{n}y{n}";
  ReplaceFirstInBuffer(data, 10, "{n}", "1234");
  EXPECT_EQ(data, "x1234y{n}");
  ReplaceFirstInBuffer(data, 10, "{n}", "1234");
  EXPECT_EQ(data, "x1234y{n}");
}

TEST(ModelText, Utf8InPieces) {
  const std::u16string text = u"a€\U0001F600b";
  std::string result;
  const char16_t* input = text.data();
  for (int i = 0; i < 10 && input != text.data() + text.size(); ++i) {
    std::array<char, 4> buffer;
    char* output = buffer.data();
    ConvertUtf16ToUtf8(input, text.data() + text.size(), output, buffer.data() + buffer.size());
    result.append(buffer.data(), output);
  }
  EXPECT_EQ(result, "a€\U0001F600b");

  const char16_t broken[] = {'a', 0xD83D, 'b'};
  std::array<char, 8> buffer;
  char* output = buffer.data();
  input = broken;
  EXPECT_EQ(ConvertUtf16ToUtf8(input, std::end(broken), output, buffer.data() + 8),
            Utf8Result::InvalidSurrogate);
  EXPECT_EQ(input, broken + 1);
}

TEST(ModelText, Formatting) {
  EXPECT_EQ(FormatText("%x %x %X", 5, 0x1234, -1), "05 1234 FFFFFFFF");
  EXPECT_EQ(FormatText("%d%% %u %s%c %b", -3, 3000000000u, "mm", 'x', true),
            "-3% 3000000000 mmx true");
  EXPECT_EQ(FormatText("%f %f %f", 0x180, -0x140, 0x300), "1.5 -1.25 3");
  EXPECT_EQ(FormatText("%d %s%", 1), "1 ");
}

}  // namespace
}  // namespace thermdrv
