#include "driver/render/label_program/private_escapes.h"

#include <algorithm>

#include "driver/render/barcodes/queries.h"
#include "driver/render/context/job_kinds.h"
#include "driver/render/label_program/handlers.h"

namespace thermdrv {
namespace {

enum LengthWord { kSignedLength, kUnsignedLength };

struct SubFunction {
  uint16_t Number;
  EscapeHandler* Handler;
  int LeastLength;  // 0 if the record may be missing or lack a length
  int32_t Refusal;  // the answer when the record is missing or too short
  LengthWord Length = kSignedLength;
};

constexpr SubFunction kSubFunctions[] = {
    {2, QueryCounterCaps, 12, -1},
    {3, QueryCutterCaps, 8, -1},
    {4, QueryDrawMode, 4, -1},
    {5, ListFormatRecords, 0, 0},
    {6, QueryFontCaps, 6, -1},
    {7, QueryDeviceFont, 68, -1},
    {8, QueryBarcodeCaps, 8, -1},
    {9, QueryBarcodeParams, 0, -1},
    {10, QueryBoxCaps, 16, -1},
    {11, QueryLineCaps, 14, -1},
    {12, QueryInverseCaps, 12, -1},
    {13, QueryGraphicCaps, 6, -1},
    {14, QueryClockCaps, 8, -1, kUnsignedLength},
    {15, ListTimePictures, 0, 0},
    {16, ListDatePictures, 0, 0},
    {17, QueryEllipseCaps, 24, -1},
    {6094, EndLabelPage, 0, 0},
    {6095, AddShapeElement, 36, 0},
    {6096, AddBoxElement, 6, -1, kUnsignedLength},
    {6097, AddBarcodeElement, 0, -1},
    {6098, SetPrintQuantity, 8, -1},
    {6099, QueryMemoryCardCaps, 30, -1},
    {6100, ListMemoryCardImages, 2322, -1},
    {6101, SetMemoryCardImage, 524, -1},
    {6102, FormatMemoryCard, 6, 0},
    {6103, QueryMemoryCardStatus, 6, 0},
    {6104, SetDownloadParams, 53, 0},
    {6105, EndFontDownload, 16, 0},
    {6106, DownloadCharacter, 31, 0},
    {6107, DeleteDownloadedFont, 6, 0},
    {6108, PrintFontSamples, 6, 0},
    {6109, DownloadGraphic, 281, 0},
    {6110, DeleteDownloadedGraphic, 6, 0},
    {6111, RecallGraphicAt, 6, 0},
    {6112, QueryExpansions, 62, 0},
    {6113, ListStoredGraphics, 0, 0},
    {6114, RecallGraphic, 16, 0},
    {6115, AddTextElement, 47, -1},
    {kAddPackedGraphic, AddPackedGraphic, 15, -1},
    {6117, QueryExportCaps, 6, -1},
    {6118, QueryParamById, 40, 0},
    {6119, QueryParamByName, 40, 0},
    {6120, SetLabelJobInfo, 90, -1},
    {6121, DefineVariable, 0, 0},
    {6122, ListMemorySlots, 818, -1},
    {6123, QueryModelInfo, 76, 0},
    {6124, SetOverlayControl, 16, 0},
    {6125, GetModelTableRow, 58, 0},
    {6126, SetRfidData, 21, 0},
    {6127, GetParamValueList, 43, 0},
    {6128, SetParamValue, 8, 0},
    {6129, AddLineElement, 0, -1},
    {6130, AddEllipseElement, 0, -1},
    {6131, AddInverseElement, 0, -1},
    {6132, ListCutterOptions, 0, 0},
    {6133, GetBiDirProtocolName, 28, -1},
    {6134, GetModelHeader, 644, 0},
    {6135, QueryColorCaps, 10, 0},
    {6136, SetRfidJobRecord, 144, 0},
    {6137, SetMonitorJobRecord, 718, 0},
    {6138, SetMonitorCountRecord, 140, 0},
    {6139, QueryBarcodeSupport, 0, -1},
    {6140, SetRfidTable, 323, 0},
    {6141, ListRfidFields, 314, 0},
    {6142, GetPrinterAddress, 517, 0},
    {6143, SetRecallInfo, 522, -1},
    {6144, SetVariableData, 0, 0},
};
static_assert(std::ranges::is_sorted(kSubFunctions, {}, &SubFunction::Number));

bool IsLongEnough(const SubFunction& function, RecordView record) {
  if (function.LeastLength == 0) return true;
  if (!record.Holds(0, function.LeastLength)) return false;
  const int claimed = function.Length == kUnsignedLength ? record.Word(0) : record.RecordLength();
  return claimed >= function.LeastLength;
}

int32_t Run(DriverPdev& pdev, uint16_t number, RecordView record) {
  const auto* const found =
      std::ranges::lower_bound(kSubFunctions, number, {}, &SubFunction::Number);
  if (found == std::end(kSubFunctions) || found->Number != number) return 0;
  try {
    return IsLongEnough(*found, record) ? found->Handler(pdev, record) : found->Refusal;
  } catch (const ShortRecord&) {
    return found->Refusal;
  }
}

}  // namespace

int32_t PrivateEscapeDispatch(DriverPdev& pdev, uint16_t subFunction, RecordView record) {
  if (!IsPrivateMode(pdev)) return kEscapeRefused;
  const int32_t result = Run(pdev, subFunction, record);
  return pdev.Writer.Failed() ? kEscapeRefused : result;
}

}  // namespace thermdrv
