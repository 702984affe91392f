// The base of the program's windows: a title that follows the language, and a remembered place.
#pragma once

#include <QDialog>

#include "packages/framework/forms/form_storage.h"

namespace orv {

enum class TModalResult { mrNone = 0, mrOk = 1, mrCancel = 2, mrYes = 6, mrNo = 7, mrClose = 8 };

class ZELCOREPLUGINFRAMEWORK_EXPORT TzelForm : public QDialog {
  Q_OBJECT

 public:
  // `name` is the window's section in the settings file, `caption` the translation key of its
  // title.
  TzelForm(const char* name, const char* caption, QWidget* parent);

  TFormStorage& GetjvFormStorage() { return FStorage; }

  // Runs the dialog and returns mrOk or mrCancel; mrClose when it is already shown.
  TModalResult ShowModal();

  // While this is set, neither the title bar's button nor Esc closes the window.
  void SetDisableCloseButton(bool value) { FCloseDisabled = value; }

  void setVisible(bool visible) override;
  void reject() override;

 private:
  TFormStorage FStorage{*this};
  bool FWasShown = false;
  bool FCloseDisabled = false;
};

}  // namespace orv
