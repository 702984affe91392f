// The readable line of a linear barcode and its position.
#include "base/scope_guard.h"
#include "drawing/xml/xml_values.h"
#include "model/objects/barcodes/binding/linear_drawing.h"
#include "model/objects/barcodes/object/interpretation_barcode.h"

namespace orv {

using enum TzelBarcodeType;

namespace {

bool IsEAN8(TzelBarcodeType type) {
  return type == bcBarcode_EAN_8 || type == bcBarcode_JAN_8;
}

// Returns whether the readable line extends into the quiet zone, as with EAN-13 and UPC.
bool HasOuterDigits(TzelBarcodeType type) {
  return HasGuardBars(type) && !IsEAN8(type);
}

}  // namespace

TzelInterpretationText::TzelInterpretationText(TzelInterpretationBarcode& owner) : FBarcode(owner) {
  SetShowRefPoint(false);
  TextFont().SetName(QStringLiteral("Monospace 821"));
}

TPointF TzelInterpretationText::GetStartPosInMm() const {
  return FBarcode.FirmPointToMm(FTextStartPos);
}

TColor TzelInterpretationText::GetBrushColor() const {
  return FBarcode.GetInverted() ? Brush().GetColor() : TzelText::GetBrushColor();
}

TColor TzelInterpretationText::GetPenColor() const {
  return FBarcode.GetInverted() ? Pen().Color() : TzelText::GetPenColor();
}

void TzelInterpretationText::ResizeBCText() {
  const TzelBarcodePart& bars = FBarcode.BarcodePart();
  const TorvBarCodeResult& result = bars.Result();
  const bool hasBars = !bars.Bitmap().IsEmpty();
  FHumanReadHeight = static_cast<float>(result.TextHeight);
  FHumanReadWidth = static_cast<float>(hasBars && HasOuterDigits(bars.BarcodeType())
                                           ? result.Width - 2 * bars.Settings().WSarea
                                           : result.TextWidth);
  FTextStartPos = bars.ResizePoint(result.GetPoints(1));
  FWantedBox = hasBars && Visible() ? WantedBox() : TRectF();

  FIsResizing = true;
  const base::ScopeGuard done([this] { FIsResizing = false; });
  if (FWantedBox.IsEmpty())
    return KeepWithoutLayout(hasBars ? result.HumanReadLine : bars.GetCompleteTextTrimmed());
  LayOutInBox(result.HumanReadLine, FWantedBox.Width(), FWantedBox.Height());
  FRefOffset = FWantedBox.TopLeft() - GetBounds().TopLeft();
}

TRectF TzelInterpretationText::WantedBox() const {
  const TzelBarcodePart& bars = FBarcode.BarcodePart();
  const TzelBarcodeType type = bars.BarcodeType();
  const double barsWidth = bars.Size().width();
  const int band = bars.Settings().WSarea;
  const double narrow = bars.NarrowElement();

  double top = band > 0 ? band + FTextStartPos.y : bars.Size().height() - FHumanReadHeight;
  if (type == bcBarcode_Add_On2 || type == bcBarcode_Add_On5) top = FTextStartPos.y;

  double width = std::min<double>(FHumanReadWidth, barsWidth);
  double left = (barsWidth - width) / 2;
  if (HasOuterDigits(type)) {
    const bool isEAN = type == bcBarcode_EAN_13 || type == bcBarcode_JAN_13;
    width = barsWidth - (isEAN ? 2 : 0.5) * bars.GetSilentSize() - 2 * band;
    // The first term is in millimetres, although the others are in internal units. This must not be
    // corrected, because it would move the lines of existing labels.
    left = FTextStartPos.x / (band > 0 ? 2.0 : 1.0) * narrow + 1 + band;
  } else if (IsEAN8(type)) {
    // The text of eleven characters spans the bars, so that its blanks lie on the guard bars. The
    // last character is dropped.
    const double module = narrow * CoordsPixelsPerMMConvertValue;
    left = FTextStartPos.x * module;
    width = FHumanReadWidth * module * 10 / 11;
  }
  return {left, top, left + width, top + FHumanReadHeight};
}

void TzelInterpretationText::PlaceAt(TPointF corner) {
  if (FWantedBox.IsEmpty()) return;
  SetRefPoint(corner + FRefOffset);
  SetPositionAgainstRefPoint();
}

void TzelInterpretationText::FontChanging() {
  if (GetOwner() && !FIsResizing)
    FBarcode.NotifyUndo(FBarcode, TZWDeAction::zwacChanging, QStringLiteral("TextFont"));
}

void TzelInterpretationText::FontChanged() {
  if (GetOwner() && !FIsResizing) FBarcode.BarcodePart().NeedToRecalculate();
}

void TzelInterpretationText::SaveToXML(pugi::xml_node node) const {
  TzelText::SaveToXML(node);
  xml::Write(node, "HumanReadHeight", FHumanReadHeight);
  xml::Write(node, "HumanReadWidth", FHumanReadWidth);
}

const TPropertyTable& TzelInterpretationText::Published() const {
  static const TPropertyTable kTable{"TzelInterpretationText", {}, &TzelText::Published()};
  return kTable;
}

}  // namespace orv
