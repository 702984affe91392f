// The plain shapes of which other objects build their drawing. They are no label objects: nobody
// links to them, stores them or makes them by name.
#pragma once

#include "model/objects/outlines/box_shape.h"
#include "model/objects/outlines/line_shape.h"
#include "model/objects/outlines/polygon_set.h"

namespace orv {

class ZELOBJECTSDB_EXPORT TZWDeCustomRectangle : public TBoxShape<TZWDeShape> {
 public:
  void Paint(QPainter& canvas, double x, double y, double zoom, int rotation,
             const TzelDeviceCapsInfo* device) override;

 protected:
  TZWDeCustomRectangle();
};

class ZELOBJECTSDB_EXPORT TZWDeRectangle : public TZWDeCustomRectangle {
 public:
  const TPropertyTable& Published() const override;

 protected:
  ~TZWDeRectangle() override = default;
};

class ZELOBJECTSDB_EXPORT TZWDeCustomPolyLine : public TLineShape<TZWDeShape> {
 public:
  void Paint(QPainter& canvas, double x, double y, double zoom, int rotation,
             const TzelDeviceCapsInfo* device) override;

 protected:
  TZWDeCustomPolyLine();
};

class ZELOBJECTSDB_EXPORT TZWDePolyLine : public TZWDeCustomPolyLine {
 public:
  const TPropertyTable& Published() const override;

 protected:
  ~TZWDePolyLine() override = default;
};

class ZELOBJECTSDB_EXPORT TZWDeCustomPolygon : public TPolygonShape<TZWDeCustomPolyLine> {
 public:
  void Paint(QPainter& canvas, double x, double y, double zoom, int rotation,
             const TzelDeviceCapsInfo* device) override;
  const TPropertyTable& Published() const override;

 protected:
  ~TZWDeCustomPolygon() override = default;
};

class ZELOBJECTSDB_EXPORT TZWDePolygon : public TZWDeCustomPolygon {
 public:
  TZWDePolygon();
  const TPropertyTable& Published() const override;

 protected:
  ~TZWDePolygon() override = default;
};

enum class TzelPolyFillMode : uint8_t { zelpolyfAlternate, zelpolyfWinding };

class ZELOBJECTSDB_EXPORT TZWDeCustomPolyPolygon
    : public TPolygonSet<TZWDePackage, TZWDeCustomPolygon> {
 public:
  TzelPolyFillMode PolyFillMode = TzelPolyFillMode::zelpolyfAlternate;

  void Paint(QPainter& canvas, double x, double y, double zoom, int rotation,
             const TzelDeviceCapsInfo* device) override;
  const TPropertyTable& Published() const override;

 protected:
  ~TZWDeCustomPolyPolygon() override = default;

  // A pen in the colour of the brush does not make the figure bolder.
  TInk FigureInk(double zoom) const;
  Qt::FillRule FillRule() const;
};

}  // namespace orv
