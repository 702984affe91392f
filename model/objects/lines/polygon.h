// The closed and filled line of points, which may be a regular polygon.
#pragma once

#include "model/objects/lines/poly_line.h"
#include "model/objects/outlines/picture_object.h"

namespace orv {

class ZELOBJECTSDB_EXPORT TzelPolygon : public TPolygonShape<TPictureObject<TzelCustomPolyLine>> {
 public:
  static const TZWDeShapeClass kClass;

  TzelPolygon();

  // The number of corners. Setting it makes the polygon regular; fewer than three are ignored.
  int GetNbSegments() const { return GetPointCount(); }
  void SetNbSegments(int value);
  // Whether the polygon is regular. Setting this moves the corners to a circle with the width of
  // the polygon. Dragging a corner clears it.
  bool Regular() const { return FRegular; }
  void SetRegular(bool value);

  void Assign(const TZWDeShapeBase& source) override;
  void Paint(QPainter& canvas, double x, double y, double zoom, int rotation,
             const TzelDeviceCapsInfo* device) override;

  // The bounds are stored with Regular, which a dragged corner clears and undo restores.
  void LoadBoundsFromXML(pugi::xml_node node) override;
  void SaveBoundsToXML(pugi::xml_node node) const override;

  const TPublishedProperty* FindUndoProperty(QStringView name) const override;
  const TPropertyTable& Published() const override;

 protected:
  ~TzelPolygon() override = default;
  void PointChanging(TZWDePoint& point) override;

 private:
  void CalculateSegments();

  int FNbSegments = 3;
  bool FRegular = false;
};

}  // namespace orv
