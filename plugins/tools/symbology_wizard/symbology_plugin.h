// The plug-in that composes the data of GS1, FACT and QR barcodes. It also adds the three GS1
// symbologies to the designer's lists.
#pragma once

#include "plugins/tools/symbology_wizard/qr_page.h"
#include "plugins/tools/wizard_parts/wizard_plugin.h"

namespace orv::bcwizard {

class TzelSymbologyWizard : public wizards::TWizardPlugin {
  Q_OBJECT

 public:
  TzelSymbologyWizard();

  void RegisterServices() override;
  void UnRegisterServices() override;
  bool ShowInPluginSelector() const override { return false; }
  // Returns mrClose if the object is not a barcode. The barcode is changed only if the user presses
  // OK.
  TModalResult StartWizard(TWizardParam param = {}) override;

 private:
  TQRChoices FQRChoices;
};

}  // namespace orv::bcwizard
