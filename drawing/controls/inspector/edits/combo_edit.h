// The in-place editor for choosing a value from a list.
#pragma once

#include <QComboBox>

#include "drawing/controls/inspector/edits/styled_edit.h"
#include "drawing/controls/inspector/edits/vt_edit.h"

namespace orv {

class ORVDRAWENGR_EXPORT Tzel_MFCustomComboEdit : public TStyledEdit<QComboBox>,
                                                  public IzelCustomVTEdit {
 public:
  explicit Tzel_MFCustomComboEdit(QWidget* parent = nullptr) : TStyledEdit(parent) {
    connect(this, &QComboBox::currentTextChanged, this, [this] {
      SetModified(true);
      TextChanged();
    });
  }

  QString GetText() const override { return currentText(); }
  void SetText(const QString& text) override { setCurrentText(text); }
  // Text fields have this property too, so that others can ask any field for it.
  bool GetModified() const override { return property("modified").toBool(); }
  void SetModified(bool value) override { setProperty("modified", value); }

 protected:
  bool IsEmpty() const override { return currentText().isEmpty(); }
};

using Tzel_MFComboEdit = Tzel_MFCustomComboEdit;

}  // namespace orv
