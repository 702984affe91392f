// The brush that fills a shape.
#pragma once

#include <QBrush>
#include <pugixml.hpp>

#include "drawing/styles/color_owner.h"
#include "drawing/styles/style_object.h"

namespace orv {

enum class TBrushStyle : uint8_t {
  bsSolid,
  bsClear,
  bsHorizontal,
  bsVertical,
  bsFDiagonal,
  bsBDiagonal,
  bsCross,
  bsDiagCross
};

// Creates a Qt brush. Hatches have a transparent background, and clNone fills nothing.
ORVDRAWENGR_EXPORT QBrush ToQBrush(TColor color, TBrushStyle style);

struct TZWDeBrushRec {
  TColor Color = clWhite;
  TBrushStyle Style = TBrushStyle::bsSolid;

  bool operator==(const TZWDeBrushRec&) const = default;
};

class ORVDRAWENGR_EXPORT TZWDeShapeBrush : public TStyleObject {
 public:
  // With an owner, the brush reads and writes the owner's colour, as the owner's gradient does.
  explicit TZWDeShapeBrush(TColorOwner* owner = nullptr) : FOwner(owner) {}

  TZWDeBrushRec Values() const { return {GetColor(), FValues.Style}; }
  TColor GetColor() const { return FOwner ? FOwner->GetColor() : FValues.Color; }
  void SetColor(TColor value);
  TBrushStyle Style() const { return FValues.Style; }
  void SetStyle(TBrushStyle value) { Set(FValues.Style, value); }

  void Assign(const TZWDeShapeBrush& source) { AssignRec(source.Values()); }
  void AssignRec(const TZWDeBrushRec& values);

  QBrush ToQBrush() const { return orv::ToQBrush(GetColor(), Style()); }

  void LoadFromXML(pugi::xml_node node);
  void SaveToXML(pugi::xml_node node) const;

  const TPropertyTable& Published() const override;

 private:
  void StoreColor(TColor value);

  TColorOwner* FOwner;
  TZWDeBrushRec FValues;
};

}  // namespace orv
