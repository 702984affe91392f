// A date and time picker with the look and keys of the in-place editors.
#pragma once

#include <QDateTimeEdit>

#include "drawing/controls/inspector/edits/styled_edit.h"

namespace orv {

class Tzel_MFCustomDateTimeEdit : public TStyledEdit<QDateTimeEdit> {
 public:
  explicit Tzel_MFCustomDateTimeEdit(QWidget* parent = nullptr) : TStyledEdit(parent) {
    setCalendarPopup(true);
  }

 protected:
  bool IsEmpty() const override { return text().isEmpty(); }
};

using Tzel_MFDateTimeEdit = Tzel_MFCustomDateTimeEdit;

}  // namespace orv
