// The data of a single statement in a marking script. Lengths are in millimetres, and angles in
// degrees.
#pragma once

#include "drawing/fonts/font_style.h"
#include "drawing/shapes/registry/shape_class.h"
#include "drawing/shapes/shape_geometry.h"
#include "packages/aux/script_merge/parser/script_parser.h"

namespace orv {

struct TzelBasicScriptBarcodeParams {
  float NarrowElement = 0;
  float Ratio = 0;
  float DotSize = 0;
  bool Interpretation = false;
  bool PrintAsRectangle = false;
  bool Inverted = false;
  float Border = 0;
};

struct TzelCurrentLineElmProperties {
  // Resets everything but the rotation, which holds for all statements that follow it.
  void Clear() { *this = {.Rotation = Rotation}; }

  TZWDeShapeRefPos Origin{};
  // The position from the label's top left corner. The second point is the end of a line.
  float x = 0;
  float y = 0;
  float x1 = 0;
  float y1 = 0;
  float Height = 0;
  float Width = 0;
  int Rotation = 0;
  int StartAngle = 0;
  int EndAngle = 0;
  QString VarName;  // empty for a literal
  // A text, a barcode's data or a whole file name. The literal of a barcode still has its quotes.
  QString Text;
  QString FontName;
  float FontHeight = 0;
  TFontStyles FontStyle;
  float ExtraSpace = 0;  // in per cent
  float MaxWidth = 0;    // 0 for none
  TVectorFileKind VectorFileKind{};
  bool Fill = false;
  bool Scale = false;
  float LineThickness = -1;  // -1 if it is not specified
  float RoundedRadius = 0;
  int ProfileIndex = 0;  // for a barcode, -1 if it is not specified
  TColor Color{};
  const TZWDeShapeClass* BCodeClass = nullptr;
  TzelBasicScriptBarcodeParams BCParams;
};

}  // namespace orv
