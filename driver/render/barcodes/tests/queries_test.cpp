#include "driver/render/barcodes/queries.h"

#include "driver/render/testing/rfid_records.h"
#include "driver/render/testing/test_barcodes.h"

namespace thermdrv::testing {
namespace {

// Returns the entries of a table as text: "narrow:wide width width;".
std::string Entries(RecordView record, int at, int values) {
  std::string text;
  for (int i = 0; i < record.Short(at); ++i) {
    const std::span<const uint8_t> entry = record.Span(at + 2 + i * (2 + values), 2 + values);
    text += std::to_string(entry[0]) + ':' + std::to_string(entry[1]);
    for (const uint8_t value : entry.subspan(2))
      if (value != 0) text += ' ' + std::to_string(value);
    text += ';';
  }
  return text;
}

std::string Asked(const ModelBarcode& barcode, int16_t length, const Settings& settings = {}) {
  TestContext context(settings);
  context->Model->Barcodes = {barcode};
  std::string record = RecordOfWords({length, barcode.Type}, length);
  EXPECT_EQ(QueryBarcodeParams(context, ViewOf(record)), 1);
  return record;
}

TEST(BarcodeQueries, RatiosAndModuleWidths) {
  const auto linear = [](int16_t type, int ratioCode) {
    return ModelBarcode{.Type = type, .Bound1 = ratioCode, .Bound6 = 4 << 16 | 2};
  };
  const struct {
    ModelBarcode Barcode;
    const char* Entries;
    Settings With = {};
  } cases[] = {
      {linear("CODE39"_barcode, 4), "1:2 2 3 4;1:3 2 3 4;2:5 2 3 4;"},
      {linear("CODE39"_barcode, 1), "1:3 2 4;", {{"HDPIRatio"_param, 2}}},
      {linear("CODE39"_barcode, 4),
       "1:2 2 3 4 5 6;1:3 2 3 4;2:5 1 2;",
       {{"PrinterType"_param, 401}}},
      {linear("MSI"_barcode, 8), "2:5 1;1:2 3 4;", {{"HDPI"_param, 203}}},
      {linear("MSI"_barcode, 8), "3:7 1;1:2 4 6;"},
      {linear("QR"_barcode, 4), "1:2 2 3 4;"},
      {{.Kind = 3,
        .Type = "DATAMATRIX"_barcode,
        .Bound1 = 1,
        .Bound2 = 13,
        .Bound3 = 2,
        .Bound4 = 3},
       "0:0 1 2 3 4 5 6 7 8 9 10 11 12;0:0 13;0:0;0:0;0:0;0:0 2 3;0:0;0:0;0:0;0:0;"},
  };
  for (const auto& c : cases) {
    std::string record = Asked(c.Barcode, 152, c.With);
    EXPECT_EQ(Entries(ViewOf(record), 10, 12), c.Entries);
  }
}

TEST(BarcodeQueries, LongerRecordsAreToldMore) {
  const ModelBarcode barcode{.Type = 11,
                             .Bound1 = 2,
                             .Bound2 = 600,
                             .Bound3 = 16,
                             .Bound6 = 14 << 16 | 1,
                             .Flags = 0x1235};
  std::string bytes = Asked(barcode, 436, {{"BarEnabled"_param, 4}});
  const RecordView record = ViewOf(bytes);
  EXPECT_EQ(record.Bytes(4, 6), std::string_view("\x10\0\x58\2\3\1", 6));
  EXPECT_EQ(record.Short(152), 17);
  EXPECT_EQ(record.Short(154), 2);
  EXPECT_EQ(record.Long(160), 0x201235);
  EXPECT_EQ(Entries(record, 164, 25), "1:2 1 2 3 4 5 6 7 8 9 10 11 12 13 14;");
  EXPECT_EQ(Asked(barcode, 435).substr(164), std::string(435 - 164, '\0'));
}

TEST(BarcodeQueries, Refusals) {
  TestContext context({{"AdvancedDlg"_param, 201}});
  context->Model->Barcodes = {{.Type = 6}};
  for (std::string record :
       {RecordOfWords({151, 6}, 436), RecordOfWords({152, 7}, 152), RecordOfWords({436, 6}, 100)})
    EXPECT_EQ(QueryBarcodeParams(context, ViewOf(record)), -1);

  std::string record = RecordOfWords({134, "PDF417"_barcode}, 134);
  EXPECT_EQ(QueryBarcodeSupport(context, ViewOf(record)), 1);
  EXPECT_EQ(record[4], 1);
  record = RecordOfWords({135, "PDF417"_barcode}, 135);
  EXPECT_EQ(QueryBarcodeSupport(context, ViewOf(record)), 0);
}

}  // namespace
}  // namespace thermdrv::testing
