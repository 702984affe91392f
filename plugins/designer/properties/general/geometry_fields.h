// An object's edges, size and rotation as the user sees them on the label, in millimetres and
// degrees, and how a change of one moves the others.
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
  // Sets the angle that the user has chosen for `object`. The edges follow it, but values that the
  // user has entered stay.
  void Turn(const TZWDeShapeBase& object, double angle);
  // The edge that follows from the length of a text or barcode, and so cannot be entered.
  TGeometryField FarEdge() const;

  // Moves and sizes the object by what the user has entered. True when that has moved the base line
  // of a text, and not just shifted the text along it.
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
  // A line or an arc: its turned outline has a width and height of its own.
  bool IsOutline = false;

 private:
  double BoundsAngle() const { return IsOutline ? 0 : Rotation; }
  // The size of the box around the turned object.
  QSizeF ShownSize() const;
  // Moves the edges that do not stay where they are when the size changes.
  void Stretch();
  bool Move(TZWDeShapeBase& object) const;
  void Resize(TZWDeShapeBase& object) const;
};

// Whether an object at this angle reads from left to right or from right to left.
bool IsLevel(double rotation);

// Records the object's place and size for undo, before a change that shapes do not record
// themselves.
void RecordBounds(TZWDeShapeBase& object);

}  // namespace orv
