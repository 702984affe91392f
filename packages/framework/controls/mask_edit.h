// A text field that only accepts input that matches the edit mask of a label. QLineEdit's own input
// mask is not used, because "0" and "9" have the opposite meaning there.
#pragma once

#include <QLineEdit>

#include "zelcorepluginframework_export.h"

namespace orv {

class ZELCOREPLUGINFRAMEWORK_EXPORT TzelMaskEdit : public QLineEdit {
  Q_OBJECT

 public:
  using QLineEdit::QLineEdit;

  // `mask` is in the notation of TEditMask; empty for no mask. The text stays, even if it does not
  // fit. hasAcceptableInput tells whether everything that the mask requires is there.
  void SetEditMask(const QString& mask);
};

}  // namespace orv
