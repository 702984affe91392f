// An object's edges, size and rotation as they appear on the label, in millimetres and degrees.
// When the user changes one of these values, the others are adapted.
#pragma once

#include <QSizeF>

#include "common/set.h"

namespace orv {

class TZWDeShapeBase;

enum class TGeometryField { Top, Left, Bottom, Right, Width, Height };

struct TGeometryFields {
  // Reads the fields of an object, which must be a drawn one.
  static TGeometryFields Of(const TZWDeShapeBase& object);

  double& operator[](TGeometryField field);
  // Sets a value that the user has entered, and the values that follow from it. Returns how far
  // this moves the base line of a text.
  double Change(TGeometryField field, double value);
  // Sets the angle that the user has chosen for `object`. The edges are adapted, except for values
  // that the user has entered.
  void Turn(const TZWDeShapeBase& object, double angle);
  // The edge that follows from the length of a text or barcode, and so cannot be entered.
  TGeometryField FarEdge() const;

  // Moves and resizes the object according to the entered values. Returns true if this has moved
  // the base line of a text, other than along its own direction.
  bool SetShapeBounds(TZWDeShapeBase& object) const;

  double Top = 0;
  double Left = 0;
  double Bottom = 0;
  double Right = 0;
  double Width = 0;
  double Height = 0;
  double Rotation = 0;
  TSet<TGeometryField> Modified;
  bool IsSquare = false;
  // True for lines and arcs: the rotated outline has a different width and height.
  bool IsOutline = false;

 private:
  double BoundsAngle() const { return IsOutline ? 0 : Rotation; }
  // The size of the box around the turned object.
  QSizeF ShownSize() const;
  // Moves the edges that change when the size changes.
  void Stretch();
  bool Move(TZWDeShapeBase& object) const;
  void Resize(TZWDeShapeBase& object) const;
};

// Returns whether an object with this angle reads to the right or to the left, and not up or down.
bool IsLevel(double rotation);

// Records the object's place and size for undo, before a change that shapes do not record
// themselves.
void RecordBounds(TZWDeShapeBase& object);

}  // namespace orv
