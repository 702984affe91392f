#include "plugins/tools/symbology_wizard/symbology_plugin.h"

#include "common/text/translate.h"
#include "model/document/objects_db.h"
#include "model/objects/barcodes/symbologies/linear.h"
#include "model/objects/barcodes/symbologies/matrix.h"
#include "model/objects/barcodes/symbologies/retail.h"
#include "packages/framework/interfaces/model_services.h"
#include "packages/framework/interfaces/services.h"
#include "packages/framework/waiting/waiting.h"
#include "plugins/tools/symbology_wizard/wizard_window.h"

namespace orv::bcwizard {
namespace {

constexpr TPluginIdentity kIdentity{.ID = "orv.zelwerk.SymbologyWizard",
                                    .Name = "SymbologyWizard",
                                    .GUID = "{BA04A352-7AC1-43FF-AE2B-1FDFCB522203}",
                                    .Description = N_("Barcode wizard"),
                                    .IconName = "view-barcode"};

constexpr char kGS1128[] = "GS1-128/EAN128/UCC128";
constexpr char kGS1Matrix[] = "GS1 Datamatrix/EANDatamatrix";
constexpr char kSSCC[] = "EAN18/SSCC18/NVE";

// The symbologies with a wizard, and the descriptions of their wizards.
constexpr std::pair<const char*, const char*> kWizards[] = {{"EAN128", kGS1128},
                                                            {"EAN18", kSSCC},
                                                            {"EANDatamatrix", kGS1Matrix},
                                                            {"Datamatrix", "FACT Datamatrix"},
                                                            {"QRCODE", "QR"},
                                                            {"PDF417", "FACT PDF417"}};

}  // namespace

TzelSymbologyWizard::TzelSymbologyWizard() : TWizardPlugin(kIdentity) {}

void TzelSymbologyWizard::RegisterServices() {
  using enum TzelBarcodeCategory;
  using enum TzelBarcodeType;
  TWizardPlugin::RegisterServices();
  auto& services = *Service<IZelSymbologyWizardServices>();
  services.RegisterBarCode(bcBCCat_GS1, TzelBC_EAN128::kClass, kGS1128, bcBarcode_EAN_128,
                           N_("@GS1-128/EAN128/UCC128 HelpText"));
  services.RegisterBarCode(bcBCCat_GS1, TzelBC_EANDatamatrix::kClass, kGS1Matrix,
                           bcBarcode_EAN_Datamatrix, N_("@GS1 Datamatrix/EANDatamatrix HelpText"));
  services.RegisterBarCode(bcBCCat_1D, TzelBC_EAN18::kClass, kSSCC, bcBarcode_EAN_18,
                           N_("@EAN18 HelpText"));
  for (const auto& [type, description] : kWizards)
    services.RegisterSymbologyWizard(*this, {type}, description);
}

// The symbologies remain registered, because open documents may contain such barcodes.
void TzelSymbologyWizard::UnRegisterServices() {
  TWizardPlugin::UnRegisterServices();
  Service<IZelSymbologyWizardServices>()->UnRegisterSymbologyWizard(*this);
}

TModalResult TzelSymbologyWizard::StartWizard(TWizardParam param) {
  auto* const* const shape = std::get_if<TZWDeShapeBase*>(&param);
  auto* const barcode = shape ? dynamic_cast<TzelBarcode*>(*shape) : nullptr;
  if (!barcode) return TModalResult::mrClose;
  TIdentifiers identifiers;
  if (!Attempt(WindowBelow(), [&] { identifiers = IdentifiersFor(*barcode); }))
    return TModalResult::mrCancel;

  // Neither opening the window nor restoring the barcode counts as a change of the label.
  TzelObjectsDB* const label = ActiveLabel();
  const auto keepUnmodified = [label, wasModified = label && label->IsModified()] {
    if (label) label->SetIsModified(wasModified);
  };

  TzelBCConstruction& items = barcode->GetBCConstruction();
  const QByteArray storedBefore = StoredForm(items);
  TzelBCConstruction itemsBefore(static_cast<TZWDeShapeBase*>(barcode));
  itemsBefore.Assign(items);
  const QString textBefore = barcode->GetText();

  TfrmSymbologyWizard window(WindowBelow(), *barcode, label, std::move(identifiers), FQRChoices);
  keepUnmodified();
  const TModalResult result = ShowModal(window);
  if (result != TModalResult::mrOk) {
    // The copies of the items have other identifiers, which the designer would take for a change.
    if (StoredForm(items) != storedBefore) items.Assign(itemsBefore);
    barcode->SetText(textBefore);
    keepUnmodified();
  }
  return result;
}

}  // namespace orv::bcwizard
