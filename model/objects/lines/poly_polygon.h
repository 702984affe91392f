// Several polygons that are drawn as one figure, which may have holes.
#pragma once

#include "model/document/roots/package.h"
#include "model/objects/lines/polygon.h"
#include "model/objects/outlines/polygon_set.h"

namespace orv {

class ZELOBJECTSDB_EXPORT TzelCustomPolyPolygon : public TPolygonSet<TzelPackage, TzelPolygon> {
 public:
  void Paint(QPainter& canvas, double x, double y, double zoom, int rotation,
             const TzelDeviceCapsInfo* device) override;

 protected:
  void DoChanged(bool force) override {
    TPolygonSet::DoChanged(force);
    UpdateRefPoint();
  }
};

class ZELOBJECTSDB_EXPORT TzelPolyPolygon : public TzelCustomPolyPolygon {
 public:
  static const TZWDeShapeClass kClass;

  void LoadFromXML(pugi::xml_node node, bool keepID) override;
  void SaveToXML(pugi::xml_node node) const override;
  const TPropertyTable& Published() const override;

 protected:
  ~TzelPolyPolygon() override = default;
};

}  // namespace orv
