// The interface of the controls with which the inspector edits a value in a cell.
#pragma once

#include <QString>

#include "orvdrawengr_export.h"

namespace orv {

class ORVDRAWENGR_EXPORT IzelCustomVTEdit {
 public:
  virtual QString GetText() const = 0;
  virtual void SetText(const QString& text) = 0;
  virtual bool GetModified() const = 0;
  virtual void SetModified(bool value) = 0;
  // True while the control's button runs a dialog. Losing the focus does not end the edit then.
  virtual bool DroppedDown() const { return false; }

 protected:
  ~IzelCustomVTEdit() = default;
};

}  // namespace orv
