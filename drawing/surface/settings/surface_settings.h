// The base class of a surface's groups of settings. OnChange is fired after each change, unless a
// derived class leaves it out for changes that are not visible.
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
