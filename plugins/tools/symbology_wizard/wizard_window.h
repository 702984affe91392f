// The window "Barcode wizard". It edits the barcode's items in place. OK builds the barcode's text
// from them, unless nothing was changed: a barcode without items keeps its text or link.
#pragma once

#include "packages/framework/forms/ok_cancel_form.h"
#include "plugins/tools/symbology_wizard/item_page.h"
#include "plugins/tools/symbology_wizard/qr_page.h"

class QStackedWidget;

namespace orv::bcwizard {

// Returns the items' XML, to find out whether they have changed.
QByteArray StoredForm(const TzelBCConstruction& items);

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
  // Returns a text that is different after each change by the user.
  QByteArray State() const;

  TzelBarcode& FBarcode;
  TQRChoices& FChoices;
  QStackedWidget* FPages;
  TItemPage* FItemPage;
  TQRPage* FQRPage = nullptr;  // only for a QR code
  QByteArray FFirstState;
};

}  // namespace orv::bcwizard
