// A line of text that takes only what a label's edit mask allows. QLineEdit's own input mask does
// not serve: there "0" and "9" mean the opposite.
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
