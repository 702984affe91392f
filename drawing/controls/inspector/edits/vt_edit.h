// What the inspector needs of a control that edits a value inside a cell.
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
  // While its button runs a dialog, losing the focus does not end the edit.
  virtual bool DroppedDown() const { return false; }

 protected:
  ~IzelCustomVTEdit() = default;
};

}  // namespace orv
