// Label objects with a rectangular geometry. Their rotation is only applied when they are painted
// or hit.
#pragma once

#include "model/document/roots/printable_object.h"
#include "model/objects/outlines/box_shape.h"
#include "model/objects/outlines/picture_object.h"

namespace orv {

// The points of a rectangle are in the middle of its pen, but its edges and sizes in millimetres
// include the pen.
class ZELOBJECTSDB_EXPORT TzelCustomRectangle
    : public TBoxShape<TPictureObject<TzelPrintableObject>> {
 public:
  // The radius of the corners in millimetres. A negative value is ignored.
  float RoundedRadius() const { return FRoundedRadius; }
  void SetRoundedRadius(float value);

  float GetLeft() const override { return TBoxShape::GetLeft() - HalfPen(); }
  float GetTop() const override { return TBoxShape::GetTop() - HalfPen(); }
  float GetRight() const override { return TBoxShape::GetRight() + HalfPen(); }
  float GetBottom() const override { return TBoxShape::GetBottom() + HalfPen(); }
  float GetWidth() const override { return TBoxShape::GetWidth() + Pen().Width(); }
  float GetHeight() const override { return TBoxShape::GetHeight() + Pen().Width(); }
  void SetLeft(float mm) override { TBoxShape::SetLeft(mm + HalfPen()); }
  void SetTop(float mm) override { TBoxShape::SetTop(mm + HalfPen()); }
  void SetRight(float mm) override { TBoxShape::SetRight(mm - HalfPen()); }
  void SetBottom(float mm) override { TBoxShape::SetBottom(mm - HalfPen()); }
  void SetWidth(float mm) override { TBoxShape::SetWidth(mm - Pen().Width()); }
  void SetHeight(float mm) override { TBoxShape::SetHeight(mm - Pen().Width()); }
  void SetMMPosition(TZWDeShapeRefPos place, float x, float y) override {
    TBoxShape::SetMMPosition(place, x + HalfPen(), y + HalfPen());
  }

  Qt::CursorShape GetCursor(const TZWDeHitTest& hit) const override;
  void Paint(QPainter& canvas, double x, double y, double zoom, int rotation,
             const TzelDeviceCapsInfo* device) override;

  void LoadFromXML(pugi::xml_node node, bool keepID) override;
  void SaveToXML(pugi::xml_node node) const override;
  void LoadBoundsFromXML(pugi::xml_node node) override;
  void SaveBoundsToXML(pugi::xml_node node) const override;

  const TPublishedProperty* FindUndoProperty(QStringView name) const override;
  const TPropertyTable& Published() const override;

 protected:
  TzelCustomRectangle();
  ~TzelCustomRectangle() override = default;

  // Rotates the canvas by the angles of the object and the print, until it is restored.
  void TurnCanvas(QPainter& canvas, TPlacement place, int printRotation) const;

 private:
  float HalfPen() const { return Pen().Width() / 2; }

  float FRoundedRadius = 0;
};

class ZELOBJECTSDB_EXPORT TzelRectangle : public TzelCustomRectangle {
 public:
  static const TZWDeShapeClass kClass;

  TzelRectangle();

  // The object has one pen for all four sides, which is its vertical pen too.
  TZWDeShapePen& GetVerticalPen() { return Pen(); }
  void SetVerticalPen(const TZWDeShapePen& value) { SetPen(value); }

  void LoadFromXML(pugi::xml_node node, bool keepID) override;
  void SaveToXML(pugi::xml_node node) const override;
  const TPropertyTable& Published() const override;

 protected:
  ~TzelRectangle() override = default;
  void PenChanged() override;

 private:
  TZWDeShapePen FVerticalPen;  // only stored
};

}  // namespace orv
