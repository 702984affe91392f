#include "base/fixed_text.h"
#include "driver/render/templates/tests/expansion.h"
#include "driver/render/templates/value_lists.h"

namespace thermdrv::testing {
namespace {

std::string Times(int count, std::string_view text) {
  std::string repeated;
  while (count-- > 0) repeated += text;
  return repeated;
}

TEST(TemplateLanguage, Expressions) {
  ExpectExpansions({
      {"a{ 1+2*3 }b\t", "a7b\t"},
      {"{0x1F} {017} {-7/2} {-7%2} {5/0} {5%0} {!5}{!0}", "31 15 -3 -1 0 0 01"},
      {"{0x7FFFFFFF+1} {0x80000000/-1} {0x80000000%-1}", "-2147483648 -2147483648 0"},
      {"{1|2&&0} {2>1==1} {6^3&4} {1=1} {1!=1} {2<=2} {1>=2}", "0 1 4 1 0 1 0"},
      {"{1?2:3+4} {0?2:3+4} {0?1:0?2:3} {0?1:2#3} {1?\"a\":2}", "2 7 3 002 a"},
      {R"({"A".1} {1+"2"} {"ab"*3} {"ab"*0}| {"ab"*-5})", "A1 12 ababab | ab"},
      {R"({7#3} {-42#5} {"pqr"#5}| {"pqr"#2})", "007 -00042 pqr  | pq"},
      {R"({"q">"pqr"}{"pq"<"pqr"}{"\xE9"<"A"}{"1"==1}{"a"=="b"})", "11110"},
      {R"(\101\x41\q\{\\\r\n\t\e{"}\""}\777)", "AAq{\\\r\n\t\x1B}\"\xFF"},
      {"{x},{HDPI},{MaxWidth},{BarEnabled}", "5,200,800,0", {{"x"_param, 5}}},
  });
}

TEST(TemplateLanguage, Conditions) {
  ExpectExpansions({
      {"{if (1)}A{else}B{endif}{if(0)}A{else}B{endif}", "AB"},
      {"{if(0)}{if(1)}A{else}B{endif}{endif}", ""},
      {"{if(0)}A", ""},
      {"{if(1)}A{elseif(1)}B{else}C{endif}", "A"},
      {"{if(0)}A{elseif(1)}B{elseif(1)}C{else}D{endif}", "B"},
      {"{if(0)}{if(0)}A{elseif(1)}B{endif}{endif}", ""},
      {"{if(0)}{if(\"a\")}{endif}{endif}", ""},
      {Times(15, "{if(1)}") + "A", "A"},
      // All branches are evaluated, so an error in any of them counts.
      {"{if(0)}{1#6000}{endif}", "error 4"},
      {"{1?1:1#6000}", "error 4"},
  });
}

TEST(TemplateLanguage, TheFirstErrorCounts) {
  const std::vector<std::string> byCode[] = {
      {},
      {"{}",
       "{1",
       "{1 ",
       "{\"a}",
       "a\\",
       "\\x4",
       "{1 . 2}",
       "{3*\"ab\"}",
       "{\"a\"-1}",
       "{~1}",
       "{Cutters}",
       "{0X1F}",
       "{08}",
       "{0x}",
       "{1\t}",
       "{endif}",
       "{else}",
       "{\"ab\"*2700}",
       "{\"\\xG\"+1}",
       Times(16, "{if(1)}"),
       '{' + Times(5000, "(")},
      {std::string(5401, 'a'), "{(\"a\"#5399)+\"b\"}", "{\"a\"#5000}{\"a\"#3096}", "{BIN(1,-1)}"},
      {"{if 1}", "{(1}", "{1?2}", "{MIN(1)}", "{Exporting(1)}", "{LEN}", "\\x4G", "\\187",
       "{\"\\xG\"}"},
      {"{1#6000}", "{\"a\"#-1}", "{1#6000}{"},
      {},
      {},
      {"{if(\"a\")}", "{\"a\"?1}", "{-\"a\"}", "{LEN(5)}", "{MIN(1,\"a\"}", "{VAL(\"\\xG\")}"},
  };
  TestContext context;
  for (size_t code = 0; code < std::size(byCode); ++code)
    for (const std::string& text : byCode[code])
      EXPECT_EQ(Expanded(context, text), "error " + std::to_string(code)) << text.substr(0, 40);
  EXPECT_EQ(Expanded(context, "{\"a\"#5000}{\"a\"#3095}").size(), kSlotOutputLimit - 1);
}

TEST(TemplateLanguage, AFailureGivesNothingAndIsLogged) {
  TestContext context({}, {{"Rect"_slot, "box{1#6000}"}});
  std::string out = "old";
  ::testing::internal::CaptureStderr();
  EXPECT_FALSE(ExpandSlot(context, "Rect"_slot, out));
  EXPECT_EQ(::testing::internal::GetCapturedStderr(),
            "thermdrv: template Rect (slot 15) failed with error 4\n");
  EXPECT_EQ(out, "");
}

TEST(TemplateLanguage, SomePrintersSpellEscOtherwise) {
  TestContext context({{"PrinterType"_param, 3}, {"AdvancedDlg"_param, 516}});
  const char* text = "\\eA\\x1B{\"\\e\\e\"}";
  EXPECT_EQ(Expanded(context, text), "\033A\033\033\033");
  context.Set("Switch5"_param, 1);
  EXPECT_EQ(Expanded(context, text), "^A\033^^");
  context.Set("PrinterType"_param, 0);
  context.UseLabelProgram(kExportToSap);
  EXPECT_EQ(Expanded(context, text), "&%1B$A\033&%1B$&%1B$");
}

TEST(TemplateLanguage, ALabelProgramsTextsFramePagesObjectsAndData) {
  TestContext context({{"PassesRequired"_param, 2}});
  context.UseLabelProgram(kExportGeneral);
  JobInfoRecord& job = context->JobInfo;
  base::SetText(job.FormName, "<page>");
  base::SetText(job.PageSuffix, "</page>");
  base::SetText(job.ObjectPrefix, "OBJ001:");
  base::SetText(job.ObjectSuffix, ";");
  base::SetText(job.DataPrefix, "(");
  base::SetText(job.DataSuffix, ")");
  context->SetPageData("d");
  const auto framed = [&](int slot) {
    std::string out;
    ExpandTemplate(context, slot, "{Data}", out);
    return out;
  };
  EXPECT_EQ(framed("Text"_slot), "OBJ005:Text(d);");
  EXPECT_EQ(framed("GrStart"_slot), "OBJ008:Graphicd;");
  EXPECT_EQ(framed("Variable"_slot), "d");
  EXPECT_EQ(framed("StartPage"_slot) + framed("EndPage"_slot), "<page>(d)(d)");
  context->CurrentPass = 1;
  EXPECT_EQ(framed("StartPage"_slot) + framed("EndPage"_slot), "(d)(d)</page>");
  context.UseLabelProgram(kExportToForm);
  EXPECT_EQ(framed("Text"_slot), "(d)");
  context.UseLabelProgram(kExportToNamedForm);
  EXPECT_EQ(framed("Text"_slot), "OBJ005:Textd;");
}

TEST(ValueLists, NameEachValue) {
  const struct {
    const char *Limits, *Unit;
    int Divisor;
    const char *List, *ToldUnit;
  } cases[] = {
      {"50,75", "mm/s", 0, "50|50|75|75", "mm/s"},
      {"75,100", "in/s", 10, "75|7.5|100|10", "in/s"},
      {"205", "", 100, "205|2.05", ""},
      {"1..2", "slow|fast", 0, "1|slow|2|fast", ""},
      {"-30001,-30005", "", 0, "-30001|Default|-30005|Max", ""},
  };
  PrinterModel model;
  const auto text = [&](const char* name) -> std::string& {
    return model.Strings[GetStringParamIdByName(name) - kStringParams.First];
  };
  for (const auto& c : cases) {
    text("SpeedLimits") = c.Limits;
    text("SpeedUnit") = c.Unit;
    model.Capabilities["SpeedFactor"_param] = c.Divisor;
    const ParamValueList speeds = FormatParamValueList(model, "Speed"_param);
    EXPECT_EQ(speeds.List, c.List);
    EXPECT_EQ(speeds.Unit, c.ToldUnit);
  }
  text("DarknessLimits") = "-1..0";
  EXPECT_EQ(FormatParamValueList(model, "Darkness"_param).List, "-1|-1|0|0");
  EXPECT_EQ(FormatParamValueList(model, "SensorType"_param).List, "");
}

}  // namespace
}  // namespace thermdrv::testing
