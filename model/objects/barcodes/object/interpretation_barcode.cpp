#include "model/objects/barcodes/object/interpretation_barcode.h"

#include "drawing/fonts/font_reference.h"
#include "drawing/xml/xml_values.h"
#include "model/objects/barcodes/object/barcode_properties.h"

namespace orv {

TzelInterpretationBarcode::TzelInterpretationBarcode(TzelBarcodeType type) : TzelBarcode(type) {
  auto line = MakeShape<TzelInterpretationText>(*this);
  FInterpretationText = line.get();
  Add(std::move(line));
  ColorLine();
  BarcodePart().RecalculateBarCode();
}

void TzelInterpretationBarcode::SetInterpretation(bool value) {
  if (value == GetInterpretation()) return;
  BarcodePart().Change("Interpretation",
                       [&](TBarSettings&) { FInterpretationText->SetVisible(value); });
}

float TzelInterpretationBarcode::GetCharWidth(int textHeight, const QString& text) const {
  const QString& font = GetTextFont().Name();
  const auto width =
      static_cast<double>(TzelFontRef::ABCWidthAddition(TzelFontRef::GetTextABCExtent(font, text)));
  return static_cast<float>(
      TzelFontRef::ConvertToFontSize(font, textHeight, width / static_cast<double>(text.size())));
}

void TzelInterpretationBarcode::BarsRendered() {
  FInterpretationText->ResizeBCText();
  ColorLine();
  PlaceParts();
}

TRectF TzelInterpretationBarcode::LineBox() const {
  const TRectF bars = BarcodePart().GetBounds();
  const TRectF& box = FInterpretationText->FWantedBox;
  return box.IsEmpty() ? box : TRectF(box.Moved(bars.Left, bars.Top));
}

void TzelInterpretationBarcode::PlaceParts() {
  const TShapeUpdate update(*this);
  TzelBarcode::PlaceParts();
  FInterpretationText->PlaceAt(BarcodePart().GetBounds().TopLeft());
}

// Gives the readable line the colour of the bars.
void TzelInterpretationBarcode::ColorLine() {
  TZWDePenRec pen = Pen().Values();
  if (GetInverted()) pen.Color = GetBrushColor() == clNone ? clWhite : GetBrushColor();
  if (pen != FInterpretationText->Pen().Values()) FInterpretationText->SetPenRec(pen);
  FInterpretationText->Brush().SetColor(pen.Color);
}

void TzelInterpretationBarcode::BrushChanged() {
  const TShapeUpdate update(*this);
  TzelBarcode::BrushChanged();
  ColorLine();
}

void TzelInterpretationBarcode::PenChanged() {
  const TShapeUpdate update(*this);
  TzelBarcode::PenChanged();
  ColorLine();
  // The layer calls this function when it is printed or no longer printed. The line is grey in
  // between, although its pen stays the same.
  FInterpretationText->PenChanged();
}

void TzelInterpretationBarcode::CopyBCParams(const TzelBarcode& source) {
  TzelBarcode::CopyBCParams(source);
  const auto* const other = dynamic_cast<const TzelInterpretationBarcode*>(&source);
  if (!other) return;
  FInterpretationText->SetFont(other->FInterpretationText->Font());
  SetInterpretation(other->GetInterpretation());
}

void TzelInterpretationBarcode::SaveToXML(pugi::xml_node node) const {
  TzelBarcode::SaveToXML(node);
  FInterpretationText->SaveToXML(node.append_child("BarCodeText"));
}

void TzelInterpretationBarcode::LoadLine(pugi::xml_node node) {
  FInterpretationText->SetVisible(xml::ReadBool(node.child("BarCodePart"), "Interpretation", true));
  if (const pugi::xml_node line = node.child("BarCodeText"))
    FInterpretationText->LoadFromXML(line, false);
}

void TzelInterpretationBarcode::SaveSettings(pugi::xml_node node) const {
  TzelBarcode::SaveSettings(node);
  xml::Write(node, "Interpretation", GetInterpretation());
  FInterpretationText->Font().SaveToXML(node.append_child("Font"));
}

void TzelInterpretationBarcode::RestoreSettings(pugi::xml_node node) {
  FInterpretationText->SetVisible(xml::ReadBool(node, "Interpretation", true));
  FInterpretationText->Font().LoadFromXML(node.child("Font"));
  TzelBarcode::RestoreSettings(node);
}

const TPropertyTable& TzelInterpretationBarcode::Published() const {
  using T = TzelInterpretationBarcode;
  static constexpr TPublishedProperty kProperties[] = {
      kAlignmentProperty, kMaxWidthProperty,
      BarcodeFlag<&T::GetInterpretation, &T::SetInterpretation>("Interpretation")};
  static const TPropertyTable kTable{"TzelInterpretationBarcode", kProperties,
                                     &TzelBarcode::Published()};
  return kTable;
}

}  // namespace orv
