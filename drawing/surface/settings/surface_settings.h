// A group of settings of a surface, which hears of those changes that can be seen on it.
#pragma once

#include "drawing/properties/published_property.h"

namespace orv {

class TSurfaceSettings : public TPublisher {
 public:
  TSurfaceSettings() = default;
  TSurfaceSettings(const TSurfaceSettings&) = delete;
  TSurfaceSettings& operator=(const TSurfaceSettings&) = delete;

  std::function<void()> OnChange;

 protected:
  ~TSurfaceSettings() = default;

  void Report(bool isVisible = true) const {
    if (isVisible && OnChange) OnChange();
  }
  template <typename T>
  void Set(T& field, T value, bool isVisible = true) {
    if (field == value) return;
    field = value;
    Report(isVisible);
  }
};

}  // namespace orv
