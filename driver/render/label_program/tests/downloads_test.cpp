#include <gtest/gtest.h>

#include "driver/render/label_program/private_escapes.h"
#include "driver/render/testing/escape_record.h"
#include "driver/render/testing/test_context.h"

namespace thermdrv {
namespace {

using testing::EscapeRecord;
using testing::Settings;

// A printer whose second slot can hold a memory card. The card contains font 7 and graphic 4.
class CardPrinter : public testing::TestContext {
 public:
  explicit CardPrinter(const Settings& settings = {})
      : TestContext(settings,
                    {{"DlFontStart"_slot, "Start {MCID},{ID},{Rot},{Data};"},
                     {"DlCharHeader"_slot, "Header {CharNum},{x},{width}x{height},{offset};"},
                     {"DlCharLine"_slot, "{HEXSTR(Data)};"},
                     {"DlFontEnd"_slot, "End {Rot};"},
                     {"DlFontDelete"_slot, "Delete {MCID},{ID};"},
                     {"DlGrStart"_slot, "Graphic {MCID},{ID},{width}x{height},{Size}:"},
                     {"DlGrRecall"_slot, "Recall {ID},{x},{y},{Rot},{xExp},{Flag};"},
                     {"DlGrDelete"_slot, "Delete {MCID},{ID};"},
                     {"MCFormat"_slot, "Format {MCID},{Data};"},
                     {"MCStatus"_slot, "Status {MCID};"},
                     {"MCText"_slot, "{y}:{Data};"},
                     {"EndPage"_slot, "Print {Quantity}"}}) {
    UsePrivateMode();
    PrinterModel& model = *Pdev().Model;
    model.DataFilePath = FRoot / "model.DAT";
    model.MemoryCards[0] = {"RAM", 9000, kMemorySlot};
    model.MemoryCards[1] = {"Card", 100, kCardSlot, 5, "A"};
    model.StoredGraphics = {{1, 4, "Logo", 30, 10}};
    AddFont({.Number = 7, .CardSlot = 1, .Family = "Own", .Height = 12});
  }

  int32_t Ask(uint16_t number, EscapeRecord& record) {
    return PrivateEscapeDispatch(*this, number, record.View());
  }
  const base::testing::TemporaryRoot FRoot;
};

// Returns the record of a character that is three dots wide and two high.
EscapeRecord Character(int code) {
  return EscapeRecord(31)
      .Words(6, {code})
      .Words(13, {3, 2, 1})
      .Words(29, {2})
      .Bytes(31, "\xC0\x20");
}

TEST(FontDownload, SendsHeadersThenBitmapsUprightAndTurnedAsTheModelAsks) {
  const std::string upright =
      "Start 1,9,0,Own;Header 65,0,3x2,0;Header 66,17,0x0,2;Header 67,0,3x2,2;C0;20;C0;20;";
  const std::string turned =
      "Start 1,9,1,Own;Header 65,0,2x3,0;Header 66,17,0x0,3;Header "
      "67,0,2x3,3;40;80;80;40;80;80;End 1;";
  const std::pair<int32_t, std::string> cases[] = {
      {1, upright + "End 0;"}, {2, turned}, {3, upright + "End 1;" + turned}};
  for (const auto& [mode, expected] : cases) {
    CardPrinter printer({{"MCFontEnabled"_param, mode}, {"MCCharLower"_param, 65}});
    printer.Ask(6104, EscapeRecord(53).Bytes(4, "Own").Words(41, {9}));
    for (EscapeRecord pass(16); printer.Ask(6105, pass) == 1 && pass.View().Word(6);)
      for (const int code : {'A', 'C'}) {
        EscapeRecord character = Character(code);
        EXPECT_EQ(printer.Ask(6106, character), 1);
      }
    EXPECT_EQ(printer.TakeOutput(), expected);
  }
}

TEST(FontDownload, RefusesCharactersWhoseSizesDoNotAgree) {
  CardPrinter printer({{"MCFontEnabled"_param, 2}, {"MCCharLower"_param, 32}});
  EXPECT_EQ(printer.Ask(6106, Character('A').Words(2, {0})), 0) << "before the start";
  printer.Ask(6105, EscapeRecord(16).Words(2, {0}));
  printer.TakeOutput();
  for (const auto& [offset, value] :
       {std::pair{6, 31}, {29, 0}, {29, 3}, {13, 9}, {15, 3}, {15, -1}})
    EXPECT_EQ(printer.Ask(6106, Character('A').Words(offset, {value})), 0) << offset;
  EXPECT_EQ(printer.TakeOutput(), "");
}

TEST(MemoryCards, CommandsNameWhatIsOnTheCard) {
  const std::tuple<uint16_t, EscapeRecord, int32_t, const char*> cases[] = {
      {6102, EscapeRecord(6), 1, "Format 1,Card;"},
      {6102, EscapeRecord(6).Words(2, {3}), 0, ""},
      {6103, EscapeRecord(6), 1, "Status 1;"},
      {6107, EscapeRecord(6).Words(4, {7}), 1, "Delete 1,1;"},
      {6107, EscapeRecord(6).Words(4, {8}), 0, ""},
      {6108, EscapeRecord(6).Words(4, {7}), 1,
       "10:Own;22:ABCDEFGHIJKLMNOPQRSTUVWXYZ;34:abcdefghijklmnopqrstuvwxyz;46:0123456789;Print 1"},
      {6108, EscapeRecord(10).Words(4, {7, 2}).Bytes(8, "Hi"), 1, "10:Hi;Print 1"},
      {6110, EscapeRecord(6).Words(4, {4}), 1, "Delete 1,1004;"},
      {6111, EscapeRecord(6).Words(4, {4}), 1, "Recall 1004,10,10,0,1,4;Print 1"},
      {6114, EscapeRecord(16).Words(4, {4, 1, 0, 1, 2, 1}), 1, "Recall 1004,0,60,1,2,6;"},
      {6109, EscapeRecord(380).Words(260, {80, 10, 10}), 0, ""},  // needs the whole card
      // Needs more data than the record has.
      {6109, EscapeRecord(281).Words(260, {8, 9, 1}), 0, ""},
  };
  for (auto [number, record, result, expected] : cases) {
    CardPrinter printer({{"Quantity"_param, 5}});
    EXPECT_EQ(printer.Ask(number, record), result) << number;
    const std::string written = printer.TakeOutput();
    EXPECT_EQ(written.empty() ? printer.TakeQueued() : written, expected) << number;
  }
}

TEST(MemoryCards, AGraphicForAPrinterThatCountsUpwardsIsTurnedOver) {
  CardPrinter printer({{"TopDown"_param, 1}});
  EscapeRecord record = EscapeRecord(281).Words(260, {4, 2, 1, 6}).Bytes(280, "\x10\x20");
  EXPECT_EQ(printer.Ask(6109, record), 1);
  EXPECT_EQ(record.View().Word(268), 2);
  const std::string sent = printer.TakeOutput();
  EXPECT_TRUE(sent.starts_with("Graphic 1,1006,32x2,134:\x0A")) << sent;
  EXPECT_TRUE(sent.ends_with("\x2F\xC3\xFF\x1F\xC3\xFF"));
}

TEST(MemoryCards, AreListedWithTheirImagesAndGraphics) {
  CardPrinter printer;
  for (const char* file : {"C:\\cards\\Fonts.v2.mmf", "/home/a.b/Fonts.v2.mmf"}) {
    EscapeRecord image = EscapeRecord(524).Bytes(4, file);
    EXPECT_EQ(printer.Ask(6101, image), 1);
    EXPECT_EQ(image.View().Text(260, 256), (printer.FRoot / "Fonts.v2.MMF").string());
  }
  EXPECT_EQ(printer.Ask(6101, EscapeRecord(524).Words(2, {-2})), -1);

  EscapeRecord images(2322), slots(818), graphics(266);
  printer.Ask(6100, images);
  EXPECT_EQ(images.View().Text(2, 33), "Card");
  EXPECT_EQ(images.View().Text(266, 256), (printer.FRoot / "Fonts.v2.MMF").string());
  printer.Ask(6122, slots);
  EXPECT_EQ(slots.View().Word(266), 5);
  EXPECT_EQ(slots.View().Text(282, 33), "A");
  EXPECT_EQ(printer.Ask(6113, graphics), 1);
  EXPECT_EQ(graphics.View().Text(4, 256), "Logo");
  EXPECT_EQ(graphics.WordsAt(260, 3), (std::vector{30, 10, 4}));
}

TEST(MemoryCards, AnImageNameGoesIntoTheDevModeThatTheRecordCarries) {
  CardPrinter printer;
  EscapeRecord record = EscapeRecord(524).Bytes(4, "Fonts").Words(516, {2});
  record.Bytes(524, {reinterpret_cast<const char*>(&printer->DevMode), sizeof printer->DevMode});
  EXPECT_EQ(printer.Ask(6101, record), 1);
  EXPECT_STREQ(record.View().Get<DriverDevMode>(524).Private.CardImages[1], "Fonts");
  EXPECT_STREQ(printer->DevMode.Private.CardImages[1], "");
}

}  // namespace
}  // namespace thermdrv
