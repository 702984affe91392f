// The marks of the entities that are lines or plain areas, in the coordinates of the entity and
// without colour. `art` is only charged with the work.
#pragma once

#include "drawing/pictures/vectors/dxf/dxf_file.h"
#include "drawing/pictures/vectors/lines/line_art.h"

namespace orv::dxf {

QList<TMark> PointMarks(const TRecord& point, TLineArt& art);
QList<TMark> LineMarks(const TRecord& line, TLineArt& art);
QList<TMark> ArcMarks(const TRecord& arcOrCircle, TLineArt& art);
QList<TMark> EllipseMarks(const TRecord& ellipse, TLineArt& art);
QList<TMark> SplineMarks(const TRecord& spline, TLineArt& art);
QList<TMark> LightPolylineMarks(const TRecord& polyline, TLineArt& art);
QList<TMark> PolylineMarks(const TRecord& polyline, TLineArt& art);
QList<TMark> SolidMarks(const TRecord& solid, TLineArt& art);
QList<TMark> FaceMarks(const TRecord& face, TLineArt& art);
QList<TMark> LeaderMarks(const TRecord& leader, TLineArt& art);

// Polylines in space and meshes have world coordinates, the others those of their plane.
bool IsSpatialPolyline(const TRecord& entity);

}  // namespace orv::dxf
