// A linear barcode that shows its data as a readable line, which is its second child.
#pragma once

#include "model/objects/barcodes/object/barcode.h"
#include "model/objects/text/text.h"

namespace orv {

class TzelInterpretationBarcode;

// The readable line of a barcode. Every rendering of the bars sets its content and its size.
class ZELOBJECTSDB_EXPORT TzelInterpretationText : public TzelText {
 public:
  explicit TzelInterpretationText(TzelInterpretationBarcode& owner);

  TzelInterpretationBarcode& GetOwnerAsBC() const { return FBarcode; }
  // The height and width of the line in pixels of the bars' bitmap.
  float HumanReadHeight() const { return FHumanReadHeight; }
  float HumanReadWidth() const { return FHumanReadWidth; }
  // The start of the line in the bitmap: x in narrow elements, y in pixels.
  TPoint StartPos() const { return FTextStartPos; }
  TPointF GetStartPosInMm() const;

  // Both are grey on a layer that is not printed, but not for an inverted barcode: its ground is
  // grey there and would hide the line.
  TColor GetBrushColor() const override;
  TColor GetPenColor() const override;
  void SaveToXML(pugi::xml_node node) const override;
  const TPropertyTable& Published() const override;

 protected:
  ~TzelInterpretationText() override = default;
  void FontChanging() override;
  void FontChanged() override;

 private:
  friend class TzelInterpretationBarcode;

  void ResizeBCText();
  // The box that the line is to fill, counted from the top left corner of the bars.
  TRectF WantedBox() const;
  void PlaceAt(TPointF corner);

  TzelInterpretationBarcode& FBarcode;
  float FHumanReadHeight = 0;
  float FHumanReadWidth = 0;
  TPoint FTextStartPos;
  // The last result of WantedBox. It is empty while the readable line is hidden.
  TRectF FWantedBox;
  // The line's reference point, counted from the top left corner of the bars.
  TPointF FRefOffset;
  bool FIsResizing = false;
};

class ZELOBJECTSDB_EXPORT TzelInterpretationBarcode : public TzelBarcode {
 public:
  bool GetInterpretation() const override { return FInterpretationText->Visible(); }
  void SetInterpretation(bool value);
  TzelInterpretationText& InterpretationText() const { return *FInterpretationText; }
  QString GetHumanReadLine() const { return FInterpretationText->GetText(); }
  TzelFont& GetTextFont() const { return FInterpretationText->TextFont(); }

  // The bounds of the bars, with the quiet zone.
  TRectF GetBCPartMMBounds() const override { return BarcodePart().GetMMBounds(); }
  TRectF GetTextPartMMBounds() const { return FInterpretationText->GetMMBounds(); }

  void SaveToXML(pugi::xml_node node) const override;
  const TPropertyTable& Published() const override;

 protected:
  explicit TzelInterpretationBarcode(TzelBarcodeType type);
  ~TzelInterpretationBarcode() override = default;

  void CopyBCParams(const TzelBarcode& source) override;
  TRectF LineBox() const override;
  float LineHeight() const override { return FInterpretationText->HumanReadHeight(); }
  bool HasLine() const override { return true; }
  void LoadLine(pugi::xml_node node) override;
  void PlaceParts() override;
  void SaveSettings(pugi::xml_node node) const override;
  void RestoreSettings(pugi::xml_node node) override;

  float GetCharWidth(int textHeight, const QString& text) const override;
  void BarsRendered() override;
  void BrushChanged() override;
  void PenChanged() override;

 private:
  void ColorLine();

  TzelInterpretationText* FInterpretationText;
};

}  // namespace orv
