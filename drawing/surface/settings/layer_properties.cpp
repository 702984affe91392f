#include "drawing/surface/settings/layer_properties.h"

namespace orv {
namespace {

constexpr const char* kTransparencyNames[] = {"zwltNone", "zwltChecked", "zwltFull"};

}  // namespace

void TZWDeCheckersProperties::Assign(const TZWDeCheckersProperties& source) {
  FColorEven = source.FColorEven;
  FColorOdd = source.FColorOdd;
  FWidth = source.FWidth;
  FHeight = source.FHeight;
  Report();
}

const TPropertyTable& TZWDeCheckersProperties::Published() const {
  using T = TZWDeCheckersProperties;
  static constexpr TPublishedProperty kProperties[] = {
      Publish<&T::ColorEven, &T::SetColorEven>("ColorEven", "TColor"),
      Publish<&T::ColorOdd, &T::SetColorOdd>("ColorOdd", "TColor"),
      Publish<&T::Height, &T::SetHeight>("Height", "Integer"),
      Publish<&T::Width, &T::SetWidth>("Width", "Integer"),
  };
  static constexpr TPropertyTable kTable{"TZWDeCheckersProperties", kProperties};
  return kTable;
}

TZWDeLayerProperties::TZWDeLayerProperties() {
  FCheckers.OnChange = [this] { Report(FTransparency == TZWDeLayerTransparency::zwltChecked); };
}

void TZWDeLayerProperties::SetBounds(int width, int height) {
  width = std::max(width, 0);
  height = std::max(height, 0);
  if (width == FWidth && height == FHeight) return;
  FWidth = width;
  FHeight = height;
  Report();
}

void TZWDeLayerProperties::Assign(const TZWDeLayerProperties& source) {
  FColor = source.FColor;
  FWidth = source.FWidth;
  FHeight = source.FHeight;
  FTransparency = source.FTransparency;
  const auto report = std::exchange(FCheckers.OnChange, nullptr);
  FCheckers.Assign(source.FCheckers);
  FCheckers.OnChange = report;
  Report();
}

const TPropertyTable& TZWDeLayerProperties::Published() const {
  using T = TZWDeLayerProperties;
  static constexpr TPublishedProperty kProperties[] = {
      Publish<static_cast<TZWDeCheckersProperties& (T::*)()>(&T::Checkers)>(
          "Checkers", "TZWDeCheckersProperties"),
      Publish<&T::Color, &T::SetColor>("Color", "TColor"),
      Publish<&T::Height, &T::SetHeight>("Height", "Integer"),
      Publish<&T::Transparency, &T::SetTransparency>("Transparency", "TZWDeLayerTransparency", "",
                                                     kTransparencyNames),
      Publish<&T::Width, &T::SetWidth>("Width", "Integer"),
  };
  static constexpr TPropertyTable kTable{"TZWDeLayerProperties", kProperties};
  return kTable;
}

}  // namespace orv
