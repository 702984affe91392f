#include "drawing/surface/settings/grid_properties.h"

namespace orv {
namespace {

constexpr const char* kTypeNames[] = {"zwgtNone", "zwgtDot", "zwgtLine"};

}  // namespace

void TZWDeGridProperties::Assign(const TZWDeGridProperties& source) {
  FGridType = source.FGridType;
  FColor = source.FColor;
  FGroupColor = source.FGroupColor;
  FX = source.FX;
  FY = source.FY;
  FGroupCount = source.FGroupCount;
  Report();
}

const TPropertyTable& TZWDeGridProperties::Published() const {
  using T = TZWDeGridProperties;
  static constexpr TPublishedProperty kProperties[] = {
      Publish<&T::Color, &T::SetColor>("Color", "TColor"),
      Publish<&T::GridType, &T::SetGridType>("GridType", "TZWDeGridType", "", kTypeNames),
      Publish<&T::GroupColor, &T::SetGroupColor>("GroupColor", "TColor"),
      Publish<&T::GroupCount, &T::SetGroupCount>("GroupCount", "Word"),
      Publish<&T::X, &T::SetX>("X", "Single"),
      Publish<&T::Y, &T::SetY>("Y", "Single"),
  };
  static constexpr TPropertyTable kTable{"TZWDeGridProperties", kProperties};
  return kTable;
}

}  // namespace orv
