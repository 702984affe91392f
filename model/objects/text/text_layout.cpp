// Creates and paints the lines of a text.
#include "drawing/containers/layer.h"
#include "drawing/geometry/angles.h"
#include "model/document/parts/document.h"
#include "model/objects/text/text.h"

namespace orv {

TTextSetting TzelText::Setting() const {
  return {.FontName = Font().Name(),
          .Style = Font().Style(),
          .Height = FontHeight(),
          .Tracking = Tracking(),
          .MaxWidth = MaxWidth(),
          .Squeeze = FValues.Squeeze,
          .LineSpacing = LineSpacing(),
          .Anchor = AnchorShare(),
          .Kerning = Kerning(),
          .DoNotHyphenate = DoNotHyphenate(),
          .Language = TextLanguage()};
}

void TzelText::MarkKeyWords(TzelLexer& lexer) {
  IzelDocument* const document = DocumentOf(*this);
  if (!document || !document->OnWordFormatting) return;
  TzelTextFormatting formatting = KeyWordFormatting();
  if (GetUseGlobalSettingsForKeyWord() && document->OnGetKWGlobalFormat)
    document->OnGetKWGlobalFormat(*this, formatting = {});
  lexer.SplitIntoWords([&](QStringView word) {
    bool applyFormat = false;
    bool goOn = true;
    document->OnWordFormatting(*this, word.toString().toLower(), applyFormat, goOn);
    if (applyFormat && goOn) lexer.ApplyFormattingToCurrentWord(formatting);
    return goOn;
  });
}

void TzelText::ParseMarkup(TzelLexer& lexer) const {
  // The readable line of a barcode shows its data unchanged, even if it looks like a tag.
  const bool isPart = GetOwner() && !GetOwner()->Has(TZWDeShapeStyle::zwssIsContainer);
  if (!isPart) lexer.ParseAll();
}

QString TzelText::MissingCharacters() const {
  TzelLexer lexer(WorkingText());
  ParseMarkup(lexer);
  return TFormattedText(lexer, Font().Name(), Font().Style()).MissingCharacters();
}

void TzelText::LayOutAgain() {
  if (FInCreation || FLayoutHold.IsOpen() || InDestroy()) return;
  const TShapeUpdate update(*this);
  const TPointF corner = GetBounds().TopLeft();
  RecreateCharacters();
  if (!GetOwner()) MoveTo(corner.x, corner.y);
}

void TzelText::RecreateCharacters() {
  const TShapeUpdate update(*this);
  const TNotifyLock lock(*this);
  // Handlers of keywords may request a new layout, which is postponed.
  const TLayoutHold hold(FLayoutHold);
  TzelLexer lexer(WorkingText(), {.Style = Font().Style()});
  if (UseKeyWord()) MarkKeyWords(lexer);
  ParseMarkup(lexer);
  FHasSeveralStyles = lexer.HasTags();
  TLineLayouts lines = LayOutText(lexer, Setting());

  TRectF box = lines.front().Scaling(lines.front().Box);
  for (const TLineLayout& line : lines) box = box.United(line.Scaling(line.Box));
  const TRectF margins = Margins();
  FBox = {box.Left - margins.Left, box.Top - margins.Top, box.Right + margins.Right,
          box.Bottom + margins.Bottom};

  const int count = static_cast<int>(lines.size());
  const bool keepsChildren = Negative() == FHasFrame && GetNbLines() == count;
  if (Negative() != FHasFrame) Clear();
  FHasFrame = Negative();
  if (FHasFrame && ItemCount() == 0) Add(MakeShape<TZWDeRectangle>());
  while (GetNbLines() > count) Delete(ItemCount() - 1);
  while (GetNbLines() < count) Add(MakeShape<TzelTextLine>());
  for (int i = 0; i < count; ++i) GetTextLine(i)->SetLayout(std::move(lines[i]), FontHeight());
  PlaceCharacters();
  if (!keepsChildren || Negative() || Colors() != FShownColors) UpdateCharacters();
}

void TzelText::PlaceCharacters() {
  const TShapeUpdate update(*this);
  const TNotifyLock lock(*this);
  const TPointF origin = RefPoint() - TPointF(AnchorOf(FBox), 0);
  StoreBounds(FBox.Moved(origin.x, origin.y));
  if (FirstLineIndex() > 0) box::PlacePoints(*GetItem(0), GetBounds());
  for (int i = 0; i < GetNbLines(); ++i) GetTextLine(i)->PlaceAt(origin);
  Changed();
}

void TzelText::DoChanged(bool force) {
  TzelPackage::DoChanged(force);
  if (force) LayOutAgain();
}

void TzelText::SetSurface(TShapeSurface* surface) {
  TzelPackage::SetSurface(surface);
  if (!GetOwner()) return;
  // The text may have another colour on the new layer, and other keywords in a new document.
  const bool hasChanges = NeedsUpdate();
  const TShapeUpdate update(*this);
  if (UseKeyWord()) LayOutAgain();
  if (Colors() != FShownColors) UpdateCharacters();
  // The new owner reports the insertion of the text itself.
  if (!hasChanges) ResetChanges();
}

TColor TzelText::GetBrushColor() const {
  return Negative() ? clWhite : TzelPackage::GetBrushColor();
}

TColor TzelText::GetPenColor() const {
  return Negative() ? clWhite : TzelPackage::GetPenColor();
}

TTextColors TzelText::Colors() const {
  TTextColors colors{Pen().Values(), {GetBrushColor(), GetBrushStyle()}};
  colors.Pen.Color = GetPenColor();
  colors.IsGreyed = GetInvisible() || !PrintingAllowed();
  return colors;
}

void TzelText::ColorFrame(TZWDeShapeBase& frame) const {
  TZWDePenRec pen = Pen().Values();
  pen.Color = TzelPackage::GetPenColor();
  TZWDeBrushRec brush{pen.Color};
  if (GetCompleteText().isEmpty()) {
    pen.Style = TPenStyle::psClear;
    brush.Style = TBrushStyle::bsClear;
  }
  frame.SetPenRec(pen);
  frame.SetBrushRec(brush);
}

void TzelText::UpdateCharacters() {
  const TShapeUpdate update(*this);
  const TNotifyLock lock(*this);
  FShownColors = Colors();
  if (FirstLineIndex() > 0) ColorFrame(*GetItem(0));
  for (int i = 0; i < GetNbLines(); ++i) GetTextLine(i)->SetColors(FShownColors);
  Changed();
}

int TzelText::FirstLineIndex() const {
  return FHasFrame && ItemCount() > 0 ? 1 : 0;
}

TzelTextLine* TzelText::GetTextLine(int index) const {
  return index < 0 ? nullptr : static_cast<TzelTextLine*>(GetItem(FirstLineIndex() + index));
}

TTextLinesEnumerator<TzelTextLine> TzelText::GetFormattedLinesEnumerator() const {
  return TTextLinesEnumerator<TzelTextLine>(*this);
}

int TzelText::GetEMSquareMaxCharHeight() const {
  return GetFirstTextLine() ? GetFirstTextLine()->EMSquareMaxCharHeight() : 0;
}
int TzelText::GetEMSquareMaxDescent() const {
  return GetFirstTextLine() ? GetFirstTextLine()->EMSquareMaxDescent() : 0;
}
int TzelText::GetEMSquareTextWidth() const {
  return GetFirstTextLine() ? GetFirstTextLine()->EMSquareTextWidth() : 0;
}
float TzelText::GetEMSquareWidthHeightRatio() const {
  return GetFirstTextLine() ? GetFirstTextLine()->EMSquareWidthHeightRatio() : 0;
}

void TzelText::TurnCanvas(QPainter& canvas, TPlacement place,
                          const TzelDeviceCapsInfo* device) const {
  if (Rotation() == 0) return;
  SetRotationMatrix(canvas, Rotation(), place.X, place.Y, place.Zoom);
  if (!device || device->IsGDIPrinting) return;
  const TZWDeSizeRotation quarter = TZWDeUtils::Quadrant(Rotation());
  const bool isSideways =
      quarter == TZWDeSizeRotation::zwsrSouthEast || quarter == TZWDeSizeRotation::zwsrNorthWest;
  canvas.scale(isSideways ? device->CorrectionFactorY : device->CorrectionFactorX,
               isSideways ? device->CorrectionFactorX : device->CorrectionFactorY);
}

void TzelText::Paint(QPainter& canvas, double x, double y, double zoom, int rotation,
                     const TzelDeviceCapsInfo* device) {
  const TPlacement place{x, y, zoom};
  const TPainterState state(canvas);
  RotateGDI(canvas, rotation, x, y, zoom);
  TurnCanvas(canvas, place, device);
  // Lines far from the page are skipped, since their glyphs would fill the memory if a long text
  // was pasted. Those near it may be printed: the page does not tell that the label is turned
  // before the designer has shown it, and the paper may be larger.
  const TZWDeLayer* const layer = GetOwner() ? GetOwner()->AsLayer() : nullptr;
  const TRectF page = layer ? layer->GetPage() : TRectF();
  const TRectF around = page.Grown(std::max(page.Width(), page.Height()));
  const TRectF turned = TZWDeUtils::RotateRectToScreen(around, -Rotation(), RotationPoint());
  for (const ShapePtr& item : Items()) {
    if (page.IsEmpty() || item->Extent().Intersects(turned))
      item->Paint(canvas, x, y, zoom, 0, device);
  }
  if (CrossedOut && ItemCount() > 0) CrossOut(canvas, place.Box(GetBounds()), device);
}

void TzelText::PaintIn(QPainter& canvas, double x, double y, double zoom, const TRectF& r) {
  if (r.IsEmpty() || ItemCount() == 0) return;
  const TPlacement place{x, y, zoom};
  const TPainterState state(canvas);
  TurnCanvas(canvas, place, nullptr);
  TZWDeContainer::PaintIn(canvas, x, y, zoom,
                          TZWDeUtils::RotateRectToScreen(r, -Rotation(), RotationPoint()));
  if (CrossedOut) CrossOut(canvas, place.Box(GetBounds()), nullptr);
}

}  // namespace orv
