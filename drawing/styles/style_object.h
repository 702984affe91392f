// The base class of a shape's pen, brush, gradient and font, which reports their changes.
#pragma once

#include <functional>

#include "drawing/properties/published_property.h"

namespace orv {

class TStyleObject : public TPublisher {
 public:
  TStyleObject(const TStyleObject&) = delete;
  TStyleObject& operator=(const TStyleObject&) = delete;

  // Called before and after every change.
  std::function<void()> OnChanging;
  std::function<void()> OnChange;

 protected:
  TStyleObject() = default;
  ~TStyleObject() = default;

  template <typename F>
  void Change(F change) {
    if (OnChanging) OnChanging();
    change();
    if (OnChange) OnChange();
  }
  template <typename T>
  void Set(T& field, const T& value) {
    if (field != value) Change([&] { field = value; });
  }
};

}  // namespace orv
