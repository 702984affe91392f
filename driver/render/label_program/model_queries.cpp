// Answers a label program's queries about the model: its name, fonts, character formats, and
// formats for date and time.
#include <algorithm>

#include "base/fixed_text.h"
#include "driver/modeldb/database/model_library.h"
#include "driver/modeldb/fonts/font_options.h"
#include "driver/render/escaping/escape_rules.h"
#include "driver/render/label_program/handlers.h"

namespace thermdrv {
namespace {

using Expansions = uint8_t[kFontExpansions];

int32_t ListPictures(const std::vector<std::string>& pictures, RecordView record) {
  constexpr int kEntrySize = 16;
  if (!record.IsPresent()) return 0;
  const RecordView list = record.Part(0, kEntrySize * pictures.size());
  for (size_t i = 0; i < pictures.size(); ++i)
    list.PutText(kEntrySize * i, kEntrySize, pictures[i].substr(0, pictures[i].find('|')));
  return static_cast<int32_t>(pictures.size());
}

// Writes a list of scale factors. The number in front of it is their count plus `fromCount`.
void PutExpansions(RecordView record, int offset, const Expansions& factors, int fromCount) {
  if (const int count = CountExpansions(factors)) record.PutWord(offset, count + fromCount);
  record.Put<Expansions>(offset + 2, factors);
}

// The capabilities of a font on a memory card.
struct FontCapabilities {
  FontCapabilities(DriverPdev& pdev, bool onCard)
      : XYIndependent(pdev.Param(onCard ? "MCFntXYIndep"_param : "FntXYIndep"_param)),
        Counts(pdev.Param(onCard ? "MCFntHWInc"_param : "FntHWInc"_param)),
        PitchExpands(pdev.Param(onCard ? "MCFntPitchExpands"_param : "FntPitchExpands"_param)) {}

  int32_t XYIndependent, Counts, PitchExpands;
};

void PutShortFont(DriverPdev& pdev, RecordView record, const DeviceFont& font) {
  const FontCapabilities can(pdev, font.CardSlot >= 0);
  PutWords(record, 20, {font.Format, can.XYIndependent, can.Counts, font.VectorFont});
  PutExpansions(record, 28, font.XExpansions, -1);
  PutExpansions(record, 45, font.YExpansions, -1);
  PutWords(record, 62, {font.MinPitch, font.MaxPitch, can.PitchExpands});
}

void PutLongFont(DriverPdev& pdev, RecordView record, const DeviceFont& font) {
  constexpr int32_t kTakesUnicode = 0x1000;
  const bool onCard = font.CardSlot >= 0;
  const FontCapabilities can(pdev, onCard);
  const int32_t independent = onCard                 ? font.XYIndependent
                              : font.VectorFont == 2 ? 0
                                                     : can.XYIndependent;
  const int64_t ratio = GetPageRotation(pdev) % 2 != 0 ? pdev.Param("HDPIRatio"_param) : 1;
  const bool doublesHash = Escaping{pdev.Param("EscapingType"_param)} == Escaping::DoubledHash;
  PutWords(record, 110,
           {font.MinPitch, font.MaxPitch, can.PitchExpands, font.MinWidth, font.MinHeight * ratio,
            font.IntLeading * ratio, font.Unicode ? kTakesUnicode : 0, onCard | doublesHash << 1});
  record.PutText(36, 32, base::TextOf(font.OrigFaceName));
  PutWords(record, 68, {font.Format, independent, can.Counts, font.VectorFont});
  PutExpansions(record, 76, font.XExpansions, 0);
  PutExpansions(record, 93, font.YExpansions, 0);
}

}  // namespace

int32_t ListFormatRecords(DriverPdev& pdev, RecordView record) {
  const std::vector<FormatTable>& tables = pdev.Model->FormatTables;
  if (record.IsPresent())
    record.PutBytes(
        0, {reinterpret_cast<const char*>(tables.data()), tables.size() * sizeof(FormatTable)});
  return static_cast<int32_t>(tables.size());
}

int32_t ListTimePictures(DriverPdev& pdev, RecordView record) {
  return ListPictures(pdev.Model->TimePictures, record);
}

int32_t ListDatePictures(DriverPdev& pdev, RecordView record) {
  return ListPictures(pdev.Model->DatePictures, record);
}

int32_t QueryDeviceFont(DriverPdev& pdev, RecordView record) {
  constexpr int kLongForm = 128;
  const int32_t number = FindModelFontByName(pdev, record.Text(4, sizeof DeviceFont::Family));
  const DeviceFont* const font = GetModelFont(pdev, number);
  if (!font) return kEscapeRefused;
  (record.RecordLength() >= kLongForm ? PutLongFont : PutShortFont)(pdev, record, *font);
  record.PutWord(2, font->BarcodeFont >= 0 ? -1 : number);
  return kEscapeDone;
}

int32_t QueryModelInfo(DriverPdev& pdev, RecordView record) {
  constexpr int32_t kOemDefine = 107;
  record.PutText(2, 64, pdev.Model->PrinterName);
  PutWords(record, 66,
           {pdev.Family(), GetInstallNumber(kOemDefine), pdev.Param("Version"_param), 0, 0});
  return kEscapeDone;
}

int32_t GetModelHeader(DriverPdev& pdev, RecordView record) {
  ExportKinds exports = pdev.Model->Exports;
  exports.RecordLength = record.RecordLength();
  exports.NameLength = static_cast<int16_t>(pdev.Param("ExportNameLenght"_param));
  record.Put<ExportKinds>(0, exports);
  return kEscapeDone;
}

}  // namespace thermdrv
