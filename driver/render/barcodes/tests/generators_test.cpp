#include "base/fixed_text.h"
#include "driver/modeldb/parameters/families.h"
#include "driver/render/barcodes/readable_font.h"
#include "driver/render/symbologies/code128.h"
#include "driver/render/testing/test_barcodes.h"

namespace thermdrv::testing {
namespace {

constexpr int kType = "PrinterType"_param;
constexpr int kFamily = "AdvancedDlg"_param;

struct Case {
  std::string Record;
  std::string Commands;
  Settings With = {};
};

// Draws each case on a model that supports the record's type within the bounds of `definition`. All
// barcode commands come from the template `text`.
void ExpectCommands(const std::string& text, ModelBarcode definition,
                    const std::vector<Case>& cases, void (*prepare)(TestContext&) = nullptr) {
  for (Case c : cases) {
    TestContext context(c.With, {{"PDF417"_slot, text}, {"Barcode"_slot, text}});
    definition.Type = ViewOf(c.Record).Short(2);
    context->Model->Barcodes = {definition};
    if (prepare) prepare(context);
    EXPECT_EQ(Drawn(context, c.Record), c.Commands) << "type " << definition.Type;
  }
}

constexpr ModelBarcode kMatrix{
    .Kind = 1, .Bound1 = 2, .Bound2 = 9, .Bound3 = 4, .Bound4 = 24, .Bound5 = 1, .Bound6 = 20};
constexpr ModelBarcode kLinear{.Bound1 = 4, .Bound2 = 600};
constexpr ModelBarcode kCode128{.Bound1 = 2, .Bound2 = 600, .Flags = kTakesCode128Dialect};

std::string Linear(int type, std::string_view data, uint8_t textLine = 0, uint8_t rotation = 0) {
  return BarcodeRecord(type, ShortLinearRecord{.Bars = {80, 2, 5}, .Look = {2, rotation, textLine}},
                       data);
}

std::string Code128(int type, std::string_view text, uint8_t textLine = 0) {
  return Linear(type, EncodeCode128(ConvertFncEscapes(text), Code128Mode::Automatic), textLine);
}

TEST(BarcodeObject, RefusesWhatItCannotSend) {
  TestContext context({}, {{"PDF417"_slot, "x"}, {"Barcode"_slot, "x"}});
  context->Model->Barcodes = {{.Kind = 4, .Type = "QR"_barcode}};
  EXPECT_EQ(Drawn(context, Linear("CODE39"_barcode, "A")), "refused");
  EXPECT_EQ(Drawn(context, Linear("QR"_barcode, "A")), "refused");
  EXPECT_EQ(Drawn(context, BarcodeRecord("QR"_barcode, QrRecord{}, std::string(5400, '1'))),
            "refused");
  std::string cut = BarcodeRecord("QR"_barcode, QrRecord{}, "data");
  cut.pop_back();
  EXPECT_THROW(Drawn(context, cut), ShortRecord);
}

TEST(BarcodeObject, AStoredFormGetsOnlyTheData) {
  TestContext context({}, {{"Barcode"_slot, "x"}, {"RecallElement"_slot, "{Flag}:{Data}"}});
  context->Model->Barcodes = {{.Type = "CODE39"_barcode}};
  context->CurrentRecallModes = 1;
  EXPECT_EQ(Drawn(context, Linear("CODE39"_barcode, "A")), "");
  EXPECT_EQ(context.TakeOutput(), "304:A");
}

TEST(Pdf417, KeepsWithinThePrintersBounds) {
  const auto micro = [](uint16_t index) {
    return BarcodeRecord("MICROPDF"_barcode, ShortPdf417Record{.Shape = {3, 6, index, 0, 0, 1}},
                         "a");
  };
  const auto full = [](Pdf417Shape shape, std::string_view data) {
    return BarcodeRecord("PDF417"_barcode, Pdf417Record{.Shape = shape, .Truncated = 1}, data);
  };
  ExpectCommands(
      "{x},{y} {Rot} {xExp},{yExp} {PDFsecurity},{PDFcolumns},{PDFrows},{PDFtruncated} {Data}",
      kMatrix,
      {{full({3, 6, 2, 5, 30, 1}, ">"), "100,300 1 3,6 2,5,30,1 >0", {{"EscapingType"_param, 10}}},
       {full({10, 1, 9, 32, 91}, "a"), "100,300 0 2,4 4,0,0,1 a", {{"BarTopPos"_param, 1}}},
       {full({}, std::string(21, 'a')), "refused"},
       {full({}, ""), "refused"},
       {micro(23), "100,200 0 3,6 0,4,4,0 a"},
       {micro(0x500), "500,300 2 3,6 0,1,28,0 a", {{"Orientation"_param, 2}}},
       {micro(34), "100,200 0 3,6 0,0,0,0 a"}});
}

TEST(DataMatrix, EachPrinterGetsItsParameters) {
  const auto matrix = [](uint16_t rows, uint16_t columns, uint16_t ecc) {
    return BarcodeRecord("DATAMATRIX"_barcode, DataMatrixRecord{{}, 5, 6, rows, columns, 0, 3, ecc},
                         "a");
  };
  ExpectCommands(
      "{width},{height} {xExp},{yExp} {Flag} {PDFsecurity},{PDFcolumns},{PDFrows}", kMatrix,
      {{matrix(16, 48, 200), "5,6 400,100 1 20,16,48"},
       {matrix(16, 48, 100), "5,6 400,100 3 102,16,30", {{kType, 500}}},
       {matrix(15, 15, 50), "5,6 400,100 3 3,15,0", {{kType, 500}}},
       {matrix(16, 48, 200), "400,100 5,6 29 200,16,48", {{kType, 1170}, {kFamily, 502}}}});
}

TEST(DataMatrix, DataIsPreparedForTheDialect) {
  const auto matrix = [](std::string_view data) {
    return BarcodeRecord("DATAMATRIX"_barcode, DataMatrixRecord{}, data);
  };
  const char* envelope = "[)>\03605\0351234\036\004";
  const Settings tildes = {{"BarEnabled"_param, 3}, {"EscapingType"_param, 1}};
  ExpectCommands(
      "{CountStep},{CountNum} {Data}", kMatrix,
      {{matrix(envelope), "0,0 \\<DMX_MCR05>1234", {{"BarEnabled"_param, 23}}},
       {matrix(envelope), "0,0 \\7E51234", tildes},
       {matrix("~5a"), "0,0 \\7E\\7E5a", tildes},
       {matrix("001###2#5"), "2,5 001", {{kFamily, 245}}},
       {matrix("001###2"), "0,0 001###2", {{kFamily, 245}}},
       {matrix("ab\033\033#\r"), "0,0 ab[U:$1B][U:$1B]#[U:$0D]", {{"EscapingType"_param, 4}}}});
}

TEST(MatrixSymbols, MaxiCodeAndAztec) {
  const auto aztec = [](int16_t correction) {
    return BarcodeRecord("AZTEC"_barcode, AztecRecord{{}, 4, 0, 1, correction, 2, 3, "id"}, "a");
  };
  ExpectCommands(
      "{y} {Flag} {PDFsecurity},{PDFcolumns},{PDFrows},{PDFtruncated} {AZTECID()} {Data}", kMatrix,
      {{BarcodeRecord("MAXICODE"_barcode, MaxiCodeRecord{{}, 0, 2, "12345", "840", "001", "m\4"}),
        "200 2 12345,840,1,32767 12345 m\4"},
       {aztec(23), "300 1 23,2,3,32767 id a", {{kType, 1200}, {"BarTopPos"_param, 1}}},
       {aztec(204), "200 1 101,2,3,4 id a", {{kType, 990}}},
       {aztec(300), "200 1 102,2,3,0 id a", {{kType, 990}}}});
}

TEST(MatrixSymbols, Qr) {
  const char* text = "{x},{y} {Rot} {QRModel},{QRCorrection},{QRMask}";
  const std::string qr = BarcodeRecord("QR"_barcode, QrRecord{{}, 4, 2, 2, 'Q', '9'}, "a");
  ExpectCommands(text, {.Kind = 4, .Flags = 0xF0},
                 {{qr, "500,300 2 2,81,48", {{kType, 850}}},
                  {qr, "500,200 2 2,51,48", {{kType, 500}}},
                  {qr, "500,200 2 2,2,48", {{kType, 990}}}});
  ExpectCommands(text, {.Kind = 4, .Flags = 0x10}, {{qr, "100,312 0 2,81,48"}});
}

TEST(Rss, DataThatCouldEndTheCommandIsRefused) {
  const auto rss = [](uint16_t subtype, std::string_view data) {
    return BarcodeRecord("RSS"_barcode, RssRecord{{}, {60, 2}, subtype, 1}, data);
  };
  const char* text = "{height} {Flag} {QRModel},{QRCorrection} {Data}";
  const std::string reference = rss(1, "\033\033#003001");
  ExpectCommands(
      text, {},
      {{rss(6, "1\035\xBC"), "60 1 6,0 1\035\xBC"},
       {rss(6, "1\xBC"), "60 1 6,0 1", {{kType, 5}}},
       {rss(8, "0123456"), "60 1 8,0 01234000056", {{kType, 5}}},
       {BarcodeRecord("RSS EXP STACKED"_barcode, StackedRssRecord{{}, {60, 2}, 4}, "1#2"),
        "60 0 6,4 12",
        {{kType, 800}}},
       {rss(1, "1\r\nA 99"), "refused"},
       {reference, "refused"}});
  ExpectCommands(text, {}, {{reference, "60 1 1,0 \033\033#003001"}},
                 [](TestContext& context) { context.UsePrivateMode(); });
}

TEST(LinearBarcode, DataIsCheckedAndFramed) {
  ExpectCommands("{Data}", kLinear,
                 {{Linear("EAN13"_barcode, "5901234123457"), "5901234123457"},
                  {Linear("EAN13"_barcode, "590123412345"), "refused"},
                  {Linear("EAN13"_barcode, "590123412345"), "590123412345", {{kType, 700}}},
                  {Linear("I2OF5"_barcode, "1X"), "refused"},
                  {Linear("UPC_E"_barcode, "4252614"), "425261", {{kType, 3}}},
                  {Linear("UPC_A"_barcode, "036000291452"), "0036000291452", {{kType, 3}}},
                  {Linear("CODE39"_barcode, "A"), "*A*", {{kType, 1}}},
                  {Linear("SSCC"_barcode, "0012"), "0012"},
                  {Code128("CODE128"_barcode, "A"), ">HA", {{kType, 1}}}});
  const Settings ours = {
      {"BarEnabled"_param, 4}, {"EscapingType"_param, 4}, {kFamily, kIndustrial}, {kType, 850}};
  ExpectCommands(
      "{Data}", kCode128,
      {{Code128("UCC128"_barcode, "\\10112"), "[U:CODEC][U:FNC1]0112", ours},
       {Code128("EAN128"_barcode, "\\10112"), "[U:CODEC]0112", ours},
       {Code128("CODE128"_barcode, "\t"), "[U:CODEA][U:$09]", ours},
       {Code128("CODE128"_barcode, "8008000000000000"),
        "[U:CODEC]8008[YY][MONTH02][DAY02][H024][MIN][SEC]", ours},
       {Code128("C128PHARMACY"_barcode, "1234"), "123", {{"BarEnabled"_param, 7}}},
       {Code128("CODE128"_barcode, "\033##001"), "\\1B##001", {{"BarEnabled"_param, 3}}}});
}

TEST(LinearBarcode, IsPlacedAndSized) {
  const char* text = "{x},{y} {Rot} {width}x{height} {loRat}:{hiRat} {Flag}";
  const int type = "CODE39"_barcode;
  ExpectCommands(text, {.Bound1 = 4, .Bound2 = 90, .Bound4 = 3, .Bound5 = 20},
                 {{Linear(type, "A"), "100,200 0 400x80 2:5 4"},
                  {Linear(type, "A", 1), "106,200 0 400x90 2:5 5"},
                  {Linear(type, "A", 1),
                   "106,260 0 400x60 2:5 5",
                   {{"TopDown"_param, 1}, {"BarTopPos"_param, 1}}},
                  {Linear(type, "A"),
                   "100,220 0 400x87 2:5 4",
                   {{"TopDown"_param, 1}, {"HDPIRatio"_param, 2}}},
                  {Linear(type, "A", 0, 1), "100,300 1 100x64 2:5 4", {{"HDPIRatio"_param, 2}}},
                  {Linear(type, "A"), "100,300 1 100x80 2:5 4", {{kType, 1140}}}});
  const LinearRecord variable{{}, {80, 1, 3}, 1, 4, {.Module = 2, .Descenders = 1}, {}, 0x22, 1};
  ExpectCommands("{loRat}:{hiRat} {HEX4(Flag)}", {.Bound1 = 1},
                 {{Linear(type, "A"), "1:3 00000004"},
                  {BarcodeRecord(type, variable, "A"), "1:1027 04010800"}});
}

TEST(LinearBarcode, ShowsALabelProgramsVariable) {
  TestContext context({{"BarEnabled"_param, 4}, {kFamily, 209}, {kType, 850}},
                      {{"Barcode"_slot, "{HEX4(Flag)} {Data}"}});
  context->Model->Barcodes = {{.Type = "EAN13"_barcode},
                              {.Type = "CODE128"_barcode, .Flags = kTakesCode128Dialect}};
  context->Model->DatePictures = {"DD|[DAY]"};
  context.UseLabelProgram(kExportGeneral);
  Variable& variable = context.AddVariable(
      {.Kind = kInputVariable, .Number = 1, .PrinterName = "V1", .Value = "DD"});
  context->ElementFont = 1;
  const std::string reference = "\033\033#003001";
  EXPECT_EQ(Drawn(context, Linear("EAN13"_barcode, reference)), "00000004 " + reference);
  EXPECT_EQ(Drawn(context, Linear("CODE128"_barcode, reference)), "00000004 \033\033#009001C12004");
  context->CountNum = 1;
  EXPECT_EQ(Drawn(context, Code128("CODE128"_barcode, "A")), "00000004 A");
  context->ElementKind = kDateField;
  EXPECT_EQ(Drawn(context, Code128("CODE128"_barcode, "A")), "00000404 [DAY]");
  context->ElementKind = kPlainField;
  variable.Definition.Kind = kConcatVariable;
  EXPECT_EQ(Drawn(context, Code128("CODE128"_barcode, "A")), "00008004 V1");
}

void AddReadableFonts(TestContext& context) {
  for (const char* name : {"SATO OCR B", "okipos m", "SATO S", "SATO U"}) {
    DeviceFont font{.MaxPitch = 99};
    base::SetText(font.Family, name);
    context.AddFont(font);
  }
  context.SetTemplate("Text"_slot, "[{x},{y} {Data}]");
}

TEST(ReadableLine, TheFontFillsTheRoom) {
  TestContext context({{kType, 1}});
  AddReadableFonts(context);
  const auto chosen = [&](ReadableRoom room) {
    const ReadableFont font = SelectHumanReadableFont(context, room);
    return std::vector{font.Number, font.XExp, font.YExp, font.Spacing, font.Leftover};
  };
  EXPECT_EQ(chosen({390, 100, 6}), (std::vector{1, 3, 4, 0, 12}));
  EXPECT_EQ(chosen({390, 100, 6, 0, false}), (std::vector{3, 7, 6, 0, 12}));
  EXPECT_EQ(chosen({100, 20, 6}), (std::vector{2, 1, 1, 3, 1}));
  EXPECT_EQ(chosen({100, 20, 0}), (std::vector{4, 1, 1, 0, 0}));
}

TEST(ReadableLine, IsWrittenWhereThePrinterDoesNot) {
  const std::string ean = Linear("EAN13"_barcode, "5901234123457", 1);
  ExpectCommands(
      "", kLinear,
      {{ean, "[100,282 5][120,282 901234][212,282 123457]", {{kType, 1}}},
       {ean, "", {{kType, 1}, {"HumanBC"_param, 2}}},
       {Linear("EAN13"_barcode, "5901234123457"), "", {{kType, 1}}},
       {Linear("EAN8"_barcode, "96385074", 1), "[111,282 9638][175,282 5074]", {{kType, 3}}},
       {Linear("UPC_A"_barcode, "036000291452", 1),
        "[100,282 0][124,282 36000][216,282 29145][308,282 2]",
        {{kType, 3}}},
       {Linear("UPC_E"_barcode, "4252614", 1),
        "[100,282 0][125,282 425261][221,282 4]",
        {{kType, 3}}},
       {Linear("CODE39"_barcode, "A", 1), "[200,282 *A*]", {{kType, 1}, {"HumanBC"_param, 2}}},
       {Linear("CODE93"_barcode, "A", 1), "[200,200 A]", {{kType, 1}}},
       {Code128("CODE128"_barcode, "A1234", 1), "[200,282 A1234]", {{kType, 1}}}},
      AddReadableFonts);
}

}  // namespace
}  // namespace thermdrv::testing
