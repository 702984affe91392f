#include "driver/ui/lists/font_lists.h"

#include <cstring>

#include "base/little_endian.h"
#include "driver/modeldb/fonts/barcode_fonts.h"
#include "driver/modeldb/fonts/command_fonts.h"
#include "driver/modeldb/storage/printer_data.h"
#include "driver/modeldb/text/ini_reader.h"

namespace thermui {
namespace {

constexpr char kBarcodeCount[] = "BarcodeFontNum", kCommandCount[] = "CommandFontNum";
constexpr int32_t kAnyKind = -1;

constexpr struct {
  int32_t Kind;
  BarcodeFontField Field;
} kFields[] = {
    {kAnyKind, {"UseHeight", 6, 2}},
    {kAnyKind, {"JoinMode", 8, 4}},
    {kAnyKind, {"StripTrailingSpaces", 12, 2}},
    {kAnyKind, {"Kind", 0, 4}},
    {kAnyKind, {"ID", 4, 2}},
    {kLinear, {"Height", 16, 4}},
    {kLinear, {"Expansion", 24, 2}},
    {kLinear, {"Ratio", 20, 4}},
    {kLinear, {"Flags", 28, 4}},
    {kPdf417, {"Height", 32, 2}},
    {kPdf417, {"Width", 34, 2}},
    {kPdf417, {"Security", 36, 2}},
    {kPdf417, {"Columns", 38, 2}},
    {kPdf417, {"Rows", 40, 2}},
    {kPdf417, {"Flags", 44, 4}},
    {kMaxiCode, {"Mode", 72, 2}},
    {kMaxiCode, {"Flags", 76, 4}},
    {kDataMatrix, {"Height", 50, 2}},
    {kDataMatrix, {"Width", 48, 2}},
    {kDataMatrix, {"Columns", 52, 2}},
    {kDataMatrix, {"Rows", 54, 2}},
    {kDataMatrix, {"FormatID", 56, 2}},
    {kDataMatrix, {"ECC", 58, 2}},
    {kDataMatrix, {"Border", 60, 2}},
    {kDataMatrix, {"Mirror", 62, 2}},
    {kDataMatrix, {"Inverse", 64, 2}},
    {kDataMatrix, {"QuietZone", 66, 2}},
    {kDataMatrix, {"Flags", 68, 4}},
    {kQr, {"Model", 80, 2}},
    {kQr, {"Correction", 82, 2}},
    {kQr, {"Mask", 84, 2}},
    {kQr, {"Expansion", 86, 2}},
    {kQr, {"Flags", 88, 4}},
    {kRss, {"RSSType", 96, 4}},
    {kRss, {"Height", 92, 4}},
    {kRss, {"Expansion", 100, 2}},
    {kRss, {"Flags", 104, 4}},
};

// Padding and the sections of other kinds are stored as zeros.
std::string StoredBytes(const BarcodeFontRecord& record) {
  std::string bytes(sizeof record, '\0');
  for (const BarcodeFontField& field : BarcodeFontFields(record.Kind))
    std::memcpy(&bytes[field.Offset], reinterpret_cast<const char*>(&record) + field.Offset,
                field.Size);
  return bytes;
}

std::string StoredBytes(const CommandFontRecord& record) {
  return {reinterpret_cast<const char*>(&record), sizeof record};
}

template <typename List>
void Save(const List& fonts, const std::string& key, const char* count, PrinterDataChange& change) {
  change.DeleteKey(key);
  for (size_t i = 0; i < fonts.size(); ++i) {
    const std::string bytes = StoredBytes(fonts[i].Settings);
    change.SetText(key + std::to_string(i), "Name", fonts[i].Name);
    change.SetRecord(key + std::to_string(i), "Data", bytes.data(), bytes.size());
  }
  change.SetNumber(key, count, static_cast<int32_t>(fonts.size()));
}

template <typename List>
List StoredIfNew(List fonts, platform::Handle printer, const char* key, const char* count) {
  FreeIniCache();
  if (!ReadPrinterNumber(printer, key, count)) {
    PrinterDataChange change;
    SaveFonts(fonts, change);
    change.Store(printer);  // without write permission, the defaults are read again the next time
  }
  return fonts;
}

}  // namespace

BarcodeFontList LoadBarcodeFontList(const PrinterModel& model) {
  if (model.Barcodes.empty()) return {};
  return StoredIfNew(NamedFonts(LoadBarcodeFonts(model)), model.Printer, kBarcodeFontsKey,
                     kBarcodeCount);
}

CommandFontList LoadCommandFontList(const PrinterModel& model) {
  return StoredIfNew(NamedFonts(LoadCommandFonts(model)), model.Printer, kCommandFontsKey,
                     kCommandCount);
}

void SaveFonts(const BarcodeFontList& fonts, PrinterDataChange& change) {
  Save(fonts, kBarcodeFontsKey, kBarcodeCount, change);
}

void SaveFonts(const CommandFontList& fonts, PrinterDataChange& change) {
  Save(fonts, kCommandFontsKey, kCommandCount, change);
}

int32_t BarcodeFontField::ValueIn(const BarcodeFontRecord& record) const {
  const char* const bytes = reinterpret_cast<const char*>(&record) + Offset;
  return Size == sizeof(uint16_t) ? base::LoadLe<uint16_t>(bytes) : base::LoadLe<int32_t>(bytes);
}

std::vector<BarcodeFontField> BarcodeFontFields(int32_t kind) {
  std::vector<BarcodeFontField> fields;
  for (const auto& row : kFields)
    if (row.Kind == kAnyKind || row.Kind == kind) fields.push_back(row.Field);
  return fields;
}

}  // namespace thermui
