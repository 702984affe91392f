// A label object that is drawn from child shapes, as a text is from its lines and a barcode from
// its bars. It keeps its reference point on its bottom edge, at the side that its alignment names.
#pragma once

#include "drawing/containers/package.h"
#include "model/document/roots/drawn_object.h"
#include "model/document/roots/exported_object.h"
#include "model/document/roots/width_limit.h"

namespace orv {

class ZELOBJECTSDB_EXPORT TzelPackage : public TZWDePackage,
                                        public TExportedObject,
                                        public TDrawnObject {
 public:
  static const TZWDeShapeClass kClass;

  TzelPackage();

  // Both throw EzelUniqueName. The export name follows the name.
  void SetName(const QString& value) override { Rename(value); }
  void SetQuillanName(const QString& value) override;
  // Lets the export name be that of another object.
  bool QuillanNameNotUnique = false;

  const QString& Summary() const { return FSummary; }
  void SetSummary(const QString& value) { SetRecorded(*this, FSummary, value, "Summary"); }
  void SetInvisible(bool value) override;
  bool ShowRefPoint() const { return FShowRefPoint; }
  void SetShowRefPoint(bool value) { SetRecorded(*this, FShowRefPoint, value, "ShowRefPt"); }

  TAlignment Alignment() const { return FAlignment; }
  virtual void SetAlignment(TAlignment value);
  // In millimetres, 0 for none. The setter keeps within the limit, which is 0 where there is none.
  float MaxWidth() const { return FMaxWidth; }
  virtual void SetMaxWidth(float mm);
  virtual float GetMaxWidthLimit() const;

  void UpdateRefPoint() override { SetRefPoint(Anchor()); }
  // Does nothing without a document, or while it is loading.
  void SetPositionAgainstRefPoint() override;
  void MoveBy(float x, float y) override;

  // About its centre of gravity, which Rotation2 does not keep in place.
  void SetRotation(float value) override;
  virtual void Rotation2(float value) { TZWDePackage::SetRotation(value); }
  void RotateAroundPoint(double angle, TPointF center, TPointF translation) override;
  // Turns what is painted next about the middle of the bounds, until the canvas is restored. A zoom
  // of 0 is the surface's.
  virtual void RotateGDI(QPainter& canvas, double angle, double x, double y, double zoom) const;

  // Makes the first of the two; texts and barcodes add the second.
  void ApplyCorrections(const TzelCorrections& corrections) override;
  void DoRotationCorrection();
  void DoRotationCorrection2() { SetRotationCenter(TZWDeRotationCenter::zwdroRefPoint); }

  TColor GetBrushColor() const override;
  TBrushStyle GetBrushStyle() const override;
  TColor GetPenColor() const override;
  bool PointOnShape(TPointF p, float fuzz, bool editing) const override;
  void DrawSelection(QPainter& canvas, double x, double y, const TZWDeDragPoint& drag,
                     const TZWDeSelectionData& data, double zoom) override;
  void GetZelOfficeHint(QPoint point, TzelHintInfo& hint) override;

  TzelDataBehavior GetDataBehavior() const override { return DataLink().GetDataBehavior(); }
  // zeldbNone and zeldbBarcodeWizard clear the link; links are made through DataLink.
  void SetDataBehavior(TzelDataBehavior value) override;

  void Assign(const TZWDeShapeBase& source) override;
  // Descendants that have bounds of their own store them themselves.
  void LoadFromXML(pugi::xml_node node, bool keepID) override;
  void SaveToXML(pugi::xml_node node) const override;
  void LoadBoundsFromXML(pugi::xml_node node) override;
  void SaveBoundsToXML(pugi::xml_node node) const override;
  const TPublishedProperty* FindUndoProperty(QStringView name) const override;
  const TPropertyTable& Published() const override;

 protected:
  ~TzelPackage() override = default;

  void DoBeforeMove(float x, float y) override { SetRefPoint(RefPoint() + TPointF(x, y)); }
  // The package has moved: its handles are to follow.
  virtual void RefreshExtraHandles() {}

  TAlignment FAlignment = TAlignment::taLeftJustify;
  float FMaxWidth = 0;

 private:
  TPointF Anchor() const;
  TPointF TurnedGravityCenter() const;
  // Moves the package back so that `change` leaves its turned centre of gravity where it was.
  void KeepingCenter(const std::function<void()>& change);
  float WithinLimit(float mm) const;

  void SaveInvisible(pugi::xml_node node) const;
  void RestoreInvisible(pugi::xml_node node);
  void SaveWidthRule(pugi::xml_node node) const;
  void RestoreWidthRule(pugi::xml_node node);

  QString FSummary;
  bool FShowRefPoint = true;
  bool FIsRestoring = false;  // an old maximum width comes back whatever the limit is
};

}  // namespace orv
