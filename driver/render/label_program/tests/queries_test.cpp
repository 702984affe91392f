#include <gtest/gtest.h>

#include "base/fixed_text.h"
#include "driver/modeldb/parameters/families.h"
#include "driver/render/label_program/private_escapes.h"
#include "driver/render/testing/escape_record.h"
#include "driver/render/testing/test_device.h"

namespace thermdrv {
namespace {

using namespace std::string_view_literals;
using testing::EscapeRecord;
using testing::Settings;
using Words = std::vector<int>;

class Printer : public testing::TestContext {
 public:
  explicit Printer(const Settings& settings = {}) : TestContext(settings) { UsePrivateMode(); }

  int32_t Ask(uint16_t number, EscapeRecord& record) {
    return PrivateEscapeDispatch(*this, number, record.View());
  }
};

TEST(PrivateEscapes, RefuseWhatIsTooShortWhateverItClaims) {
  Printer printer;
  EscapeRecord honest(11), liar(11), negative(12), longForm(16);
  liar.Words(0, {12});
  negative.Words(0, {0x8000});
  longForm.Words(0, {32});
  for (EscapeRecord* record : {&honest, &liar, &negative}) EXPECT_EQ(printer.Ask(2, *record), -1);
  EXPECT_EQ(printer.Ask(14, negative), 1);
  EXPECT_EQ(printer.Ask(10, longForm), -1);
  EXPECT_EQ(printer.Ask(6118, honest), 0);
  EXPECT_EQ(printer.Ask(18, honest), 0);

  testing::TestContext application;
  EXPECT_EQ(PrivateEscapeDispatch(application, 13, honest.View()), -1);
}

TEST(PrivateEscapes, AnswerCapabilities) {
  const struct {
    uint16_t Number;
    EscapeRecord Record;
    Settings Model;
    Words Expected;  // the answer from offset 2 on
  } cases[] = {
      {2,
       EscapeRecord(12),
       {{"IncEnabled"_param, 1}, {"IncMaxLength"_param, 30}},
       {1, 0, 0, 0, 30}},
      {2, EscapeRecord(12), {{"PrinterType"_param, 500}, {"Switch5"_param, 2}}, {2}},
      {3, EscapeRecord(8), {{"Cutter"_param, 4}, {"CutMultiply"_param, 1}}, {0, 4, 1}},
      {4, EscapeRecord(6), {{"DrawMode"_param, 4}, {"Download"_param, 5}}, {2, 1}},
      {8, EscapeRecord(8), {{"BarEnabled"_param, 4}, {"BarMaxCount"_param, 9}}, {1, 0, 9}},
      {10,
       EscapeRecord(32),
       {{"LnEnabled"_param, 1},
        {"PageWidth"_param, 40000},
        {"BoxMinHeight"_param, 2},
        {"BoxMaxRounded"_param, 8}},
       {1, 0, 0x7FFF, 2, 600, 20000, 300, 1, 0, 0, 0, 0, 8, 1, 0}},
      {11,
       EscapeRecord(20),
       {{"LnMaxWidth"_param, 90}, {"LnMaxThick"_param, 40000}, {"TransparentFill"_param, 1}},
       {0, 0, 90, 0, 600, 0x3FFF, 0, 0, 1}},
      {12,
       EscapeRecord(12),
       {{"InvMinWidth"_param, 3}, {"InvMaxHeight"_param, 7}},
       {0, 3, 800, 0, 7}},
      {17,
       EscapeRecord(24),
       {{"EllEnabled"_param, 1}, {"FillStyleFlags"_param, 6}},
       {1, 0, 800, 0, 600, 400, 1, 0, 0, 6, 0}},
      {6099,
       EscapeRecord(30),
       {{"MCFontEnabled"_param, 3}, {"MCCharUpper"_param, 255}},
       {1, 0, 0, 0, 0, 255, 0, 0, 0, 0, 1, 1}},
      {6112,
       EscapeRecord(62),
       {{"MCMaxExpansions"_param, 2}, {"MCRotFlag"_param, 5}, {"Orientation"_param, 1}},
       {0, 2, 1, 2, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 2, 1, 2, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0x1A}},
      {6117,
       EscapeRecord(24).Words(22, {4}),
       {{"MaxCopies"_param, 0x10002}, {"AdvancedDlg"_param, 226}},
       {2, 1, 0, 0, 0, 0, 0, 1, 0, 0, 5}},
      {6135, EscapeRecord(10), {{"NumColorsSide1"_param, 7}}, {0, 5}},
      {6135,
       EscapeRecord(14).Words(2, {1, 2}),
       {{"NumColorsSide2"_param, 2}, {"TCSel6"_param, 0xFF}},
       {1, 2, 0, 0, 0xFF, 0}},
      {6127, EscapeRecord(43).Words(2, {306}), {{"Cutter"_param, 3}}, {306, 2, 0, 0, 0, 3, 0, 509}},
      {6127,
       EscapeRecord(43).Words(2, {304}),
       {{"RotateOrient"_param, 2}},
       {304, 4, 0, 0, 0, 1, 0, 1523}},
      {6127, EscapeRecord(43).Words(2, {291}), {{"HorzUAMode"_param, 1}}, {291, 2, 0, 0, 0, 1}},
      {6127, EscapeRecord(43).Words(2, {291}), {}, {291, 2, 0, 0, 0, 0}},
      {6127, EscapeRecord(43).Words(2, {502, 9}), {}, {502, 0}},
      {6125, EscapeRecord(58).Words(2, {3, 9}), {}, {3, 0, 0, 8}},
      {6125, EscapeRecord(58).Words(2, {-1, 9, 9}), {}, {-1, 0, 9}},
  };
  for (auto c : cases) {
    EXPECT_EQ(Printer(c.Model).Ask(c.Number, c.Record), 1) << c.Number;
    EXPECT_EQ(c.Record.WordsAt(2, c.Expected.size()), c.Expected) << c.Number;
  }
}

TEST(PrivateEscapes, ReadAndSetParameters) {
  Printer printer;
  EXPECT_EQ(printer.Ask(6128, EscapeRecord(8).Words(2, {308}).Long(4, -7)), 1);
  EscapeRecord record(40);
  printer.Ask(6119, record.Bytes(4, "Darkness"));
  EXPECT_EQ(record.WordsAt(2, 1), Words{308});
  EXPECT_EQ(record.View().Long(36), -7);
  printer.Ask(6118, record.Words(2, {7}));
  EXPECT_EQ(record.View().Text(4, 32), "<UNKNOWN>");
  EXPECT_EQ(record.View().Long(36), 0);
}

TEST(PrivateEscapes, AValueListNeedsRoomThatIsReallyThere) {
  Printer printer;
  printer->Model->Strings[1] = "50,75";
  printer->Model->Strings[2] = "mm/s";
  EscapeRecord record(43);
  EXPECT_EQ(printer.Ask(6127, record.Words(2, {309}).Words(10, {1})), 1);
  EXPECT_EQ(record.WordsAt(10, 1), Words{11});
  EXPECT_EQ(printer.Ask(6127, record.Words(10, {12})), 0);
  EXPECT_EQ(printer.Ask(6127, record.Words(52, {0})), 1);
  EXPECT_EQ(record.View().Text(42, 12), "50|50|75|75");
  EXPECT_EQ(record.View().Text(18, 16), "mm/s");
}

TEST(PrivateEscapes, DescribeAShippedModel) {
  testing::TestDevice device;
  ASSERT_TRUE(device.Open(device.DevModeWith({}, true)));
  const auto ask = [&](uint16_t number, EscapeRecord& record) {
    return PrivateEscapeDispatch(device, number, record.View());
  };
  EscapeRecord info(76), protocol(28), times(64), font(128), formats(104), header(700);
  ask(6123, info);
  EXPECT_EQ(info.View().Text(2, 64), device->Model->PrinterName);
  EXPECT_EQ(info.WordsAt(66, 3), (Words{kIndustrial, 318, 5116}));
  ask(6133, protocol);
  EXPECT_EQ(protocol.View().Bytes(2, 14), "\x0A\0ORV\0\0\0\0\0ORV\0"sv);
  EXPECT_EQ(ask(15, times), 4);
  EXPECT_EQ(times.View().Text(16, 16), "HH:mm");
  EXPECT_EQ(ask(16, times), 0) << "nine dates need more room";
  EXPECT_EQ(ask(5, formats), 2);
  EXPECT_EQ(formats.View().Text(54, 16), "Digits");
  EXPECT_EQ(ask(6134, header), 1);
  EXPECT_EQ(header.WordsAt(0, 1), Words{700});

  EXPECT_EQ(ask(7, font.Bytes(4, "swiss 721")), 1);
  EXPECT_EQ(font.WordsAt(2, 1), Words{1});
  EXPECT_EQ(font.WordsAt(68, 6), (Words{1000, 1, 0, 1, 1, static_cast<int16_t>(0xFF01)}));
  EXPECT_EQ(font.WordsAt(120, 1), Words{30});
  EXPECT_EQ(ask(7, font.Bytes(4, "Times")), -1);
}

TEST(PrivateEscapes, ThePrintersWebAddressComesFromItsPort) {
  using platform::RegistryValue;
  testing::TestDevice device;
  ASSERT_TRUE(device.Open(device.DevModeWith({}, true)));
  device.Set("WebBrowser"_param, 1);
  device->Model->Strings[7] = "/status";
  const auto address = [&] {
    EscapeRecord record(517);
    PrivateEscapeDispatch(device, 6142, record.View());
    return std::to_string(record.View().Word(4)).append(record.View().Text(6, 256));
  };
  EXPECT_EQ(address(), "0");
  const std::u16string port =
      u"HKEY_LOCAL_MACHINE\\SYSTEM\\CurrentControlSet\\Control\\Print\\Monitors\\M\\Ports\\LPT1:";
  WriteRegistry(port, u"IPAddress", RegistryValue::Text(u""));
  WriteRegistry(port, u"HostName", RegistryValue::Text(u"dock"));
  EXPECT_EQ(address(), "1http://dock/status");
  WriteRegistry(port, u"IPAddress", RegistryValue::Text(u"10.0.0.7"));
  EXPECT_EQ(address(), "1http://10.0.0.7/status");
}

TEST(CutterOptions, AreListedByFamily) {
  const std::pair<Settings, const char*> cases[] = {
      {{}, ""},
      {{{"CutEnabled"_param, 1}, {"Cutter"_param, 2}}, "Cutter 1 306 2;"},
      {{{"AdvancedDlg"_param, 205}, {"SensorType"_param, 5}},
       "Batch Marker 0 310 5;Batch Separator 0 311 5;"},
      {{{"AdvancedDlg"_param, 201}}, "Cutter 1 306 0;Pause Printer 0 399 0;"},
  };
  for (const auto& [settings, expected] : cases) {
    EscapeRecord record(4 * 26);
    std::string rows;
    for (int row = 0, count = Printer(settings).Ask(6132, record); row < count; ++row) {
      rows += record.View().Text(26 * row + 2, 16);
      for (const int word : record.WordsAt(26 * row + 18, 3)) rows += ' ' + std::to_string(word);
      rows += ';';
    }
    EXPECT_EQ(rows, expected);
  }
}

TEST(CutterOptions, DecideTheQuantityOfTwelveLabels) {
  const struct {
    Settings Before;
    int Option, Value;
    Settings After;
  } cases[] = {
      {{{"Cutter"_param, 4}},
       0,
       0,
       {{"Quantity"_param, 12}, {"Cutter"_param, 0}, {"CutterUsed"_param, 0}}},
      {{}, 306, 3, {{"Quantity"_param, 12}, {"Cutter"_param, 3}, {"CutterUsed"_param, 1}}},
      {{{"CutMultiply"_param, 1}, {"AdvancedDlg"_param, 203}},
       1,
       3,
       {{"Quantity"_param, 4}, {"PrintMode"_param, 3}}},
      {{{"CutMultiply"_param, 1}, {"BatchCut"_param, 1}},
       0,
       0,
       {{"Quantity"_param, 1}, {"Cutter"_param, 12}}},
      {{{"AdvancedDlg"_param, 205}}, 311, 12, {{"SensorType"_param, 6}, {"CutterUsed"_param, 1}}},
      {{{"SensorType"_param, 5}}, 310, 2, {{"SensorType"_param, 0}}},
      {{{"AdvancedDlg"_param, 209}, {"Switch6"_param, 1}},
       384,
       1,
       {{"Switch6"_param, 0}, {"Switch7"_param, 1}}},
      {{{"Cutter"_param, 2}}, 337, 1, {{"PauseLabel"_param, 1}, {"Cutter"_param, 2}}},
      {{{"PrinterType"_param, 1100}, {"Switch4"_param, 1}},
       374,
       0,
       {{"Switch4"_param, 0}, {"Switch5"_param, 1}, {"Cutter"_param, 1}}},
  };
  for (const auto& c : cases) {
    Printer printer(c.Before);
    EXPECT_EQ(printer.Ask(6098, EscapeRecord(10).Long(2, 12).Words(6, {c.Option, c.Value})), 1);
    for (const auto& [number, value] : c.After)
      EXPECT_EQ(printer->Param(number), value) << c.Option << ' ' << GetParamName(number);
  }
}

TEST(JobSettings, AShorterRecordKeepsTheVariantAndDropsTheHooks) {
  Printer printer;
  printer.Ask(6120, EscapeRecord(170).Words(2, {4}).Words(84, {3}).Bytes(138, "cut"));
  EXPECT_EQ(base::TextOf(printer->JobInfo.CutterHook), "cut");
  printer.Ask(6120, EscapeRecord(90).Words(2, {1}).Bytes(4, "FORM").Words(84, {8}));
  EXPECT_EQ(printer->LabelProgramMode, 1);
  EXPECT_EQ(base::TextOf(printer->JobInfo.FormName), "FORM");
  EXPECT_EQ(printer->JobInfo.Variant, 3);
  EXPECT_EQ(base::TextOf(printer->JobInfo.CutterHook), "");

  EXPECT_EQ(printer.Ask(6143, EscapeRecord(522).Words(2, {2})), 0);
  EXPECT_EQ(printer->Param("CurrentRecallModes"_param), 2);
}

TEST(PrivateEscapes, ShapesFillTheAnnouncedRectangle) {
  const std::tuple<uint16_t, EscapeRecord, const char*> cases[] = {
      {6129, EscapeRecord(8).Long(4, 2), "line 5,6,30 2"},
      {6130, EscapeRecord(12).Words(2, {3}).Long(4, 2).Long(8, 4), "ellipse 5,6,30 3,2,4"},
      {6131, EscapeRecord(4).Words(2, {1}), "inverse 5,6,30 1"},
  };
  for (auto [number, record, expected] : cases) {
    Printer printer;
    printer.SetTemplate("HorzLine"_slot, "line {x},{y},{width} {LineStyle}");
    printer.SetTemplate("Ellipse"_slot, "ellipse {x},{y},{width} {xThick},{LineStyle},{FillStyle}");
    printer.SetTemplate("Inverse"_slot, "inverse {x},{y},{width} {Flag}");
    printer.Ask(6095, EscapeRecord(36).Words(8, {5, 6, 35, 16}));
    EXPECT_EQ(printer.Ask(number, record), -1) << "no page is being composed";
    printer->PageState = PageStage::Elements;
    EXPECT_EQ(printer.Ask(number, record), 1);
    EXPECT_EQ(printer.TakeQueued(), expected);
  }
}

TEST(JobSettings, ReachTheRecordsThatThePageReads) {
  Printer printer;
  EscapeRecord overlay = EscapeRecord(16).Words(2, {0, 1, 0, 9});
  printer.Ask(6124, overlay);
  EXPECT_EQ(printer->OverlayControl.SendEnd, 1);
  EXPECT_EQ(overlay.View().Word(8), 0);
  printer.Ask(6136, EscapeRecord(144).Words(8, {3}));
  EXPECT_EQ(int{printer->RfidJobRecord.RetryNum}, 3);
  printer.Ask(6137, EscapeRecord(718).Bytes(592, "N"));
  EXPECT_EQ(printer->MonitorJobRecord.Names[0], 'N');
  printer.Ask(6138, EscapeRecord(140).Long(6, 70000));
  EXPECT_EQ(uint32_t{printer->MonitorCountRecord.Quantity}, 70000u);
  printer.Ask(6140, EscapeRecord(323).Words(64, {2}).Bytes(322, "42\0"sv));
  EXPECT_EQ(printer->Rfid.EpcTable.substr(322, 2), "42");
}

TEST(RfidDefinitions, AreKeptByAreaOrIndex) {
  Printer printer;
  const RfidData& data = printer->Rfid;
  printer.Ask(6126, EscapeRecord(153).Words(8, {3}).Long(20, 4).Bytes(152, "EPC\0"sv));
  EXPECT_EQ(data.Field(4).Data(), "EPC");
  printer.Ask(6126, EscapeRecord(21).Words(6, {5, 3}).Bytes(20, "old"));
  EXPECT_EQ(RfidBlock(data.IndexedBlocks[5]).Data(), "old");
  EXPECT_EQ(printer.Ask(6126, EscapeRecord(153).Words(6, {130})), 1);
  EXPECT_EQ(printer.Ask(6126, EscapeRecord(153).Words(6, {6, 999})), 0);
  EXPECT_EQ(std::ranges::count(data.IndexedBlocks, ""), 129);

  EscapeRecord field(314);
  EXPECT_EQ(printer.Ask(6141, field), -1);
  printer->Model->RfidFieldTypes = {{.Index = 2, .BlockSize = 4}, {.Index = 3, .BlockSize = 8}};
  EXPECT_EQ(printer.Ask(6141, field.Words(0, {314, 0, 3})), 1);
  EXPECT_EQ(field.WordsAt(0, 5), (Words{314, 1, 3, 0, 8}));
}

}  // namespace
}  // namespace thermdrv
