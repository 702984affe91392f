#include "driver/render/barcodes/font_text.h"

#include "driver/render/testing/test_barcodes.h"

namespace thermdrv::testing {
namespace {

// A model with the font's symbology, whose barcode commands are the template.
class BarcodeFont : public TestContext {
 public:
  BarcodeFont(const BarcodeFontRecord& font, const std::string& text)
      : TestContext({{"BarEnabled"_param, 4}, {"PrinterType"_param, 850}},
                    {{"PDF417"_slot, text}, {"Barcode"_slot, text}}) {
    Pdev().Model->Barcodes = {
        {.Type = font.Type, .Bound2 = 999, .Bound6 = 9999, .Flags = font.Type == "UCC128"_barcode}};
    AddBarcodeFont(*this, font);
  }

  std::string Print(std::vector<BarcodeTextRun> runs) {
    for (BarcodeTextRun& run : runs) run.Font = 1;
    Pdev().BarcodeTextRuns = std::move(runs);
    FlushBarcodeTexts(*this, 0);
    return TakeQueued();
  }
};

TEST(BarcodeFontText, RunsAreJoinedInReadingOrder) {
  const std::vector<BarcodeTextRun> runs = {{.X = 90, .Y = 50, .Text = "D"},
                                            {.X = 90, .Y = 10, .Text = "B "},
                                            {.X = 50, .Y = 10, .Text = "C"},
                                            {.X = 10, .Y = 10, .Text = "A"}};
  const struct {
    BarcodeFontRecord Font;
    const char* Symbols;
  } cases[] = {
      {{.Type = "CODE39"_barcode, .StripTrailingSpaces = 1}, "10,10 ABC;90,50 D;"},
      {{.Type = "CODE39"_barcode, .JoinMode = 1}, "10,10 A;50,10 C;90,10 B ;90,50 D;"},
      {{.Type = "PDF417"_barcode}, "10,10 ADB C;"},
  };
  for (const auto& c : cases)
    EXPECT_EQ(BarcodeFont(c.Font, "{x},{y} {Data};").Print(runs), c.Symbols);
}

TEST(BarcodeFontText, TheFontsSettingsReachTheTemplate) {
  const char* linear = "{x},{y} {Rot} {xThick}x{yThick} {height} {loRat}:{hiRat} {Flag} {Data}";
  const char* matrix = "{Rot} {Flag} {PDFsecurity},{PDFcolumns},{PDFrows} {Data}";
  const struct {
    BarcodeFontRecord Font;
    const char *Template, *Text, *Command;
  } cases[] = {
      {{.Type = "CODE39"_barcode, .Linear = {70, 0x01030103, 2, 0x810}},
       linear,
       "*A*",
       "10,20 0 126x70 70 1:3 4 AA"},
      {{.Type = "EAN8"_barcode, .UseHeight = 1, .Linear = {70, 0x01020102, 2, 0x1828}},
       linear,
       "9638507",
       "10,154 1 80x134 80 1:2 2 96385074"},
      {{.Type = "UCC128"_barcode}, "{Data}", "0112", "[U:CODEC][U:FNC1]0112"},
      {{.Type = "UCC128"_barcode}, "{Data}", "\\10112", "[U:CODEC][U:FNC1]0112"},
      {{.Type = "PDF417"_barcode, .Pdf417 = {6, 2, 3, 4, 5, 0x40}}, matrix, "a", "2 0 3,4,5 a"},
      {{.Type = "MICROPDF"_barcode, .Pdf417 = {.Columns = 3, .Rows = 26}},
       matrix,
       "a",
       "0 0 0,3,26 a"},
      {{.Type = "MICROPDF"_barcode, .Pdf417 = {.Columns = 26, .Rows = 3}},
       matrix,
       "a",
       "0 0 0,3,26 a"},
      {{.Type = "DATAMATRIX"_barcode, .DataMatrix = {.Columns = 48, .Rows = 16, .ECC = 200}},
       matrix,
       "a",
       "0 1 20,16,48 a"},
      {{.Type = "GS1 DATAMATRIX"_barcode, .DataMatrix = {.Flags = 0x80}},
       matrix,
       "a",
       "3 0 0,0,0 a"},
      {{.Type = "MAXICODE"_barcode, .MaxiCode = {1}},
       matrix,
       "001840123456789text",
       "0 2 123456789,840,1 text\4"},
      {{.Type = "MAXICODE"_barcode, .MaxiCode = {1}},
       matrix,
       "001276123456text",
       "0 3 123456,276,1 text\4"},
      {{.Type = "MAXICODE"_barcode, .MaxiCode = {2}}, matrix, "short", "0 2 0,0,0 short\4"},
      {{.Type = "QR"_barcode, .QR = {2, 'H', 3, 5}},
       "{QRModel}{CHR(QRCorrection)}{CHR(QRMask)} {xExp}",
       "a",
       "2H3 5"},
      {{.Type = "RSS"_barcode, .UseHeight = 1, .RSS = {0, 5, 3, 4}},
       "{height} {QRModel} {Flag}",
       "1",
       "70 5 1"},
  };
  for (const auto& c : cases)
    EXPECT_EQ(
        BarcodeFont(c.Font, c.Template).Print({{.X = 10, .Y = 20, .YExp = 100, .Text = c.Text}}),
        c.Command);
}

TEST(BarcodeFontText, TurnsWithTheText) {
  const std::vector<BarcodeTextRun> runs = {
      {.X = 300, .Y = 300, .Width = 80, .Height = 80, .Text = "0"},
      {.X = 300, .Y = 300, .Width = 80, .Height = 80, .Rotation = 1, .Text = "1"},
      {.X = 300, .Y = 300, .Width = 80, .Height = 80, .Rotation = 2, .Text = "2"},
      {.X = 300, .Y = 300, .Width = 80, .Height = 80, .Rotation = 3, .Text = "3"}};
  for (const BarcodeFontRecord& font :
       {BarcodeFontRecord{.Type = "CODE39"_barcode, .Linear = {40, 0x01030103, 2, 0x10}},
        BarcodeFontRecord{.Type = "QR"_barcode, .QR = {2, 'H', 3, 5}}})
    EXPECT_EQ(BarcodeFont(font, "{Data}:{x},{y},{Rot};").Print(runs),
              "0:300,300,0;1:300,380,1;2:380,380,2;3:380,300,3;");
}

TEST(BarcodeFontText, LongDataStaysWhole) {
  const BarcodeTextRun run{.Text = std::string(890, '1')};
  for (const int16_t type : {"QR"_barcode, "RSS"_barcode, "CODE39"_barcode})
    EXPECT_EQ(BarcodeFont({.Type = type}, "{LEN(Data)}").Print({run, run, run}), "2670");
}

TEST(CommandFontText, IsSentAtItsPlaceInThePage) {
  TestContext context;
  context->Model->CommandFonts = {
      {.JoinMode = 2, .PrefixType = 3, .SuffixType = 2, .Prefix = "<{x}>", .Suffix = "{y}"}};
  const int font = context.AddFont({.CommandFont = 0});
  context->BarcodeTextRuns = {{.Font = font, .X = 5, .Key = 2, .Text = "late"},
                              {.Font = font, .X = 7, .Key = 1, .Text = "raw\r   "},
                              {.Font = font + 1, .Key = 1, .Text = "no font"},
                              {.Font = font, .Key = 3, .Text = "never"}};
  FlushBarcodeTexts(context, 0);
  EXPECT_EQ(context.TakeOutput(), "");
  FlushBarcodeTexts(context, 1);
  EXPECT_EQ(context.TakeOutput(), "<7>raw\r{y}");
  FlushBarcodeTexts(context, 2);
  EXPECT_EQ(context.TakeOutput(), "<5>late{y}");
  EXPECT_TRUE(context->BarcodeTextRuns.empty());

  context->Model->Capabilities["PrinterType"_param] = 850;  // reads a command a line
  context->BarcodeTextRuns = {{.Font = font, .Text = "raw"}};
  FlushBarcodeTexts(context, 0);
  EXPECT_EQ(context.TakeOutput(), "<0>raw{y}\r\n");
}

}  // namespace
}  // namespace thermdrv::testing
