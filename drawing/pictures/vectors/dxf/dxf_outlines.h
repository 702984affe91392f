// These functions return the marks of an entity that consists of lines or plain areas, in its own
// coordinates and without colour. Their computing time counts towards the limit of `art`, which is
// not drawn on.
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

// Whether the entity is a 3D polyline or a mesh. These have world coordinates, other polylines
// those of their plane.
bool IsSpatialPolyline(const TRecord& entity);

}  // namespace orv::dxf
