// The text of a label, drawn from the outlines of its glyphs. Its children are its lines and,
// before them, the box of a negative text; every change lays them out anew, at once. The reference
// point lies on the first base line, at the side that the alignment names, and stays when the text
// changes. A text that lies nowhere keeps its top left corner instead.
//   text.cpp           its settings and its content
//   text_layout.cpp    from those to its children, and painting them
//   text_geometry.cpp  moving, sizing, hit tests
//   text_storage.cpp   XML, undo and what it publishes
#pragma once

#include "drawing/styles/zel_font.h"
#include "model/document/links/linked_widget.h"
#include "model/document/masks/mask.h"
#include "model/document/roots/package.h"
#include "model/document/text/lines_enumerator.h"
#include "model/objects/text/text_line.h"
#include "model/objects/text/text_values.h"

namespace orv {

class ZELOBJECTSDB_EXPORT TzelText : public TzelPackage, public IzelLinkedWidget {
 public:
  static const TZWDeShapeClass kClass;

  // The text is not laid out before the first call of SetText.
  TzelText();

  // Sets the text without the white space at its end, and applies the mask. A typed text of several
  // lines cannot be negative, so it loses that setting. A linked one keeps it for the next record.
  void SetText(const QString& value) override;
  void OnLinkedSourceDataChange() override;
  // A mask would keep the leading zeros of a number that is filled up, beside its own.
  bool TakesPlainNumbers() const override { return FMask.IsMasked(); }
  // The text with prefix and suffix, and with the escapes resolved.
  QString GetCompleteText() const;
  QString GetStdClipboardText() const override { return GetCompleteText(); }
  // The lines as they were typed, with the escapes resolved.
  QStringList Lines() const;
  // Puts the text into a box of its size whose top left corner is the rectangle's bottom left one.
  void SetTextPos(const QString& text, const TRectF& rect, TzelTextOrigin origin);

  const QString& Prefix() const { return FValues.Prefix; }
  void SetPrefix(const QString& value) { Set(FValues.Prefix, value, "Prefix"); }
  const QString& Suffix() const { return FValues.Suffix; }
  void SetSuffix(const QString& value) { Set(FValues.Suffix, value, "Suffix"); }
  // Returns the prefix or suffix as the label shows it. Its lines end with a line feed.
  QString AffixAsShown(const QString& affix) const;
  TzelMask& GetMask() { return FMask; }
  const TzelMask& GetMask() const { return FMask; }
  bool UnicodeInterpretation() const { return FValues.UnicodeInterpretation; }
  void SetUnicodeInterpretation(bool value);

  // The font of the text. Its height is the font's em in millimetres.
  TzelFont& TextFont() { return FTextFont; }
  float FontHeight() const { return FTextFont.Height(); }
  // The width of the glyphs in percent, 10 to 1000.
  int Squeeze() const { return RoundToEven(FValues.Squeeze); }
  void SetSqueeze(int value);
  // The additional space behind every character, in millimetres.
  float Tracking() const { return FValues.Tracking; }
  void SetTracking(float value) { Set(FValues.Tracking, value, "Tracking"); }
  bool Kerning() const { return FValues.Kerning; }
  void SetKerning(bool value) { Set(FValues.Kerning, value, "Kerning"); }
  // The distance that is added between lines, in percent of the font's line spacing, from -100 to
  // 400.
  float LineSpacing() const { return FValues.LineSpacing; }
  void SetLineSpacing(float value);
  void SetAlignment(TAlignment value) override;

  // Whether the text is white on a box in the colour of the pen. Only a text with a single line can
  // be negative.
  bool Negative() const;
  // Whether the text is negative now or with another record.
  bool CanBeNegative() const { return FValues.Negative; }
  void SetNegative(bool value);
  const TzelTextFrame& TextFrame() const { return FValues.Frame; }
  void SetTextFrame(const TzelTextFrame& value) { Set(FValues.Frame, value, "TextFrame"); }

  void SetMaxWidth(float mm) override;
  // The language for hyphenating lines that are wider than MaxWidth, such as "de-DE".
  const QString& TextLanguage() const { return FValues.Language; }
  void SetTextLanguage(const QString& value) { Set(FValues.Language, value, "TextLanguage"); }
  bool DoNotHyphenate() const { return FValues.DoNotHyphenate; }
  void SetDoNotHyphenate(bool value) { Set(FValues.DoNotHyphenate, value, "DoNotHyphenate"); }

  // Whether keywords are formatted. The document's handlers tell which words are keywords;
  // Refresh(true) asks them again.
  bool UseKeyWord() const { return FValues.UseKeyWord; }
  void SetUseKeyword(bool value) { Set(FValues.UseKeyWord, value, "UseKeyWord"); }
  bool GetUseGlobalSettingsForKeyWord() const { return FValues.UseGlobalSettingsForKeyWord; }
  void SetUseGlobalSettingsForKeyword(bool value);
  TzelKeyWordLanguages KeyWordLanguages() const { return FValues.KeyWordLanguages; }
  void SetKeyWordLanguages(TzelKeyWordLanguages value);
  const TzelTextFormatting& KeyWordFormatting() const { return FValues.KeyWordFormatting; }
  void SetKeyWordFormatting(const TzelTextFormatting& value);

  // Whether resizing only changes the width.
  bool ForceTextHeight() const { return FValues.ForceTextHeight; }
  void SetForceTextHeight(bool value) { Set(FValues.ForceTextHeight, value, "ForceTextHeight"); }

  // These settings do not change the layout. The export uses ForceAsStandalone; the others are only
  // stored. Changes of MaxHeight and ForceAsStandalone are not recorded for undo.
  TzelTextLayout Layout() const { return FValues.Layout; }
  void SetLayout(TzelTextLayout value) { Set(FValues.Layout, value, "Txtlayout"); }
  TzelTextOrientation TextOrientation() const { return FValues.Orientation; }
  void SetTextOrientation(TzelTextOrientation value);
  float MaxHeight() const { return FValues.MaxHeight; }
  void SetMaxHeight(float mm) { FValues.MaxHeight = mm; }
  bool ForceAsStandalone() const { return FValues.ForceAsStandalone; }
  void SetForceAsStandalone(bool value) { FValues.ForceAsStandalone = value; }

  // The characters of the text that its font lacks, each once. They print as empty boxes.
  QString MissingCharacters() const;

  // Returns the number of visible lines.
  int GetNbLines() const { return ItemCount() - FirstLineIndex(); }
  // Returns a visible line, or null for an invalid index.
  TzelTextLine* GetTextLine(int index) const;
  TzelTextLine* GetFirstTextLine() const { return GetTextLine(0); }
  TTextLinesEnumerator<TzelTextLine> GetFormattedLinesEnumerator() const;
  // Returns whether the text contains markup, including that of keywords.
  bool HasSeveralStyles() const { return FHasSeveralStyles; }

  // Returns the y position of a line's base line in internal units, or that of the reference point
  // if there is no such line.
  float GetBaseLineIU(int index = 0) const;
  // The y of the first base line in millimetres. Setting it moves the text.
  float GetBaseLine() const { return GetBaseLineIU() / CoordsPixelsPerMMConvertValue; }
  void SetBaseLine(float mm);
  // The sizes of the first line in the font's units; 0 when there is no line.
  int GetEMSquareMaxCharHeight() const;
  int GetEMSquareMaxDescent() const;
  int GetEMSquareTextWidth() const;
  float GetEMSquareWidthHeightRatio() const;
  float GetAverageCharWidth_mm() const;

  TColor GetBrushColor() const override;
  TColor GetPenColor() const override;
  // Updates the colours of the children.
  virtual void UpdateCharacters();

  // The reference point moves with the text, however it is moved.
  void MoveBy(float x, float y) override;
  // Resize and SetBounds change the font's height, to a hundredth of a millimetre, the squeeze and
  // the maximum width. Resize keeps the reference point; SetBounds goes by the top edge and by the
  // side that the alignment names.
  void Resize(float width, float height) override;
  using TzelPackage::SetBounds;
  void SetBounds(float left, float top, float width, float height) override;
  void RecalculateBounds(bool /*force*/) override {}
  void UpdateRefPoint() override;
  void SetPositionAgainstRefPoint() override { PlaceCharacters(); }
  bool PointOnShape(TPointF p, float fuzz, bool editing) const override;

  void Paint(QPainter& canvas, double x, double y, double zoom, int rotation,
             const TzelDeviceCapsInfo* device) override;
  void PaintIn(QPainter& canvas, double x, double y, double zoom, const TRectF& r) override;

  // Copies the content and the looks of another text, but not its place, names and link.
  void Assign(const TZWDeShapeBase& source) override;
  void SetSurface(TShapeSurface* surface) override;
  void TakeLayerDefaults(const TzelLayerObjectsDefaultProperties& defaults,
                         IzelDocument& document) override;

  // Marks a text of an old document, whose line spacing is too large. The next loading corrects it.
  void SetInterlineCorrection() { FNeedInterlineCorrection = true; }
  void ResetInterlineCorrection() { FNeedInterlineCorrection = false; }
  void PrepareCorrections(const TzelCorrections& corrections) override;
  void ApplyCorrections(const TzelCorrections& corrections) override;

  void LoadFromXML(pugi::xml_node node, bool keepID) override;
  void SaveToXML(pugi::xml_node node) const override;
  // An undo record of a sizing holds the font's height, the squeeze and the maximum width too.
  void LoadBoundsFromXML(pugi::xml_node node) override;
  void SaveBoundsToXML(pugi::xml_node node) const override;

  void NotifyUndo(TZWDeShapeBase& shape, TZWDeAction action, const QString& propName) override;
  const TPublishedProperty* FindUndoProperty(QStringView name) const override;
  const TPropertyTable& Published() const override;

 protected:
  ~TzelText() override = default;

  // Lays out a text whose owner dictates its content and size. The reference point goes to the
  // origin, and the result is the same whatever the text was before.
  void LayOutInBox(const QString& text, float width, float height);
  // Like LayOutInBox, but the text is only stored and remains invisible.
  void KeepWithoutLayout(const QString& text);

  void BrushChanged() override { UpdateCharacters(); }
  void PenChanged() override { UpdateCharacters(); }
  void FontChanged() override { LayOutAgain(); }
  void DoChanged(bool force) override;
  void DoBeforeMove(float, float) override {}

 private:
  // Holds the layout back while several settings change, each of which would lay the text out.
  using TLayoutHold = THold<TNesting, &TNesting::Begin, &TNesting::End>;

  template <typename T>
  void Set(T& field, const std::type_identity_t<T>& value, const char* name) {
    SetRecorded(*this, field, value, name, [this] { LayOutAgain(); });
  }
  QString Formatted(const QString& value) const;
  void StoreText(const QString& value);

  // Lays the text out again, unless the layout is held back or has not begun.
  void LayOutAgain();
  // Lays out all lines, and places them at the reference point.
  void RecreateCharacters();
  // Places the lines by their layout and not relative to their present positions. So a text that
  // was moved several times has exactly the same positions as a loaded one.
  void PlaceCharacters();
  TTextSetting Setting() const;
  QString WorkingText() const;
  // Returns the text with its escapes resolved, unless that is turned off.
  QString Interpreted(const QString& text) const;
  bool IsLinked() const { return GetDataBehavior() != TzelDataBehavior::zeldbNone; }
  // Finds the tags of a text, unless it is the readable line of a barcode.
  void ParseMarkup(TzelLexer& lexer) const;
  void MarkKeyWords(TzelLexer& lexer);
  TTextColors Colors() const;
  void ColorFrame(TZWDeShapeBase& frame) const;
  int FirstLineIndex() const;
  void TurnCanvas(QPainter& canvas, TPlacement place, const TzelDeviceCapsInfo* device) const;

  // Returns the part of the width of a box to the left of the reference point.
  double AnchorShare() const;
  // Returns the x position of the reference point in the box.
  float AnchorOf(const TRectF& r) const;
  // Returns the distances between the glyphs and the box of a negative text, in internal units.
  TRectF Margins() const;
  void ScaleTo(float width, float height);
  void ResetSize();

  void LoadKeys(pugi::xml_node node);
  void SaveKeys(pugi::xml_node node) const;
  void FitStoredBounds(pugi::xml_node rect);
  void ReturnToCreation();
  void SaveSize(pugi::xml_node node) const;
  void RestoreSize(pugi::xml_node node);
  void SaveSettings(pugi::xml_node node) const;
  void RestoreSettings(pugi::xml_node node);
  void SaveContent(pugi::xml_node node) const;
  void RestoreContent(pugi::xml_node node);

  TTextValues FValues;
  TRectF FBox;  // the bounds, counted as in the layouts of the lines
  TTextColors FShownColors;
  TNesting FLayoutHold;
  bool FInCreation = true;
  bool FHasFrame = false;  // whether the first child is the box
  bool FHasSeveralStyles = false;
  bool FNeedInterlineCorrection = false;
  // Must be declared behind the members above, because creating it changes the font, which calls a
  // function that reads them.
  TzelFont FTextFont{Font()};
  TzelMask FMask{this, "Mask"};
};

}  // namespace orv
