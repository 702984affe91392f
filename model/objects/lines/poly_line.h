// Label objects that consist of a list of points. Their rotation is included in these points.
#pragma once

#include "drawing/painting/extended_pen.h"
#include "model/document/roots/printable_object.h"
#include "model/objects/outlines/line_shape.h"

namespace orv {

class ZELOBJECTSDB_EXPORT TzelCustomPolyLine : public TLineShape<TzelPrintableObject> {
 public:
  TzelLineShape StartShape() const { return FStartShape; }
  void SetStartShape(TzelLineShape value);
  TzelLineShape EndShape() const { return FEndShape; }
  void SetEndShape(TzelLineShape value);
  // The length of an arrow's head and half its width, in internal units.
  float HeadLength() const { return 2 * PenWidth(); }
  float HeadHeight() const { return 1.3f * PenWidth(); }

  // GetPointArray in millimetres.
  virtual TDPointArray GetMmPointArray() const;
  // Converts the points of old documents, which stored internal units as if they were millimetres.
  void DoStoredUnitCorrection();
  void ApplyCorrections(const TzelCorrections& corrections) override {
    if (corrections.StoredUnit) DoStoredUnitCorrection();
  }

  // Rotates the points about the centre of the bounds, so Rotation() stays 0.
  void SetRotation(float value) override;
  float BoundsAngle() const override { return 0; }

  bool PointOnShape(TPointF p, float fuzz, bool editing) const override;
  void Paint(QPainter& canvas, double x, double y, double zoom, int rotation,
             const TzelDeviceCapsInfo* device) override;

  // The points are stored behind the data from SaveOwnKeys.
  void LoadFromXML(pugi::xml_node node, bool keepID) override;
  void SaveToXML(pugi::xml_node node) const override;

  const TPublishedProperty* FindUndoProperty(QStringView name) const override;
  const TPropertyTable& Published() const override;

 protected:
  TzelCustomPolyLine();
  ~TzelCustomPolyLine() override = default;

  virtual void LoadOwnKeys(pugi::xml_node /*node*/) {}
  virtual void SaveOwnKeys(pugi::xml_node /*node*/) const {}

  // Transforms all points in one change. The shift does not apply to their handles, which are
  // offsets.
  void TransformPoints(const QTransform& transform);

 private:
  float PenWidth() const { return Pen().Width() * CoordsPixelsPerMMConvertValue; }

  TzelLineShape FStartShape = TzelLineShape::zelLshSquared;
  TzelLineShape FEndShape = TzelLineShape::zelLshSquared;
};

class ZELOBJECTSDB_EXPORT TzelPolyLine : public TzelCustomPolyLine {
 public:
  static const TZWDeShapeClass kClass;

  const TPropertyTable& Published() const override;

 protected:
  ~TzelPolyLine() override = default;

  void LoadOwnKeys(pugi::xml_node node) override;
  void SaveOwnKeys(pugi::xml_node node) const override;
};

inline constexpr TPublishedProperty kIsClosedProperty =
    Publish<&TzelCustomPolyLine::GetIsClosed, &TzelCustomPolyLine::SetIsClosed>(
        "IsClosed", "Boolean", "", kBooleanNames);

}  // namespace orv
