#include "driver/modeldb/parameters/families.h"
#include "driver/modeldb/storage/printer_data.h"
#include "driver/ui/lists/font_lists.h"
#include "driver/ui/testing/test_printer.h"

namespace thermui::testing {
namespace {

// Adds a font, opens it again and closes it with OK, which must change nothing.
BarcodeFontRecord DefineFont(TestPrinter& printer, const QString& symbology, const Script& fill) {
  std::string stored[2];
  const Script define = [&](WindowDriver& dialog) {
    dialog.Type(101, "New " + symbology);
    dialog.Choose(102, symbology);
    fill(dialog);
    dialog.Photograph("109_" + symbology);
    dialog.Click(kOk);
  };
  printer.DocumentSheet([&](WindowDriver& sheet) {
    for (const bool again : {false, true}) {
      sheet.TurnTo(kBarcodeFontsPage);
      sheet.Click(again ? 104 : 101,
                  {again ? [](WindowDriver& dialog) { dialog.Click(kOk); } : define});
      sheet.TurnTo(kOptionsPage);
      const BarcodeFontRecord font = printer.Model()->BarcodeFonts.back();
      for (const BarcodeFontField& field : BarcodeFontFields(font.Kind))
        stored[again].append(field.Key).append(std::to_string(field.ValueIn(font)));
    }
  });
  EXPECT_EQ(stored[0], stored[1]);
  return printer.Model()->BarcodeFonts.back();
}

}  // namespace

TEST(BarcodeFonts, TheDefaultsAreStoredOnceAndDeletingRenumbers) {
  TestPrinter printer;
  printer.DeviceSheet([&](WindowDriver& sheet) {
    sheet.TurnTo(kBarcodeFontsPage);
    EXPECT_EQ(ReadPrinterNumber(printer.Handle(), kBarcodeFontsKey, "BarcodeFontNum"), 4u);
    sheet.Choose(105, 1);
    EXPECT_EQ(sheet.Text(111), "Barcode Code 39 - Barcode CODE39, y dimension 20mm, x dimension 3");
    sheet.Click(101, {[](WindowDriver& dialog) {
                  dialog.Click(kOk, {ExpectMessage("Please enter font name")});
                  dialog.Type(101, "barcode qr  ");
                  dialog.Click(kOk, {ExpectMessage("Font name already used")});
                }});
    sheet.Click(103);
  });
  const std::string key = kBarcodeFontsKey;
  EXPECT_EQ(ReadPrinterText(printer.Handle(), key + '1', "Name"), "Barcode EAN-13");
  EXPECT_FALSE(ReadPrinterText(printer.Handle(), key + '3', "Name"));
}

TEST(BarcodeFonts, EachKindStoresItsSettings) {
  TestPrinter printer(Family(kCompact));
  const auto linear = DefineFont(printer, "CODE39", [](WindowDriver& dialog) {
    dialog.Click(226);
    dialog.Type(202, "12.7");
    dialog.Choose(205, "2");
    EXPECT_EQ(dialog.Text(225), "10 mils");
    dialog.Choose(227, "2:5");
    for (const int choice : {105, 107, 220}) dialog.Click(choice);
    EXPECT_FALSE(dialog.IsShown(302) || dialog.IsShown(706) || dialog.IsEnabled(222));
  });
  EXPECT_EQ(std::tuple(linear.UseHeight, linear.JoinMode, linear.Linear.Height, linear.Linear.Ratio,
                       linear.Linear.Expansion, linear.Linear.Flags),
            std::tuple(0, 2, 102, 0x02050205, 2, 0x820));

  const auto micro = DefineFont(printer, "MICRO PDF", [](WindowDriver& dialog) {
                       dialog.Type(310, "7");
                       EXPECT_EQ(dialog.Text(310), "4");
                       dialog.Type(310, "2");
                       dialog.Type(308, "25");
                       EXPECT_EQ(dialog.Text(308), "8");
                       dialog.Type(308, "26");
                     }).Pdf417;
  EXPECT_EQ(std::tuple(micro.Columns, micro.Rows, micro.Height), std::tuple(26, 2, 2));

  const auto matrix = DefineFont(printer, "DATAMATRIX", [](WindowDriver& dialog) {
                        EXPECT_EQ(dialog.Items(404).last(), "48 x 16");
                        dialog.Choose(404, "32 x 8");
                        dialog.Choose(408, "140");
                        EXPECT_EQ(dialog.Items(404)[1], "17 x 17");
                        dialog.Choose(406, "03");
                      }).DataMatrix;
  EXPECT_EQ(std::tuple(matrix.Columns, matrix.Rows, matrix.ECC, matrix.FormatID),
            std::tuple(31, 31, 140, 3));

  const auto qr = DefineFont(printer, "QR", [](WindowDriver& dialog) {
    for (const int choice : {603, 607}) dialog.Click(choice);
    dialog.Choose(631, "5");
  });
  EXPECT_EQ(std::tuple(qr.JoinMode, qr.QR.Model, qr.QR.Correction, qr.QR.Mask, qr.QR.Expansion),
            std::tuple(3, 2, 'Q', 8, 5));

  EXPECT_EQ(
      DefineFont(printer, "MAXICODE", [](WindowDriver& d) { d.Choose(503, "4"); }).MaxiCode.Mode,
      4);
  const auto rss =
      DefineFont(printer, "RSS", [](WindowDriver& d) { d.Choose(706, "Limited"); }).RSS;
  EXPECT_EQ(std::tuple(rss.RSSType, rss.Height, rss.Flags), std::tuple(5, 160, 0x14));
}

TEST(BarcodeFonts, ChangingAFontKeepsItsVariableRatio) {
  TestPrinter printer(
      {.Changes = {{"Barcodes", "Barcode5", "6,0,C39,6,16,2000,0,0,1,9,11110100"}}});
  const BarcodeFontRecord font = DefineFont(printer, "CODE39", [](WindowDriver& dialog) {
    dialog.Choose(227, "Variable");
    dialog.Type(215, "4");
    dialog.Type(216, "70");
  });
  EXPECT_EQ(font.Linear.Ratio, 0x04090409);
}

TEST(CommandFonts, ChangingAFontKeepsItsLongPrefix) {
  TestPrinter printer;
  const Script define = [](WindowDriver& dialog) {
    dialog.Type(101, "Raw");
    dialog.Choose(120, "After End Page");
    dialog.Choose(122, "Text");
    dialog.Type(126, QString(200, 'p'));
    dialog.Click(114);
    dialog.Click(kOk);
  };
  const Script change = [](WindowDriver& dialog) {
    EXPECT_FALSE(dialog.IsEnabled(125));
    dialog.Click(123, {[](WindowDriver& editor) { editor.Click(kOk); }});
    dialog.Type(101, "RAW");
    dialog.Click(kOk);
  };
  printer.DeviceSheet([&](WindowDriver& sheet) {
    sheet.TurnTo(145);
    EXPECT_FALSE(sheet.IsEnabled(104));
    sheet.Click(101, {define});
    sheet.Click(104, {change});
  });
  const auto model = printer.Model();
  ASSERT_EQ(model->CommandFonts.size(), 1u);
  const CommandFontRecord& font = model->CommandFonts[0];
  EXPECT_EQ(font.Prefix, std::string(200, 'p'));
  EXPECT_EQ(std::tuple(font.PrefixType, font.Location, font.JoinMode), std::tuple(2, 2, 3));
}

}  // namespace thermui::testing
