// A barcode on a label: its data, its place and its links. Its first child is its bars, which hold
// the settings and are rendered anew when the outermost batch of a change ends. The reference point
// lies on the bottom edge of the bars, at the side that the alignment names, and stays when the
// data changes; a barcode without a document keeps its top left corner instead. Data that cannot be
// encoded gives bounds without a width. Each symbology is a class in ../symbologies/.
//   barcode.cpp           its data, and copying
//   barcode_geometry.cpp  moving, sizing, painting
//   barcode_storage.cpp   XML, undo and what it publishes
#pragma once

#include "drawing/containers/layer.h"
#include "model/document/links/linked_widget.h"
#include "model/document/roots/package.h"
#include "model/document/verifier/verifier.h"
#include "model/objects/barcodes/construction/construction.h"
#include "model/objects/barcodes/parts/barcode_part.h"

namespace orv {

class ZELOBJECTSDB_EXPORT TzelBarcode : public TzelPackage,
                                        public IzelLinkedWidget,
                                        public IzelVerifiable,
                                        public IzelLayerResChange,
                                        protected IzelBarsOwner {
 public:
  // The registered class of the barcode, for lookups in TzelRegisterBarcode and to create another
  // barcode of the same symbology.
  const TZWDeShapeClass* ShapeClass() const;
  TzelBarcodePart& BarcodePart() const { return *FBarcodePart; }
  TzelBarcodeType GetBarcodeType() const { return FBarcodePart->BarcodeType(); }
  // Returns the keyword for the symbology in the printer language. It is in capital letters if the
  // readable line is visible, and in small letters otherwise.
  QString GetBarcodeTypeAsText() const { return FBarcodePart->GetBarcodeTypeAsText(); }
  // Returns the mask for the field in which the user types the data, such as "00000009;0". The
  // result is empty if the symbology has no mask.
  QString Mask() const { return QString::fromLatin1(FactsOf(GetBarcodeType()).Mask); }
  bool GetCanVerify() const { return FactsOf(GetBarcodeType()).CanVerify; }

  void SetText(const QString& value) override;
  // Returns the data for the printer.
  virtual QString GetQText() const { return GetText(); }
  QString GetStdClipboardText() const override;
  const QString& GetPrefix() const { return Settings().Prefix; }
  void SetPrefix(const QString& value) { Set(&TBarSettings::Prefix, value, "Prefix"); }
  const QString& GetSuffix() const { return Settings().Suffix; }
  void SetSuffix(const QString& value) { Set(&TBarSettings::Suffix, value, "Suffix"); }

  // The width of a narrow element in millimetres, rounded to dots of the layer. Each symbology only
  // publishes those of this and the following four properties that it supports.
  float GetNarrowElement() const { return FBarcodePart->NarrowElement(); }
  void SetNarrowElement(float mm) { FBarcodePart->SetNarrowElement(mm); }
  float GetRatio() const { return Settings().Ratio; }
  void SetRatio(float value) { FBarcodePart->SetRatio(value); }
  // Whether the barcode has both bearer bars, the upper and the lower one.
  bool GetBars() const { return GetUpBar() && GetDownBar(); }
  void SetBars(bool value) { FBarcodePart->SetBars(value); }
  bool GetUpBar() const { return Settings().UpBar; }
  void SetUpBar(bool value) { Set(&TBarSettings::UpBar, value, "UpBar"); }
  bool GetDownBar() const { return Settings().DownBar; }
  void SetDownBar(bool value) { Set(&TBarSettings::DownBar, value, "DownBar"); }

  // Whether the barcode shows a readable line, which only a TzelInterpretationBarcode can.
  bool GetInterpretation() const override { return false; }
  bool GetInverted() const { return Settings().Inverted; }
  void SetInverted(bool value) { Set(&TBarSettings::Inverted, value, "Inverted"); }
  bool GetDrawTransparent() const { return Settings().DrawTransparent; }
  void SetDrawTransparent(bool value) {
    Set(&TBarSettings::DrawTransparent, value, "BCDrawTransp");
  }
  // Whether the corners of the quiet zone are marked.
  bool GetWSArea() const { return Settings().WSarea > 0; }
  void SetWSArea(bool value);
  float GetBorder() const { return Settings().Border; }
  void SetBorder(float value);
  // Whether a laser marks each cell of the symbol separately.
  bool MarkEachCellSeparately() const { return FMarkEachCellSeparately; }
  void SetMarkEachCellSeparately(bool value);

  // Sets a function that returns the resolution while the barcode is not on a layer.
  void SetLayerResolution(TzelOnGetLayerResolutionEvent handler);
  // The dots per millimetre that the standard sizes of add-ons are rounded to.
  int TmpLayerRes() const override { return FTmpLayerRes; }
  void SetTmpLayerRes(int value) { FTmpLayerRes = value; }
  void DoLayerResChange(TZWDeLayer& layer) override;
  void ForceRedraw();

  // Returns the items of which the data consists. The list is created on first use.
  TzelBCConstruction& GetBCConstruction();
  bool HasDataItems() const override { return FBCConstruction && FBCConstruction->Count() > 0; }
  TzelDataBehavior GetDataBehavior() const override;
  // Any value but zeldbBarcodeWizard deletes the data items.
  void SetDataBehavior(TzelDataBehavior value) override;
  void OnLinkedSourceDataChange() override;
  // An EAN or the like gets its own leading zeros, and would take the last digit of a full number
  // for its check digit. The result of a formula has the length that its author wants.
  bool TakesPlainNumbers() const override;
  void CheckForDependencies() override;

  // Converts a point that is counted in narrow elements to millimetres.
  TPointF FirmPointToMm(TPoint p) const;
  // The top left corner of the first bar, in millimetres from that of the bounds.
  TPointF BarcodeStartPos() const { return FromBounds(FBarcodePart->Result().GetPoints(0)); }
  virtual float GetWSAreaSize() const { return BarcodeStartPos().x; }
  float GetWSAreaMarkerSize() const;
  float GetBarsHeight() const;
  // The left edge, the width and the bounds do not include the quiet zone and its corner marks.
  // SetWidth has no effect, because the width depends on the data.
  float GetLeft() const override;
  void SetLeft(float mm) override;
  float GetWidth() const override;
  void SetWidth(float /*mm*/) override {}
  float GetHeight() const override;
  void SetHeight(float mm) override;
  // The height without the bands for the marks of the quiet zone.
  float GetHeightWithinMarks() const;
  TRectF GetMMBounds() const override;
  virtual TRectF GetBCPartMMBounds() const { return GetMMBounds(); }
  // `left` is the edge of the quiet zone, and `width` is ignored.
  using TzelPackage::SetMMBounds;
  void SetMMBounds(float left, float top, float width, float height) override;

  // The turned bounds in internal units, without the quiet zone.
  TRectF GetBCRotatedBounds() const;
  // The reference point moves with the barcode, however it is moved.
  void MoveBy(float x, float y) override;
  // Keeps the top left corner. The modules get the closest size that the printer supports.
  void Resize(float width, float height) override;
  using TzelPackage::SetBounds;
  void SetBounds(float left, float top, float width, float height) override;
  using TzelPackage::SnapBounds;
  void SnapBounds(float left, float top, float width, float height) override;
  void SetPosition(TZWDeShapeRefPos place, float x, float y) override;
  // Turns the barcode to the nearest quarter turn.
  void SetRotation(float value) override;
  void RecalculateBounds(bool /*force*/) override {}
  void UpdateRefPoint() override;
  void SetPositionAgainstRefPoint() override { PlaceParts(); }
  bool InRect(const TRectF& r) const override;

  TColor GetBrushColor() const override { return Brush().GetColor(); }
  void Paint(QPainter& canvas, double x, double y, double zoom, int rotation,
             const TzelDeviceCapsInfo* device) override;
  void PaintIn(QPainter& canvas, double x, double y, double zoom, const TRectF& r) override;
  // The dots that Paint covers on paper with these arguments, with quiet zone and readable line.
  // Modules are rounded to whole dots there, so it differs from the turned bounds by up to a sixth.
  TRect GetPaintedBox(double x, double y, double zoom, int rotation = 0) const;
  // Returns whether a printer can draw the bars itself without covering what is beside them. It
  // makes each module a whole number of dots, and keeps the edge or centre that the bars are
  // aligned to. `zoom` is in dots per internal unit.
  bool FitsInWholeDots(double zoom) const;

  // If `source` is also a barcode, copies its settings, text and data items as well, and its
  // verifier if this barcode has a document.
  void Assign(const TZWDeShapeBase& source) override;
  // Copies the options of a related symbology. With `recursive`, also copies the properties that
  // all barcodes have in common. The position, appearance, names and link do not change.
  using TzelPackage::Assign2;
  void Assign2(const TzelBarcode& source, bool recursive);

  void SetSurface(TShapeSurface* surface) override;
  void Clear() override {}
  // Sets the background to the colour of the label.
  void TakeLayerDefaults(const TzelLayerObjectsDefaultProperties& defaults,
                         IzelDocument& document) override;
  // Calls TakeLayerDefaults only for a new barcode, because undo restores a barcode with its
  // previous properties.
  void DoInserted(IzelDocument& document) override;
  void ApplyCorrections(const TzelCorrections& corrections) override;
  void GetZelOfficeHint(QPoint point, TzelHintInfo& hint) override;

  void LoadFromXML(pugi::xml_node node, bool keepID) override;
  void SaveToXML(pugi::xml_node node) const override;
  // An undo record of a sizing holds the settings too.
  void LoadBoundsFromXML(pugi::xml_node node) override;
  void SaveBoundsToXML(pugi::xml_node node) const override;

  // These three functions ignore the children's actions, because they are caused by those of the
  // barcode.
  void StartAction(TZWDeShapeBase& shape, TZWDeAction action, const QString& propName) override;
  void EndAction(TZWDeShapeBase& shape, TZWDeAction action, const QString& propName) override;
  void NotifyUndo(TZWDeShapeBase& shape, TZWDeAction action, const QString& propName) override;
  const TPublishedProperty* FindUndoProperty(QStringView name) const override;
  const TPropertyTable& Published() const override;

 protected:
  explicit TzelBarcode(TzelBarcodeType type);
  ~TzelBarcode() override = default;

  const TBarSettings& Settings() const { return FBarcodePart->Settings(); }
  template <typename T>
  void Set(T TBarSettings::*field, const std::type_identity_t<T>& value, const char* name) {
    FBarcodePart->Set(field, value, name);
  }
  // Returns the text that the symbology accepts in place of `value`.
  virtual QString CheckedText(const QString& value) const { return value; }
  virtual void CopyBCParams(const TzelBarcode& source);
  // Runs `change`, renders the bars, and moves the barcode back to its top left corner.
  void KeepingCorner(const std::function<void()>& change);

  // Returns the box of the readable line in internal units. It is empty while the line is hidden.
  virtual TRectF LineBox() const { return {}; }
  virtual float LineHeight() const { return 0; }
  virtual void LoadLine(pugi::xml_node /*node*/) {}
  virtual void PlaceParts();

  // Saves for undo all that a setter may change, except the text.
  virtual void SaveSettings(pugi::xml_node node) const;
  virtual void RestoreSettings(pugi::xml_node node);

  TzelPackage& Package() override { return *this; }
  bool HasLine() const override { return false; }
  float GetCharWidth(int /*textHeight*/, const QString& /*text*/) const override { return -1; }
  void BarsRendered() override { PlaceParts(); }

  void BrushChanged() override;
  void PenChanged() override;
  void DoEndUpdate() override;
  void DoBeforeMove(float, float) override {}
  void Dissolve() override { TzelPackage::Clear(); }
  TRectF CalculateExtent() const override;

 private:
  IzelDocument* Document() const;
  void StoreText(const QString& value);
  void RenderPending();
  TPointF AnchorOf(const TRectF& bars) const;
  // Converts the position of a dot in the bitmap to millimetres, relative to the corner of the
  // bounds.
  TPointF FromBounds(TPoint dot) const;
  void PlaceOnStored(const TRectF& bars, pugi::xml_node rect);
  void SaveContent(pugi::xml_node node) const;
  void RestoreContent(pugi::xml_node node);

  TzelBarcodePart* FBarcodePart;
  std::unique_ptr<TzelBCConstruction> FBCConstruction;
  bool FMarkEachCellSeparately = false;
  bool FHasFill = false;  // while false, inserting gives the barcode the label's colour
  int FTmpLayerRes = 24;
};

}  // namespace orv
