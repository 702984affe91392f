// The dialog that makes a connection string: a provider, its fields and a test.
#pragma once

#include "model/document/database/connection_string.h"
#include "model/document/database/login.h"
#include "packages/framework/forms/ok_cancel_form.h"

class QCheckBox;
class QComboBox;
class QFormLayout;
class QLabel;
class QLineEdit;

namespace orv::dbwizard {

struct TLinkProvider;

class TDataLinkDialog : public TzelOKCancelForm {
 public:
  TDataLinkDialog(QWidget* parent, const QString& connectionString, const TLogin& login);

  // Returns the string without the password, because the wizard shows it. Keys for which the dialog
  // has no field are kept unless the provider changes. Throws ECancelled when the user stops
  // waiting for a slow text file.
  QString ConnectionString() const;
  // The path of the chosen text file; empty for a folder and for other providers. Throws ECancelled
  // when the user stops waiting for a slow file.
  QString TextFile() const;
  TLogin Login() const;

 protected:
  bool OnOKButtonClick() override { return HasPath(); }

 private:
  const TLinkProvider& Provider() const;
  void AddKeyEdit(const char* caption, const char* key, QWidget* control, QLineEdit& edit);
  std::optional<QString> Browse(const QString& present);
  void ShowProvider();
  // Returns false, and shows a message, if the field for a file or folder is empty.
  bool HasPath();
  void TestConnection();

  struct TKeyEdit {
    const char* Caption;
    const char* Key;
    QWidget* Control;
    QLineEdit* Edit;
  };

  const QString FOriginal;
  const TLinkProvider* FOriginalProvider;
  QFormLayout* FForm;
  QComboBox* FProviders;
  std::vector<TKeyEdit> FKeyEdits;
  QCheckBox* FFirstRow;
  QLabel* FFolderHint;
  QLineEdit* FUser;
  QLineEdit* FPassword;
};

}  // namespace orv::dbwizard
