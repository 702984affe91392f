// A base class for label objects that can contain a picture. The export reduces its colours to
// those of the printer.
#pragma once

#include "model/document/parts/recorded.h"
#include "model/objects/outlines/object_properties.h"

namespace orv {

class ZELOBJECTSDB_EXPORT IzelHavePicture {
 public:
  virtual TDitherMode GetDitherMode() const = 0;
  virtual void SetDitherMode(TDitherMode value) = 0;

 protected:
  ~IzelHavePicture() = default;
};

inline constexpr const char* kDitherModeNames[] = {
    "dmNearest",           "dmFloydSteinberg", "dmStucki", "dmSierra",
    "dmJarvisJudiceNinke", "dmStevensonArce",  "dmBurkes"};

template <typename Base>
class TPictureObject : public Base, public IzelHavePicture {
 public:
  TDitherMode GetDitherMode() const override { return this->Picture().DitherMode(); }
  void SetDitherMode(TDitherMode value) override {
    if (value != GetDitherMode())
      RecordChange(*this, "DitherMode", [&] { this->Picture().SetDitherMode(value); });
  }

  const TPublishedProperty* FindUndoProperty(QStringView name) const override {
    static constexpr TPublishedProperty kUndo[] = {DitherModeProperty()};
    return FindUndo(kUndo, name, Base::FindUndoProperty(name));
  }

 protected:
  static constexpr TPublishedProperty DitherModeProperty() {
    return Publish<&TPictureObject::GetDitherMode, &TPictureObject::SetDitherMode>(
        "DitherMode", "TDitherMode", "", kDitherModeNames);
  }

  bool IsGreyed() const { return this->GetInvisible() || !this->PrintingAllowed(); }
};

}  // namespace orv
