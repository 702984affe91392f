#include "export/fields/justification.h"

#include "drawing/geometry/convert.h"
#include "model/document/roots/package.h"

namespace orv {

using enum TAlignment;

TJustifyField JustifyFieldOf(const TzelPackage& package, float left, float right) {
  const TAlignment alignment = package.Alignment();
  if (alignment == taLeftJustify) return {left, package.MaxWidth(), alignment};
  const float width = package.MaxWidth() > 0 ? package.MaxWidth() : package.GetMaxWidthLimit();
  return {alignment == taCenter ? (left + right - width) / 2 : right - width, width, alignment};
}

QString JustifyFunction(const TQLHelper& helper, const TJustifyField& field) {
  if (field.Alignment == taLeftJustify && field.Width <= 0) return {};
  const QChar side = QStringView(u"lrc")[static_cast<int>(field.Alignment)];
  return FunctionCall("J", {side + helper.printFloat(field.Width)});
}

QString TurnedPosition(const TQLHelper& helper, const TzelPackage& package, TPointF point,
                       bool colored) {
  constexpr float kNoise = 0.01f;
  point = TZWDeUtils::RotatePoint(point, package.Rotation(),
                                  TZWDeUtils::InternalUnitsToMM(package.RefPoint()));
  if (std::abs(point.x) < kNoise) point.x = 0;
  if (std::abs(point.y) < kNoise) point.y = 0;
  return helper.Position(point, package.Rotation(), colored);
}

}  // namespace orv
