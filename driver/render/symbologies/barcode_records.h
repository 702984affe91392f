// The records that describe a barcode, made by a label program or from a barcode font. The
// barcode's data follows the record. RecordLength identifies the record type: it is the record's
// size plus 1.
#pragma once

#include <cstdint>

namespace thermdrv {

#pragma pack(push, 1)

struct BarcodeRecordHead {
  uint16_t RecordLength;
  int16_t Type;
};

struct LinearBars {
  int16_t Height;
  uint8_t Narrow;
  uint8_t Wide;
};

struct LinearLook {
  uint8_t Module;  // dots
  uint8_t Rotation;
  uint8_t TextLine;  // 0 none, 1 below, 2 above
  int16_t Descenders;
  int16_t Unread[2];
};

struct LinearRecord {
  BarcodeRecordHead Head;
  LinearBars Bars;
  uint8_t NarrowSpace;
  uint8_t WideSpace;
  LinearLook Look;
  uint8_t Unused[4];
  uint16_t Options;  // bit 0: the data is already in the printer's syntax
  int16_t Verification;
  uint16_t DataLength;
};

struct ShortLinearRecord {
  BarcodeRecordHead Head;
  LinearBars Bars;
  LinearLook Look;
  uint16_t DataLength;
};

struct Pdf417Shape {
  uint16_t ModuleWidth;
  uint16_t RowHeight;
  uint16_t Security;  // for MicroPDF417, the index of its size
  uint16_t Columns;
  uint16_t Rows;
  int16_t Rotation;
};

struct Pdf417Record {
  BarcodeRecordHead Head;
  Pdf417Shape Shape;
  uint16_t Truncated;
  uint8_t Unused[64];
  uint16_t DataLength;
};

struct ShortPdf417Record {
  BarcodeRecordHead Head;
  Pdf417Shape Shape;
  uint16_t DataLength;
};

struct DataMatrixRecord {
  BarcodeRecordHead Head;
  uint16_t ModuleWidth;
  uint16_t ModuleHeight;
  uint16_t Rows;
  uint16_t Columns;
  int16_t Rotation;
  int16_t FormatId;
  uint16_t Ecc;
  int16_t Unread[4];
  uint16_t DataLength;
};

// Unlike the other records, this one contains the barcode's data, and its RecordLength is its size.
struct MaxiCodeRecord {
  BarcodeRecordHead Head;
  int16_t Rotation;
  int16_t Mode;
  char PostalCode[10];
  char Country[4];
  char ServiceClass[4];
  char Message[139];
};

struct AztecRecord {
  BarcodeRecordHead Head;
  uint16_t Module;
  int16_t Rotation;
  int16_t Flag;
  int16_t Correction;
  int16_t Columns;
  int16_t Rows;
  char Id[25];
  uint16_t DataLength;
};

struct QrRecord {
  BarcodeRecordHead Head;
  uint16_t Module;
  int16_t Rotation;
  int16_t Model;
  int16_t Correction;  // 'L', 'M', 'Q' or 'H'
  int16_t Mask;        // '0' to '9'
  uint16_t DataLength;
};

struct RssBars {
  uint16_t Height;
  uint16_t Module;
  uint8_t Rotation;
};

struct RssRecord {
  BarcodeRecordHead Head;
  RssBars Bars;
  uint16_t Subtype;
  uint8_t TextLine;
  uint16_t DataLength;
};

struct StackedRssRecord {
  BarcodeRecordHead Head;
  RssBars Bars;
  uint16_t Segments;
  uint8_t Unused[2];
  uint8_t TextLine;
  uint16_t DataLength;
};

#pragma pack(pop)

template <typename Record>
inline constexpr uint16_t kRecordLength = sizeof(Record) + 1;
template <>
inline constexpr uint16_t kRecordLength<MaxiCodeRecord> = sizeof(MaxiCodeRecord);

static_assert(kRecordLength<LinearRecord> == 30 && kRecordLength<ShortLinearRecord> == 20 &&
              kRecordLength<Pdf417Record> == 85 && kRecordLength<ShortPdf417Record> == 19 &&
              kRecordLength<DataMatrixRecord> == 29 && kRecordLength<MaxiCodeRecord> == 165 &&
              kRecordLength<AztecRecord> == 44 && kRecordLength<QrRecord> == 17 &&
              kRecordLength<RssRecord> == 15 && kRecordLength<StackedRssRecord> == 17);

}  // namespace thermdrv
