// The base of dialogs: their content above the buttons OK and Cancel.
#pragma once

#include "packages/framework/forms/form.h"

class QDialogButtonBox;
class QVBoxLayout;

namespace orv {

class ZELCOREPLUGINFRAMEWORK_EXPORT TzelOKCancelForm : public TzelForm {
  Q_OBJECT

 public:
  TzelOKCancelForm(const char* name, const char* caption, QWidget* parent);
  ~TzelOKCancelForm() override;

  QVBoxLayout& Content() const { return *FContent; }
  QDialogButtonBox& Buttons() const { return *FButtons; }

  void accept() override;
  void setVisible(bool visible) override;

 protected:
  // Called when the user presses OK. The dialog remains open if this returns false or throws an
  // exception, whose text is displayed.
  virtual bool OnOKButtonClick() { return true; }

 private:
  QVBoxLayout* FContent;
  QDialogButtonBox* FButtons;
};

}  // namespace orv
