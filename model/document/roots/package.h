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

  // Sets the export name too. Throws EzelUniqueName.
  void SetName(const QString& value) override { Rename(value); }
  // Throws EzelUniqueName.
  void SetQuillanName(const QString& value) override;
  // Allows the export name to be the same as another object's.
  bool QuillanNameNotUnique = false;

  const QString& Summary() const { return FSummary; }
  void SetSummary(const QString& value) { SetRecorded(*this, FSummary, value, "Summary"); }
  void SetInvisible(bool value) override;
  bool ShowRefPoint() const { return FShowRefPoint; }
  void SetShowRefPoint(bool value) { SetRecorded(*this, FShowRefPoint, value, "ShowRefPt"); }

  TAlignment Alignment() const { return FAlignment; }
  virtual void SetAlignment(TAlignment value);
  // The maximum width in millimetres, 0 for none. The setter lowers it to GetMaxWidthLimit().
  float MaxWidth() const { return FMaxWidth; }
  virtual void SetMaxWidth(float mm);
  // The width in millimetres at which the object would leave the label. 0 for no limit, as for a
  // left-aligned object.
  virtual float GetMaxWidthLimit() const;

  void UpdateRefPoint() override { SetRefPoint(Anchor()); }
  // Moves the package so that its anchor lies on the reference point. Does nothing without a
  // document, or while it is loading.
  void SetPositionAgainstRefPoint() override;
  void MoveBy(float x, float y) override;

  // Rotates the package about its centre of gravity.
  void SetRotation(float value) override;
  // Sets the angle without keeping the centre of gravity in place.
  virtual void Rotation2(float value) { TZWDePackage::SetRotation(value); }
  void RotateAroundPoint(double angle, TPointF center, TPointF translation) override;
  // Rotates the painter about the middle of the package's bounds, until the painter is restored. A
  // zoom of 0 stands for the surface's zoom.
  virtual void RotateGDI(QPainter& canvas, double angle, double x, double y, double zoom) const;

  // Calls DoRotationCorrection; texts and barcodes also call DoRotationCorrection2.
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
  // zeldbNone and zeldbBarcodeWizard clear the link. Other values do nothing, because links are
  // made through DataLink.
  void SetDataBehavior(TzelDataBehavior value) override;

  void Assign(const TZWDeShapeBase& source) override;
  // Does not load or save the bounds. Derived classes with their own bounds do this.
  void LoadFromXML(pugi::xml_node node, bool keepID) override;
  void SaveToXML(pugi::xml_node node) const override;
  void LoadBoundsFromXML(pugi::xml_node node) override;
  void SaveBoundsToXML(pugi::xml_node node) const override;
  const TPublishedProperty* FindUndoProperty(QStringView name) const override;
  const TPropertyTable& Published() const override;

 protected:
  ~TzelPackage() override = default;

  void DoBeforeMove(float x, float y) override { SetRefPoint(RefPoint() + TPointF(x, y)); }
  // Called when the package has moved, so that its extra handles can follow.
  virtual void RefreshExtraHandles() {}

  TAlignment FAlignment = TAlignment::taLeftJustify;
  float FMaxWidth = 0;

 private:
  TPointF Anchor() const;
  TPointF TurnedGravityCenter() const;
  // Runs `change`, then moves the package so that its rotated centre of gravity is where it was.
  void KeepingCenter(const std::function<void()>& change);
  float WithinLimit(float mm) const;

  void SaveInvisible(pugi::xml_node node) const;
  void RestoreInvisible(pugi::xml_node node);
  void SaveWidthRule(pugi::xml_node node) const;
  void RestoreWidthRule(pugi::xml_node node);

  QString FSummary;
  bool FShowRefPoint = true;
  bool FIsRestoring = false;  // undo may restore a maximum width above the limit
};

}  // namespace orv
