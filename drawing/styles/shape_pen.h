// The pen that draws the outline of a shape.
#pragma once

#include <QPainter>
#include <QPen>
#include <pugixml.hpp>

#include "drawing/styles/style_object.h"

namespace orv {

// How the pen's colour is combined with the pixels below it.
enum class TPenMode : uint8_t {
  pmBlack,
  pmWhite,
  pmNop,
  pmNot,
  pmCopy,
  pmNotCopy,
  pmMergePenNot,
  pmMaskPenNot,
  pmMergeNotPen,
  pmMaskNotPen,
  pmMerge,
  pmNotMerge,
  pmMask,
  pmNotMask,
  pmXor,
  pmNotXor
};
inline constexpr const char* kPenModeNames[] = {
    "pmBlack",       "pmWhite",      "pmNop",         "pmNot",        "pmCopy",  "pmNotCopy",
    "pmMergePenNot", "pmMaskPenNot", "pmMergeNotPen", "pmMaskNotPen", "pmMerge", "pmNotMerge",
    "pmMask",        "pmNotMask",    "pmXor",         "pmNotXor"};

enum class TPenStyle : uint8_t {
  psSolid,
  psDash,
  psDot,
  psDashDot,
  psDashDotDot,
  psClear,
  psInsideFrame,
  psUserStyle,
  psAlternate
};
inline constexpr const char* kPenStyleNames[] = {"psSolid",       "psDash",       "psDot",
                                                 "psDashDot",     "psDashDotDot", "psClear",
                                                 "psInsideFrame", "psUserStyle",  "psAlternate"};

ORVDRAWENGR_EXPORT QPainter::CompositionMode ToQt(TPenMode mode);
// A pen that draws the thinnest line of the device.
ORVDRAWENGR_EXPORT QPen ThinPen(TColor color, TPenStyle style = TPenStyle::psSolid);

inline constexpr float cstPenDefaultWidth = 0.2f;

struct TZWDePenRec {
  TColor Color = clBlack;
  TPenMode Mode = TPenMode::pmCopy;
  TPenStyle Style = TPenStyle::psSolid;
  float Width = cstPenDefaultWidth;  // in millimetres

  bool operator==(const TZWDePenRec&) const = default;
};

class ORVDRAWENGR_EXPORT TZWDeShapePen : public TStyleObject {
 public:
  const TZWDePenRec& Values() const { return FValues; }
  TColor Color() const { return FValues.Color; }
  void SetColor(TColor value) { Set(FValues.Color, value); }
  TPenMode Mode() const { return FValues.Mode; }
  void SetMode(TPenMode value) { Set(FValues.Mode, value); }
  TPenStyle Style() const { return FValues.Style; }
  void SetStyle(TPenStyle value) { Set(FValues.Style, value); }
  // The width in millimetres. A negative value sets the thinnest line.
  float Width() const { return FValues.Width; }
  void SetWidth(float value);
  // The width in whole pixels at a zoom of 100 %.
  int CPenWidth() const;
  void SetCPenWidth(int value);

  void Assign(const TZWDeShapePen& source) { AssignRec(source.FValues); }
  void AssignRec(const TZWDePenRec& values);
  // Takes over all values but the width.
  void AssignRec2(TZWDePenRec values);
  void AssignRec2(const TZWDeShapePen& source) { AssignRec2(source.FValues); }

  // Creates a Qt pen with the width scaled by `zoom`. It draws nothing for clNone.
  QPen ToQPen(double zoom = 1) const;

  void LoadFromXML(pugi::xml_node node);
  void SaveToXML(pugi::xml_node node) const;

  const TPropertyTable& Published() const override;

 private:
  TZWDePenRec FValues;
};

}  // namespace orv
