#include <gtest/gtest.h>

#include "driver/modeldb/parameters/families.h"
#include "driver/render/testing/test_context.h"
#include "driver/render/variables/clock_expression.h"
#include "driver/render/variables/placeholders.h"
#include "driver/render/variables/variable_refs.h"

namespace thermdrv {
namespace {

using testing::Settings;

// A context with an input, a counter, a date, a second counter and a time, numbered 11 to 15.
class WithVariables : public testing::TestContext {
 public:
  explicit WithVariables(const Settings& settings) : TestContext(settings) {
    AddVariable(
        {.Size = 5, .Kind = kInputVariable, .Number = 11, .PrinterName = "Lot", .Value = "L1"});
    AddVariable({.Size = 3, .Kind = kCounterVariable, .Number = 12, .AltPrinterName = "Count"});
    AddVariable({.Size = 8,
                 .Kind = kClockVariable,
                 .Number = 13,
                 .Value = "DD.MM.YY",
                 .DateTimeOffset1 = 5,
                 .DateTimeOffset2 = 1,
                 .Format = 6});
    AddVariable({.Size = 2, .Kind = kCounterVariable, .Number = 14, .Flags = 0x80});
    AddVariable({.Kind = kClockVariable, .Number = 15, .Value = "hh:mm", .Format = 7});
    Pdev().Model->DatePictures = {"DD.MM.YY|%d.%m"};
  }
};

std::string Ref(const char* number) {
  return std::string(kVariableRefPrefix) + number;
}

TEST(VariableRefs, AreWrittenInEachFamilysSyntax) {
  const std::tuple<int32_t, std::string, const char*> cases[] = {
      {203, "Lot:" + Ref("011") + Ref("014") + "-" + Ref("013"), "\"Lot:\"V00C1\"-\"TD"},
      {203, "a" + Ref("099") + "b" + Ref("01"), "\"a\"\"b\""},
      {209, "#\xBC" + Ref("011") + Ref("012"), "\"##<FNC1>\"+Lot+Count"},
      {226, "^065b" + Ref("011") + "-" + Ref("014") + Ref("013"),
       "^065b     -9999999999\r\nKBD 000,3,5,N,,1\r\nNUF 003,9,2,L,0,1\r\nTIF 002,11,8,N, ,1,0"},
      {502, "a\xBC" + Ref("012"), "Fa\\<FNC1>\v&VCCNT001\v"},
      {223, "at \033##015", "\033WAat HH:mm"},
      {kIndustrial, "a" + Ref("011"), ""},
  };
  for (const auto& [family, text, expected] : cases) {
    WithVariables context({{"AdvancedDlg"_param, family}});
    EXPECT_EQ(ExpandVariableRefs(context.Pdev(), text), expected) << family;
  }
}

TEST(VariableRefs, AClockInABarcodeSwitchesToTheSetWithLetters) {
  const std::pair<const char*, const char*> cases[] = {
      {">G>;>D##015", "\033WA>GHH>D:mm"},
      {">I1234>E>;>D##015", "\033WA>I1234>DHH:mm"},
      {">HAB>;>D##>C0151234", "\033WA>HAB>DHH:mm1>C234"},
      {">HAB>;>D##011>D", ">HABL1"},
  };
  for (const auto& [text, expected] : cases) {
    WithVariables context({{"AdvancedDlg"_param, 223}});
    context->CurrentBarcodeType = 11;
    EXPECT_EQ(ExpandVariableRefs(context.Pdev(), text), expected);
  }
  EXPECT_EQ(WithoutSetSwitches("\033WA>I1234>DHH>X"), "\033WA1234HH>X");
}

TEST(VariableRefs, ElementsMadeOfOthersAreFoundOnlyWhereTheyNest) {
  for (const auto& [family, index] : {std::pair{502, 5}, {209, -1}}) {
    WithVariables context({{"AdvancedDlg"_param, family}});
    context.AddVariable({.Kind = kConcatVariable, .Number = 20});
    EXPECT_EQ(FindVariableIndex(context.Pdev(), 20, true), index);
  }
}

TEST(Placeholders, BecomeValuesAndClockFormats) {
  const struct {
    Settings Model;
    std::string Data, Expected;
    Settings Told = {};
  } cases[] = {
      {{}, "\033##011/\033##013/\033##099", "L1/%d.%m/\033##099", {{"DateTimeOffset1"_param, 5}}},
      {{{"AdvancedDlg"_param, 203}},
       "\033##013\033##015",
       "\"TD+35\"\"TT\"",
       {{"Switch13"_param, 3}, {"Switch12"_param, 5}}},
      {{{"AdvancedDlg"_param, 201}}, "\\1B##013", "{d.{m", {{"Switch14"_param, 3}}},
      {{{"AdvancedDlg"_param, 226}},
       "^065\033##015x\033##013",
       "^065999999x999999",
       {{"Switch11"_param, 5}, {"Switch12"_param, 2}, {"Switch14"_param, 9}}},
      {{{"EscapingType"_param, 5}}, "?\?[##013", "%d35d.%d35m"},
      {{{"EscapingType"_param, 2}, {"ConstPar7"_param, 1}, {"MediaType"_param, 1}},
       "\033####011",
       "\"+Lot+\""},
      {{{"AdvancedDlg"_param, 249}}, ">:A>791##0>511", "AL1"},
  };
  for (auto c : cases) {
    WithVariables context(c.Model);
    EXPECT_TRUE(ReplaceVariablePlaceholders(context, c.Data, 100, true));
    EXPECT_EQ(c.Data, c.Expected);
    for (const auto& [number, value] : c.Told) EXPECT_EQ(context->Param(number), value) << c.Data;
  }
}

TEST(Placeholders, AValueThatNamesItselfEndsAtTheCapacity) {
  testing::TestContext context;
  context.AddVariable({.Number = 1, .Value = "x\033##001"});
  std::string data = "\033##001";
  EXPECT_TRUE(ReplaceVariablePlaceholders(context, data, 10, false));
  EXPECT_EQ(data, "xxx\033##001");
}

}  // namespace
}  // namespace thermdrv
