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

  // `mask` is in the notation of TEditMask, or empty for no mask. The text stays unchanged, even if
  // it does not fit. hasAcceptableInput returns whether the text contains all characters that the
  // mask requires.
  void SetEditMask(const QString& mask);
};

}  // namespace orv
