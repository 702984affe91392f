// The window "Barcode wizard". It edits the barcode's items in place. OK builds the barcode's text
// from them.
#pragma once

#include "packages/framework/forms/ok_cancel_form.h"
#include "plugins/tools/symbology_wizard/item_page.h"
#include "plugins/tools/symbology_wizard/qr_page.h"

class QStackedWidget;

namespace orv::bcwizard {

class TfrmSymbologyWizard : public TzelOKCancelForm {
 public:
  // `label` offers the sources of links, and may be null.
  TfrmSymbologyWizard(QWidget* parent, TzelBarcode& barcode, TzelObjectsDB* label,
                      TIdentifiers identifiers, TQRChoices& choices);

 protected:
  bool OnOKButtonClick() override;

 private:
  void AddTypeSelector();
  void ShowType(bool keepsCard);

  TzelBarcode& FBarcode;
  TQRChoices& FChoices;
  QStackedWidget* FPages;
  TItemPage* FItemPage;
  TQRPage* FQRPage = nullptr;  // only for a QR code
};

}  // namespace orv::bcwizard
