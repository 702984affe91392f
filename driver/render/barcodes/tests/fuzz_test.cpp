// Sends random records to the barcode code. Build with sanitizers to find the most errors.
#include "driver/render/barcodes/font_text.h"
#include "driver/render/rfid/rfid_commands.h"
#include "driver/render/testing/hostile_context.h"
#include "driver/render/testing/test_barcodes.h"

namespace thermdrv::testing {
namespace {

template <typename Form>
std::string RandomBarcode(int type, Dice& dice) {
  std::string bytes = dice.Record(sizeof(Form));
  return BarcodeRecord(type, ViewOf(bytes).Get<Form>(0), dice.Bytes());
}

TEST(BarcodeFuzz, AnyRecordOrFontInAnyState) {
  constexpr std::string (*kForms[])(int, Dice&) = {
      RandomBarcode<LinearRecord>,     RandomBarcode<ShortLinearRecord>,
      RandomBarcode<Pdf417Record>,     RandomBarcode<ShortPdf417Record>,
      RandomBarcode<DataMatrixRecord>, RandomBarcode<MaxiCodeRecord>,
      RandomBarcode<AztecRecord>,      RandomBarcode<QrRecord>,
      RandomBarcode<RssRecord>,        RandomBarcode<StackedRssRecord>};
  Dice dice;
  std::vector<int> drawn(std::size(kBarcodeTypeNames) + 1);
  for (int round = 0; round < 100; ++round) {
    TestContext context(
        {}, {{"PDF417"_slot, "{Data}"}, {"Barcode"_slot, "{Data}"}, {"RFIDBlock"_slot, "{Data}"}});
    MakeHostile(context, dice);
    context.AddFont({.Family = "SATO OCR B"});
    for (int16_t type = 1; type < std::ssize(drawn); ++type) {
      context->Model->Barcodes = {{0, type, 0, "", dice.Number(), dice.Number(), dice.Number(),
                                   dice.Number(), dice.Number(), dice.Number(),
                                   static_cast<uint32_t>(dice.Number())}};
      for (const auto form : kForms) {
        std::string record = form(type, dice);
        try {
          drawn[type] += DrawBarcodeObject(
              context, {dice.Number(), dice.Number(), dice.Number(), dice.Number()},
              ViewOf(record));
        } catch (const ShortRecord&) {
          // The forms are told apart by their length. A random record may be taken for another form
          // and prove too short.
        }
      }
      std::string settings = dice.Record(sizeof(BarcodeFontRecord));
      auto font = ViewOf(settings).Get<BarcodeFontRecord>(0);
      font.Type = type;
      context->BarcodeTextRuns = {{.Font = AddBarcodeFont(context, font),
                                   .X = dice.Number(),
                                   .YExp = dice.Number(),
                                   .Map = true,
                                   .Text = dice.Bytes()}};
      FlushBarcodeTexts(context, 0);
    }
    LoadRfidJobParams(context);
    SendRfidWrite(context);
    SendRfidRead(context);
  }
  for (size_t type = 1; type < drawn.size(); ++type)
    EXPECT_GT(drawn[type], 0) << kBarcodeTypeNames[type - 1];
}

}  // namespace
}  // namespace thermdrv::testing
