// Answers a label program's queries about the shapes that the printer can draw itself, and their
// limits.
#include <algorithm>

#include "driver/render/context/job_kinds.h"
#include "driver/render/label_program/handlers.h"

namespace thermdrv {
namespace {

// Returns the model's limit, or the page's limit when the model has none. A limit that does not fit
// in 15 bits becomes `largest`.
int32_t Limit(DriverPdev& pdev, int number, int32_t ofPage, int16_t largest) {
  const auto limit = static_cast<int16_t>(pdev.Param(number) != 0 ? pdev.Param(number) : ofPage);
  return limit < 0 ? largest : limit;
}

int32_t MaxThickness(DriverPdev& pdev, int number, int pageSide) {
  return Limit(pdev, number, pdev.Param(pageSide) / 2, INT16_MAX / 2);
}

// Writes the size limits of a shape. The parameters are numbered in the order minimum width,
// minimum height, maximum width, maximum height.
void PutShapeLimits(DriverPdev& pdev, RecordView record, int32_t enabled, int minWidth) {
  const int minHeight = minWidth + 1, maxWidth = minWidth + 2, maxHeight = minWidth + 3;
  PutWords(record, 2,
           {enabled, pdev.Param(minWidth),
            Limit(pdev, maxWidth, pdev.Param("PageWidth"_param), INT16_MAX), pdev.Param(minHeight),
            Limit(pdev, maxHeight, pdev.Param("PageHeight"_param), INT16_MAX)});
}

// Returns the supported styles of a shape. A printer that can draw the shape always supports the
// solid style.
int32_t Styles(DriverPdev& pdev, int number, int32_t enabled) {
  return pdev.Param(number) == 0 && enabled ? 1 : pdev.Param(number);
}

void PutLineStyles(DriverPdev& pdev, RecordView record, int offset, int32_t enabled) {
  record.PutLong(offset, Styles(pdev, "LineStyleFlags"_param, enabled));
  record.PutWord(offset + 4, pdev.Param("TransparentFill"_param));
}

std::vector<int32_t> InkColors(DriverPdev& pdev, bool isFront, int32_t count) {
  if (pdev.Family() == 227 || pdev.Family() == 223) return {0x000000, 0x0000FF};
  if (pdev.Family() == 519)
    return {0x000000, 0xFFFF00, 0xFF00FF, 0xFF0000, 0x00FFFF, 0x00FF00, 0x0000FF};
  std::vector<int32_t> colors;
  for (int i = 0; i < count; ++i)
    colors.push_back(pdev.Param((isFront ? "TCSel0"_param : "TCSel5"_param) + i));
  return colors;
}

}  // namespace

int32_t QueryCounterCaps(DriverPdev& pdev, RecordView record) {
  int32_t enabled = pdev.Param("IncEnabled"_param);
  const bool userEnablesCounters = pdev.PrinterType() == 500;
  if (userEnablesCounters) enabled = pdev.Param("NativeGr"_param) ? 0 : pdev.Param("Switch5"_param);
  PutWords(record, 2,
           {enabled, pdev.Param("IncMaxStep"_param), pdev.Param("IncMaxCount"_param),
            pdev.Param("IncMaxElements"_param), pdev.Param("IncMaxLength"_param)});
  return kEscapeDone;
}

int32_t QueryCutterCaps(DriverPdev& pdev, RecordView record) {
  PutWords(record, 2,
           {pdev.Param("CutEnabled"_param), pdev.Param("Cutter"_param),
            pdev.Param("CutMultiply"_param)});
  return kEscapeDone;
}

int32_t QueryDrawMode(DriverPdev& pdev, RecordView record) {
  constexpr int kForLabelProgram[] = {0, 1, 0, 3, 2};
  const uint32_t mode = pdev.Param("DrawMode"_param);
  if (record.RecordLength() >= 6)
    record.PutWord(4, pdev.Param("SendEmptyElements"_param) == 1 || UpdatesStoredLabel(pdev));
  record.PutWord(2, mode < std::size(kForLabelProgram) ? kForLabelProgram[mode] : 0);
  return kEscapeDone;
}

int32_t QueryFontCaps(DriverPdev& pdev, RecordView record) {
  constexpr int32_t kPlainText = 0x1, kInverseText = 0x8, kTextMode = 0x200;
  int32_t features = pdev.Param("FntEnabled"_param);
  if (const CustomCard& card = pdev.Model->Card; card.DefFontHeight != 0) {
    if (card.InvOn.empty()) features = (features & ~kInverseText) | kPlainText;
    features |= kTextMode;
  }
  PutWords(record, 2, {features, pdev.Param("FntHWInc"_param)});
  return kEscapeDone;
}

int32_t QueryBarcodeCaps(DriverPdev& pdev, RecordView record) {
  PutWords(record, 2,
           {pdev.Param("BarEnabled"_param) != 0, pdev.Param("BarHWInc"_param),
            pdev.Param("BarMaxCount"_param)});
  return kEscapeDone;
}

int32_t QueryBoxCaps(DriverPdev& pdev, RecordView record) {
  // Without boxes, the printer can still draw them with lines.
  const int32_t enabled =
      pdev.Param(pdev.Param("BoxEnabled"_param) ? "BoxEnabled"_param : "LnEnabled"_param);
  if (record.RecordLength() > 16) {
    record.PutLong(28, Styles(pdev, "FillStyleFlags"_param, enabled));
    PutLineStyles(pdev, record, 16, enabled);
    PutWords(record, 22,
             {pdev.Param("BoxSameThickness"_param), pdev.Param("BoxMinRounded"_param),
              pdev.Param("BoxMaxRounded"_param)});
  }
  PutShapeLimits(pdev, record, enabled, "BoxMinWidth"_param);
  PutWords(record, 12,
           {MaxThickness(pdev, "BoxMaxThickX"_param, "PageWidth"_param),
            MaxThickness(pdev, "BoxMaxThickY"_param, "PageHeight"_param)});
  return kEscapeDone;
}

int32_t QueryLineCaps(DriverPdev& pdev, RecordView record) {
  const int32_t enabled = pdev.Param("LnEnabled"_param);
  if (record.RecordLength() > 14) PutLineStyles(pdev, record, 14, enabled);
  PutShapeLimits(pdev, record, enabled, "LnMinWidth"_param);
  record.PutWord(12, MaxThickness(pdev, "LnMaxThick"_param, "PageHeight"_param));
  return kEscapeDone;
}

int32_t QueryInverseCaps(DriverPdev& pdev, RecordView record) {
  PutShapeLimits(pdev, record, pdev.Param("InvEnabled"_param), "InvMinWidth"_param);
  return kEscapeDone;
}

int32_t QueryEllipseCaps(DriverPdev& pdev, RecordView record) {
  const int32_t enabled = pdev.Param("EllEnabled"_param);
  PutShapeLimits(pdev, record, enabled, "EllMinWidth"_param);
  record.PutWord(12, MaxThickness(pdev, "EllMaxThick"_param, "PageWidth"_param));
  PutLineStyles(pdev, record, 14, enabled);
  record.PutLong(20, Styles(pdev, "FillStyleFlags"_param, enabled));
  return kEscapeDone;
}

int32_t QueryGraphicCaps(DriverPdev& pdev, RecordView record) {
  PutWords(record, 2, {pdev.Param("GrEnabled"_param), pdev.Param("GrMaxCount"_param)});
  return kEscapeDone;
}

int32_t QueryClockCaps(DriverPdev& pdev, RecordView record) {
  PutWords(record, 2,
           {pdev.Param("ClkEnabled"_param), std::ssize(pdev.Model->TimePictures),
            std::ssize(pdev.Model->DatePictures)});
  return kEscapeDone;
}

// Returns how a stored graphic can be enlarged, rotated and mirrored.
int32_t QueryExpansions(DriverPdev& pdev, RecordView record) {
  constexpr int32_t kMostFactors = 12;
  const int32_t count = std::min(pdev.Param("MCMaxExpansions"_param), kMostFactors);
  record.PutWord(2, pdev.Param("MCGraphEnabled"_param));
  for (const int list : {4, 30}) {
    record.PutWord(list, count);
    for (int factor = 1; factor <= count; ++factor) record.PutWord(list + 2 * factor, factor);
  }
  const int32_t rotations = (pdev.Param("MCRotFlag"_param) << GetPageRotation(pdev) & 0xF) | 0x10;
  PutWords(record, 56, {rotations, pdev.Param("MCHMirror"_param), pdev.Param("MCVMirror"_param)});
  return kEscapeDone;
}

int32_t QueryExportCaps(DriverPdev& pdev, RecordView record) {
  if (record.RecordLength() > 8) {
    PutWords(record, 20, {pdev.Family() == 510, record.Word(22) | 1});
    PutWords(record, 8,
             {pdev.Param("ExpEnabled"_param), pdev.Param("NumColorsSide1"_param) > 0,
              pdev.Param("NumColorsSide2"_param) > 0, pdev.Param("RecallModes"_param),
              pdev.Family() == 223 || pdev.Family() == 226});
  }
  if (record.RecordLength() > 6) record.PutWord(6, 0);
  record.PutLong(2, pdev.Param("MaxCopies"_param));
  return kEscapeDone;
}

// Lists the printer's colours. If the record's count is 0, only the number of colours is written.
int32_t QueryColorCaps(DriverPdev& pdev, RecordView record) {
  constexpr int32_t kSelectionsOfASide = 5;
  const bool isFront = record.Word(2) == 0;
  int32_t count = pdev.Param(isFront ? "NumColorsSide1"_param : "NumColorsSide2"_param);
  if (pdev.Family() != 519) count = std::min(count, kSelectionsOfASide);
  if (record.Word(4) == 0) {
    record.PutWord(4, count);
    return kEscapeDone;
  }
  const std::vector<int32_t> colors = InkColors(pdev, isFront, count);
  const RecordView list = record.Part(6, 4 * colors.size());
  for (size_t i = 0; i < colors.size(); ++i) list.PutLong(4 * i, colors[i]);
  return kEscapeDone;
}

}  // namespace thermdrv
