#include "driver/render/label_program/tests/label_program.h"

#include <gmock/gmock.h>

#include <regex>

#include "driver/render/label_program/private_escapes.h"
#include "driver/render/testing/hostile_context.h"
#include "driver/render/testing/test_device.h"

namespace thermdrv {
namespace {

using namespace std::string_literals;
using namespace testing;
using ::testing::AllOf;
using ::testing::EndsWith;
using ::testing::StartsWith;

EscapeRecord Text(std::string_view text, int width = 0, int height = -50) {
  return EscapeRecord(47)
      .Bytes(2, "Swiss 721")
      .Words(34, {width, height, 0, 0, 0, static_cast<int>(text.size())})
      .Bytes(46, text);
}

// Extends a shipped printer with commands for variables, tags and font downloads.
void AddCommands(TestDevice& device) {
  device.Set(
      {{"SendVariables"_param, 0xF}, {"MCFontEnabled"_param, 1}, {"MCCharLower"_param, 'A'}});
  device.SetTemplate("Variable"_slot, R"(V {VarName(ID)}={VarDefault(ID)},{CountStart}\r\n)");
  device.SetTemplate("RFIDBlock"_slot, R"(RFID {offset}:{Data}\r\n)");
  device.SetTemplate("DlFontStart"_slot, R"(d FNT;{Data}\r\n)");
  device.SetTemplate("DlCharData"_slot, R"({CHR(CharNum)}={HEXSTR(Data)}\r\n)");
  device->Model->MemoryCards[1] = {"Card", 4096, kCardSlot};
  device->Model->StoredGraphics = {{1, 4, "Logo", 8, 2}};
}

void Download(LabelProgram& program) {
  program.Send(6109, EscapeRecord(281).Words(260, {8, 2, 1, 4}).Bytes(280, "\x0F\x33"));
  program.Send(6104, EscapeRecord(53).Bytes(4, "Own"));
  EscapeRecord pass(16);
  for (int passes = 0; passes < 5 && program.Send(6105, pass) == 1 && pass.View().Word(6); ++passes)
    program.Send(
        6106,
        EscapeRecord(31).Words(6, {'A'}).Words(13, {8, 1, 1}).Words(29, {1}).Bytes(31, "\x7E"));
}

void PrintTwoLabels(LabelProgram& program) {
  // A packed picture of eight rows with the byte 0x0F.
  const auto picture =
      EscapeRecord(15).Words(2, {8, 8, 1, 1}).Long(10, 5).Bytes(14, "M\x0FM\x07\x01");
  for (const std::string& number : {"41"s, "42"s}) {
    const auto barcode =
        EscapeRecord(20).Words(2, {6, 118}).Bytes(6, "\1\3\3").Words(17, {2}).Bytes(19, number);
    program.Send(6098, EscapeRecord(10).Long(2, number == "41" ? 1 : 3));
    program.Send(6126, EscapeRecord(153).Words(6, {2, 2}).Bytes(152, number + '\0'));
    program.PrintLabel(
        {{302, true, {0, 0, 1181, 590}, 6096, EscapeRecord(6).Words(2, {12, 12})},
         {305, true, {0, 118, 1181, 124}, 0, EscapeRecord(2)},
         {308, true, {118, 236, 126, 238}, 6114, EscapeRecord(16).Words(4, {4, 0, 0, 0, 1, 1})},
         {303, true, {944, 472, 952, 480}, 6116, picture},
         {301, false, {118, 24, 590, 82}, 6115, Text("Lot " + number), 1},
         {301, false, {590, 24, 900, 82}, 6115, Text("DD.MM.YY"), -1, kDateField},
         {304, false, {118, 354, 590, 472}, 6097, barcode}},
        {{kCounterVariable, 1, "Lot", number}});
  }
}

TEST(LabelProgram, PrintsTwoLabelsWithVariablesTagsAndDownloads) {
  TestDevice device;
  ASSERT_TRUE(device.Open(device.DevModeWith({}, true)));
  AddCommands(device);
  device.Engine().StartDoc(u"Lots");
  device.Engine().StartPage();
  LabelProgram program(device.Engine());
  Download(program);
  PrintTwoLabels(program);

  // Removes the pictures' data and the page settings, which other tests cover.
  const std::regex left(
      "\x1B:[^\x1B]*\x1B"
      "end-of-data\r\n|[SHO] [^\r]*\r\n|\r");
  EXPECT_EQ(std::regex_replace(device.EndDocument(), left, ""), R"(d PCX;G1004
d FNT;Own
A=7E
m m
zO
d IMG;1C9D000
J Lots
V Lot=41,41
B9.99,29.97,0,code39,9.99,0.25,3;41
T9.99,6.01,0,3,4.23;Lot 41
T49.95,6.01,0,3,4.23;[DAY02].[MONTH02].[YY]
I79.93,39.96,0,1,1;1C9D000
G0.00,0.00,0;R:99.99,49.95,1.02,1.02
G0.00,9.99,0;R:99.99,0.51[F:100%]
I9.99,19.98,0,1,1;G1004
RFID 2:41
A 1
J Lots
V Lot=42,42
B9.99,29.97,0,code39,9.99,0.25,3;42
T9.99,6.01,0,3,4.23;Lot 42
T49.95,6.01,0,3,4.23;[DAY02].[MONTH02].[YY]
I79.93,39.96,0,1,1;1C9D000
G0.00,0.00,0;R:99.99,49.95,1.02,1.02
G0.00,9.99,0;R:99.99,0.51[F:100%]
I9.99,19.98,0,1,1;G1004
RFID 2:42
A 3
e IMG;1C9D000
)");
}

// The printer keeps each stored graphic (numbers from 1000 on), so new numbers for each label would
// fill its memory.
TEST(LabelProgram, AChangingPictureReplacesItsLastVersionInThePrinter) {
  TestDevice device;
  ASSERT_TRUE(device.Open(device.DevModeWith({}, true)));
  device.Engine().StartDoc(u"Lots");
  device.Engine().StartPage();
  LabelProgram program(device.Engine());
  const auto picture = EscapeRecord(15).Words(2, {8, 1, 1}).Long(10, 1).Bytes(14, "\x0F");
  for (int label = 0; label < 1001; ++label) {
    device.TakeOutput();
    program.PrintLabel({{303, false, {0, 0, 8, 1}, 6116, picture}}, {});
  }
  EXPECT_THAT(device.EndDocument(), AllOf(StartsWith("d IMG;1C9D000\r\n"),
                                          EndsWith(";1C9D000\r\nA 1\r\ne IMG;1C9D000\r\n")));
}

TEST(LabelProgram, SizesBecomeTheFactorsOfAFixedFont) {
  const std::tuple<int, int, const char*> cases[] = {
      {0, 30, "2,2"}, {0, -30, "3,3"}, {24, 5, "3,1"}, {7, 36, "3,3"}};
  for (const auto& [width, height, expected] : cases) {
    TestContext context({{"FontTopPos"_param, 1}}, {{"Text"_slot, "{xExp},{yExp}"}});
    context.UsePrivateMode();
    context.AddFont({.Family = "Swiss 721", .Height = 12, .Width = 8, .IntLeading = 2});
    EXPECT_EQ(PrivateEscapeDispatch(context, 6115, Text("a", width, height).View()), 1);
    EXPECT_EQ(context.TakeQueued(), expected);
  }
}

// These fuzz tests pass if nothing crashes or hangs. Build with sanitizers to find more errors.

uint16_t AnySubFunction(Dice& dice) {
  return static_cast<uint16_t>(dice.Below(5) == 0 ? 2 + dice.Below(16) : 6094 + dice.Below(51));
}

void Spoil(std::vector<uint8_t>& bytes, Dice& dice) {
  constexpr size_t kWhereMostFieldsAre = 56;
  const size_t range = dice.Below(2) ? std::min(bytes.size(), kWhereMostFieldsAre) : bytes.size();
  RecordView(bytes).PutWord(dice.Below(range - 1), dice.Number());
}

// Cuts the record at a random length. The copy has exactly that size, so that a sanitizer detects
// reads behind it.
void Cut(std::vector<uint8_t>& bytes, Dice& dice) {
  bytes = std::vector(bytes.begin(), bytes.begin() + dice.Below(bytes.size()));
}

void SendRandomRecord(LabelProgram& program, Dice& dice) {
  constexpr int kSizes[] = {6, 16, 60, 170, 400, 900, 2400};
  const int size = dice.Pick(kSizes);
  EscapeRecord record = EscapeRecord(size).Bytes(2, dice.Record(size - 2));
  if (dice.Below(2)) record.Words(2, {0, dice.Below(2) ? 4 : 0});
  program.Send(AnySubFunction(dice), record);
}

TEST(Fuzz, EscapeRecords) {
  Dice dice;
  TestDevice device;
  const DriverDevMode devMode = device.DevModeWith({}, true);
  for (int round = 0; round < 150; ++round) {
    ASSERT_TRUE(device.Open(devMode));
    AddCommands(device);
    if (dice.Below(2)) MakeHostile(device, dice);
    device.Engine().StartDoc(u"Fuzz");
    device.Engine().StartPage();
    LabelProgram program(device.Engine());
    program.Tamper = [&](std::vector<uint8_t>& escape) {
      if (dice.Below(6) == 0) Spoil(escape, dice);
      if (dice.Below(40) == 0) Cut(escape, dice);
    };
    for (int i = 0; i < 10; ++i)
      program.Send(6128,
                   EscapeRecord(8)
                       .Words(2, {dice.Below(2) ? 300 + dice.Below(118) : 800 + dice.Below(110)})
                       .Long(4, dice.Number()));
    Download(program);
    for (int i = 0; i < 100; ++i) SendRandomRecord(program, dice);
    PrintTwoLabels(program);
    EXPECT_TRUE(device.Engine().EndPage() && device.Engine().EndDoc());
  }
}

void DrawPage(platform::DeviceContext& engine) {
  engine.StartDoc(u"Fuzz");
  engine.StartPage();
  engine.FillRect({5, 5, 60, 9}, {});
  engine.FillRect({5, 20, 60, 40}, {0x808080});
  engine.DrawText({u"Lot", {u"Swiss 721", 30, 30, 1}, {50, 90}});
  EXPECT_TRUE(engine.EndPage() && engine.EndDoc());
}

TEST(Fuzz, DevModes) {
  Dice dice;
  for (const char* model : {"ORVT104L300", "ORVX104300", "ORVH80203"}) {
    TestDevice device(model);
    int opened = 0;
    for (int round = 0; round < 50; ++round) {
      DriverDevMode devMode = device.DevModeWith();
      for (int i = dice.Below(12); i > 0; --i)
        SetDevModeParam(devMode, kJobParams.First + dice.Below(kJobParams.Names.size()),
                        dice.Number());
      for (CustomCommands& commands : devMode.Private.Commands) {
        commands.Kinds[dice.Below(4)] = dice.Below(6);
        ("{STRING(" + dice.Bytes()).copy(commands.Texts[dice.Below(4)], sizeof commands.Texts[0]);
      }
      std::vector<uint8_t> bytes(BytesOf(devMode).begin(), BytesOf(devMode).end());
      for (int i = dice.Below(8); i > 0; --i) Spoil(bytes, dice);
      // Sometimes changes the sizes and versions of the public part, or the counts at the end of
      // the private part.
      if (dice.Below(4) == 0) RecordView(bytes).PutWord(64 + 2 * dice.Below(16), dice.Number());
      if (dice.Below(4) == 0) RecordView(bytes).PutWord(1692 + 2 * dice.Below(4), dice.Number());
      // A DEVMODE with this version is accepted without a checksum.
      if (dice.Below(4))
        RecordView(bytes).PutWord(offsetof(DriverDevMode, Private.CreatorVersion), 0);
      if (dice.Below(10) == 0) Cut(bytes, dice);
      if (!device.Open(bytes)) continue;
      ++opened;
      DrawPage(device.Engine());
    }
    EXPECT_GT(opened, 25) << "most rounds must get as far as a page";
  }
}

TEST(Fuzz, PagesOfEveryFamily) {
  Dice dice;
  TestDevice device;
  const DriverDevMode devMode =
      device.DevModeWith({{"PageWidth"_param, 200}, {"PageHeight"_param, 100}});
  for (int round = 0; round < 150; ++round) {
    ASSERT_TRUE(device.Open(devMode));
    MakeHostile(device, dice);
    device->DevMode.Private.TrailerVersion = 0;
    DrawPage(device.Engine());
  }
}

}  // namespace
}  // namespace thermdrv
