// Tests the commands that the windows of families without a shipped model send. Their templates are
// plain lists of controls.
#include <gmock/gmock.h>

#include <QTest>

#include "driver/ui/exchange/printer_readouts.h"
#include "driver/ui/testing/test_printer.h"

namespace thermui::testing {
namespace {

using namespace std::string_literals;

struct Case {
  const char* Name;
  int Family;
  int Button;  // a button of the page
  int Template;
  std::vector<std::string> Controls;
  Script Use;
  std::string Sent;
  std::vector<ModelValue> Model = {};
  std::vector<std::pair<int, int32_t>> Settings = {};
};

ModelValue Variant(int variant) {
  return Can("ConstPar8", variant);
}

Script Clicks(std::vector<int> controls) {
  return [=](WindowDriver& window) {
    for (const int control : controls) window.Click(control);
  };
}

std::vector<Case> Cases() {
  const std::vector<std::pair<int, int32_t>> page = {
      {"Speed"_param, 30},      {"Darkness"_param, 10}, {"PageHeight"_param, 1002},
      {"PageWidth"_param, 500}, {"YOffset"_param, -10}, {"XOffset"_param, 0},
      {"SensorType"_param, 1},  {"GapLen"_param, 0},    {"GapOffset"_param, 0},
      {"MediaType"_param, 1},   {"PeelOff"_param, -10}, {"Switch8"_param, 0}};
  const ModelValue sensors{"Escapes", "String5", "Gap|Mark"};
  return {
      {"Serial",
       206,
       306,
       256,
       {"radios 112 113 114", "radios 115 116", "radios 110 111", "dropdown 117", "check 155 156",
        "button 125"},
       [](WindowDriver& window) {
         Clicks({113, 116, 111})(window);
         EXPECT_FALSE(window.IsEnabled(125));
         window.Choose(117, "9600");
         window.Click(125);
       },
       "\002\033A\033CI2\033Z\003\002\033A\033CR9600,E,7,2\033Z\003"},
      {"Pitch",
       206,
       306,
       256,
       {"edit 120", "button 121"},
       [](WindowDriver& window) {
         window.Type(120, "-12");
         window.Click(121);
       },
       "\002\033A\033CB-9\033Z\003"},
      {"Dimensions",
       206,
       306,
       256,
       {"button 153"},
       Clicks({153}),
       "\033A\033A108000399\033Z",
       {},
       page},
      {"Kd",
       202,
       133,
       144,
       {"radios 203 206", "check 210 212 214 215 216", "button 217"},
       Clicks({203, 210, 212, 214, 215, 217}),
       "\002KDJ,K,C\r\n",
       {{"ConstParams", "FontBuffer", "1"}}},
      {"StoredLines",
       230,
       306,
       280,
       {"button 535"},
       Clicks({535}),
       "! 0 0 0 0\nVARIABLE INDEX SETTING 0\nVARIABLE ALLOCATE 127\nVARIABLE PRINT_MODE DT\n"
       "VARIABLE FEED_TYPE GAP\nVARIABLE PITCH 200\nVARIABLE HIGHSPEED\nVARIABLE DARKNESS 3\n"
       "VARIABLE PRESENTLABEL ON 49 0\nVARIABLE WRITE\nEND\n",
       {},
       {{"PeelOff"_param, 100},
        {"PaperOut"_param, 0},
        {"Darkness"_param, 3},
        {"Speed"_param, 100}}},
      {"SerialSetup",
       227,
       306,
       277,
       {"dropdown 120", "radios 119 121 122", "button 127"},
       [](WindowDriver& window) {
         window.Choose(120, "19200");
         Clicks({121, 127})(window);
       },
       "\033A\r\n\033I12100\r\n\033Z\r\n",
       {{"ConstParams", "PrinterType", "1"}}},
      {"RfidModule",
       223,
       314,
       250,
       {"dropdown 184 189 190", "edit 185 191", "radios 197 196", "check 186 188 192",
        "button 145"},
       [](WindowDriver& window) {
         window.Type(185, "7");
         window.Type(191, "999");
         Clicks({196, 145})(window);
       },
       "\002\033A\033IPSPs:1, Tb:0, Mr:0, Ed:0, Ec:07, Es:0, Eo:0, Pl:1, To:160;\033Z\003",
       {{"ConstParams", "RFIDSupport", "4"}}},
      {"RfidReader",
       248,
       306,
       298,
       {"edit 151 152 159", "button 158"},
       [](WindowDriver& window) {
         window.Type(159, "40");
         window.Type(151, "10");
         window.Click(158);
       },
       ">RFS,5,10,2,15\r"},
      {"Width",
       202,
       306,
       252,
       {"button 136"},
       Clicks({136}),
       "\002KW0400\r\n",
       {},
       {{"PageWidth"_param, 1016}}},
      {"SetupText",
       200,
       181,
       255,
       {"dropdown 113 115 120 200 201 203", "check 118 212", "button 178"},
       [](WindowDriver& window) {
         window.Choose(200, 1);
         window.Choose(201, 1);
         Clicks({212, 178})(window);
       },
       "\033A\033PG3010B1001108000399+000+000+00-07+00000001\033Z",
       {Variant(1), sensors, {"Escapes", "String6", "A|B"}, {"Escapes", "String10", "Only"}},
       page},
      {"SetupBlock",
       200,
       181,
       255,
       {"dropdown 116 120 200 201 202 203 204 211", "check 108 118", "button 178"},
       [](WindowDriver& window) {
         window.Choose(116, "C");
         window.Choose(200, 1);
         window.Click(178);
       },
       "^A\r\n^"
       "PG\x01\x00\x1C\x01\x00\x00\x00\x43\x0A\x01\x01\x00\x00\x00\x01\x03\x21\x01\x90\xFF\xF7"
       "\x00\x00\xF7\x00\x00\x00\x00\x00\x00\x00\r\n^Z"s,
       {Variant(14), sensors, {"Escapes", "String6", "A|B"}, {"Defaults", "Switch5", "1"}},
       page},
      {"SetupVariant16",
       200,
       181,
       305,
       {"dropdown 120 200 202 203 211", "button 178"},
       Clicks({178}),
       "\033A\r\n\033PG\x01\x00\x1C\x01\x41\x01\x41\x01\x01\x00\x00\x00\x00\x00\x03\x20\x01\x8F\xFF"
       "\xF7"
       "\x00\x00\x00\x00\x00\x00\x00\x00\x00\x00\r\n\033Z"s,
       {Variant(16), sensors},
       page},
      {"ModelSetup",
       223,
       306,
       273,
       {"dropdown 150 152", "check 108", "button 178"},
       [](WindowDriver& window) {
         window.Choose(152, "Cutter");
         window.Choose(150, 2);
         window.Click(178);
       },
       "\033A\r\n\033PG\x01\x00\x1C\x02\x02\x00\x00\x42\x0A\x01\x00\x00\x00\x00\x00\x03\x20\x01\x8F"
       "\xFF"
       "\xF7\x00\x00\xF7\x00\x00\x00\x00\x00\r\n\033Z\x00"s,
       {{"ConstParams", "ConstPar5", "1"}},
       page},
  };
}

void InWindow(TestPrinter& printer, int family, int button, const Script& use) {
  AddPlainTemplate(family, {"button " + std::to_string(button)});
  printer.DocumentSheet([&](WindowDriver& sheet) {
    sheet.TurnTo(family);
    sheet.Click(button, {use});
  });
}

class PrinterCommand : public ::testing::TestWithParam<Case> {};

TEST_P(PrinterCommand, ReachesThePrinter) {
  Case c = GetParam();
  // So that no status requests are sent before and after the job.
  c.Model.push_back({"ConstParams", "BiDir", "0"});
  TestPrinter printer(Family(c.Family, c.Model));
  for (const int zero : {"PrintMode"_param, "SensorType"_param, "MediaType"_param})
    printer.SetParam(zero, 0);
  for (const auto& [param, value] : c.Settings) printer.SetParam(param, value);
  AddPlainTemplate(c.Template, c.Controls);
  InWindow(printer, c.Family, c.Button, c.Use);
  EXPECT_THAT(printer.Socket().WaitForJobs(1), ::testing::ElementsAre(c.Sent));
}

INSTANTIATE_TEST_SUITE_P(Families, PrinterCommand, ::testing::ValuesIn(Cases()),
                         [](const auto& info) { return info.param.Name; });

TEST(PrinterSetup, OneModelsRangesDoNotBindAnother) {
  AddPlainTemplate(255, {"edit 174 175"});
  for (const auto& [variant, widest] : {std::pair{14, 495}, {5, 374}}) {
    TestPrinter printer(Family(200, {Variant(variant)}));
    InWindow(printer, 200, 181, [](WindowDriver& window) {
      window.Type(175, "999");
      window.Click(kOk);
    });
    EXPECT_EQ(printer.Param("XOffset"_param), widest);
  }
}

TEST(Delimiters, ArePackedFromTheHighestByte) {
  AddPlainTemplate(253, {"edit 174 175"});
  TestPrinter printer(Family(203));
  InWindow(printer, 203, 306, [](WindowDriver& window) {
    EXPECT_EQ(window.Text(174), "${");
    window.Type(175, "abcde");
    window.Click(kOk);
  });
  EXPECT_EQ(printer.Param("Switch8"_param), 0x247B0000);
  EXPECT_EQ(printer.Param("Switch9"_param), 0x61626364);
}

TEST(Peripheral, IsChosenByItsNumberAndResetsTheDispensePosition) {
  AddPlainTemplate(209, {"button 306", "edit 139"});
  AddPlainTemplate(259, {"dropdown 142", "button 543"});
  TestPrinter printer(Family(209, {Can("BiDir", 0)}));
  const Script send = [](WindowDriver& window) {
    window.Choose(142, 5);
    window.Click(543, {ExpectMessage("Dispense position is now set to 0.")});
    window.Choose(142, 6);
    window.Click(543);
  };
  printer.DocumentSheet([&](WindowDriver& sheet) {
    sheet.TurnTo(209);
    sheet.Type(139, "1.5");
    sheet.Click(306, {send});
    EXPECT_EQ(sheet.Text(139), "0.00");
  });
  EXPECT_THAT(
      printer.Socket().WaitForJobs(4),
      ::testing::ElementsAre("#!A1#PC2031/5", "#PC999999/-1#G", "#!A1#PC2031/7", "#PC999999/-1#G"));
}

TEST(RfidModule, IsSwitchedOffAndOn) {
  AddPlainTemplate(273, {"button 157"});
  AddPlainTemplate(573, {"check 167", "dropdown 164 165 185", "edit 191", "button 145"});
  TestPrinter printer(Family(223, {Can("BiDir", 0)}));
  const Script send = [](WindowDriver& module) {
    EXPECT_FALSE(module.IsEnabled(191));
    module.Click(145, {ExpectMessage("restart the printer")});
    module.Click(167);
    module.Choose(185, "4");
    module.Choose(164, "Print");
    module.Type(191, "250");
    module.Click(145, {ExpectMessage("restart the printer")});
  };
  InWindow(printer, 223, 306, [&](WindowDriver& options) { options.Click(157, {send}); });
  EXPECT_THAT(printer.Socket().WaitForJobs(2),
              ::testing::ElementsAre("\002\033A\033RA0\033Z\003",
                                     "\002\033A\033RA2,Bx:0,Ec:4,Ce:1,Rt:0,To:240,Rs:0\033Z\003"));
}

void AnswerOnly(TestPrinter& printer, std::string question, std::string answer) {
  printer.Socket().AnswerWith([=](std::string_view received) {
    return received.find(question) == std::string_view::npos ? "" : answer;
  });
}

TEST(Exchange, ASensorReportBecomesSettings) {
  AddPlainTemplate(200, {"button 315"});
  TestPrinter printer(Family(200));
  AnswerOnly(printer, "\x0E", "Shaft encoder : 4\r\nPhotocell : 3\r\nOrientation : 2\r\n");
  printer.DocumentSheet([](WindowDriver& sheet) {
    sheet.TurnTo(200);
    sheet.Click(315);
  });
  EXPECT_EQ(printer.Param("Switch2"_param), 4);
  EXPECT_EQ(printer.Param("SensorType"_param), 3);
  EXPECT_EQ(printer.Param("PrintMode"_param), -1);
  EXPECT_EQ(printer.Param("Switch5"_param), 2);
}

TEST(Exchange, ATagIsReadAsText) {
  AddPlainTemplate(298, {"check 155", "edit 157", "button 154"});
  TestPrinter printer(Family(248));
  AnswerOnly(printer, ">RFR,H,4,12,S\r", "48656c6c6f2c207468657265\r\n");
  InWindow(printer, 248, 306, [](WindowDriver& window) {
    Clicks({155, 154})(window);
    EXPECT_EQ(window.Text(157), "Hello, there");
  });
}

TEST(Exchange, TheRfidModuleIsReadBack) {
  AddPlainTemplate(273, {"button 157"});
  AddPlainTemplate(573, {"check 167", "dropdown 164 165 185", "edit 191", "button 160"});
  TestPrinter printer(Family(223));
  AnswerOnly(printer, "\001RB", "\002\002,Bx:0,Ec:4,Ce:1,Rt:7,To:123");
  const Script read = [](WindowDriver& module) {
    module.Click(160);
    EXPECT_TRUE(module.IsChecked(167));
    EXPECT_EQ(module.Text(185) + module.Text(164) + module.Text(165), "4Print7");
    EXPECT_EQ(module.Text(191), "123.00");
  };
  InWindow(printer, 223, 306, [&](WindowDriver& options) { options.Click(157, {read}); });
}

TEST(Exchange, TheRegisterPanelShowsValuesAndTheErrorAndSendsChanges) {
  AddPlainTemplate(552, {"edit 402 405 408 449 452 459 461", "dropdown 421 425 463", "button 178"});
  TestPrinter printer(Family(502));
  printer.Socket().AnswerWith([](std::string_view received) {
    if (received.starts_with("~1")) return std::string();
    std::string value = "1";
    if (received.ends_with("R99")) value = "12";
    if (received.ends_with("R881000"))
      value = "002011Open\vClose it\v012No ribbon\vLoad one\v......";
    const std::string length = std::to_string(10000000 + value.size() + 4).substr(1);
    return '~' + length + "\033ZOK" + value;
  });
  InWindow(printer, 502, 306, [](WindowDriver& panel) {
    EXPECT_EQ(panel.Text(402), "1");
    EXPECT_EQ(panel.Text(421), "Resin");
    EXPECT_EQ(panel.Text(459), "[012] No ribbon");
    EXPECT_EQ(panel.Text(461), "Load one");
    panel.Type(449, "24/12/2026");
    panel.Type(452, "18:30:05");
    panel.Type(402, "75");
    panel.Type(405, "none");
    panel.Choose(425, "CM-mode");
    panel.Click(178);
    EXPECT_TRUE(QTest::qWaitFor([&] { return panel.Text(402) == "1"; }, 60000)) << "not read again";
  });
  // Two of the jobs are the readouts.
  std::vector<std::string> sent = printer.Socket().WaitForJobs(10);
  std::erase_if(sent, [](const std::string& job) { return !job.starts_with("~1"); });
  EXPECT_THAT(
      sent, ::testing::ElementsAre("~1000005\033X491", "~1000013\033X0124122026/",
                                   "~1000010\033X00183005", "~1000005\033S075", "~1000005\033X531",
                                   "~1000005\033X450", "~1000005\033X621", "~1000003\033P1"));
}

TEST(Exchange, CommandBytesPassUnchanged) {
  TestPrinter printer;
  AnswerOnly(printer, "\033R\x80\x9F\xFF", "xx~0000009\033ZOK12345");
  EXPECT_EQ(QueryPassThroughValue(ExchangeDocument(printer.Handle()), "R\x80\x9F\xFF"), "12345");
}

TEST(Exchange, DamagedRegisterAnswersAreRefused) {
  for (const char* answer :
       {"", "~", "~0000008\033ZOK12345", "~0000009\033ZNO12345", "~-000009\033ZOK1"})
    EXPECT_EQ(ParseRegisterAnswer(answer), std::nullopt) << answer;
}

}  // namespace
}  // namespace thermui::testing
