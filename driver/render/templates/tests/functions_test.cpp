#include "driver/render/templates/functions/domino_fields.h"
#include "driver/render/templates/tests/expansion.h"

namespace thermdrv::testing {
namespace {

using namespace std::string_literals;

constexpr int kType = "PrinterType"_param;
constexpr int kFamily = "AdvancedDlg"_param;

TEST(TemplateFunctions, Numbers) {
  ExpectExpansions({
      {"{HEX(300)} {HEX2(0x1234)} {HEX3(-1)} {HEX4(255)} {HEXFINOTEX(0x3A)}",
       "2C 3412 FFFFF 000000FF 3:"},
      {"{BIN(258,2)}{BINMSB(258,2)}{BIN(-1,5)}{CHR(321)}", "\1\2\2\1\0\xFF\xFF\xFF\xFF"s + "A"},
      {R"({ASC("\xE9")} {LEN("ab")} {ABS(-3)} {MIN(1,-2)} {MAX(1,-2)})", "-23 2 3 -2 1"},
      {"{SIGN(1)}{SIGN(0)} {NumSign(-7,3)} {NumSign(0,0)}", "+- -007 +0"},
      {"{Log(0)} {Log(1)} {Log(12)} {Log(-8)}", "-1 0 3 3"},
      {R"({VAL(" -7x")} {VAL(4)} {MM10(125)} {MM10(120)} {MM10(-5)})", "-7 4 12.5 12 -0.5"},
  });
}

TEST(TemplateFunctions, EachPrinterTypeHasItsUnit) {
  ExpectExpansions(
      {
          {"{UX(203,0)}", "25", {{kType, 0}}},
          {"{UX(203,4)} {UX(0,-4)} {UROUND(100,0)} {UX(9999,3)}",
           "0254 0001 130 999",
           {{kType, 300}}},
          {"{UX(3050,0)}", "2542", {{kType, 1100}, {"HDPI"_param, 305}}},
          {"{UY(203,3)} {UY(-203,3)} {UX(0,-1)} {UROUND(9,0)}",
           "025.40 -025.39 0.01 2.00",
           {{kType, 750}}},
          {"{UROUND(9,0)}", "1.10", {{kType, 860}}},
          {"{UX(1000,0)} {UY(1000,0)}",
           "84.70 83.60",
           {{kType, 850}, {"VDPI"_param, 300}, {"ConstPar12"_param, 1}}},
          {"{UX(10,0)} {UY(10,0)}",
           "0.84 1.31",
           {{kType, 700}, {"ConstPar1"_param, 125}, {"ConstPar2"_param, 80}}},
          {"{UX(10,0)}", "1.25", {{kType, 700}, {"ConstPar4"_param, 8}}},
          {"{UX(203,5)}", "01000", {{kType, 955}}},
          {"{UY(1024,0)}", "1279", {{kType, 970}}},
          {"{UX(203,-4)}", "25", {{kType, 1140}}},
          {"{UX(203,0)}", "2540", {{kType, 1151}}},
          {"{UX(207,0)}",
           "102",
           {{kType, 100},
            {"HBoxRes"_param, 100},
            {"HPixPerBox"_param, 2},
            {"HOffsetIncrement"_param, 99}}},
          {"{UX(5,0)}", "0.00", {{kType, 850}, {"HDPI"_param, 0}}},
      },
      [](TestContext& context) {
        context.Set({{"HDPI"_param, 203}, {"VDPI"_param, 203}});
      });
}

TEST(TemplateFunctions, BarcodesAreMovedToThePrintersOrigin) {
  const auto origin = [](const std::string& typeAndPlace, const std::string& rest) {
    return "{PTXX(" + typeAndPlace + rest + ")},{PTXY(" + typeAndPlace + rest + ")}";
  };
  const auto barHeight = [](int family, int type, int module) {
    return Settings{{kFamily, family},       {"ID"_param, type},
                    {"xExp"_param, module},  {"height"_param, 100},
                    {"Flag"_param, 1},       {"HBoxRes"_param, 100},
                    {"HPixPerBox"_param, 2}, {"HOffsetIncrement"_param, 99}};
  };
  ExpectExpansions({
      {origin("6,500,25,", "200,50,0,0,0"), "500,1"},
      {origin("40,500,600,", "200,50,1,2,0"), "500,560"},
      {origin("28,500,600,", "200,50,2,0,0"), "450,600"},
      {origin("11,500,600,", "200,50,3,0,1"), "400,600"},
      {origin("2,500,600,", "200,50,3,0,0"), "450,600"},
      {"{OFFSETX(9,2,6)} {OFFSETX(9,2,1)} {OFFSETY(9,2,-1)} {OFFSETY(9,2,1)}", "7 9 11 7"},
      {"{BarHeight()}", "91", barHeight(211, 6, 2)},
      {"{BarHeight()}", "84", barHeight(216, 1, 2)},
      {"{BarHeight()}", "110", barHeight(202, 11, 4)},
      {"{MonarchRatio()}",
       "6",
       {{"ID"_param, 11}, {"xExp"_param, 3}, {"hiRat"_param, 3}, {"HDPI"_param, 203}}},
      {"{MonarchRatio()}", "8", {{"ID"_param, 11}, {"xExp"_param, 9}, {"hiRat"_param, 3}}},
      {"{MonarchRatio2D()}", "5", {{"ID"_param, 22}, {"xExp"_param, 4}, {"yExp"_param, 9}}},
  });
}

TEST(TemplateFunctions, Strings) {
  ExpectExpansions({
      {R"({MID("ABCDEF",2,3)} {MID("ABCDEF",2,0)} {MID("ABCDEF",2,5)}{MID("AB",0,-1)}{MID("AB",3,0)})",
       "CDE CDEF "},
      {R"({if(0)}{HEXSTR(MID("a"#3000,0,0))}{endif})", ""},
      {R"({HEXSTR("a"#2701)})", "error 2"},
      {R"({Trim("   ")}|{Trim("a ")}|{StripZero("a\000\000")}|{OrvOptions("R,M,")})", " |a|a|R,M"},
      {R"({Replace("a","b","banana")} {ToUpper("a\xE4z[")} {ToLower("AZ@")})",
       "bbnbnb A\xE4Z[ az@"},
      {R"({HEXSTR("A\xAB")} {HEXSTR2("\xAB")} {BIT6("\xFF")} {MONARCH_HEXSTR("A")})",
       "41AB :; \x7F\x43 ~065"},
      {R"({XMLDATA("a<&>\000b")}{XMLDATA16("<\000")})", "a&lt;&amp;&gt;&\0l\0t\0;\0"s},
      {R"({UTF8toASCII("€")}{UTF8toUnicode("€")}{Unicode("A")})", "\x80\xAC\x20\x41\0"s},
      {R"({Unicode("A")})", "\0A"s, {{kType, 801}}},
      {R"({IsUnicode("a")}{IsUnicode("ä")})", "01"},
      {R"({IsUnicode("ä")}{IsUnicode("漢")})", "01", {{kType, 1160}, {"ConstPar1"_param, 1}}},
      {R"({TR("\002\x1B\000A")})", "{^~A", {{kType, 1}, {"Switch5"_param, 1}}},
      {R"({TR("\eA\x1E")})", "<ESC>A<RS>", {{kType, 450}, {"RibbonSaver"_param, 1}}},
      {R"({TR("\001\002")})", "\1~", {{kType, 100}, {"ConstPar1"_param, 1}}},
      {R"({Escaping("^")}{FNCEncode("#\xBC")})",
       "^^##<FNC1>",
       {{"EscapingType"_param, 6}, {kFamily, 209}}},
      {R"({CC("^X")}{CC(",")}{CC("a")})", "\x1E\x1F"s + "a", {{"Switch2"_param, 1}}},
  });
}

TEST(TemplateFunctions, PictureRows) {
  ExpectExpansions({
      {R"({ZebraLine("\000\xFF\000\000")} {ZebraLine("\x11"*210)})",
       "H0HF, zY11",
       {{"Flag"_param, 0}}},
      {R"({ZebraLine("a")})", ":", {{"Flag"_param, 1}}},
      {R"({BlazeLine("aaaabcdd"+"e"*129)})", "\375a\1bc\377d\201e\0e"s},
      {R"({ITLLine("\000\000A\xFF"+"\000"*96)})", "000041+ *~* "},
      // The data is 02 01 00 41 42 7A. Its first three bytes are sent as control bytes.
      {R"({INTELHEX("AB",2,0x100,2)})", ";\x0F\"! \x0E"s + "ABz", {{"DrawMode"_param, 1}}},
      {R"({INTELHEX("AB",2,0,1)}{CharNum})",
       ";\x10\"ABBA\xF7"s + "16708",
       {{"CharNum"_param, 0x4142}}},
      {R"({INTELHEX("",2696,0,0)})", "error 2"},
      {R"({INTELHEADER("",64,65)})",
       ";\x0F*  * \x10"s + "A \x10@   ( \x0E" + "c",
       {{"DrawMode"_param, 1}}},
      {"{MID(BMPHeader(8,3,2),0,30)}{MID(BMPHeader(8,3,2),46,0)}",
       "BMF\0\0\0\0\0\0\0>\0\0\0(\0\0\0\3\0\0\0\2\0\0\0\1\0\1\0\2\0\0\0\0\0\0\0\0\0\0\0\xFF\xFF\xFF\0"s},
  });
}

TEST(TemplateFunctions, TheDocumentsName) {
  const struct {
    const char *Name, *Output;
  } cases[] = {
      {"C:\\a.b\\Microsoft Word - L.x.doc", "L.x"},
      {"/home/a.b/label.lbl", "label"},
      {"Lot 3/4", "Lot 3/4"},
  };
  TestContext context;
  for (const auto& c : cases) {
    context->DocNameAnsi = c.Name;
    EXPECT_EQ(Expanded(context, "{JobNameOnly()}"), c.Output);
  }
  EXPECT_EQ(Expanded(context, "{JobName()}"), "Lot 3/4");
  context->DocNameAnsi = "123456789";
  EXPECT_EQ(Expanded(context, "{UniqueName()}"), "31C3");
  context.Set(kType, 1010);
  context->DocNameAnsi = "my Label-1.v2";
  EXPECT_EQ(Expanded(context, "{JobName()}"), "MYLABEL1");
}

TEST(TemplateFunctions, TextsOfTheModel) {
  ExpectExpansions(
      {
          {"{FontEsc(1)} {FontName(1)} {FontID(1)} {FontEsc(2)}{FontID(0)}", "3,s Swiss 7 0"},
          {"{BarEsc(6)}{BarEsc(5)}", "B0"},
          {"{BarEsc(6)}", "B5", {{kType, 970}, {"hiRat"_param, 13}}},
          {"{CodepageEsc(204)}{CodepageEsc(-1)}", "last"},
          {"{EscStr(2,2)}{EscStr(2,4)}{EscStr(21,1)}{CustomEsc(2)}", "B\f\r\n"},
          {"{TwoColorEsc()}",
           "\0332S2V0120Y0045",
           {{"TCSupport"_param, 1}, {"TCSel3"_param, 3 << 30 | 120 << 15 | 45}}},
          {"{BiDirEsc(1)}{ONCOM()}{IsVesk()}{RTL()}",
           "\033##1101",
           {{"BiDir"_param, 1}, {"Flag"_param, 1 << 19}}},
      },
      [](TestContext& context) {
        context.AddFont({.Number = 7, .Family = "Swiss", .Esc = "3,s"});
        context->Model->Barcodes = {{.Type = 6, .Name = "B0", .Bound1 = 7}};
        context->Model->CodePages = {{{204, "", "first"}, {204, "", "last"}, {-1, "", "none"}}};
        context.SetTemplate("String2"_slot, "\\014\\r\\n|B|C");
      });
}

TEST(TemplateFunctions, CopiesAndCuts) {
  const char* cut = R"({CutNow("^D",2,";","none")})";
  ExpectExpansions(
      {
          {"{Quant(3)}", "005", {{"Quantity"_param, 5}}},
          {"{Quant(3)}", "002", {{"Quantity"_param, 5}, {"CutMultiply"_param, 1}}},
          {cut, "^D01;"},
          {cut, "none", {{"Cutter"_param, 2}}},
          {cut, "^D03;", {{"Quantity"_param, 9}}},
          {cut, "none", {{kFamily, 203}}},
          {"{CutterHook(3,7)}", "007"},
          {"{CopyCountHook(3,\"\")}", "error 7"},
      },
      [](TestContext& context) {
        context.Set("Cutter"_param, 3);
        context->PageNum = 2;
      });
}

TEST(TemplateFunctions, TellTheStateOfTheJob) {
  ExpectExpansions(
      {
          {"{ElementWidth()}x{ElementHeight()}", "30x10"},
          {"{PicNum()} {AZTECID()} {MCDisabled()}", "4 id -1"},
          {"{IsBiDir()}{CutUsed()}", "10"},
          {"{CutUsed()}", "1", {{"CutterUsed"_param, 5}}},
      },
      [](TestContext& context) {
        context->ElementRect = {35, 6, 5, 16};
        context->GraphicCount = 4;
        context->AztecId = "id";
        context->PrinterIsBidi = true;
      });
}

TEST(TemplateFunctions, ACustomCommandCannotCallItself) {
  TestContext context;
  CustomCommands& commands = context->DevMode.Private.Commands[0];
  commands = {{4, 4, 2, 4}, {"a{STRING(1)}{STRING(2)}", "b{STRING(1)}{1#9999}c", "sent", ",{1+1}"}};
  EXPECT_EQ(Expanded(context, "{STRING(1)} {STRING(2)} {STRING(3)}{STRING(5)} {STRING(4)}"),
            "ab ba  2,");
  context.Set("Switch1"_param, 1);
  EXPECT_EQ(Expanded(context, "{STRING(4)}"), ",2,");
}

TEST(TemplateFunctions, ClockOffsets) {
  ExpectExpansions(
      {
          {"{DateTime()}", "\033WPD05\033WPY01", {{"Flag"_param, 2}}},
          {"{DateTime()}", "\033WPH01", {{"Flag"_param, 1}}},
          {R"({DateTimeOrv("[DAY].[YY]")})", "[DAY:5,0,1].[YY:5,0,1]"},
          {R"({RTCOffsetImaje("%Y")})", "%d370Y"},
          {R"({RTCOffsetImaje("%Y")})", "%m12Y", {{"DateTimeOffset1"_param, 0}}},
          {R"({SUPRESS("PQRSTU1X")} {SUPRESS("PQRSTU3X")} {SUPRESS("PQRSTU4X")} {SUPRESS("PQRSTU9X")})",
           "PQR10000STU PQRS00000TU PQRST00000U PQRSTU00009"},
      },
      [](TestContext& context) {
        context.Set({{"DateTimeOffset1"_param, 5},
                     {"DateTimeOffset2"_param, 0},
                     {"DateTimeOffset3"_param, 1}});
      });
}

TEST(DominoFields, BecomeTextAndRecord) {
  const struct {
    const char *Fields, *Text;
    size_t At;
    std::string Bytes;
  } cases[] = {
      {"Batch {I:5,4,99999999999,-9,300}", "Batch 0005", 0,
       "\7\4"
       "999999999\xFF\xFF"},
      {"{T: DD.MM.YY D Q}", "EF.CD.IJ Q", 25, "\1\12"},
      {"a{SB1:\"HH:SS\",M,12}", "aAB:de", 13, "\2\5M012"},
      {"{FX:\"a b\",3}", "   ", 25, "\1\3\0\0a b\n\r"s},
      {"{FX:12345678901234567890abc,0}", "", 29, "12345678901234567890\nabc\n\r"},
      {"A{{B{F:Label,3}{T:a,b}{T:x", "A{B", 25, "\0\0\0\0\n\r"s},
  };
  for (const auto& c : cases) {
    const DominoMessage message = ParseDominoFields(c.Fields);
    EXPECT_EQ(message.Text, c.Text);
    EXPECT_EQ(message.Record.substr(c.At, c.Bytes.size()), c.Bytes) << c.Fields;
  }
}

}  // namespace
}  // namespace thermdrv::testing
