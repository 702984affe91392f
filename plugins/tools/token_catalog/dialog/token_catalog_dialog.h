// The dialog "Keywords". Changes of the user's keywords and of the languages take effect at once,
// all others with OK.
#pragma once

#include <QFileDialog>

#include "packages/framework/forms/ok_cancel_form.h"
#include "plugins/tools/token_catalog/stores/keyword_catalog.h"

class QLabel;

namespace orv::keywords {

inline constexpr char kIconName[] = "draw-highlight";

class TSettingsPage;
class TStandardPage;
class TUserPage;

class TfrmTokenCatalog : public TzelOKCancelForm {
 public:
  TfrmTokenCatalog(TKeywordCatalog& catalog, QWidget* parent);

  // Reads keywords and settings. To be called each time before the dialog is shown. Throws
  // EDataSetError.
  void Load();

 private:
  bool OnOKButtonClick() override;
  void Export();
  void Import();
  // Returns an empty string when the user cancels. The choice is stored under `storageName`.
  QString ChooseFile(const char* title, QFileDialog::AcceptMode mode, const QString& storageName);

  TKeywordCatalog& FCatalog;
  QLabel* FImage;
  TSettingsPage* FSettingsPage;
  TStandardPage* FStandardPage;
  TUserPage* FUserPage;
  bool FHasStandardKeywords = false;
};

}  // namespace orv::keywords
