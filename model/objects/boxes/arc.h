// A part of the ellipse that fills a frame, counter-clockwise from one angle to another. Equal
// angles give a whole turn.
#pragma once

#include "model/objects/boxes/ellipse.h"

namespace orv {

// The curve alone, closed through the centre, or closed by a straight line.
enum class TzelArcStyle : uint8_t { zelasArc, zelasPie, zelasChord };

class ZELOBJECTSDB_EXPORT TzelArc : public TzelCustomEllipse {
 public:
  static const TZWDeShapeClass kClass;

  TzelArc();

  int GetStartAngle() const { return RoundToEven(FStartAngle); }
  void SetStartAngle(int value) { SetAngle(FStartAngle, value, "Start_angle"); }
  int GetEndAngle() const { return RoundToEven(FEndAngle); }
  void SetEndAngle(int value) { SetAngle(FEndAngle, value, "End_angle"); }
  TzelArcStyle Style() const { return FStyle; }
  // A change of the style is not recorded for undo.
  void SetStyle(TzelArcStyle value);

  // The handles of the start and the end angle, counted from the frame's top left corner.
  TZWDeControl* Control1() const { return GetControl(0); }
  TZWDeControl* Control2() const { return GetControl(1); }
  // The box around the curve.
  TRectF ArcBounds() const;

  // Rotates the arc by changing its angles, and turns the frame by the nearest quarter turn.
  // Rotation() stays 0.
  void SetRotation(float value) override;
  void Resize(float width, float height) override;

  int ControlAt(TPointF p, float fuzz) const override;
  bool PointOnShape(TPointF p, float fuzz, bool editing) const override;
  bool InRect(const TRectF& r) const override;

  void Paint(QPainter& canvas, double x, double y, double zoom, int rotation,
             const TzelDeviceCapsInfo* device) override;
  void DrawSelection(QPainter& canvas, double x, double y, const TZWDeDragPoint& drag,
                     const TZWDeSelectionData& data, double zoom) override;

  void LoadFromXML(pugi::xml_node node, bool keepID) override;
  void SaveToXML(pugi::xml_node node) const override;
  void LoadBoundsFromXML(pugi::xml_node node) override;
  void SaveBoundsToXML(pugi::xml_node node) const override;

  const TPublishedProperty* FindUndoProperty(QStringView name) const override;
  const TPropertyTable& Published() const override;

 protected:
  ~TzelArc() override = default;

  void PointChanged(TZWDePoint& point) override;
  void ControlChanged(TZWDeControl& control) override;
  TRectF CalculateExtent() const override { return GetBounds().Grown(OutlineMargin() + 1); }

 private:
  void SetAngle(float& angle, int value, const char* name);
  void UpdateControlCoords();
  float AngleOfControl(TPointF position) const;
  // The points of the curve, one for each whole degree.
  TDPointArray GenerateArcPoints() const;
  QPainterPath PathIn(const TRect& r, double startAngle, double endAngle) const;

  TzelArcStyle FStyle = TzelArcStyle::zelasArc;
  float FStartAngle = 0;
  float FEndAngle = 90;
};

}  // namespace orv
