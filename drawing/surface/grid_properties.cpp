#include "drawing/surface/grid_properties.h"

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
  using Props = TZWDeGridProperties;
  static constexpr TPublishedProperty kProperties[] = {
      Publish<&Props::Color, &Props::SetColor>("Color", "TColor"),
      Publish<&Props::GridType, &Props::SetGridType>("GridType", "TZWDeGridType", "", kTypeNames),
      Publish<&Props::GroupColor, &Props::SetGroupColor>("GroupColor", "TColor"),
      Publish<&Props::GroupCount, &Props::SetGroupCount>("GroupCount", "Word"),
      Publish<&Props::X, &Props::SetX>("X", "Single"),
      Publish<&Props::Y, &Props::SetY>("Y", "Single")};
  static constexpr TPropertyTable kTable{"TZWDeGridProperties", kProperties};
  return kTable;
}

}  // namespace orv
