// The two-colour gradient of a shape.
#pragma once

#include <pugixml.hpp>

#include "drawing/geometry/rects.h"
#include "drawing/styles/color_owner.h"
#include "drawing/styles/gradient_pattern.h"
#include "drawing/styles/style_object.h"

class QPainter;

namespace orv {

// The values of a gradient, for defaults and for passing them around.
struct TZWDeShapeGradienthRec {
  TColor ColorBegin = clLime;
  TColor ColorEnd = clWhite;
  bool Reverse = false;
  int8_t Rotation = 0;  // -100 to 100
  int8_t Shift = 0;     // -100 to 100
  TZWDeShapeGradientStyle Style = TZWDeShapeGradientStyle::zwdgsNone;

  bool operator==(const TZWDeShapeGradienthRec&) const = default;
};

class ORVDRAWENGR_EXPORT TZWDeShapeGradient : public TStyleObject {
 public:
  explicit TZWDeShapeGradient(TColorOwner* owner = nullptr) : FOwner(owner) {}

  // With an owner, this reads and writes the owner's colour.
  TColor ColorBegin() const { return FOwner ? FOwner->GetColor() : FValues.ColorBegin; }
  void SetColorBegin(TColor value);
  TColor ColorEnd() const { return FValues.ColorEnd; }
  void SetColorEnd(TColor value) { Set(FValues.ColorEnd, value); }
  TZWDeShapeGradientStyle Style() const { return FValues.Style; }
  void SetStyle(TZWDeShapeGradientStyle value) { Set(FValues.Style, value); }
  bool Reverse() const { return FValues.Reverse; }
  void SetReverse(bool value) { Set(FValues.Reverse, value); }
  // Rotation and Shift are clamped to -100 to 100.
  int Rotation() const { return FValues.Rotation; }
  void SetRotation(int value);
  int Shift() const { return FValues.Shift; }
  void SetShift(int value);

  // Whether it is painted in neutral colours, as for a shape that is not printed.
  bool Invisible() const { return FInvisible; }
  void SetInvisible(bool value) { FInvisible = value; }

  // Copies all values, except for the colour that is shared with an owner.
  void Assign(const TZWDeShapeGradient& source);
  void AssignRec(const TZWDeShapeGradienthRec& values);

  void LoadFromXML(pugi::xml_node node);
  void SaveToXML(pugi::xml_node node) const;

  void Paint(QPainter& painter, const TRect& rect) const;

  const TPropertyTable& Published() const override;

 private:
  void StoreColorBegin(TColor value);

  TColorOwner* FOwner;
  TZWDeShapeGradienthRec FValues;
  bool FInvisible = false;
};

}  // namespace orv
