// The base of the designer's modal dialogs, which remember their places in the designer's settings.
#pragma once

#include "packages/framework/forms/ok_cancel_form.h"

namespace orv {

class TfrmBaseDialog : public TzelOKCancelForm {
 public:
  // `name` is the dialog's section in the settings, and `caption` the translation key of its title.
  TfrmBaseDialog(const char* name, const char* caption, QWidget* parent);

 protected:
  // For dialogs that are always as large as their content: only the dialog's position is
  // remembered.
  void UseFixedSize();
};

}  // namespace orv
