// The handlers of the private escape's sub-functions, grouped by source file. The dispatcher has
// checked a record's minimum length; RecordView checks all other accesses and throws ShortRecord.
#pragma once

#include <cstdint>
#include <initializer_list>

#include "driver/render/context/driver_pdev.h"
#include "driver/render/state/record_view.h"

namespace thermdrv {

using EscapeHandler = int32_t(DriverPdev& pdev, RecordView record);

inline constexpr int32_t kEscapeDone = 1;
inline constexpr int32_t kEscapeRefused = -1;

// Writes the values into consecutive 16-bit fields of the record.
inline void PutWords(RecordView record, int64_t offset, std::initializer_list<int64_t> values) {
  const RecordView fields = record.Part(offset, 2 * std::ssize(values));
  int64_t at = 0;
  for (const int64_t value : values) fields.PutWord(std::exchange(at, at + 2), value);
}

// A text parameter of the model, such as "SpeedUnit".
inline const std::string& ModelString(const DriverPdev& pdev, std::string_view name) {
  return pdev.Model->Strings.at(GetStringParamIdByName(name) - kStringParams.First);
}

// Defined in capability_queries.cpp:
EscapeHandler QueryCounterCaps, QueryCutterCaps, QueryDrawMode, QueryFontCaps, QueryBarcodeCaps,
    QueryBoxCaps, QueryLineCaps, QueryInverseCaps, QueryGraphicCaps, QueryClockCaps,
    QueryEllipseCaps, QueryExpansions, QueryExportCaps, QueryColorCaps;

// Defined in model_queries.cpp:
EscapeHandler ListFormatRecords, QueryDeviceFont, ListTimePictures, ListDatePictures,
    QueryModelInfo, GetModelHeader;

// Defined in connection_queries.cpp:
EscapeHandler GetBiDirProtocolName, GetPrinterAddress;

// Defined in parameters.cpp:
EscapeHandler QueryParamById, QueryParamByName, GetParamValueList, SetParamValue;

// Defined in cutter_options.cpp:
EscapeHandler SetPrintQuantity, ListCutterOptions;

// Defined in job_settings.cpp:
EscapeHandler SetLabelJobInfo, SetOverlayControl, SetMonitorJobRecord, SetMonitorCountRecord,
    SetRecallInfo;

// Defined in pages.cpp:
EscapeHandler EndLabelPage, AddShapeElement, DefineVariable, SetVariableData;

// Defined in elements.cpp:
EscapeHandler AddBoxElement, AddBarcodeElement, AddTextElement, AddPackedGraphic, AddLineElement,
    AddEllipseElement, AddInverseElement;

// Defined in rfid_definitions.cpp:
EscapeHandler GetModelTableRow, SetRfidData, SetRfidJobRecord, SetRfidTable, ListRfidFields;

// Defined in memory_cards.cpp:
EscapeHandler QueryMemoryCardCaps, ListMemoryCardImages, SetMemoryCardImage, FormatMemoryCard,
    QueryMemoryCardStatus, ListMemorySlots;

// Defined in font_downloads.cpp:
EscapeHandler SetDownloadParams, EndFontDownload, DownloadCharacter, DeleteDownloadedFont,
    PrintFontSamples;

// Defined in stored_graphics.cpp:
EscapeHandler DownloadGraphic, DeleteDownloadedGraphic, RecallGraphicAt, ListStoredGraphics,
    RecallGraphic;

}  // namespace thermdrv
